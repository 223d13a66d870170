/*
 * Brings a battle record into a fixed shape and mirrors it for the other side. checked gives lists
 * their five places, moves numbers into range and throws out hits that fit no position; the Check
 * made for that record counts what it drops and logs the sum when it goes out of scope. turnRound
 * comes afterwards, as it relies on ranges that checked has set.
 */
#include "battle/entry/Waves.h"
#include "engine/base/log.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int places = 5, nobody = places + 1; // a camp that stays empty, for an order that names none
constexpr int mostHits = 100;                  // on one target
constexpr int mostWaves = 10'000;

bool isPlace(int position) { return position >= 1 && position <= places; }
bool isSound(double number) { return std::isfinite(number) && std::abs(number) < 1e15; }

// Counts what it drops, so that a damaged record leaves one line in the log.
class Check {
public:
    ~Check() {
        if (dropped_ > 0) logs::warning("a battle record has " + std::to_string(dropped_) + " entries that fit nobody");
    }

    template <class List> void five(List& list) {
        // A list that is too long counts as damage; one that is too short is filled up without
        // being counted.
        if (list.size() > places) ++dropped_;
        list.resize(places);
    }
    void order(std::vector<int>& order) {
        five(order);
        for (int& camp : order)
            if (!isPlace(camp)) {
                // A 0 turns into nobody without being counted, while a 7 adds one to the count.
                dropped_ += camp != 0;
                camp = nobody;
            }
    }
    void camps(std::vector<BattleCard>& camps) {
        five(camps);
        // The sixth camp, left empty, is the one that nobody = 6 stands for in an order.
        camps.emplace_back();
    }
    void life(std::vector<std::int64_t>& life) {
        five(life);
        for (std::int64_t& one : life) one = std::max<std::int64_t>(one, 0);
    }
    // Everybody's life after an action: a list that is missing says that nothing has changed.
    void lifeAfter(std::vector<std::int64_t>& life, std::vector<std::int64_t>& before) {
        // A list of the wrong length takes over the life from before. That moves on with each
        // action, so the next one builds on this result.
        if (life.size() != places) {
            dropped_ += !life.empty();
            life = before;
        }
        this->life(life);
        before = life;
    }
    template <class List, class Fits> void keep(List& list, Fits fits) {
        dropped_ += int(std::erase_if(list, [&](const auto& one) { return !fits(one); }));
    }

    void hits(Hits& hits) {
        hits.DBs.resize(hits.TGs.size());
        // From the back, so that erasing a pair leaves the indexes still to come unchanged. TGs
        // and DBs shrink together, since an index ties a target to its damage.
        for (std::size_t i = hits.TGs.size(); i-- > 0;) {
            Hits::Target& hit = hits.DBs[i];
            hit.Ti = std::clamp(hit.Ti, 0, mostHits);
            // Ti and Mt share the limit of 100: 70 and 50 become 70 and 30.
            hit.Mt = std::clamp(hit.Mt, 0, mostHits - hit.Ti);
            if (isPlace(hits.TGs[i]) && isSound(hit.Da)) continue;
            hits.TGs.erase(hits.TGs.begin() + std::ptrdiff_t(i));
            hits.DBs.erase(hits.DBs.begin() + std::ptrdiff_t(i));
            ++dropped_;
        }
        keep(hits.CBs, [](const Hits::Clone& hit) { return isPlace(hit.In) && isSound(hit.Da) && hit.Ti <= mostHits; });
        // Counts the hits for each In from 1 to 99; the range is tested before In is used as an
        // index. The 101st sound hit with the same In falls out.
        int seen[100] = {};
        keep(hits.DBSeq, [&](const Hits::Single& hit) {
            return hit.In >= 1 && hit.In < 100 && isSound(hit.Da) && ++seen[hit.In] <= mostHits;
        });
    }

private:
    int dropped_ = 0;
};

} // namespace

GroupRecord checked(GroupRecord record) {
    Check check;
    if (record.groupNum < 1 || record.groupNum > mostWaves) record.groupNum = 1;
    check.camps(record.FCamps);
    check.camps(record.ECamps);
    check.order(record.FOrds);
    check.order(record.EOrds);
    check.life(record.FTotB);
    check.life(record.ETotB);
    if (record.uiBossForm < 1 || record.uiBossForm > 3) record.uiBossForm = 1;
    std::vector<std::int64_t> friends = record.FTotB, enemies = record.ETotB;
    // Gone before the loop, so that their life lists don't carry over into later actions.
    std::erase_if(record.ActDefs, [](const BattleAction& action) { return !action.ActID; }); // sent as -1: nothing
    for (BattleAction& action : record.ActDefs) {
        check.lifeAfter(action.FBld, friends);
        check.lifeAfter(action.EBld, enemies);
        check.hits(action.kSDamage);
        if (!isPlace(action.ActCardIdx)) action.ActCardIdx = 0; // nobody
        // 2 is the middle value, which turnRound leaves as it is.
        if (action.BufParam < 1 || action.BufParam > 3) action.BufParam = 2;
        if (action.curScale && !(isSound(*action.curScale) && *action.curScale > 0)) action.curScale.reset();
        if (!isSound(action.ExcTime)) action.ExcTime = 0;
    }
    return record;
}

void turnRound(GroupRecord& record) {
    std::swap(record.FCamps, record.ECamps);
    std::swap(record.FOrds, record.EOrds);
    std::swap(record.FTotB, record.ETotB);
    for (BattleAction& action : record.ActDefs) {
        action.bActCardF = !action.bActCardF;
        action.bTarCardF = !action.bTarCardF;
        std::swap(action.FBld, action.EBld);
        std::swap(action.FCB, action.ECB);
        std::swap(action.FBufBits, action.EBufBits);
        // 1 and 3 change places and 2 stays, so the value remains in the range that checked has
        // set. Turning a record twice gives the first one back.
        action.BufParam = 4 - action.BufParam;
    }
}
