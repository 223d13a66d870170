/*
 * Shows the letters of one tab at a time and sends the server a request for each letter used or
 * tab cleared. ask fetches the mail, and show then filters, sorts and draws it from GetMailData
 * into mails_. The answer to a use leads back to show, so the rows follow the data and aren't
 * changed by the tap itself. The free functions decide a letter's text, button and sender from its
 * tab and its first gift.
 */
#include "core/DF/mail.h"
#include "core/DF/rewards.h"
#include "core/Layers.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/gates.h"
#include "model/inventory.h"
#include "model/mail.h"
#include "model/params/mail.h"
#include "screens/friends/playerRow.h"
#include "widgets/AskingScreen.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/ask.h"
#include "widgets/growingList.h"

#include <algorithm>
#include <array>

namespace {

using Kind = DF::MAILTYPE;
using Gift = DF::MAILATTACHTYPE;

// In the order of the buttons in tabs_, whose index picks from here. The same values name a tab
// when letters are filtered and when it is cleared.
constexpr std::array tabs{MailUse::clearFriends, MailUse::clearSystem, MailUse::clearArena};

constexpr int taken = 2; // the state of a letter whose attachments are gone

// A letter without attachments and one whose first attachment is SAT_NONE give the same result; a
// caller that must tell them apart has to look at the list itself.
Gift firstGift(const Mail& mail) { return mail.eAttachTypes.empty() ? Gift::SAT_NONE : mail.eAttachTypes.front(); }

std::string textOf(const Mail& mail) {
    const std::string indent = "   ";
    if (tabOf(mail.eType) == MailUse::clearArena) { // of several gifts the last one decides
        std::string text = mail.Content;
        // Gifts without a text here change nothing: a diamond followed by a card keeps the diamond
        // text, a diamond followed by gold takes the gold one.
        for (const Gift gift : mail.eAttachTypes) {
            if (gift == Gift::SAT_DIAMOND_GIFT) text = "恭喜主人在擂台上获得钻石奖励！";
            if (gift == Gift::SAT_GOLD_GIFT || gift == Gift::SAT_PRESTIGE_GIFT)
                text = "恭喜主人在擂台上获得金币和声望奖励！";
        }
        return text;
    }
    if (tabOf(mail.eType) != MailUse::clearFriends) return indent + mail.Content;
    switch (firstGift(mail)) {
    case Gift::SAT_FRIEND_INV: return indent + hardCoded("mailFriend");
    case Gift::SAT_STAMINA_GIFT: return indent + hardCoded("mailFriendTiLi");
    case Gift::SAT_FLOWER_GIFT: return "送给您鲜花";
    default: return indent + mail.Content;
    }
}

// What a letter's button says; none has no button.
const char* buttonOf(const Mail& mail) {
    if (mail.eType == Kind::SMT_BOSSSUIPIANBAAHU || mail.eType == Kind::SMT_BOSSSUIPIANQIANGDUO) return nullptr;
    if (tabOf(mail.eType) != MailUse::clearFriends) return "领取";
    // Has to come before the switch: firstGift gives SAT_NONE for an empty list as well, and the
    // letter would get a reply button.
    if (mail.eAttachTypes.empty()) return nullptr;
    switch (firstGift(mail)) {
    case Gift::SAT_NONE: return "回复";
    case Gift::SAT_FRIEND_INV: return "同意";
    case Gift::SAT_STAMINA_GIFT:
    case Gift::SAT_FLOWER_GIFT:
    case Gift::SAT_CARD_GIFT: return "领取";
    default: return nullptr;
    }
}

std::string senderOf(const Mail& mail) {
    if (tabOf(mail.eType) == MailUse::clearArena) return "竞技场";
    return tabOf(mail.eType) == MailUse::clearFriends ? mail.srcName : "系统";
}

} // namespace

// The mailbox: letters of friends, of the game and of the arena, with what they bring. The server keeps them; this page
// asks it for every change.
//
//   replyLayout   a letter to another player
//   mailReward    what a letter has brought
class mailLayout : public AskingScreen {
public:
    mailLayout() : AskingScreen("res/gui/daochu/youjian.json") {
        leaves("btn_back");
        button("btn_clear", [this] { askToClear(); });
        onAnswer<UseMail>([this](const UseMail::Answer&) { show(tab_); });
        onAnswer<Message>([](const Message::Answer&) { notice("replyMessage"); });
        // Index 1 of tabs is the system tab, which tab_ starts with; the two have to change
        // together.
        tabs_.mark(1);
    }

private:
    void ask() override {
        insist(GetMail{}, [this](const GetMail::Answer&) { show(tab_); });
    }

    void show(MailUse tab) {
        tab_ = tab;
        // Emptied even when there is no mail data yet, so the empty notice shows then as well.
        mails_.clear();
        if (GetMailData)
            std::ranges::copy_if(GetMailData->mails, std::back_inserter(mails_),
                                 [tab](const Mail& mail) { return tabOf(mail.eType) == tab; });
        // Status, time and id rise while the type falls; the id separates letters that agree in
        // the rest.
        util::powerSort(mails_, util::rising(&Mail::eStatus), util::rising(&Mail::createTime),
                        util::falling(&Mail::eType), util::rising(&Mail::mailId));
        get<Widget>("lbl_empty").setVisible(mails_.empty());
        // The builder reads mails_ by index when it is called, so a change to mails_ needs the
        // list filled anew.
        fillList(get<ListView>("lvw_mails"), mails_.size(), [this](std::size_t i) { return row(mails_[i]); });
    }

    Ref<Widget> row(const Mail& mail) {
        Ref<Widget> row = buildLayout("res/gui/daochu/youjian_danwei.json");
        constexpr double aboveText = 48, belowText = 16;
        // A text 100 high needs 48 + 100 + 16 = 164; the row grows to that, but doesn't shrink
        // below its layout's own height.
        const double height = aboveText + row->says("lbl_text", textOf(mail)).size().height + belowText;
        row->setSize({row->size().width, std::max(row->size().height, height)}); // a long letter is tall
        row->says("lbl_sender", senderOf(mail));
        row->says("lbl_time", getTimeDes(mail.createTime));
        row->get<Widget>("pl_head").setVisible(bool(mail.srcLead));
        showLeader(*row, mail.srcLead);
        const char* says = buttonOf(mail);
        Button& use = row->get<Button>("btn_use");
        use.setVisible(says);
        if (!says) return row;
        use.setTitle(mail.eStatus == taken ? "已领取" : says);
        use.setBright(mail.eStatus != taken);
        use.setEnabled(mail.eStatus != taken);
        // The letter is captured by value, because show empties and refills mails_ while a row's
        // button may still be there.
        bind(use, [mail] {
            if (tabOf(mail.eType) == MailUse::clearFriends && firstGift(mail) == Gift::SAT_NONE)
                pages::show("replyLayout", MessageTo{mail.srcId, mail.srcName}, Layers::page);
            else
                lr.req(UseMail{mail.mailId, MailUse::take});
        });
        return row;
    }

    void askToClear() {
        show(tab_); // with the letters that have come since
        // An untaken letter leads to the question unless its first gift is a flower.
        const bool losesGifts = std::ranges::any_of(
            mails_, [](const Mail& mail) { return mail.eStatus != taken && firstGift(mail) != Gift::SAT_FLOWER_GIFT; });
        if (!losesGifts) return clear();
        ::ask(hardCoded("mailClear"), [this, seen = mails_.size()] {
            // The player agreed to lose the letters seen then. With 5 at the question and 6 now,
            // nothing is cleared and the notice asks to look first.
            show(tab_);
            mails_.size() > seen ? say("又有新信件到了，看过再清空吧~") : clear();
        });
    }
    // Names no single letter: the id is 0, and the tab takes the place that MailUse::take has for
    // one letter.
    void clear() const { lr.req(UseMail{0, tab_}); }

    // Built before tab_ and mails_, which its handler uses through show, so the handler mustn't
    // run until the whole page is built.
    ChoiceGroup tabs_{
        *this, {"btn_friends", "btn_system", "btn_arena"}, [this](int tab) { show(tabs[std::size_t(tab)]); }};
    MailUse tab_ = MailUse::clearSystem;
    std::vector<Mail> mails_; // of the tab, in the order of its rows
};

PAGE(mailLayout)
