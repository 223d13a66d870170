#include "screens/guide/DialoguePanel.h"

#include "engine/base/missing.h"
#include "engine/scene/Action.h"
#include "model/art.h"
#include "model/inventory.h"

void DialoguePanel::showLine(const DialogueRow& line) {
    const bool isRight = line.Pos == 1, isLeader = line.Name == "主角" && hasPlayer();
    get<Widget>("pl_left").setVisible(!isRight);
    get<Widget>("pl_right").setVisible(isRight);
    const std::string side = isRight ? "right" : "left";
    const std::string portrait = isLeader ? getCardSrc(player().m_uiLeaderCard) : line.Src + ".png";
    get<Image>("img_" + side).setPicture(resourceExists(portrait) ? portrait : "res/card/actor/wenhao.png");
    get<Text>("lbl_name_" + side).setText(isLeader ? player().m_acPlayerName : line.Name);
    Text& text = get<Text>("lbl_talk_" + side);
    text.setText(line.Dialog);
    const Vec2 way{isRight ? -10.0 : 10.0, 0};
    text.setPosition(text.position() - way);
    text.run(moveBy(0.2, way));
}
