/*
 * Shows one spoken line at a time: showLine() fills the side of the speaker and hides the other,
 * while a derived screen picks the line and its moment. The constructor looks up the portraits of
 * all lines beforehand. Entering offers the lesson that is due, and leaving reports CCNODE_EXIT.
 */
#include "screens/guide/DialoguePanel.h"

#include "core/events/guide.h"
#include "engine/base/missing.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "model/art.h"
#include "model/inventory.h"

namespace {

bool isOfLeader(const DialogueRow& line) { return line.Name == "主角" && hasPlayer(); }

std::string portraitOf(const DialogueRow& line) {
    // The leader's portrait follows the card that the player leads with; any picture that doesn't
    // exist gives way to wenhao.png.
    const std::string portrait = isOfLeader(line) ? getCardSrc(player().m_uiLeaderCard) : line.Src + ".png";
    return resourceExists(portrait) ? portrait : "res/card/actor/wenhao.png";
}

} // namespace

DialoguePanel::DialoguePanel(const std::vector<CharId>& lines) : Screen("res/gui/daochu/fanpaizi_danwei01_0.json") {
    for (const CharId line : lines) portraits_.push_back(textures.frame(portraitOf(tb::Dialogue[line])));
}

void DialoguePanel::onEnter() {
    director.reveal(Ref<Node>(this), Ref<Node>(director.running()));
    offerLessonNow(*this);
}

void DialoguePanel::onExit() { game.dispatch(UiMsg{UiCode::CCNODE_EXIT, this}); }

void DialoguePanel::showLine(const DialogueRow& line) {
    const bool isRight = line.Pos == 1;
    get<Widget>("pl_left").setVisible(!isRight);
    get<Widget>("pl_right").setVisible(isRight);
    const std::string side = isRight ? "right" : "left";
    get<Image>("img_" + side).setPicture(portraitOf(line));
    get<Text>("lbl_name_" + side).setText(isOfLeader(line) ? player().m_acPlayerName : line.Name);
    Text& text = get<Text>("lbl_talk_" + side);
    text.setText(line.Dialog);
    // The words start 10 units towards their own edge and slide inwards: at x = 200 on the right,
    // from 210 to 200.
    const Vec2 way{isRight ? -10.0 : 10.0, 0};
    text.setPosition(text.position() - way);
    text.run(moveBy(0.2, way));
}
