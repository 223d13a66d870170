#include "battle/field/Battlefield.h"

#include "engine/base/random.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "model/messages/GroupRecord.h"
#include "tables/CardCut.h"

using namespace FU;

Battlefield::Battlefield(int waves) {
    base1_ = make<Node>();
    map_ = make<Node>();
    for (const Ref<Node>& layer : {base1_, map_}) {
        layer->setAnchor({0, 0});
        layer->setSize(director.visibleSize());
    }
    add(base1_);
    base1_->add(map_);
    for (int i = 0; i <= waves; ++i) {
        Sprite& ground = map_->add(make<Sprite>("res/fight/scene/n0" + std::to_string(i % 3 + 1) + ".png"), -i - 1);
        ground.setPosition({director.visibleSize().width / 2, director.visibleSize().height / 2 + i * flySpan});
        ground.setSize({760, 1300});
    }
    onUpdate([this](double seconds) {
        if (shakeLeft_ <= 0) return;
        shakeLeft_ -= seconds;
        const auto jolt = [this] { return (chance::fraction() * 2 - 1) * shakeLevel_; };
        map_->setPosition(shakeLeft_ > 0 ? shakeCenter_ + Vec2{jolt(), jolt()} : shakeCenter_);
    });
}

double Battlefield::getCenterPosY(int floorsUp) const {
    return director.visibleSize().height / 2 + (floor_ + floorsUp) * flySpan;
}
double Battlefield::getCeterPosWithCamp(Camp camp, int floorsUp) const {
    const double quarter = director.visibleSize().height / 4;
    return getCenterPosY(floorsUp) + (camp == enemy ? quarter : -quarter);
}

void Battlefield::placeSide(Camp camp, const GroupRecord& wave, int floorsUp) {
    const auto& [camps, order, life] =
        camp == friends ? std::tie(wave.FCamps, wave.FOrds, wave.FTotB) : std::tie(wave.ECamps, wave.EOrds, wave.ETotB);
    for (std::size_t position = 0; position < 5; ++position) {
        const BattleCard& card = camps.at(std::size_t(order.at(position) - 1));
        Ref<cardData>& place = sideOf(camp)[position];
        if (place) place->model->removeFromParent();
        place = nullptr;
        if (!tb::CardCut.find(card.cardID)) continue;
        const Vec2 home =
            Vec2{Director::designWidth / 2, getCeterPosWithCamp(camp, floorsUp)} + offsetOf(camp, int(position) + 1);
        place = make<cardData>(camp, int(position) + 1, card.cardID, std::max(card.cardLV, 1), life.at(position), *map_,
                               home);
    }
}

void Battlefield::climb() {
    ++floor_;
    shakeLeft_ = 0;
    shakeCenter_.y -= flySpan;
}

// ---- what happens to the picture ----------------------------------------------------------------------------------

void Battlefield::quickShakeScene(double seconds, double level) {
    shakeLeft_ = seconds;
    shakeLevel_ = level / 2;
}

void Battlefield::placeBloodWordWithPos(Vec2 at, double damage, bool isDodged, int critical, int style) {
    if (!isDodged && std::abs(damage) <= 1) return;
    const std::string text = isDodged ? "闪避" : std::to_string(std::int64_t(std::abs(damage)));
    TextStyle look{.size = critical ? 54.0 : 40.0,
                   .color = Color::hex(isDodged                           ? 0xF0E2C4
                                       : damage < 0                       ? 0x7CE06A
                                       : style == int(EDamageStyle::Mofa) ? 0xC86CFF
                                                                          : 0xFF4A32),
                   .outline = 3,
                   .outlineColor = Color::hex(0x2A0A06)};
    Label& word = map_->add(make<Label>(text, look), _Layers::L_Blood);
    word.setPosition(at + Vec2{chance::fraction() * 40 - 20, 30});
    word.setScale(0.4);
    word.run(sequence({easeOut(scaleTo(0.12, 1.25), 2), scaleTo(0.08, 1), delay(0.3),
                       spawn({moveBy(0.4, {0, 60}), fadeOut(0.4)}), removeSelf()}));
}

void Battlefield::moveSceenForASTK(const std::vector<cardData*>& targets, std::string_view special) {
    if (targets.empty()) return;
    std::vector<int> positions;
    Vec2 aim;
    for (const cardData* card : targets) {
        positions.push_back(card->posIndex);
        aim = aim + card->position() * (1.0 / double(targets.size()));
    }
    const AstkMove move = _astkMoveOffset(positions, special);
    const Vec2 way = Vec2{Director::designWidth / 2, getCenterPosY()} - aim -
                     Vec2{move.x, targets.front()->isEnemy() ? -move.y : move.y};
    base1_->run(progress(move.depth / 1600, [this, way, depth = move.depth](double share) {
        base1_->setDepth(depth * share);
        base1_->setPosition(way * share);
    }));
}

void Battlefield::resetScreen() {
    base1_->run(progress(0.25, [this, depth = base1_->depth(), at = base1_->position()](double share) {
        base1_->setDepth(depth * (1 - share));
        base1_->setPosition(at * (1 - share));
    }));
}
