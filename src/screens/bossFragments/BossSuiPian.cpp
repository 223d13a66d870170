#include "core/events/guide.h"
#include "core/events/links.h"
#include "engine/scene/Action.h"
#include "model/art.h"
#include "model/messages/arena.h"
#include "screens/bossFragments/BossSuiPianHeChengLayout.h"
#include "screens/bossFragments/bossCards.h"
#include "widgets/CurrencyBar.h"
#include "widgets/EndlessPager.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"

#include <algorithm>

// The page of the boss cards: the player turns from one boss to the next. bossCards.h has the map of all that opens
// from here.
class BossSuiPian : public Screen {
public:
    BossSuiPian()
        : Screen("res/gui/daochu/BossSuiPian.json"), content_(get<Widget>("pl_content")),
          panel_(content_.add(make<BossSuiPianHeChengLayout>(), 1)),
          pager_(
              get<PageView>("pvw_BossPage"),
              [this](Widget& page, int index) { fill(page, bosses_[std::size_t(index)]); },
              [this](int) { showBoss(); }) {
        showCurrencies(get<Widget>("pl_currencies"));
        button("btn_jia_03", [this] { openRecharge([this] { close(); }); });
        button("btn_fanhui", [this] { close(); });
        button("btn_jiantou_02", [this] { pager_.previous(); });
        button("btn_jiantou_01", [this] { pager_.next(); });
        onAnswer<BossSuiPianHeCheng>([this](const BossSuiPianHeCheng::Answer& answer) {
            own(answer.uiBossID);
            pager_.refill();
            showBoss();
        });
        on<AnswerLost>([this](const AnswerLost&) { ask(); }); // the boss may have risen all the same
    }

    void onEnter() override { // also back from a fight for a fragment
        Screen::onEnter();
        ask();
        offerLesson(*this); // the first visit has a lesson
    }

private:
    void ask() {
        insist(GetBossInfo{}, [this](const GetBossInfo::Answer& answer) { list(answer); });
    }

    struct Boss {
        const BossComposeRow* form;
        bool isLocked = true; // the player doesn't have it
    };

    // Each boss that is open in its first form, or in the one that the player has.
    void list(const GetBossInfo::Answer& answer) {
        bosses_.clear();
        for (const BossComposeRow& row : tb::BossCompose)
            if (row.KaiFang == 1 && row.Lv == 0 && row.Quality == EQuality::BlueQuality) bosses_.push_back({&row});
        for (const GetBossInfo::Boss& owned : answer.uiBossInfo) own(owned.id);
        content_.setVisible(true);
        panel_.setVisible(!bosses_.empty());
        pager_.open(int(bosses_.size()), std::max(home_, 0));
    }

    void own(CharId id) {
        const BossComposeRow* form = tb::BossCompose.find(id);
        for (std::size_t i = 0; form && i < bosses_.size(); ++i) {
            if (bosses_[i].form->BOSSTYPE != form->BOSSTYPE) continue;
            bosses_[i] = {form, false};
            if (home_ < 0) home_ = int(i);
        }
    }

    void fill(Widget& page, const Boss& boss) const {
        Image& art = page.get<Image>("img_boss");
        art.setVisible(art.setPicture(boss.form->Src));
        art.setColor(boss.isLocked ? Color{128, 128, 128} : colors::white);
        constexpr double faceEnds = 584, aboveCrown = 80; // on short screens its face shows, not what is above it
        art.place().top = std::clamp(get<Widget>("pvw_BossPage").size().height - faceEnds, -aboveCrown, 0.0);
        art.stopActions();
        art.setScale(1);
        if (!boss.isLocked) art.run(forever(sequence({scaleTo(2, Vec2{1.014, 1.034}), scaleTo(2, 1)})));
        page.get<Widget>("img_bosssuoding").setVisible(boss.isLocked);
    }

    void showBoss() {
        if (pager_.current() < 0) return;
        const Boss& boss = bosses_[std::size_t(pager_.current())];
        const Color color = getColor(boss.form->Quality);
        says("lbl_bossmingcheng", boss.form->Name).setTextColor(color);
        says("lbl_bossdengji", bossCards::levelText(*boss.form)).setTextColor(color);
        panel_.show(boss.form->ID, !boss.isLocked);
    }

    std::vector<Boss> bosses_;
    int home_ = -1;   // the first one that the player had: the page begins with it, also after a fight
    Widget& content_; // hidden until the server has told of them
    BossSuiPianHeChengLayout& panel_;
    EndlessPager pager_;
};

PAGE(BossSuiPian)
