/*
 * Builds the details of one card from its table row and from the level and slot in the parameter.
 * The constructor appends the sections to one list in reading order and then fits the board to
 * their height. A slot other than 0 marks a card as the player's own, and only then can the
 * buttons for locking and evolving appear. Choosing a skill refills the labels and marks that all
 * skills share, while the lock buttons change places only when the answer to `cardProtect`
 * arrives.
 */
#include "core/DF/levels.h"
#include "core/DF/limits.h"
#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/anim/Armature.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Layout.h"
#include "model/album.h"
#include "model/art.h"
#include "model/bonds.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "model/params/cards.h"
#include "model/params/workshop.h"
#include "model/power.h"
#include "screens/cards/sections.h"
#include "screens/cards/sources.h"
#include "tables/LuckySkill.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"
#include "widgets/rarity.h"
#include "widgets/sharePanel.h"

#include <algorithm>
#include <array>

// All about one hero: strength, skills, bonds, story, and where he can be had. The player's own can be locked here.
//
//   sections           the parts of the page, which the leader's page has too
//   sources            where the hero can be had
//   LuckInfoComplete   whom a bond needs
class cardInfoLayout : public Screen {
public:
    using Param = CardDetails;

    explicit cardInfoLayout(const Param& param)
        : Screen("res/gui/daochu/kapaixinxi.json"), param_(param), card_(getCardForID(param.cardId)),
          isRed_(card_.Quality == EQuality::RedQuality) {
        button("btn_close", [this] {
            letGoOfArt();
            popOut();
        });
        button("btn_lock", [this] { lr.req(cardProtect{param_.cardSlot, 1}); });
        button("btn_unlock", [this] { lr.req(cardProtect{param_.cardSlot, 0}); });
        button("btn_evolve", [this] { evolve(); });
        onAnswer<cardProtect>([this](const cardProtect::Answer& answer) { showLock(answer.uiLockType != 0); });
        showHeader();
        showSkills();
        showBonds("友方缘分", ETarget::Friend);
        showBonds("敌方缘分", ETarget::Enemy);
        if (!card_.Intro.empty()) {
            addHeading(sections_, "人物传记");
            addParagraph(sections_, "      " + card_.Intro);
        }
        addSources(*this, sections_, card_);
        // Has to follow the last section, because it measures where the last row ends.
        fitBoard();
        showButtons();
    }

    void onEnter() override {
        Screen::onEnter();
        // Sharing is offered only if the page was opened from the album and the card is found
        // there.
        if (param_.isFromAlbum && findVolumeForCardID(card_.ID)) FenXiangUI(*this, shareText(), ShareHint::none);
    }
    void onCleanup() override {
        Screen::onCleanup();
        armatureFiles.remove("res/animation/ue026/ue026.ExportJson");
    }

private:
    // It is large. The camps keep theirs.
    void letGoOfArt() const {
        // The level is needed as well as the id, since the picture's path is made from both.
        if (std::ranges::count(getCampCardID(), card_.ID) == 0) textures.remove(getCardSrcWithLv(card_.ID, param_.Lv));
    }

    bool isOwn() const { return param_.cardSlot != 0; }
    // Qualities are compared by rank, so blue and what stands above it pass; red is shut out
    // separately.
    bool showsLevel() const {
        return isOwn() && card_.Quality >= EQuality::BlueQuality && !isRed_ && param_.Lv < DF::LEVEL_LIMIT_MAX_CARDLV;
    }

    void showHeader() {
        get<Widget>("pl_card").add(
            getBigCardNode(card_, param_.Lv, showsLevel() ? BigCard::withLevel : BigCard::plain, true));
        showRarity(says("lbl_name", card_.Name), card_.Quality);
        showNation(get<Image>("img_nation"), card_.CardNation);
        // Fractions are cut off, not rounded: 1234.9 shows as 1234.
        const auto show = [this](const char* label, const char* title, double value) {
            says(label, "%s%d", title, std::int64_t(value));
        };
        // Only id and level are filled in, so a card that the player does not own gets its figures
        // in the same way.
        const ShenBingParam alone{.cardId = card_.ID, .cardLv = param_.Lv};
        show("lbl_power", "战力 ", double(getShenBing(alone)));
        show("lbl_attack", "攻击 ", getAllAddition(alone, Attribute::Attack));
        show("lbl_hp", "生命 ", getAllAddition(alone, Attribute::HP));
        show("lbl_speed", "速度 ", getAllAddition(alone, Attribute::Speed));
        show("lbl_leader", "统率 ", card_.Leader);
    }

    // ---- skills: the first is open from the start, the others as the card evolves ---------------------------------
    static constexpr std::array opensAt{0, 1, 3, 5};
    // `skill` must stay below the size of `opensAt`, which `showSkills` sees to. At level 3 the
    // first three are open and the fourth waits for 5; a red card has them all open at any level.
    bool isOpen(std::size_t skill) const { return isRed_ || param_.Lv >= opensAt[skill]; }

    void showSkills() {
        // Skills past the fourth are left out, as `opensAt` has no level for them.
        const std::size_t count = std::min(card_.Skills.size(), opensAt.size());
        if (count == 0) return;
        // The panel and labels that `choose` fills come with this layout, so it has to be in the
        // list before the icons are made.
        sections_.append(buildLayout("res/gui/daochu/kapaixinxi_jineng.json"));
        for (std::size_t i = 0; i < count; ++i) {
            Ref<Widget> icon = getSkillNode(tb::Skill[card_.Skills[i]]);
            icon->setGrey(!isOpen(i));
            bind(*icon, [this, i] { choose(i); });
            get<Panel>("pl_skills").add(icon);
        }
        choose(0);
    }

    // A locked skill can be chosen too and then tells when it opens: index 2 asks for +3. The
    // index must be one for which `showSkills` made an icon.
    void choose(std::size_t index) {
        const SkillRow& skill = tb::Skill[card_.Skills[index]];
        markChosen(get<Panel>("pl_skills"), index);
        says("lbl_skill", skill.Name);
        says("lbl_desc", skill.Desc);
        says("lbl_locked", isOpen(index) ? "" : "进化+" + std::to_string(opensAt[index]) + "解锁");
        Panel& marks = get<Panel>("pl_marks");
        // Without this the marks of each skill chosen before would pile up.
        marks.removeChildren();
        for (const SkillWord& word : getSkillTypePngS(skill.SkillTypeS)) {
            Widget& mark = marks.add(make<Image>(word.skillPng));
            mark.place() = {.width = 74, .height = 40};
            showWhileHeld(mark, [this, kind = word.tag] { return explain(kind); });
        }
    }

    // Tags 2 and 4 have words of their own, and any other tag gets the last text. The node is
    // returned because `showWhileHeld` needs to know what this call has put on the page.
    Node* explain(int mark) {
        const char* words = mark == 2 ? "进场立即释放，跳鞋优先出手，都有或都没有跳鞋的单位按速度先后出手"
                            : mark == 4 ? "抢人头：敌方有一人血量低于25%时立即触发"
                                        : "反杀：我方有一人血量低于25%时触发";
        Widget& explanation = add(buildLayout("res/gui/daochu/kapaixinxi_tishi.json"), Layers::page);
        explanation.says("lbl_words", words);
        return &explanation;
    }

    // Keeps only the bonds aimed at `target`. When none remain it returns before the heading, so
    // no title stands over an empty section.
    void showBonds(const char* title, ETarget target) {
        std::vector<CharId> bonds = getLuckId(card_.ID);
        std::erase_if(bonds, [target](CharId bond) { return tb::LuckySkill[bond].Target != target; });
        if (bonds.empty()) return;
        addHeading(sections_, title);
        for (const CharId bond : bonds) addBond(sections_, tb::LuckySkill[bond], card_.ID);
    }

    // Of some there is little to tell: then it is no higher than that.
    void fitBoard() {
        if (sections_.count() == 0) return;
        // The space between the lower edge of the last row and that of the list. With 60 free, top
        // and bottom each move in by 30, so the board loses 60 in height and keeps its middle.
        // Rows that fill the list or run past it give 0 or less, and the board stays as it is.
        const double free = sections_.row(sections_.count() - 1).worldBox().y - sections_.worldBox().y;
        if (free <= 0) return;
        Place& board = get<Widget>("pl_board").place();
        board.top = *board.top + free / 2;
        board.bottom = *board.bottom + free / 2;
    }

    // ---- the player's own -----------------------------------------------------------------------------------------
    void showButtons() {
        // Null for a card that is not the player's and also when the bag has nothing for the slot;
        // in both cases all three buttons are hidden.
        const CardInfo* own = isOwn() ? getBagInfo(param_.cardSlot) : nullptr;
        const bool canEvolve = own && card_.Quality >= EQuality::BlueQuality && param_.Lv != DF::LEVEL_LIMIT_MAX_CARDLV;
        get<Widget>("btn_evolve").setVisible(canEvolve);
        if (own) return showLock(own->m_uiCardLock != 0);
        for (const char* name : {"btn_lock", "btn_unlock"}) get<Widget>(name).setVisible(false);
    }

    void showLock(bool isLocked) {
        get<Widget>("btn_lock").setVisible(!isLocked);
        get<Widget>("btn_unlock").setVisible(isLocked);
    }

    void evolve() {
        if (getPlayerLv() < DF::LEVEL_LIMIT_EVOLVE) return notice("HARDMSG_0054");
        // Copied before `close`, so that nothing of this page has to be read after it.
        const int slot = param_.cardSlot;
        close();
        pages::push("evolveLayout", Workshop{.tag = Workshop::evolve, .slot = slot});
    }

    const CardDetails param_;
    const CardRow& card_;
    // Must stay below `card_`: members are initialised in the order of their declaration, and this
    // one reads the card's quality.
    const bool isRed_;
    // Looked up while the page is built, once the base class has loaded the layout; the
    // constructor's body already appends to it.
    ListView& sections_ = get<ListView>("lvw_sections");
};

PAGE(cardInfoLayout)
