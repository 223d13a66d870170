/*
 * Holds back functions that open dialogs and lets them run one by one over the running scene. The
 * queue is a node of that scene, found again by its name, so each scene has its own. Adding one
 * tries it at once, and each update tries again until the scene is quiet.
 */
#include "widgets/inTurn.h"

#include "core/Layers.h"
#include "core/pages.h"
#include "engine/scene/Director.h"

#include <deque>
#include <string>

namespace {

constexpr const char* turnsName = "dialogsInTurn";

class Turns : public Node {
public:
    Turns() {
        name = turnsName;
        onUpdate([this](double) { goOn(); });
    }

    void add(std::function<Node*()> open) {
        waiting_.push_back(std::move(open));
        goOn();
    }

private:
    bool isQuiet() const {
        // An opener that returned nothing leaves shown_ empty, so it holds up nobody.
        const Scene& scene = *director.running();
        return !(shown_ && shown_->isRunning()) && !scene.findNode("talkLayout") && !scene.findNode("fightTalkLayout");
    }
    void goOn() {
        if (waiting_.empty() || !isRunning() || !isQuiet()) return;
        const std::function<Node*()> open = std::move(waiting_.front());
        // Taken out before it runs, or an opener that queues another would find itself in front
        // again.
        waiting_.pop_front();
        shown_ = open();
    }

    std::deque<std::function<Node*()>> waiting_;
    Weak<Node> shown_;
};

} // namespace

void inTurn(std::function<Node*()> open) {
    Scene& scene = *director.running();
    auto* turns = dynamic_cast<Turns*>(scene.findNode(turnsName));
    if (!turns) turns = &scene.add(make<Turns>());
    turns->add(std::move(open));
}

void showInTurn(std::string_view page, const std::any& param) {
    inTurn([page = std::string(page), param] { return pages::show(page, param, Layers::news); });
}
