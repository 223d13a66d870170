/*
 * Builds a list with one row per day of a reward track and lets the player claim the days that are
 * ready. A derived page asks the server for the days' states and passes them to `showDays`; a
 * claim then goes out as `Get`, and its answer changes that day's row alone. Day n is row n - 1
 * throughout.
 */
#pragma once

#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "screens/festivals/FestivalScreen.h"
#include "tables/ContinueReward.h"
#include "widgets/ClaimRow.h"
#include "widgets/iconPlaces.h"

#include <algorithm>

// The days of the spring festival, each with its reward: those of the recharges and those of the red packets. `Get`
// claims a day; its handler pays.
template <class Get> class FestivalDays : public FestivalScreen {
protected:
    FestivalDays(std::string_view layoutFile, std::string_view rowLayout, FestivalTrack track, const FestivalPart& part)
        : FestivalScreen(layoutFile, part), rowLayout_(rowLayout), days_(tb::ContinueRewardOf.all(track)) {
        // The order by Serial is what makes index i stand for day i + 1, on which the label, the
        // state lookup and `rowOf` rely.
        std::ranges::sort(days_, {}, &ContinueRewardRow::Serial);
        leaves("btn_back");
    }

    void showDays(const std::vector<FestivalDay>& states) {
        ListView& list = get<ListView>("lvw_days");
        list.clear();
        for (std::size_t i = 0; i < days_.size(); ++i) {
            Widget& row = list.append(buildLayout(rowLayout_));
            row.says("lbl_day", "%d", i + 1);
            addRewards(row.get<Panel>("pl_icons"), rewardsOf(*days_[i]));
            // A day missing from `states` keeps its row as the layout has it, with no claim bound.
            const auto state = std::ranges::find(states, int(i) + 1, &FestivalDay::uiDay);
            if (state != states.end()) showState(row, *state);
        }
    }
    Widget& rowOf(int day) const { return get<ListView>("lvw_days").row(day - 1); }
    int dayCount() const { return int(days_.size()); }

private:
    enum State { locked = 1, ready, claimed };

    void showState(Widget& row, const FestivalDay& day) {
        setClaim(row, day.eStatus == locked ? Claim::locked : day.eStatus == claimed ? Claim::claimed : Claim::ready);
        if (day.eStatus == ready)
            bind(row.get<Widget>("btn_claim"), [this, id = day.uiActivityID, number = day.uiDay] {
                // The row is looked up again by number when the answer comes, as `showDays` may
                // have rebuilt the list meanwhile.
                send<Get>({id}, [this, number](const auto&) {
                    notice("HARDMSG_0108");
                    setClaim(rowOf(number), Claim::claimed);
                });
            });
    }

    const std::string rowLayout_;
    std::vector<const ContinueRewardRow*> days_;
};
