/*
 * Edits a troop through a grid and saves it as a whole. The picker and the substitutes' page are
 * handed the same line-up, and `uncovered` brings the grid up to date when they close. The page
 * leaves once the server accepts; a refusal goes to the caller's handler.
 */
#include "screens/formations/TroopPage.h"

#include "core/pages.h"
#include "engine/store/Store.h"
#include "model/haremTroop.h"
#include "model/messages/battle.h"

// `grid_` is built from `lineUp_`, which therefore has to stay declared before it. Camps count
// from 1, so camp 1 reads kCamp at index 0.
TroopPage::TroopPage(TroopType type, EditedLineUp lineUp, const std::vector<TextRun>& whom)
    : Screen("res/gui/daochu/buzhen_duiwu.json"), type_(type), lineUp_(std::move(lineUp)),
      grid_(get<Widget>("pl_formation"),
            {.order = lineUp_.troop->kBattleForm,
             .slotOf = [troop = lineUp_.troop](int camp) { return troop->kCamp.at(std::size_t(camp - 1)).uiCardSlot; },
             .pick =
                 [this](int camp) {
                     pages::push("shangZhenLayout", LineUpPlace{lineUp_, camp});
                 },
             .fillsRoom = true}) {
    get<Text>("lbl_whom").setRuns(whom);
    const bool isOfNations = type_ == TroopType::nation; // whose pages answer without a sound
    const auto answer = [this, isOfNations](const char* name, std::function<void()> act) {
        if (isOfNations)
            get<Widget>(name).onTap(std::move(act));
        else
            button(name, std::move(act));
    };
    answer("btn_back", [this] { leave(); });
    answer("btn_save", [this] { save(); });
    answer("btn_substitutes", [this, page = isOfNations ? "BuZhenTiBuLayout" : "tibuLayout"] {
        pages::push(page, LineUpSubstitutes{lineUp_});
    });
}

void TroopPage::uncovered() {
    if (type_ == TroopType::harem)
        grid_.setOrder(lineUp_.troop->kBattleForm); // as it was saved
    else
        grid_.refresh();
}

void TroopPage::save(std::function<void(int)> refused) {
    const StoredFormation& edited = *lineUp_.troop;
    // The order comes from the grid, not from the troop. This one copy is both sent and stored, so
    // later edits can't slip into what was accepted.
    const setBattleInfo troop{type_, edited.kCamp, edited.kBackup, grid_.order()};
    const auto accepted = [this, troop](const setBattleInfo::Answer&) {
        if (type_ == TroopType::harem) store.set(haremTroopKey(), toJson(troop));
        leave();
    };
    send(troop, accepted, std::move(refused));
}
