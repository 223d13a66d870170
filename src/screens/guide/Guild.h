#pragma once

#include "engine/ui/Widget.h"
#include "tables/GuideData.h"

// Leads a new player by the hand. Each step (GuideData) is a talk, or one widget that the player has to press while all
// others are covered; then the next step follows. The guide knows no screen: screens announce themselves (UiMsg), tell
// which button was pressed (GuideBtnMsg), and a few jump to a step (GuideMsg). In files of its own:
//
//   GuideCover     darkens the screen around the widget and points at it
//   detours        go round what the player has no means for
//   talkLayout     the dialogue
//   popsixLayout   the mascot's news of a feature that has opened
class Guild : public Object {
public:
    void nextTask(); // from a step that has a row
    void giveUp();   // the lesson: the player can't do what it asks for
    static const GuideDataRow* row(int step);
    static const GuideDataRow* currentRow();

    void screenEntered(Node& screen, bool isNewCamp);
    void jump(int step);
    void pressed(Node& button);
    void reset();

private:
    void goOnWith(int step);
    void uncover();
    void takeUpStep(); // the one that is due now, past all that the player has no means for
    void show(const GuideDataRow& row, Node& screen);
    void talk();
    void point(Widget& widget, const GuideDataRow& row);

    Weak<Widget> curBtn_; // the one to press now
    Weak<Node> cover_;
    int coveredFor_ = 0; // the step that both belong to
};
extern Guild guild;
