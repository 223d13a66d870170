/*
 * Cross-checks the tables: what one row asks for has to be given by some other row or by a fixed
 * rule. Given gathers the ids that tables hand out; Sources then walks the tables that demand
 * things and notes each demand as it checks it. Those notes serve the reverse check, for items
 * that can be won but are never wanted, so it runs after the demands. Findings gather in faults_
 * as lines of text, and the tables stay as they are.
 */
#include "model/sources.h"

#include "model/albumNations.h"
#include "tables/Adventures.h"
#include "tables/BaoXiang.h"
#include "tables/Compose.h"
#include "tables/ComposeArtifact.h"
#include "tables/ContinueReward.h"
#include "tables/Details.h"
#include "tables/Exchange.h"
#include "tables/Gifts.h"
#include "tables/Group.h"
#include "tables/GroupUp.h"
#include "tables/Harem.h"
#include "tables/Item.h"
#include "tables/Mall.h"
#include "tables/Panicbuy.h"
#include "tables/Stage.h"
#include "tables/Task.h"
#include "tables/VipExp.h"
#include "tables/WorldBossReward.h"
#include "tables/check.h"
#include "tables/cost.h"
#include "tables/fanPai.h"
#include "tables/mazemapTB.h"
#include "tables/redcardup.h"
#include "tables/storysTB.h"
#include "tables/sundry.h"

#include <map>
#include <set>

namespace {

// What no row gives: a prayer leaves its stone, and a festival's dumpling its leaves.
constexpr CharId byRule[]{"I215"_id, "I150"_id};
// What is of use although no row asks for it: the mid-autumn festival bakes with them.
constexpr CharId usedByRule[]{"I161"_id, "I162"_id, "I163"_id};

// Cards, items and equipment may share an id: each table that gives names the kind by its own codes, so all that
// counts here is that some row gives such an id at all.
class Given {
public:
    // What Compose, ComposeArtifact and Exchange make counts as given even if its ingredients
    // can't be had; faults() asks for those separately.
    Given() {
        for (const StageRow& row : tb::Stage) add(row.Item);
        for (const GroupRow& row : tb::Group) add(row.DropID);
        for (const BaoXiangRow& row : tb::BaoXiang) add(row.ItemID);
        for (const TaskRow& row : tb::Task) add(row.ItemIDs), add(row.CardIDs), add(row.EquipIDs);
        for (const ContinueRewardRow& row : tb::ContinueReward) add(row.ItemID), add(row.CardIDs), add(row.EquipIDs);
        for (const DetailsRow& row : tb::Details) add(row.RewardGoodsID);
        for (const GiftsRow& row : tb::Gifts) add(row.ItemID);
        for (const MallRow& row : tb::Mall) add(row.TargetID);
        for (const PanicbuyRow& row : tb::Panicbuy) add(row.RewardID);
        for (const VipExpRow& row : tb::VipExp) add(row.ItemID);
        for (const HaremRow& row : tb::Harem) add(row.RelativeID);
        for (const AdventuresRow& row : tb::Adventures) add(row.ItemID);
        for (const fanPaiRow& row : tb::fanPai) add(row.RelateID);
        for (const mazemapTBRow& row : tb::mazemapTB) add(row.LoopItemID);
        for (const storysTBRow& row : tb::storysTB) add(row.ItemID), add(row.CardID), add(row.EuqipID);
        for (const ComposeRow& row : tb::Compose) add(row.ID);
        for (const ComposeArtifactRow& row : tb::ComposeArtifact) add(row.ID);
        for (const ExchangeRow& row : tb::Exchange) add(row.ID);
        for (const GroupUpRow& row : tb::GroupUp) add(row.GrowToID);
        for (const WorldBossRewardRow& row : tb::WorldBossReward) add(row.ItemIDs1);
        for (const AlbumNation& nation : albumNations) add(nation.princess);
        for (const CharId thing : byRule) add(thing);
    }
    bool has(CharId id) const { return all_.contains(id); }

private:
    // Empty cells get in as the empty id, which does no harm because ask() reports nothing for an
    // empty wanted.
    void add(CharId id) { all_.insert(id); }
    void add(const auto& ids) { all_.insert(ids.begin(), ids.end()); }

    std::set<CharId> all_;
};

// Built for a single call of faults(): given_ is complete from the start, while asked_ and faults_
// grow during the walk.
class Sources {
public:
    std::vector<std::string> faults() {
        for (const StageRow& row : tb::Stage)
            ask(tb::Stage, row.ID, "NeedItemID", row.NeedItemID),
                ask(tb::Stage, row.ID, "WipeOutNeedItemID", row.WipeOutNeedItemID);
        // An item's relatedID matters only if the item itself can be had; otherwise it is neither
        // checked nor marked as wanted.
        for (const ItemRow& row : tb::Item)
            if (given_.has(row.ID)) ask(tb::Item, row.ID, "relatedID", row.relatedID);
        for (const ComposeRow& row : tb::Compose)
            for (const CharId part : row.SrcCardID) ask(tb::Compose, row.ID, "SrcCardID", part);
        for (const ComposeArtifactRow& row : tb::ComposeArtifact)
            for (const auto* parts : {&row.LevelUpEquips, &row.BaseEquips, &row.ScrollEquips})
                for (const CharId part : *parts) ask(tb::ComposeArtifact, row.ID, "Equips", part);
        for (const costRow& row : tb::cost)
            for (const CharId material : row.MaterialIDs) ask(tb::cost, row.ID, "MaterialIDs", material);
        for (const redcardupRow& row : tb::redcardup)
            for (const CharId material : row.NeedID) ask(tb::redcardup, row.ID, "NeedID", material);
        for (const ExchangeRow& row : tb::Exchange)
            ask(tb::Exchange, row.ID, "ItemID", row.ItemID), ask(tb::Exchange, row.ID, "itemID2", row.itemID2);
        for (const MallRow& row : tb::Mall) ask(tb::Mall, row.ID, "NeededItemID", row.NeededItemID);
        for (const char* price : {"A036", "A037", "A039"}) // of a prayer, a spirit, and a turn of the wheel
            ask(tb::sundry, CharId(price), "ItemID", tb::sundry[CharId(price)].ItemID);
        // A visible card asks for itself, so it is reported when no table gives it.
        for (const CardRow& row : tb::Card)
            if (row.Visible == 1) ask(tb::Card, row.ID, "ID", row.ID);
        checkAlbumTasks();
        for (const CharId thing : usedByRule) asked_.insert(thing);
        // Comes last because asked_ must hold all demands by now. An item with a TreasureID or an
        // AddEffect other than 0 counts as useful even if nothing asks for it.
        for (const ItemRow& row : tb::Item)
            if (given_.has(row.ID) && !asked_.contains(row.ID) && !row.TreasureID && row.AddEffect == 0)
                faults_.push_back(
                    tables::fault(tb::Item.name(), row.ID.text(), "ID", "it can be won, but is of no use"));
        return std::move(faults_);
    }

private:
    // The id is noted as wanted even if nothing gives it, so one missing source brings no second
    // complaint about use.
    void ask(const TableBase& table, CharId row, const char* column, CharId wanted) {
        asked_.insert(wanted);
        if (wanted && !given_.has(wanted))
            faults_.push_back(tables::fault(table.name(), row.text(), column, "nothing gives " + wanted.text()));
    }

    // The album shows one form of each hero.
    void checkAlbumTasks() {
        // Leads each grown form back to the one before. With rows A to B and B to C, card C walks
        // to B and then to A, so three visible forms count as one hero. The walk ends at a form
        // that nothing grows into, so the rows must not form a circle.
        std::map<CharId, CharId> earlier;
        for (const GroupUpRow& row : tb::GroupUp) earlier[row.GrowToID] = row.ID;
        std::map<int, std::set<CharId>> heroes; // by nation; 0 holds all
        for (const CardRow& row : tb::Card) {
            if (row.Visible != 1) continue;
            CharId first = row.ID;
            while (earlier.contains(first)) first = earlier[first];
            // The nation is that of the visible card, not of its first form; a card without one
            // counts only in the total.
            heroes[0].insert(first);
            if (row.CardNation != ECardNation::None) heroes[int(row.CardNation)].insert(first);
        }
        for (const TaskRow& row : tb::Task) {
            const bool ofNation = row.TaskType == ETaskType::TT_JiKaCeWanChengDu;
            if (!ofNation && row.TaskType != ETaskType::TT_ShouJiWuJiangShuLiang) continue;
            // A goal may equal the number of heroes but not pass it: with 28 heroes, 28 is
            // accepted and 30 reported. A nation without visible cards gets an empty set from
            // operator[], hence 0.
            if (const auto there = int(heroes[ofNation ? row.TaskNeedValue : 0].size()); row.TaskConditionValue > there)
                faults_.push_back(tables::fault(tb::Task.name(), row.ID.text(), "TaskConditionValue",
                                                "there are only " + std::to_string(there) + " heroes"));
        }
    }

    const Given given_;
    std::set<CharId> asked_; // for whatever
    std::vector<std::string> faults_;
};

} // namespace

std::vector<std::string> sourceFaults() { return Sources().faults(); }
