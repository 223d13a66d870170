/*
 * Runs the real game without a window against a server in the same process, and prints a table of
 * how one account fares. main reads the arguments, sets up a scratch folder, the random seed and
 * an in-memory network, then hands over to play. There a role is made and a SoloPlayer plays each
 * day, after which showDay reads the player's state for one row. That state and the engine are
 * global, so the setup must come before play and the teardown after it.
 */
#include "core/BaseScene.h"
#include "core/config.h"
#include "core/pages.h"
#include "drive/DriversClock.h"
#include "drive/SoloPlayer.h"
#include "engine/App.h"
#include "engine/base/files.h"
#include "engine/base/random.h"
#include "engine/drive/Driver.h"
#include "engine/net/Network.h"
#include "model/levels.h"
#include "model/stages.h"
#include "screens/login/StoredLogin.h"
#include "server/answers/Mailbox.h"
#include "server/roles.h"
#include "tables/Card.h"
#include "tables/Item.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <unistd.h>

// Plays the game for weeks and prints a line each day, to see what the tables make of it after a change to prices,
// drops or strengths:
//
//   weeks [DAYS [MINUTES-A-DAY [SEED]]]    30 days of an hour unless it says otherwise; SHOW=1 shows what they have
//
// One seed has luck in one week, another in the next: judge by several.

namespace {

constexpr const char* columns =
    "day level  next stage          power  fights lost      gold diamonds stamina  camps gear harem  leader cards\n";
// Prints one row under the header in columns, so widths and order must change in both together.
// The gear figure is the mean level of the worn pieces, rounded down: levels 10, 11 and 12 and 14
// add up to 47 over 4 pieces and show as 11. With nothing worn the divisor becomes 1 and the
// figure is 0.
void showDay(int day, const SoloPlayer& solo) {
    int strength = 0, pieces = 0;
    for (int camp = 0; camp < SoloPlayer::places(); ++camp)
        for (int place = 0; place < 4; ++place)
            if (const EquipInfo* piece = SoloPlayer::worn(camp, place)) {
                strength += piece->m_uiEquipLv;
                ++pieces;
            }
    const StageRow& stage = tb::Stage[getLast(EStageType::StageCommon)];
    const std::string next =
        std::to_string(stage.Chapter) + "." + std::to_string(stage.Stage) + " asks " + std::to_string(stage.Recommend);
    std::printf("%3d %5d  %-18s %6lld  %6d %4d  %8lld %8lld %7d  %5d %4d %5d  %-6s %5zu\n", day, getPlayerLv(),
                next.c_str(), static_cast<long long>(player().m_uiShenbing), solo.fights, solo.defeats,
                static_cast<long long>(player().m_uiGold), static_cast<long long>(player().m_uiMoney),
                player().m_uiStamina, getCampLv(1), strength / std::max(pieces, 1), player().m_uiHaremLv,
                player().m_uiLeaderCard.text().c_str(), player().m_kVolume.size());
    // Lets each day appear at once even when the output goes to a pipe or file, as a long run
    // would otherwise stay silent.
    std::fflush(stdout);
}

void showBelongings() {
    for (int camp = 0; camp < SoloPlayer::places(); ++camp) {
        const CampInfo& info = player().m_kCamp[std::size_t(camp)];
        const CardInfo* card = rowWith(player().m_kCards, &CardInfo::m_iSlotId, info.m_uiCardIndex);
        // A camp whose card index matches no card held is left out.
        if (!card) continue;
        std::printf("    %s %s +%d camp %d power %lld:", card->m_uiCardId.text().c_str(),
                    tb::Card[card->m_uiCardId].Name.c_str(), card->m_uiCardLv, getCampLv(camp),
                    static_cast<long long>(player().m_uiCampShenbing.at(std::size_t(camp))));
        for (int place = 0; place < 4; ++place)
            if (const EquipInfo* piece = SoloPlayer::worn(camp, place))
                std::printf(" %s+%d", piece->m_uiEquipId.text().c_str(), piece->m_uiEquipLv);
        std::printf("\n");
    }
    std::printf("   ");
    for (const ItemInfo& item : player().m_kItems)
        std::printf(" %s:%lld", tb::Item[item.m_uiItemID].Name.c_str(), static_cast<long long>(item.m_uiNum));
    std::printf("\n    girls");
    for (const Concubine& girl : player().m_kConcubines) std::printf(" %s", girl.uiBeautyId.text().c_str());
    std::printf(" spare cards %zu friend points %d\n", player().m_kCards.size(), int(player().m_uiFriend));
}

void play(int days, double minutes) {
    App app({.show = App::Show::headless, .ownTime = true});
    DriversClock clock(1'700'036'000'000); // a morning
    game.startup();
    config.overlay("server/settings.json");
    LocalServer server;
    LocalServer::Account& account = server.addAccount(config.account, storedLogin::digestOf(config.password));
    server.giveRole(account, newRole("子龙", "R001"_id));
    account.of<Mailbox>().letters.resize(2);
    pages::replaceScene("createLogin");
    app.step(1);
    Driver(app).tap("Button_4976_Copy0");
    app.step(1);
    game.replaceScene(make<BaseScene>("anyScene"));
    app.step(1);

    // The player gets two ways to pass time: the first steps the app, the second only moves the
    // clock.
    SoloPlayer solo(account,
                    {[&](double seconds) { app.step(seconds); }, [&](double seconds) { clock.sleep(seconds); }});
    std::fputs(columns, stdout);
    for (int day = 1; day <= days; ++day) {
        solo.playDay(minutes);
        showDay(day, solo);
        // Only the presence of SHOW counts, so SHOW=0 prints the belongings too.
        if (std::getenv("SHOW")) showBelongings();
        solo.sleep();
    }
    std::printf("first defeat: %s\n", solo.firstDefeat.c_str());
    // Done while app, server and account still exist, since they go when this function returns.
    game.reset();
}

} // namespace

int main(int count, char** values) {
    // The process id in the name keeps runs side by side, say with different seeds, out of each
    // other's files.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane-weeks-" + std::to_string(::getpid()));
    files::setWritablePath(folder);
    // Without an argument the seed is 1, not the time.
    chance::seed(count > 3 ? unsigned(std::atoi(values[3])) : 1);
    gLBL.useBooks(false); // rows as they are written now
    // The final 0 keeps a driver already set in the environment.
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    setNetwork(makeMemoryNetwork());
    play(count > 1 ? std::atoi(values[1]) : 30, count > 2 ? std::atof(values[2]) : 60);
    resetEngine();
    setNetwork(nullptr);
    std::filesystem::remove_all(folder);
}
