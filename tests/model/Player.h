#pragma once

#include "core/pages.h"
#include "engine/scene/Node.h"
#include "model/inventory.h"
#include "tests/support/Engine.h"
#include "tests/support/OwnRows.h"

inline void PrintTo(CharId id, std::ostream* out) { *out << id.text(); }

// A fresh player for the rules to look at: the leader stands in the first of five camps, everything else is empty.
class PlayerTest : public EngineTest {
protected:
    PlayerTest() {
        roleDate = GetRoleInfo::Answer{};
        role().m_uiCID = 77;
        role().m_uiLeaderCard = leader;
        role().m_kCards = {{.m_uiCardId = leader}};
        role().m_kCamp.resize(campCount);
        role().m_kCamp[0].m_uiCardIndex = 0;
        role().kCampPro.resize(campCount, {.uiLv = 1});
        for (int i = 1; i <= 10; ++i) role().m_kBackupCamp.push_back({.index = i});
        said().clear();
    }
    void TearDown() override {
        answers::reset();
        EngineTest::TearDown();
    }

    static PlayerRecord& role() {
        if (!roleDate->player) roleDate->player.emplace();
        return *roleDate->player;
    }

    // Puts a card into the bag, and nowhere else; returns its slot.
    static int own(CharId card, int cardLv = 0) {
        const int slot = *freeSlot(role().m_kCards);
        role().m_kCards.push_back({.m_iSlotId = slot, .m_uiCardId = card, .m_uiCardLv = cardLv});
        return slot;
    }
    static int stand(int camp, CharId card, int cardLv = 0) { // camps count from 1
        return role().m_kCamp[std::size_t(camp - 1)].m_uiCardIndex = own(card, cardLv);
    }
    static int sit(int place, CharId card, int cardLv = 0) { // among the substitutes, from 1
        return role().m_kBackupCamp[std::size_t(place - 1)].cardSlot = own(card, cardLv);
    }

    static constexpr CharId leader = "R001"_id;

    // What the player was told in short notices.
    static std::vector<std::string>& said() {
        static std::vector<std::string> texts;
        return texts;
    }
    static inline const pages::Registration notices{"popThreeLayout", [](const std::any& text) {
                                                        said().push_back(std::any_cast<PopText>(text).text);
                                                        return make<Node>();
                                                    }};
};
