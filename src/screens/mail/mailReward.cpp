/*
 * Shows the attachments of a letter, sorted into two places: things go to a list of reward nodes,
 * amounts to a panel with a small picture and a number. Each attachment passes through rewardOf
 * and, if that gives a reward, on to add, which asks isThing first and pictureOf second.
 */
#include "engine/ui/Layout.h"
#include "model/rewards.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <algorithm>

namespace {

// Amounts stand in small print with a picture of their own; none for what is a thing, or doesn't show here.
std::string pictureOf(RewardKind kind) {
    const std::string folder = "res/gui/daochu/d2/";
    switch (kind) {
    case RewardKind::stamina: return "res/icons/item/icon_zengsongtili.png";
    case RewardKind::diamond: return folder + "pc_zuanshi.png";
    case RewardKind::gold: return folder + "pc_jinbi.png";
    case RewardKind::prestige: return folder + "pc_tongyong_jingjichang_pvphuizhang.png";
    case RewardKind::campExp: return folder + "pc_junyingjianyan.png";
    default: return {};
    }
}

bool isThing(RewardKind kind) {
    return kind == RewardKind::item || kind == RewardKind::card || kind == RewardKind::equip;
}

} // namespace

// What a letter has brought. Only friends send stamina.
class mailReward : public Screen {
public:
    using Param = std::vector<Attachment>;

    explicit mailReward(const Param& attachments) : Screen("res/gui/daochu/jingjichangtishi.json") {
        for (const char* way : {"btn_close", "btn_back"}) button(way, [this] { popOut(); });
        // One stamina gift among the attachments is enough to title the whole page as from a
        // friend.
        const bool isOfFriend = std::ranges::any_of(
            attachments, [](const Attachment& one) { return one.type == DF::MAILATTACHTYPE::SAT_STAMINA_GIFT; });
        says("lbl_title", isOfFriend ? "好友" : "系统");
        for (const Attachment& attachment : attachments)
            if (const std::optional<Reward> reward = rewardOf(attachment)) add(*reward);
    }

private:
    // A kind that is neither a thing nor has a picture is left out without a message. A new
    // RewardKind therefore needs a place in isThing or pictureOf before it shows here.
    void add(const Reward& reward) {
        if (isThing(reward.kind)) {
            get<ListView>("lvw_things").append(getRewardNode(reward));
        } else if (const std::string picture = pictureOf(reward.kind); !picture.empty()) {
            Widget& amount = get<Panel>("pl_amounts").add(buildLayout("res/gui/daochu/jingjichangtishi_danwei.json"));
            amount.get<Image>("img_kind").setPicture(picture);
            amount.says("lbl_amount", "%d", reward.num);
        }
    }
};

PAGE(mailReward)
