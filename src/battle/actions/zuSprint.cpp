#include "battle/actions/Arrival.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"
#include "model/messages/GroupRecord.h"
#include "tables/CardCut.h"

#include <cmath>

using namespace FU;

namespace {

constexpr double mapSpeed = 1800;
constexpr const char* folder = "res/fight/ani_assault/";

// The soldiers on the stairs, who are knocked off them. Three floors of them are enough for the whole way: a row that
// has gone is placed again higher up.
class Soldiers {
public:
    explicit Soldiers(Battlefield& field)
        : field_(field), troop_(field.uiLayoutMap().add(make<Node>(), Layer::L_StillUnit)) {
        for (nextRow_ = 0; nextRow_ < 3; ++nextRow_)
            for (int slot = 1; slot <= 5; ++slot) {
                const double scale = slot == 5 ? _roleCardScaleFactor : _normalCardScaleFactor;
                const CharId card = FU::soldier(chance::between(1, _soldiers));
                Soldier& soldier = all_.emplace_back(Soldier{.card = make<cardModel>(enemy, scale, card, 1)});
                troop_->add(soldier.card);
                soldier.card->hideBlood();
                place(soldier, slot);
            }
    }

    // Those whom the leader has reached fly off.
    void makeWay(double leaderY, double seconds) {
        std::vector<Soldier*> gone;
        bool hits = false;
        for (Soldier& soldier : all_) {
            const Vec2 at = soldier.card->position();
            if (!soldier.flies && at.y <= leaderY + 1.8 * _cardSize.height) hits = soldier.flies = true;
            if (!soldier.flies) continue;
            if (at.x > -200 && at.x < 800)
                fly(soldier, seconds);
            else
                gone.push_back(&soldier);
        }
        if (hits) troop_->after(0.1, [] { playFightSound("fly_up"); });
        if (gone.size() < 5) return;
        field_.view.shakeScreen(0.1, 20);
        if (nextRow_ >= field_.floor()) return;
        for (int slot = 1; slot <= 5; ++slot) place(*gone[std::size_t(slot - 1)], slot);
        ++nextRow_;
    }

private:
    struct Soldier {
        Ref<cardModel> card;
        Vec2 from{}, force{}; // of its flight; below 0 it goes to the left
        double time = 0;
        bool flies = false;
    };

    void place(Soldier& soldier, int slot) const {
        const bool isLeft = slot == 5 ? chance::between(0, 1) == 1 : slot % 2 == 1;
        const double aside = 12 + chance::between(1, 5), up = 15 + chance::between(1, 5);
        soldier = {.card = soldier.card,
                   .from = field_.homeOf(enemy, slot, nextRow_ - field_.floor()),
                   .force = {isLeft ? -aside : aside, up}};
        soldier.card->setPosition(soldier.from);
        soldier.card->setRotation(0);
    }

    // Ever faster aside and up, until its weight pulls it down again.
    static void fly(Soldier& soldier, double seconds) {
        const double t = soldier.time += seconds;
        soldier.card->setPosition(soldier.from + soldier.force * (3000 * t * t) - Vec2{0, 60'000 * t * t * t});
        soldier.card->setRotation((soldier.force.x < 0 ? -1500 : 1500) * t);
    }

    Battlefield& field_;
    const Keep<Node> troop_;
    std::vector<Soldier> all_;
    int nextRow_ = 0;
};

// The tower's lower floors, long won, go by in a rush: the leader alone storms up, weaving from side to side, and
// whoever stands in the way is knocked off the stairs. The battle begins where he stops.
class TowerSprint : public Arrival {
    void Logic() override {
        Battlefield& field = currentScene().field;
        cardData* leader = nullptr;
        for (const Ref<cardData>& card : field.friendCardData) {
            if (!card) continue;
            card->show(false);
            if (!leader || tb::CardCut[card->cardID].ActorType == EActorType::ZhuJue) leader = card.get();
        }
        if (leader && field.floor() > 0) run(*leader);
        field.flyTimes = 2;
        deal(dealOrder(field.friendCardData));
    }

    void run(cardData& leader) {
        Battlefield& field = currentScene().field;
        keepLowSpeed();
        const Vec2 start = field.homeOf(friends, 5, -field.floor());
        leader.show();
        leader.model->setZ(Layer::L_AttackedEffect + 1);
        leader.model->setPosition(start);
        Soldiers soldiers(field);
        const std::vector<Keep<Armature>> besideHim = windsAround(start), atEdges = windsAtEdges();
        field.uiLayoutMap().run(
            sequence({easeIn(moveBy(0.35, {0, -field.flySpan()}), 2.5), moveTo(rise() / mapSpeed, field.mapRest())}));
        for (const Keep<Armature>& wind : besideHim) rush(*wind);
        const Moment over = rush(*leader.model);

        const Keep<Node> clock(field.uiLayoutMap().add(make<Node>()));
        clock->onUpdate([&, elapsed = 0.0](double seconds) mutable {
            elapsed += seconds;
            currentScene().goesOn(); // however long it takes
            const double x = start.x + 80 * std::sin(1.5 * elapsed);
            leader.model->setX(x);
            for (const Keep<Armature>& wind : besideHim) wind->setX(x);
            soldiers.makeWay(leader.model->position().y, seconds);
        });
        wait(over);
        leader.show(false);
        field.view.setShakeCenter(field.mapRest());
        for (const Keep<Armature>& wind : atEdges) wind->run(fadeOut(0.2));
        waitAMoment(inFrames(0.2));
    }

    double rise() const { return currentScene().field.floor() * currentScene().field.flySpan(); }

    // Ahead of the map, and off the screen at the end.
    Moment rush(Node& node) const {
        const double beyond = 3 * director.visibleSize().height;
        const Vec2 first{0, currentScene().field.flySpan() + 450}, all{0, rise() + beyond};
        return runOn(&node,
                     {easeIn(moveBy(0.35, first), 2.5), moveBy((rise() + beyond) / mapSpeed - 0.125, all - first)});
    }

    // One in front of him, one behind.
    std::vector<Keep<Armature>> windsAround(Vec2 start) const {
        std::vector<Keep<Armature>> winds;
        for (const auto& [movement, up, z] : {std::tuple{"ani_assault_01", 70.0, Layer::L_ActionEffect},
                                              {"ani_assault_02", 50.0, Layer::L_AttackedEffect}}) {
            Armature& wind = windOf(movement, "ani_assault", currentScene().field.uiLayoutMap(), z);
            wind.setPosition(start + Vec2{0, up});
            wind.setScale(1.2);
            winds.emplace_back(wind);
        }
        return winds;
    }
    // They hold still while the tower goes by.
    std::vector<Keep<Armature>> windsAtEdges() const {
        const Size screen = director.visibleSize();
        std::vector<Keep<Armature>> winds;
        for (const double side : {1.0, -1.0}) {
            Armature& wind = windOf("ue025", "ue025", currentScene(), 1);
            wind.setPosition({side > 0 ? -50 : screen.width + 50, 0.55 * screen.height});
            wind.setScale(Vec2{0.3 * side, 0.3});
            winds.emplace_back(wind);
        }
        return winds;
    }
    static Armature& windOf(const char* movement, const char* file, Node& on, int z) {
        Armature& wind = on.add(makeArmature(std::string(folder) + file + ".ExportJson"), z);
        wind.play(movement, Armature::Loop::forever);
        return wind;
    }
};

// The scene begins a climb that starts above the first floor with an action of this code.
const zuActionManager::Alike<TowerSprint> registered{"zurint"};

} // namespace
