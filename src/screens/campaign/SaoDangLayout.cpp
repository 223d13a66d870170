/*
 * Asks for sweeps of one stage and appends a line of gains for each answer. The first request goes
 * out by itself a frame after the screen opens, and btn_again sends further ones along the same
 * path from sweep to show. After an answer, show also refreshes the token count and compares the
 * level with the one kept in lv_.
 */
#include "core/Layers.h"
#include "core/events/player.h"
#include "core/game.h"
#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "model/params/stages.h"
#include "model/stages.h"
#include "screens/campaign/levelNews.h"
#include "screens/campaign/spoils.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"

// Wins a stage again and again without a fight, for a token each, and lists what every time has brought.
class SaoDangLayout : public Screen {
public:
    using Param = SweepTarget;

    explicit SaoDangLayout(const Param& target)
        : Screen("res/gui/daochu/saodang.json"), stage_(tb::Stage[target.stage]), lines_(get<ListView>("lvw_lines")),
          lv_(getCampLv(0)) {
        get<Widget>("btn_close").onTap([this] {
            game.dispatch(UpdateSmallData{});
            close();
        });
        get<Widget>("btn_again").onTap([this] { sweep(); });
        says("lbl_cost", "%d", stage_.PowerExpend);
        showTokens();
        nextFrame([this] { sweep(); });
    }

private:
    void showTokens() { says("lbl_tokens", "%d", getItemNum(sweepToken)); }

    void sweep() {
        // Stamina, room and the token are checked before the request goes out; when one check
        // fails, nothing is sent and the list stays as it was.
        if (!canPay(Coin::stamina, stage_.PowerExpend) || !hasRoom()) return;
        if (!isSaoDangNeedItem(sweepToken)) return notice("saoDangItemIsFull");
        send(SaoDang{stage_.ID, 1}, [this](const SaoDang::Answer& answer) { show(answer); });
    }

    void show(const SaoDang::Answer& answer) {
        // The gains are divided by this count, so the line shows a single sweep: 300 gold for 3
        // times reads +100. A count of 0 becomes 1, which keeps the division defined.
        const int times = std::max(answer.uiTimes, 1);
        Widget& line = lines_.append(buildLayout("res/gui/daochu/saodang_danwei.json"));
        line.says("lbl_times", "第%d次", lines_.count());
        line.says("lbl_gold", "+%d", answer.gold.value_or(0) / times);
        line.says("lbl_exp", "+%d", answer.exp.value_or(0) / times);
        line.says("lbl_stamina", stage_.PowerExpend > 0 ? "-" + std::to_string(stage_.PowerExpend) : "行动力 -1");
        ListView& things = line.get<ListView>("lvw_things");
        for (const Ref<Widget>& icon : spoilsOf(answer, answer.arrItemId, answer.arrEquipId, stage_))
            things.append(icon);
        lines_.scrollToRow(lines_.count() - 1, 0.3);
        showTokens();
        game.dispatch(UpdateSmallData{});
        // exchange stores the new level and hands back the old one, so a rise is celebrated once:
        // 41 to 42 counts, and the next sweep compares 42 with 42.
        if (const int before = std::exchange(lv_, getCampLv(0)); lv_ > before) levelNews::celebrate(lv_);
    }

    const StageRow& stage_;
    ListView& lines_;
    int lv_;
};

PAGE(SaoDangLayout)
