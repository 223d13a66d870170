/*
 * Lists the player's letters and hands out or deletes them. GetMail drops letters past their age
 * and sends copies of the rest. UseMail either clears a whole tab or takes one letter: it finds
 * the letter, checks for room, marks it taken and only then pays each attachment. Other answers
 * announce a new letter through the counter that both of these set back to zero.
 */
#include "model/mail.h"

#include "server/answers/Mailbox.h"
#include "server/answers/arena.h"
#include "server/answers/contests.h"
#include "server/answers/friends.h"
#include "server/calendar.h"
#include "server/dealings.h"

#include <algorithm>

// Letters and what lies in them.

namespace {

using Type = DF::MAILATTACHTYPE;
enum Refusal { cardsFull = 8289, equipmentFull = 8294, mailTaken = 8339, mailGone = 8340 };

// What finds no place stays in its letter.
template <class Row> void demandRoom(const std::vector<Row>& rows, const Mailbox::Letter& letter, Type kind, int full) {
    // Counts attachments of the kind, not the amounts inside them. A letter with none of that kind
    // passes even when the list is already full.
    const auto more = std::size_t(std::ranges::count(letter.attachments, kind, &Attachment::type));
    demand(more == 0 || rows.size() + more <= std::size_t(DF::MAX_LIMIT_SLOT) + 1, full);
}

} // namespace

void announce(LocalServer& server, LocalServer::Account& account, const Mail& letter) {
    ++player(account).m_uiNewMailNum;
    server.push<MailMessage>({.eMessageType = MessageType::mail, .mail = letter});
}

ANSWER(GetMail) {
    constexpr std::int64_t kept = 30 * aDay;
    std::vector<Mailbox::Letter>& letters = account.of<Mailbox>().letters;
    std::erase_if(letters, [](const Mailbox::Letter& letter) { return wallTime::seconds() - letter.written > kept; });
    for (const Mailbox::Letter& letter : letters) {
        answer.mails.push_back(letter.mail);
        // Only the copy in the answer changes: its createTime becomes an age in seconds, held at 0
        // if the clock was set back.
        answer.mails.back().createTime = std::max<std::int64_t>(wallTime::seconds() - letter.written, 0);
    }
    player(account).m_uiNewMailNum = 0;
}

ANSWER(UseMail) {
    constexpr int taken = 2;
    std::vector<Mailbox::Letter>& letters = account.of<Mailbox>().letters;
    answer.uiMailID = request.uiMailID;
    answer.eOptType = request.eOptType;
    answer.eStatus = taken;
    player(account).m_uiNewMailNum = 0;
    if (request.eOptType != MailUse::take) {
        // Here the request names a tab, not a letter, so uiMailID plays no part in the choice.
        std::erase_if(letters, [&](const auto& letter) { return tabOf(letter.mail.eType) == request.eOptType; });
        return;
    }
    const auto letter =
        std::ranges::find_if(letters, [&](const auto& one) { return one.mail.mailId == request.uiMailID; });
    if (letter == letters.end() || letter->mail.eStatus == taken)
        throw Refused{letter == letters.end() ? mailGone : mailTaken};
    // Both kinds are checked before the status changes, so a refusal leaves the letter whole and
    // it can be taken later.
    demandRoom(player(account).m_kCards, *letter, Type::SAT_CARD_GIFT, cardsFull);
    demandRoom(player(account).m_kEquips, *letter, Type::SAT_EQUIP_GIFT, equipmentFull);
    letter->mail.eStatus = taken;
    answer.eAttachMents = letter->attachments;
    // The first four kinds go to counters of their own. The rest become rewards for pay, and an
    // attachment without a reward is passed over.
    for (const Attachment& attachment : letter->attachments)
        if (attachment.type == Type::SAT_FLOWER_GIFT)
            addFriendPoints(account, int(attachment.param2));
        else if (attachment.type == Type::SAT_PRESTIGE_GIFT)
            addPrestige(account, attachment.param2);
        else if (attachment.type == Type::SAT_YINGXIONG)
            contestCoins(account, DF::EWholeBattleType::EWHB_SINGLE_BATTLE) += attachment.param2;
        else if (attachment.type == Type::SAT_QUNYING)
            contestCoins(account, DF::EWholeBattleType::EWHB_TEAM_BATTLE) += attachment.param2;
        else if (const auto gift = rewardOf(attachment))
            pay(account, {*gift});
}
