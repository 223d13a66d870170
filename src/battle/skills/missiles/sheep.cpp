/*
 * The first two skills share CreateSheepBoom and the third throws a copy of the actor's picture
 * instead. The first goes through the targets one by one and either bursts or marks them, the
 * second puts all its smoke before the damage, and the third strikes when the copy lands.
 */
#include "battle/zuAction.h"

#include <array>

// Enemies turn into animals as their marks say, in a puff of smoke.

SKILL(zuSkillS238) {
    // The pauses follow the first nine targets; from the tenth on it is 5.
    constexpr std::array<int, 9> pauses{10, 3, 1, 2, 4, 1, 1, 1, 1};
    playEffect('S');
    playAction("spell");
    waitAMoment(6);
    target();
    std::size_t number = 0;
    for (cardData* card : targets()) {
        if (card->hasBuf(EBufBit::sheep)) {
            CreateSheepBoom(card->position(), card->model->getAllScales());
            later(2.9, [] { playEffectS("S238"_id, 'H'); });
        } else {
            addBuffer(*card);
            card->model->playAction("sheep");
        }
        // The index moves on only while it is below the size, so it can't run past the array: the
        // second target is followed by 3, a tenth by 5.
        waitAMoment(number < pauses.size() ? pauses[number++] : 5);
    }
    waitAMoment(12);
}

SKILL(zuSkillS305) { // a herd breaks out around each of them
    target();
    const Vec2 middle = getMidPosWithCardData();
    face(middle);
    setProSpellEffect();
    const Effect whistle = play("tsw", {.turn = turnTo(middle), .scale = 0.85 * artScale(), .loops = true});
    playEffect('S');
    wait(whistle.moveTo(middle, 4 * FU::_frameTimeDef));
    whistle.remove();
    faceFront();
    for (const cardData* card : targets()) {
        for (const Vec2 around : {Vec2{0, 150}, {120, 90}, {-120, 90}, {80, -80}, {-80, -80}})
            CreateSheepBoom(card->position() + around);
        play("mb", {.at = card->position(), .scale = 1});
    }
    waitAMoment(11);
    // Hits are dealt one call at a time: a card with three hits takes three blows, one with none
    // is passed over.
    for (cardData* card : targets())
        for (int left = hitsOn(*card); left > 0; --left) doDamage(*card, 1, "attacked2");
    playEffect('H');
    addBufferAll();
    waitAMoment(4);
}

SKILL(zuSkillS441) { // the actor's image leaps out of the smoke at them
    setProSpellEffect();
    const Vec2 start = actor().position(), middle = getMidPosWithCardData();
    playAction("spell");
    playEffect('S');
    waitAMoment(3);
    play("zs", {.z = FU::Layer::L_ActionEffect + 2, .art = "s238"});
    waitAMoment(3);
    const Keep image(actor().model->copyCardModel());
    // Half the flight at 1800 a second: 900 away gives 0.25 seconds to grow and 0.25 to shrink, so
    // the image is back at its own size just as it lands.
    const double half = (middle - start).length() / 2 / 1800, size = image->getAllScales();
    image->setZ(FU::Layer::L_ActionEffect + 1);
    image->run(sequence({scaleTo(half, 1.5 * size), scaleTo(half, size)}));
    wait(runOn(&*image, {moveTo(2 * half, middle)}));
    const Effect burst = play("mb", {.at = middle});
    waitAMoment(2);
    doDamageAll();
    shake();
    playEffect('H');
    wait(burst.ended());
    image.remove();
    waitAMoment();
}
