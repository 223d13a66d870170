/*
 * Works on a copy of the player's lenders, one per slot, and sends the whole list when one is
 * changed. A slot button runs show(), which lists who can fill that slot; a tap on a row runs
 * choose(), which settles conflicts, and send() passes the list to the server, tells the role's
 * page and closes. The role's page shows the change when the answer arrives.
 */
#include "core/events/guide.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "engine/ui/Layout.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "screens/leader/SkillChoice.h"
#include "tables/Harem.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Screen.h"
#include "widgets/ask.h"
#include "widgets/icons.h"

#include <algorithm>
#include <array>

// Whose skill the leader fights with in each of four slots: the leader's own, or that of a beauty who is fond enough of
// the player. Each beauty lends one skill at most.
class selectSkillLayout : public Screen {
public:
    using Param = SkillChoice;

    explicit selectSkillLayout(const Param& param)
        : Screen("res/gui/daochu/zhujuexinxi_huanjineng.json"), param_(param), sources_(player().m_uiSkillsCardIds) {
        // The stored list may be shorter than four; the new entries are empty, which stands for
        // the leader's own skill. Without this, sources_[slot_] could reach beyond the end.
        sources_.resize(4);
        button("btn_close", [this] { close(); });
        layout().onTap([this] { close(); }); // beside the board
        // Comes after the resize, because the handler of the group is show(), whose rows read
        // sources_[slot_].
        slots_.choose(int(param.slot));
    }
    void onEnter() override {
        Screen::onEnter();
        offerLesson(*this);
    }

private:
    void show(std::size_t slot) {
        slot_ = slot;
        ListView& list = get<ListView>("lvw_skills");
        list.clear();
        list.setOffset(0);
        for (const Concubine& beauty : player().m_kConcubines) {
            const HaremRow* harem = tb::Harem.find(beauty.uiBeautyId);
            if (beauty.bActive == 2 && harem && harem->ShangXian == 1) addRow(harem->CardID, lockOf(*harem));
        }
        // The leader's own skill comes last, with an empty source and no lock.
        addRow({}, 0);
    }

    // The level at which she lends this slot's skill; 0 if she does already.
    int lockOf(const HaremRow& beauty) const {
        for (const HaremRow* step : getHaremUnlockSkill(beauty.ID))
            if (step->UnlockTpye == int(DF::UNLOCKTPYE::U_SKILL) && step->RelativeCount == int(slot_) + 1 &&
                step->Level > beauty.Level)
                return step->Level;
        return 0;
    }

    void addRow(CharId source, int opensAt) {
        const CardRow& card = getCardForID(source ? source : player().m_uiLeaderCard);
        const SkillRow* skill = slot_ < card.Skills.size() ? tb::Skill.find(card.Skills[slot_]) : nullptr;
        // Whoever has no skill at this index gets no row.
        if (!skill) return;
        Widget& row = get<ListView>("lvw_skills").append(buildLayout("res/gui/daochu/zhujuexinxi_danwei_0.json"));
        row.get<Widget>("pl_icon").add(getSkillNode(*skill));
        row.says("lbl_name", source ? card.Name : "主角技能");
        row.says("lbl_desc", skill->Desc);
        // Holds for the leader's row, too: an empty source equals the empty entry of a slot that
        // nobody fills.
        row.get<Widget>("img_chosen").setVisible(sources_[slot_] == source);
        row.get<Widget>("btn_tianjiajineng").setVisible(opensAt == 0);
        row.get<Widget>("pl_lock").setVisible(opensAt != 0);
        row.says("lbl_lock", "LV.%d解锁", opensAt);
        bind(row.get<Widget>("btn_tianjiajineng"), [this, source] { choose(source); });
        bind(row.get<Widget>("btn_harem"), [this] { visitHarem(); });
    }

    void choose(CharId source) {
        // True if she already lends a skill in another slot. The leader's own skill is no loan and
        // may stand in several.
        const bool isLent = source && std::ranges::count(sources_, source) > 0 && sources_[slot_] != source;
        // Choosing the one who already fills the slot takes her out, and the leader's own skill
        // comes back.
        if (!isLent) return send(sources_[slot_] == source ? CharId{} : source);
        // The question may be answered after this page has closed, hence the weak pointer and the
        // check.
        ask(hardCoded("skillChangeConflict"), [self = Weak<selectSkillLayout>(this), source] {
            if (!self) return;
            // Clears her old slot before send() fills the new one; the other way round, she would
            // be taken out of both. If she is in slot 0 and is chosen for slot 1, slot 0 goes back
            // to the leader's own skill.
            std::ranges::replace(self->sources_, source, CharId{});
            self->send(source);
        });
    }

    void send(CharId source) {
        sources_[slot_] = source;
        // If the request can't be made, the page stays open and the role's page hears nothing.
        if (!lr.req(ChangeProSkill{sources_})) return;
        param_.onSent(slot_);
        tellLesson();
        close();
    }

    void visitHarem() {
        tellLesson();
        // Copied because param_ belongs to this page, which may be gone after close().
        // tellLesson() comes earlier for the same reason: it looks up a widget here.
        const auto leave = param_.onLeave;
        close();
        leave();
    }
    void tellLesson() { game.dispatch(GuideBtnMsg{&get<Widget>("lvw_skills"), this}); }

    const SkillChoice param_;
    std::vector<CharId> sources_; // a card for each slot; none: the leader's own skill
    std::size_t slot_ = 0;
    // Declared last, so that sources_ and slot_ exist before the handler can run.
    ChoiceGroup slots_{
        *this, {"btn_skill1", "btn_skill2", "btn_skill3", "btn_skill4"}, [this](int slot) { show(std::size_t(slot)); }};
};

PAGE(selectSkillLayout)
