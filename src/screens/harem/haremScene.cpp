#include "core/BaseScene.h"
#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/scene/Action.h"
#include "engine/sound/Audio.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/gates.h"
#include "model/haremRoster.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/harem.h"
#include "model/params/harem.h"
#include "model/reveals.h"
#include "tables/VipExp.h"
#include "widgets/CurrencyBar.h"
#include "widgets/EndlessPager.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

using namespace gameUtil;

namespace {

constexpr double quiet = 0.3; // of the music, so that voices are heard
constexpr int courtFavourFromLv = 9;

const HaremRow& rowOf(const Concubine& beauty) { return tb::Harem[beauty.uiBeautyId]; }
bool isAtTop(const Concubine& beauty) { return rowOf(beauty).Level >= getBeautyMaxLv(beauty.uiBeautyId); }

std::vector<const ItemRow*> gifts() {
    constexpr int presents = 5;
    std::vector<const ItemRow*> all;
    for (const ItemRow& item : tb::Item)
        if (item.BelongTo == presents && getItemNum(item.ID) > 0) all.push_back(&item);
    util::powerSort(all, util::rising(&ItemRow::AddEffect));
    return all;
}

} // namespace

// The harem: the player visits its beauties one after another, brings them presents, courts their favour and invites
// them to a banquet. With their levels the leader rises.
class haremScene : public BaseScene {
public:
    using Param = HaremVisit;

    explicit haremScene(const Param& visit = {})
        : BaseScene("haremScene"), visit_(visit), layout_(add(buildLayout("res/gui/hougong/hougong.json"))),
          gifts_(layout_.get<ListView>("lvw_wupin")),
          pager_(
              layout_.get<PageView>("pvw_beauties"),
              [this](Widget& page, int index) { updateBeauty(page, roster_[std::size_t(index)]); },
              [this](int) { arrive(); }) {
        showCurrencies(layout_.get<Widget>("pl_currencies"));
        button("btn_back", [this] { leave(); });
        button("btn_next", [this] { pager_.next(); });
        button("btn_previous", [this] { pager_.previous(); });
        button("btn_roster", [] { pages::show("mingceLayout", {}, Layers::page); });
        button("btn_slots", [] {
            if (!getMoudleSwitch("HaremShakeEnter")) return;
            if (getPlayerLv() < DF::LEVEL_LIMIT_SHAKE) return notice("HARDMSG_0055");
            popUp("haremShake");
        });
        button("btn_rewards", [this] { openRewards(); });
        button("btn_favour", [this] { courtFavour(); });
        button("btn_banquet", [this] { feast(); });
    }

    void onEnter() override {
        BaseScene::onEnter();
        volume_ = audio.musicVolume();
        audio.setMusicVolume(volume_ * quiet);
        if (findNode("haremShake")) // back from a scratch card
            reportPrizes();
        else
            insist(HaremInfo{}, [this](const HaremInfo::Answer&) { updateData(); });
        nextFrame([this] { game.dispatch(UiMsg{UiCode::CCNODE_ENTER, this}); });
    }
    void onExit() override {
        gameAudio.stopSound();
        audio.setMusicVolume(volume_);
        BaseScene::onExit();
    }

private:
    // Until the beauties have come only the way back works.
    void button(std::string_view name, std::function<void()> act) {
        Widget& pressed = layout_.get<Widget>(name);
        const bool isWayBack = name == "btn_back";
        Screen::bind(pressed, [this, &pressed, isWayBack, act = std::move(act)] {
            game.dispatch(GuideBtnMsg{&pressed, this});
            if (isWayBack || pager_.current() >= 0) act();
        });
    }
    const Concubine& inView() const { return roster_.at(std::size_t(pager_.current())); }

    // ---- who is there ---------------------------------------------------------------------------------------------

    void updateData() {
        const CharId before = pager_.current() < 0 ? visit_.cardId : inView().uiCardID;
        roster_ = haremRoster();
        const auto same = std::ranges::find(roster_, before, &Concubine::uiCardID);
        if (!roster_.empty()) pager_.open(int(roster_.size()), same == roster_.end() ? 0 : int(same - roster_.begin()));
        sendGift();
    }

    void updateBeauty(Widget& page, const Concubine& beauty) {
        const HaremRow& row = rowOf(beauty);
        Image& art = page.get<Image>("img_beauty");
        art.setPicture(row.IsNeedChangeShow == 1 ? getHaremSuperiorCard(row.ID) : getHaremCard(row.ID));
        art.setColor(beauty.bActive == 0 ? Color{40, 40, 40} : colors::white);
        art.stopActions();
        art.run(forever(sequence({moveBy(2, {0, -12}), moveBy(2, {0, 12})})));
    }

    void arrive() {
        updateBeautyInfo();
        const std::string voice = "res/sound/harem/" + std::to_string(inView().uiCardID.number()) + ".mp3";
        if (std::exchange(speaksFor_, inView().uiCardID) == inView().uiCardID) return;
        gameAudio.stopSound();
        gameAudio.playSound(voice);
    }

    void updateBeautyInfo() {
        const Concubine& beauty = inView();
        const HaremRow& row = rowOf(beauty);
        const bool isHere = beauty.bActive != 0;
        layout_.get<Widget>("pl_here").setVisible(isHere);
        layout_.get<Widget>("pl_notYet").setVisible(!isHere);
        layout_.get<Widget>("btn_banquet").setVisible(isHere);
        layout_.get<Widget>("btn_rewards").setVisible(getPlayerLv() >= DF::LEVEL_LIMIT_HAREMHAOGAN);
        layout_.says("lbl_name", "%s", row.Name);
        layout_.says("lbl_level", "LV.%d  %s", row.Level, haremTitle(row.Level));
        const BeautyBonus bonus = bonusOf(row);
        layout_.says("lbl_bonus", "%s +%s", bonus.name, shortNumber(bonus.value));
        layout_.says("lbl_banquets", "%d", player().m_uiRemainPapapaNums);
        showFavour(beauty, row);
        layout_.says("lbl_favourLeft", "今日还可讨好%d次", HaremInfoData->uiAddFavorLeftTimes);
        layout_.says("lbl_favourPrice", "%d", priceOfFavour().value_or(0));
    }

    void showFavour(const Concubine& beauty, const HaremRow& row) {
        LoadingBar& bar = layout_.get<LoadingBar>("bar_favour");
        if (isAtTop(beauty)) {
            bar.setPercent(100);
            layout_.says("lbl_favour", "满级");
            return;
        }
        const int missing = beauty.LvUpExp == 0 ? 200 : beauty.LvUpExp;
        const int reached = std::clamp(row.Exp - missing + beauty.uiFavor, 0, row.Exp);
        bar.setPercent(100.0 * reached / std::max(row.Exp, 1));
        layout_.says("lbl_favour", "%d/%d", reached, row.Exp);
    }

    // What the player has picked from a scratch card is theirs once the server has answered.
    void reportPrizes() {
        if (player().HaremGuaItem.empty()) return;
        insist(
            HaremGuaItem{player().HaremGuaItem}, [this](const HaremGuaItem::Answer&) { sendGift(); },
            [this](int result) {
                if (result == noAnswer) return reportPrizes();
                player().HaremGuaItem.clear();
                lr.tellRefusal(result);
            });
    }

    // ---- presents -------------------------------------------------------------------------------------------------

    void sendGift() {
        gifts_.clear();
        const auto all = gifts();
        layout_.get<Widget>("lbl_noGifts").setVisible(all.empty());
        for (const ItemRow* gift : all) {
            Widget& row = gifts_.append(buildLayout("res/gui/daochu/icon_wupin.json"));
            row.get<Widget>("pl_icon").add(getItemNode(*gift, {.count = getItemNum(gift->ID), .showsName = true}));
            row.says("lbl_effect", "好感+%d", gift->AddEffect);
            Screen::bind(row, [this, &row, gift] {
                game.dispatch(GuideBtnMsg{&row, this});
                give(*gift);
            });
        }
    }

    void give(const ItemRow& gift) {
        if (!getMoudleSwitch("HaremItemUse")) return;
        if (isAtTop(inView())) return notice("favorFull");
        if (inView().bActive == 0) return notice("HaremActive");
        const Before before = now();
        send(HaremItemUse{.m_uiBeautyId = inView().uiBeautyId, .m_uiItemId = gift.ID, .m_uiItemNum = 1},
             [this, before, effect = gift.AddEffect](const HaremItemUse::Answer&) { favourCame(before, effect); });
    }

    // ---- favour for diamonds --------------------------------------------------------------------------------------

    static std::optional<int> priceOfFavour() {
        const int allowed = tb::VipExp[getVipRank() + 1].HaremChargeTimes;
        const ExchangeXRow* price =
            getDiamondWithTimes(allowed - HaremInfoData->uiAddFavorLeftTimes + 1, EChangeToType::CHANGERTO_FAVOR);
        return price ? std::optional(price->ConsumeDiamond) : std::nullopt;
    }

    void courtFavour() {
        if (!getMoudleSwitch("HaremAddFavor")) return;
        if (getPlayerLv() < courtFavourFromLv) return say("讨好9级开放");
        if (isAtTop(inView())) return notice("favorFull");
        if (HaremInfoData->uiAddFavorLeftTimes <= 0) return notice("taohaoNum");
        const std::optional<int> price = priceOfFavour();
        if (!price || !canPay(Coin::diamond, *price)) return;
        const Before before = now();
        const std::int64_t each = getFavorTotal(HaremInfoData->uiAddFavorTotalTimes);
        send(HaremAddFavorRet{inView().uiBeautyId}, [this, before, each](const HaremAddFavorRet::Answer& answer) {
            HaremInfoData->uiAddFavorLeftTimes = answer.uiAddFavorLeftTimes;
            HaremInfoData->uiAddFavorTotalTimes = answer.uiAddFavorTotalTimes;
            favourCame(before, each * answer.uiCrit);
        });
    }

    // ---- a banquet ------------------------------------------------------------------------------------------------

    void feast() {
        if (!getMoudleSwitch("HaremPaPaPa")) return;
        if (player().m_uiRemainPapapaNums <= 0) return notice("HARDMSG_0003");
        const Before before = now();
        send(
            HaremPapapa{inView().uiBeautyId},
            [this, before](const HaremPapapa::Answer&) {
                favourCame(before, 0);
                notice("papapa", 60, 3000);
            },
            [](int result) {
                if (result != noAnswer) notice("HARDMSG_0003");
            });
    }

    // ---- what favour does -----------------------------------------------------------------------------------------

    struct Before {
        CharId beauty{};
        int haremLv = 0;
    };
    Before now() const { return {inView().uiBeautyId, player().m_uiHaremLv}; }

    void favourCame(const Before& before, std::int64_t favour) {
        updateData();
        const HaremRow& row = rowOf(inView());
        if (row.ID == before.beauty) {
            if (favour > 0) notice("haremItemUse", favour);
            return;
        }
        const BeautyBonus bonus = bonusOf(row);
        const LeaderRise rise{getLeaderLvWithHaremLv(before.haremLv),
                              getLeaderLvWithHaremLv(player().m_uiHaremLv),
                              {{bonus.stat, bonus.value}},
                              before.beauty,
                              row.ID};
        pages::show("commEffect", Reveal{.rise = rise}, Layers::guide);
    }

    void openRewards() {
        send(HaremHaoGan{inView().uiCardID}, [beauty = inView().uiBeautyId](const HaremHaoGan::Answer& answer) {
            popUp("haremHaoGan", FavourRewards{beauty, answer.uiData});
        });
    }

    const HaremVisit visit_;
    Widget& layout_;
    ListView& gifts_;
    std::vector<Concubine> roster_;
    EndlessPager pager_;
    CharId speaksFor_{};
    double volume_ = 1;
};

PAGE(haremScene)
