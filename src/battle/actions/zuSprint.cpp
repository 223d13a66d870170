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

// The soldiers of one floor, who are knocked out of the leader's way.
struct Soldier {
    Ref<cardModel> card;
    bool isLeft = false, flies = false;
    double time = 0; // of its flight, in hundredths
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
        const Size screen = director.visibleSize();
        map_ = &field.uiLayoutMap();
        flySpan_ = field.flySpan();
        lastRow_ = field.floor();
        keepLowSpeed();
        leader.show();
        leader.model->setZ(_Layers::L_AttackedEffect + 1);
        const Vec2 start = field.homeOf(friends, 5, -lastRow_);
        leader.model->setPosition(start);
        const Keep<Node> troop(map_->add(make<Node>(), _Layers::L_StillUnit));
        for (int row = 0; row < 3; ++row) addRow(field, *troop, row);
        nextRow_ = 3;

        // He runs ahead of the map and off the screen.
        const double rise = lastRow_ * flySpan_, scroll = rise / mapSpeed;
        const Vec2 first{0, flySpan_ + 450}, all{0, rise + 3 * screen.height};
        const auto rush = [&](Node& node) {
            return runOn(&node, {easeIn(moveBy(0.35, first), 2.5),
                                 moveBy(scroll - 0.125 + 3 * screen.height / mapSpeed, all - first)});
        };
        map_->run(sequence({easeIn(moveBy(0.35, {0, -flySpan_}), 2.5), moveTo(scroll, field.mapRest())}));
        std::vector<Keep<Armature>> winds;
        for (const auto& [movement, up, z] : {std::tuple{"ani_assault_01", 70.0, _Layers::L_ActionEffect},
                                              {"ani_assault_02", 50.0, _Layers::L_AttackedEffect}}) {
            Armature& wind = windOf(movement, "ani_assault", *map_, z);
            wind.setPosition(start + Vec2{0, up});
            wind.setScale(1.2);
            rush(wind);
            winds.emplace_back(wind);
        }
        const Moment over = rush(*leader.model);
        for (const double side : {1.0, -1.0}) { // they hold still at the screen's edges
            Armature& wind = windOf("ue025", "ue025", currentScene(), 1);
            wind.setPosition({side > 0 ? -50 : screen.width + 50, 0.55 * screen.height});
            wind.setScale(Vec2{0.3 * side, 0.3});
            winds.emplace_back(wind);
        }

        const Keep<Node> clock(map_->add(make<Node>()));
        clock->onUpdate([&, elapsed = 0.0](double seconds) mutable {
            elapsed += seconds;
            currentScene().goesOn(); // however long it takes
            const double sway = 80 * std::sin(1.5 * elapsed);
            leader.model->setX(start.x + sway);
            for (int i = 0; i < 2; ++i) winds[std::size_t(i)]->setX(start.x + sway);
            knock(field, leader.model->position().y, seconds);
        });
        wait(over);
        leader.show(false);
        field.view.setShakeCenter(field.mapRest());
    }

    static Armature& windOf(const char* movement, const char* file, Node& on, int z) {
        Armature& wind = on.add(makeArmature(std::string(folder) + file + ".ExportJson"), z);
        wind.play(movement, Armature::Loop::forever);
        return wind;
    }

    void place(Soldier& soldier, const Battlefield& field, int slot, int row) const {
        soldier = {.card = soldier.card, .isLeft = slot == 5 ? chance::between(0, 1) == 1 : slot % 2 == 1};
        soldier.card->setPosition(field.homeOf(enemy, slot, row - lastRow_));
        soldier.card->setRotation(0);
    }
    void addRow(const Battlefield& field, Node& troop, int row) {
        for (int slot = 1; slot <= 5; ++slot) {
            char code[5];
            std::snprintf(code, sizeof code, "H%03d", chance::between(1, 19));
            Soldier soldier{
                make<cardModel>(enemy, slot == 5 ? _roleCardScaleFactor : _normalCardScaleFactor, CharId(code), 1)};
            troop.add(soldier.card);
            soldier.card->hideBlood();
            place(soldier, field, slot, row);
            soldiers_.push_back(soldier);
        }
    }

    void knock(Battlefield& field, double leaderY, double seconds) {
        std::vector<Soldier*> away;
        bool hits = false;
        for (Soldier& soldier : soldiers_) {
            Vec2 at = soldier.card->position();
            if (!soldier.flies && at.y <= leaderY + 1.8 * _cardSize.height) hits = soldier.flies = true;
            if (!soldier.flies) continue;
            if (at.x <= -200 || at.x >= 800) {
                away.push_back(&soldier);
                continue;
            }
            const double side = soldier.isLeft ? -1 : 1, t = soldier.time += 100 * seconds;
            soldier.card->setPosition(
                at + Vec2{side * (12 + chance::between(1, 5)) * t, (15 + chance::between(1, 5)) * t - 0.3 * t * t});
            soldier.card->setRotation(side * 15 * t);
        }
        if (hits) later(inFrames(0.1), [] { playFightSound("fly_up"); });
        if (away.size() < 5) return;
        field.view.shakeScreen(0.1, 20);
        if (nextRow_ >= lastRow_) return;
        for (int slot = 1; slot <= 5; ++slot) place(*away[std::size_t(slot - 1)], field, slot, nextRow_);
        ++nextRow_;
    }

    battleMap* map_ = nullptr;
    double flySpan_ = 0;
    std::vector<Soldier> soldiers_;
    int nextRow_ = 0, lastRow_ = 0;
};

// The scene begins a climb that starts above the first floor with an action of this code.
const zuActionManager::Alike<TowerSprint> registered{"zurint"};

} // namespace
