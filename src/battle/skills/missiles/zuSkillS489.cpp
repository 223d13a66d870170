/*
 * Two strands run side by side: one times the blow by the wave's flight, the other lays the furrow
 * behind it. Both draw on the same length and duration, so a change to either value moves wave,
 * blow and furrow together.
 */
#include "battle/zuAction.h"

// A wave of spears rushes through the targets and leaves a furrow behind.
SKILL(zuSkillS489) {
    target();
    const Vec2 start = actor().position(), middle = getMidPosWithCardData();
    // The wave runs 400 units past the middle of the targets: a middle 600 away gives a length of
    // 1000 and, below, 5 pieces of furrow.
    const double length = (middle - start).length() + 400, turn = turnTo(middle), seconds = 0.4;
    const Vec2 end = towards(middle, length);
    const int count = int(length / 250) + 1;
    face(middle);
    playAction("throwAxe");
    waitAMoment(2);
    const auto piece = [&](std::string_view suffix, Vec2 at, bool loops) {
        return play(
            suffix,
            {.at = at, .turn = turn, .scale = getSkillSrcScale(), .z = FU::Layer::L_AttackedEffect, .loops = loops});
    };
    piece("tsw01", start, true).flyTo(end, length / seconds);
    playEffect('S');
    together({[&] {
                  // Seconds become frames here; the blow falls after 0.3 s, when a wave of 1000
                  // units has covered 750.
                  waitAMoment(0.75 * seconds / FU::_frameTimeDef);
                  doDamageAllSeq();
                  addBufferAll();
                  shake(0.2, 2);
              },
              [&] {
                  for (const Vec2 at : along(start, end, count, 1)) {
                      // The pauses add up to the wave's 0.4 s, so the furrow keeps pace with it.
                      waitAMoment(seconds / FU::_frameTimeDef / count);
                      piece("tsw02", at, false);
                      piece("tsw03", at, false);
                  }
              }});
    faceFront();
    waitAMoment(10);
}
