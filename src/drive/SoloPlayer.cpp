/*
 * Simulates days of play: playDay() collects rewards, spends them, then fights stage after stage
 * until the time or the stages run out, with rounds of growth in between. Requests from the growth
 * and reward steps go through ask(), which gives the answer time to arrive and tells whether it
 * was a success. Decisions read the player's record afresh, so each sees what the last answer
 * changed. Where requests are sent while walking over its items, cards or equipment, the list is
 * copied first, since an answer may alter it. Kept here are mainly the seconds left, the level
 * last seen and the power at which stages were lost.
 */
#include "drive/SoloPlayer.h"

#include "core/lr.h"
#include "model/equipment.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "model/messages/arena.h"
#include "model/messages/battle.h"
#include "model/messages/cards.h"
#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "model/power.h"
#include "model/stages.h"
#include "model/tasks.h"
#include "tables/Barrack.h"
#include "tables/Exchange.h"
#include "tables/Harem.h"
#include "tables/Mall.h"
#include "tables/Task.h"

#include <algorithm>
#include <stdexcept>

// False means either that the request wasn't sent or that the answer carries a result other than
// 0. After true, the caller can read the details from Reply<Message>::current.
template <class Message> bool SoloPlayer::ask(const Message& message) {
    if (!lr.req(message)) return false;
    time_.pass(0.1);
    return (*Reply<Message>::current)->result == 0;
}

// ---- battles ------------------------------------------------------------------------------------------------------

bool SoloPlayer::fight(const StageRow& stage) {
    constexpr double seconds = 72;
    // A fight costs the same 72 seconds whether it is won or lost, and they are charged before the
    // first wave.
    time_.skip(seconds);
    secondsLeft_ -= seconds;
    ++fights;
    // Waves count from 1 and each needs its own BattleStart. The first one lost ends the fight,
    // and the drop is asked for only after all are won.
    for (int wave = 1; wave <= int(stage.Group.size()); ++wave) {
        if (!lr.req(BattleStart{stage.ID, wave, player().m_uiBattleForm}))
            throw std::logic_error("another request is still under way");
        time_.pass(0.1);
        if (fightGroupData->result == 0 && fightGroupData->bWin) continue;
        ++defeats;
        if (firstDefeat.empty()) firstDefeat = stage.ID.text() + " at level " + std::to_string(getPlayerLv());
        // choice() compares this with the present power before it tries the stage again.
        beatenAt_[stage.ID] = player().m_uiShenbing;
        return false;
    }
    return ask(BattleDrop{stage.ID});
}

bool SoloPlayer::mayFight(const StageRow& stage) {
    // A stage without an entry passes the check on wins. LevelUpperLimit is compared with uiWinDay
    // here, not with the player's level.
    const StageInfo* known = getStageInfo(stage.ID);
    return getPlayerLv() >= stage.LevelLowerLimit && stageIsEnd(stage.CompleteSceneID) &&
           (!known || known->uiWinDay < stage.LevelUpperLimit) && player().m_uiStamina >= stage.PowerExpend &&
           (!stage.NeedItemID || getItemNum(stage.NeedItemID) >= stage.ConsumeCounts);
}

// Of a stage that was won before: fragments of a hero who is missing, most of all of one who is nearly there, then
// experience for its stamina.
std::pair<std::int64_t, double> SoloPlayer::worth(const StageRow& stage) const {
    const auto hero = std::ranges::find(tb::Exchange, stage.Item[1], &ExchangeRow::itemID2);
    const bool isWanted = stage.Item[1] && hero != tb::Exchange.end() && !isKnown(hero->ID);
    // Pairs compare by their first part, so fragments of a missing hero outrank any experience,
    // and experience per stamina only breaks ties. With 7 such fragments held the first part is 8;
    // a stage without wanted ones has 0. The max keeps a stage that costs no stamina from dividing
    // by zero.
    return {isWanted ? 1 + getItemNum(stage.Item[1]) : 0, double(stage.Exp) / std::max(stage.PowerExpend, 1)};
}

// The next stage that looks fair, else the one that pays best.
const StageRow* SoloPlayer::choice() {
    constexpr int elitesFrom = 21;
    const StageRow* best = nullptr;
    // Table order matters: the first event or fair unwon stage is returned at once, while won
    // stages only compete for best. An event is a type from StageBoss on, except StageHundred,
    // that needs an item and recommends less than the present power.
    for (const StageRow& stage : tb::Stage) {
        const bool isElite = stage.StageType == EStageType::StageElite && getPlayerLv() >= elitesFrom;
        const double power = double(player().m_uiShenbing);
        const bool isEvent = stage.StageType >= EStageType::StageBoss && stage.NeedItemID &&
                             stage.StageType != EStageType::StageHundred && power > stage.Recommend;
        if ((stage.StageType != EStageType::StageCommon && !isElite && !isEvent) || !mayFight(stage)) continue;
        if (isEvent) return &stage;
        if (!stageIsEnd(stage.ID)) {
            const auto beaten = beatenAt_.find(stage.ID);
            // With a recommended 1000, an unwon stage is tried above 850. After a defeat at 900 it
            // has to wait until the power exceeds 945. Stages up to N007 skip the first test but
            // not the second. Replaying a won stage takes more than 1080.
            const bool isFair = power > stage.Recommend * 0.85 || stage.ID <= "N007"_id;
            if (isFair && (beaten == beatenAt_.end() || power > 1.05 * double(beaten->second))) return &stage;
        } else if (power > 1.08 * stage.Recommend && (!best || worth(stage) > worth(*best))) {
            best = &stage;
        }
    }
    return best;
}

// ---- growth -------------------------------------------------------------------------------------------------------

void SoloPlayer::openBag() {
    for (const ItemInfo& held : std::vector(player().m_kItems)) {
        const ItemRow& item = tb::Item[held.m_uiItemID];
        const bool isPill = item.ID == "I031"_id || item.ID == "I033"_id;
        const bool isBook = item.ID == "I042"_id || item.ID == "I043"_id;
        // Pills are skipped while stamina is 20 or more. Anything else is skipped unless it is one
        // of the two books or has a TreasureID.
        if (isPill ? player().m_uiStamina >= 20 : !isBook && !item.TreasureID) continue;
        // One pill per call, but the whole pile of anything else. It stops early when the related
        // item has run out or a use is refused.
        for (int i = 0; i < (isPill ? 1 : held.m_uiNum); ++i)
            if ((item.relatedID && getItemNum(item.relatedID) == 0) || !ask(BagItemUse{item.ID, 1})) break;
    }
}

bool SoloPlayer::isKnown(CharId card) { return rowWith(player().m_kVolume, &VolumeCard::uiCardId, card) != nullptr; }

void SoloPlayer::makeHeroes() {
    for (const ExchangeRow& hero : tb::Exchange) {
        if (hero.EXCHANGE_TYPE != EEXCHANGE_TYPE::EX_TY_CARD || isKnown(hero.ID)) continue;
        // The hero's itemID2 is spent first, with 2 as the last argument of the deal; ItemID is
        // the fallback, with 1.
        const bool own = hero.itemID2 && getItemNum(hero.itemID2) >= hero.ItemCounts2;
        if (own || (hero.ItemID && getItemNum(hero.ItemID) >= hero.ItemCounts))
            ask(FragmentDeal{0, hero.ID.number(), own ? 2 : 1});
    }
    if (!ask(QueryComposeCard{})) return;
    const auto fights = [](int slot) {
        return std::ranges::count(player().m_kCamp, slot, &CampInfo::m_uiCardIndex) > 0;
    };
    // Recipes that would use up a card from the line-up are left out. isKnown() is asked for each
    // recipe in turn, so a hero gained a moment ago isn't composed again.
    for (const ComposableCard& recipe : std::vector((*Reply<QueryComposeCard>::current)->kComCard))
        if (recipe.bCan == 1 && !isKnown(recipe.uiCardID) && std::ranges::none_of(recipe.kStuffCards, fights))
            ask(ComposeCard{recipe.uiCardID});
}

// The count includes place 0, which lineUp() never fills: at level 8 there are 4 places, so it
// sets heroes on 1 to 3.
int SoloPlayer::places() {
    const int level = getPlayerLv();
    return level < 3 ? 1 : level < 5 ? 2 : level < 8 ? 3 : level < 25 ? 4 : 5;
}

void SoloPlayer::lineUp() {
    std::vector<CardInfo> cards;
    for (const CardInfo& card : player().m_kCards)
        if (card.m_iSlotId != 0) cards.push_back(card);
    // Strongest first, by the product of health, attack and speed at the card's level, so a card
    // weak in one of them falls behind a balanced one.
    std::ranges::stable_sort(cards, std::ranges::greater{}, [](const CardInfo& card) {
        const auto figure = [&](Attribute one) {
            return getPersonAddition(card.m_uiCardId, getPlayerLv(), card.m_uiCardLv, one);
        };
        return figure(Attribute::HP) * figure(Attribute::Attack) * figure(Attribute::Speed);
    });
    std::vector<CharId> standing;
    for (const CardInfo& card : cards) {
        const int camp = int(standing.size()) + 1;
        if (camp >= places()) return;
        // The same hero may be held on several cards; only the strongest of them stands.
        if (std::ranges::count(standing, card.m_uiCardId) > 0) continue;
        standing.push_back(card.m_uiCardId);
        if (player().m_kCamp[std::size_t(camp)].m_uiCardIndex == card.m_iSlotId) continue;
        // A card that stands elsewhere is taken out there before it is put into its new place.
        for (int other = 1; other < campCount; ++other)
            if (player().m_kCamp[std::size_t(other)].m_uiCardIndex == card.m_iSlotId)
                ask(CardBattle{{{other, emptySlot, 0}}, 1});
        ask(CardBattle{{{camp, card.m_iSlotId, 0}}, 1});
    }
}

// The result points into the player's own equipment list, so don't hold on to it across a request.
const EquipInfo* SoloPlayer::worn(int camp, int place) {
    const int slot = player().m_kCamp[std::size_t(camp)].m_akEquips[std::size_t(place)].m_uiEquipIndex;
    return slot == emptySlot ? nullptr : rowWith(player().m_kEquips, &EquipInfo::m_iSlotId, slot);
}

void SoloPlayer::dress() {
    constexpr int opensAt[] = {0, 10, 20, 30};
    // An empty place counts as -1, so it is the poorest and any piece with a quality of 0 or more
    // fills it.
    const auto quality = [](const EquipInfo* equip) { return equip ? int(tb::Equip[equip->m_uiEquipId].Quality) : -1; };
    for (const EquipInfo& piece : std::vector(player().m_kEquips)) {
        const auto place = int(tb::Equip[piece.m_uiEquipId].EquipType);
        if (place > 3 || getPlayerLv() < opensAt[place] || equipIsCamp(piece.m_iSlotId)) continue;
        // Unlike lineUp(), this includes place 0. The piece must be strictly better than the
        // poorest one worn, so equal pieces aren't swapped back and forth.
        int poorest = 0;
        for (int camp = 1; camp < places(); ++camp)
            if (quality(worn(camp, place)) < quality(worn(poorest, place))) poorest = camp;
        if (quality(&piece) > quality(worn(poorest, place))) ask(changeEuqip{poorest, place, piece.m_iSlotId});
    }
}

bool SoloPlayer::hasMaterials(const costRow& price) {
    for (std::size_t i = 0; i < price.MaterialIDs.size(); ++i) {
        const CharId material = price.MaterialIDs[i];
        const auto goods = std::ranges::find(tb::Mall, material, &MallRow::TargetID);
        // Buys one at a time and looks at the count again after each. When the money falls below
        // 200 or a purchase is refused it gives up, but what was bought by then stays in the bag.
        while (getItemNum(material) < price.MaterialCounts.at(i))
            if (goods == tb::Mall.end() || player().m_uiMoney < 200 || !ask(MallBuy{goods->ID, 1})) return false;
    }
    return true;
}

void SoloPlayer::strengthen() { // the weakest piece first
    if (!stageIsEnd("N167"_id)) return;
    // Slots that can't go further now. Each round either raises a piece or adds one here, and the
    // work ends when every worn piece is listed.
    std::vector<int> stuck;
    while (true) {
        const EquipInfo* weakest = nullptr;
        for (int camp = 0; camp < places(); ++camp)
            for (int place = 0; place < 4; ++place)
                if (const EquipInfo* piece = worn(camp, place); piece &&
                                                                std::ranges::count(stuck, piece->m_iSlotId) == 0 &&
                                                                (!weakest || piece->m_uiEquipLv < weakest->m_uiEquipLv))
                    weakest = piece;
        if (!weakest) return;
        // Copied because hasMaterials() may buy something before the slot is used, and weakest
        // points into the player's list.
        const int slot = weakest->m_iSlotId;
        const costRow* price = equipQHCost(weakest->m_uiEquipId, weakest->m_uiEquipLv);
        // hasMaterials() comes after the checks of level and gold because it spends money; it must
        // not buy for a piece that couldn't be raised anyway.
        if (!price || weakest->m_uiEquipLv >= getPlayerLv() || price->GoldCost > player().m_uiGold ||
            !hasMaterials(*price) || !ask(equipQianghua{slot}))
            stuck.push_back(slot);
    }
}

void SoloPlayer::train() {
    constexpr int trainingFrom = 11, evolvingFrom = 18;
    // Raises the lowest place again and again, which keeps them level. When that one can't be paid
    // for or has reached the player's level, the training ends. From level 11 there are at least 4
    // places, so place 1 exists.
    while (getPlayerLv() >= trainingFrom) {
        int lowest = 1;
        for (int camp = 2; camp < places(); ++camp)
            if (getCampLv(camp) < getCampLv(lowest)) lowest = camp;
        // A place still at level 0 is priced by row 1.
        const BarrackRow& price = tb::Barrack[std::max(getCampLv(lowest), 1)];
        if (getCampLv(lowest) >= getPlayerLv() || price.NeedExp > player().m_uiCampExp ||
            price.NeedGold > player().m_uiGold || !ask(CampUp{lowest}))
            break;
    }
    for (int camp = 1; camp < places() && getPlayerLv() >= evolvingFrom; ++camp) {
        const int slot = player().m_kCamp[std::size_t(camp)].m_uiCardIndex;
        // Each step eats the first card offered as material. It stops when that card is in the
        // line-up itself, so no standing hero is consumed.
        while (slot != emptySlot && isCanEvolveUp(slot)) {
            const auto stuff = getEvolveMaterial(slot);
            if (stuff.empty() || isCardBattle(stuff.front().m_iSlotId) ||
                getUpgradeGold(slot, evolveCard(slot)) > player().m_uiGold ||
                !ask(CardLvUp{slot, stuff.front().m_iSlotId}))
                break;
        }
    }
}

void SoloPlayer::court() {
    constexpr int haremFrom = 8;
    if (getPlayerLv() < haremFrom) return;
    if (player().m_kConcubines.empty()) ask(HaremInfo{1});
    // girl() reads the least element without a check, so the list must not be empty from here on.
    if (player().m_kConcubines.empty()) return;
    const auto girl = [] { // who is fond of the player least
        return std::ranges::min_element(
                   player().m_kConcubines, {},
                   [](const Concubine& one) { return std::pair(tb::Harem[one.uiBeautyId].Level, one.uiFavor); })
            ->uiBeautyId;
    };
    if (player().m_uiRemainPapapaNums > 0) ask(HaremPapapa{girl()});
    // girl() is evaluated anew for each gift, so the gifts move on to another as soon as she is no
    // longer the lowest.
    while (player().m_uiMoney >= 100 && ask(HaremAddFavorRet{girl()})) {
    }
    // Uses up the items I051 to I058; a refusal ends only the pile at hand.
    for (int number = 1; number <= 8; ++number)
        while (getItemNum(CharId("I05" + std::to_string(number))) > 0)
            if (!ask(HaremItemUse{girl(), CharId("I05" + std::to_string(number)), 1})) break;
}

void SoloPlayer::draw() {
    constexpr int drawsFrom = 18;
    if (getPlayerLv() < drawsFrom || !ask(dianjiangEnter{})) return;
    for (const DrawEntry& pool : std::vector((*Reply<dianjiangEnter>::current)->allRukou))
        if (pool.uiRukouId == "RK04"_id && pool.iFreeDrawLeftSec == 0) ask(CardLottery{pool.uiRukouId, 1, 1, 0});
    // The balance is read again before each draw, and a refusal ends the loop as well.
    while (player().m_uiMoney >= 1000 && ask(CardLottery{"RK04"_id, 1, 1, 0})) {
    }
    while (player().m_uiFriend >= 100 && ask(CardLottery{"RK05"_id, 1, 1, 0})) {
    }
}

// Takes one step per call. The flags are set only on success, so a refused card is asked for again
// next time. As claim() runs at both ends of a day, the first day can bring both cards.
void SoloPlayer::recharge() { // the card for a month, then the one for life, then diamonds with what is left
    if (!hasMonth_)
        hasMonth_ = ask(getOrderID{"B001"});
    else if (!hasLife_)
        hasLife_ = ask(getOrderID{"B005"});
    else
        for (const char* pack : {"A011", "A010", "A006", "A009", "A008", "A002"})
            if (ask(getOrderID{pack})) break;
    time_.pass(0.1); // they come by themselves
}

void SoloPlayer::claim() {
    // Comes first so that what it brings can already pay for the stamina.
    recharge();
    if (player().m_uiMoney >= 150) ask(MallBuy{"A003"_id, 1}); // stamina
    ask(LoginReward{});
    ask(QianDaoEnter{});
    ask(QianDaoGet{SignIn::today});
    if (ask(GetMail{}))
        for (const Mail& letter : std::vector((*Reply<GetMail>::current)->mails))
            ask(UseMail{letter.mailId, MailUse::take});
    for (const TaskRow& task : tb::Task)
        if (taskIsShow(task) && GetTaskProgress(task) >= taskTarget(task)) ask(SendReward{{task.ID}, 1});
    for (const TaskRow* task : getAllStarReward())
        if (getAllPassingUnityStar() >= task->TaskConditionValue) ask(SendReward{{task->ID}, 1});
    constexpr int ladderFrom = 13;
    // Draws until the server refuses.
    if (getPlayerLv() >= ladderFrom && ask(QueryArena{}))
        while (ask(ArenaLottery{})) {
        }
}

// One of each kind stays, for recipes, and all that a hero in the line-up can grow by.
void SoloPlayer::takeApart() {
    std::map<CharId, int> kept;
    for (const CardInfo& card : std::vector(player().m_kCards)) {
        const bool stands = std::ranges::count(player().m_kCamp, card.m_iSlotId, &CampInfo::m_uiCardIndex) > 0;
        const bool grows = std::ranges::count(player().m_kCamp, card.m_uiCardId, &CampInfo::m_uiCardId) > 0;
        // The count rises only for cards that pass the tests before it. Of three spare cards of a
        // hero who isn't in the line-up, the first stays and the other two go.
        if (!stands && !grows && card.m_iSlotId != 0 && ++kept[card.m_uiCardId] > 1)
            ask(FragmentDeal{1, std::uint32_t(card.m_iSlotId)});
    }
}

void SoloPlayer::shop() { // for gold alone
    if (!ask(ShenMiShangDianEnter{"A001"_id, 0})) return;
    const auto& shop = **Reply<ShenMiShangDianEnter>::current;
    std::vector<ShopGoods> offered;
    // The two lists run in parallel: grid i tells whether goods i can be bought.
    for (std::size_t i = 0; i < shop.GoodsInfos.size(); ++i)
        if (shop.GridInfos.at(i).OpenFlag == 1) offered.push_back(shop.GoodsInfos[i]);
    for (const ShopGoods& goods : offered)
        if (const auto count = goods.Money1Cost > 0 ? player().m_uiGold / 2 / goods.Money1Cost : 0; count > 0)
            ask(ShenMiShangDianBuy{goods.ID, int(std::min<std::int64_t>(count, goods.TotalCount))});
}

// The order counts: the bag and new heroes come before the line-up, and the line-up before
// equipment and training, which work on the places it has filled.
void SoloPlayer::grow() {
    openBag();
    makeHeroes();
    lineUp();
    dress();
    train();
    strengthen();
    court();
}

void SoloPlayer::playDay(double minutes) {
    secondsLeft_ = minutes * 60;
    claim();
    draw();
    shop();
    grow();
    constexpr int fightsToGrowth = 5;
    // The time is checked only before a fight, so the last may overrun: 30 minutes make 25 fights
    // of 72 seconds.
    for (int untilGrowth = fightsToGrowth; secondsLeft_ > 0;) {
        const StageRow* stage = choice();
        // Without a stage to fight, the bag may still hold stamina, so it is opened and the choice
        // made once more before the day ends.
        if (!stage) openBag();
        if (!stage && !(stage = choice())) break;
        const bool isWon = fight(*stage);
        // Growth follows a defeat, every fifth win in a row without growth, or a new level.
        // isNewLevel() isn't reached in the first two cases, so a level gained then shows at the
        // next call.
        if (isWon && --untilGrowth > 0 && !isNewLevel()) continue;
        grow();
        untilGrowth = fightsToGrowth;
    }
    claim();
    grow();
    // Last, so that the growth before it could still use the spare cards.
    takeApart();
}

bool SoloPlayer::isNewLevel() {
    // Stores the present level and compares it with the one from the last call. From level 15 on
    // the answer is false, and growth waits for the five wins or a defeat.
    const int before = std::exchange(level_, getPlayerLv());
    return before != level_ && level_ < 15;
}

void SoloPlayer::sleep() { // until the next morning
    time_.skip(23 * 3600.0);
    time_.pass(1.1);
    ask(GetMail{});
    *roleDate = *account_.role; // as at a login
}
