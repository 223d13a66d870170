/*
 * Stores a player's letters in the order they were added, each with its attachments and the time
 * of writing. New letters go through add, which numbers them from the saved counter; a fresh
 * mailbox fills itself with six starting letters the same way.
 */
#pragma once

#include "engine/base/clock.h"
#include "model/messages/social.h"
#include "server/people.h"

// A player's letters.
struct Mailbox {
    using Type = DF::MAILATTACHTYPE;

    struct Letter {
        Mail mail{};
        std::vector<Attachment> attachments{};
        std::int64_t written = wallTime::seconds();
        FIELDS(mail, attachments, written)
    };
    std::vector<Letter> letters{};
    std::uint32_t sent = 0;
    FIELDS(letters, sent)

    Mail& add(DF::MAILTYPE kind, const std::string& text, std::vector<Attachment> attachments,
              const OtherPlayer* from = nullptr) {
        // The counter only grows and is saved with the letters, so ids start at 1 and do not
        // depend on how many letters are left.
        Mail mail{.mailId = ++sent, .eType = kind, .Content = text};
        for (const Attachment& attachment : attachments) mail.eAttachTypes.push_back(attachment.type);
        // A letter without attachments still gets one type, SAT_NONE, so the list of types is not
        // left empty.
        if (attachments.empty()) mail.eAttachTypes = {Type::SAT_NONE};
        if (from) {
            mail.srcId = from->m_uiCID;
            mail.srcName = from->m_acPlayerName;
            mail.srcLead = from->m_uiLeaderID;
        }
        // The types were copied above, so the attachments can be moved now. The reference points
        // into the vector: the next add may move the letters and leave it dangling.
        return letters.emplace_back(Letter{mail, std::move(attachments)}).mail;
    }

    Mailbox() {
        add(DF::MAILTYPE::SMT_SYSTEM_MESSAGE,
            "欢迎来到三国！一点薄礼，助主公起兵。充值只花零用钱，不花真钱，零用钱每天都有。",
            {{Type::SAT_DIAMOND_GIFT, 0, 100},
             {Type::SAT_GOLD_GIFT, 0, 20'000},
             {Type::SAT_ITEM_GIFT, "I040"_id.number(), 5},
             {Type::SAT_CARD_GIFT, "H030"_id.number(), 0},
             {Type::SAT_EQUIP_GIFT, "F302"_id.number(), 0}});
        add(DF::MAILTYPE::SMT_GIFT_MESSAGE, "军营操练的犒赏已送到。", {{Type::SAT_CAMP_EXP_GIFT, 0, 2000}});
        add(DF::MAILTYPE::SMT_STAMINA_MESSAGE, "", {{Type::SAT_STAMINA_GIFT, 0, 5}}, &people()[4]);
        add(DF::MAILTYPE::SMT_FRIENDPOINT_MESSAGE, "", {{Type::SAT_FLOWER_GIFT, 0, 100}}, &people()[5]);
        add(DF::MAILTYPE::SMT_FRIEND_MESSAGE, "主公，改日擂台上切磋一番？", {}, &people()[6]);
        add(DF::MAILTYPE::SMT_ARENA_MESSAGE, "", {{Type::SAT_GOLD_GIFT, 0, 50'000}, {Type::SAT_PRESTIGE_GIFT, 0, 200}});
    }
};

// A letter that has just been added: the player hears of it.
void announce(LocalServer& server, LocalServer::Account& account, const Mail& letter);
