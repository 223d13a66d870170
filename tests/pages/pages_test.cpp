/*
 * Opens and closes every registered page in a real scene and gathers whatever goes wrong: crashes,
 * warnings, flaws of layout and things left behind. A Visit is one player in a fresh game at one
 * screen height; PagesTest makes nine of them for each page, three players on three heights, and
 * opens the page twice in each. Findings joins equal complaints, so they are reported once at the
 * end instead of once per visit. When a contact sheet is wanted, the same visits only take
 * pictures.
 */
#include "core/Layers.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/scene/Coroutine.h"
#include "engine/ui/Layout.h"
#include "screens/activities/ActivityPage.h"
#include "server/roles.h"
#include "tests/pages/flaws.h"
#include "tests/pages/sample.h"
#include "tests/pages/sheet.h"
#include "tests/support/GameTest.h"

#include <map>

// Opens every page that is registered, as three players see it on screens of three shapes, closes it,
// and does so once more. A new page is part of it at once. `tools/contact-sheet` runs the same and saves pictures.

namespace {

constexpr int tablet = 853, phone = 960, longPhone = 1422; // how high a screen of 640 is: 3:4, 2:3, 9:20

struct Player {
    const char* name;
    RoleRecord (*role)();
};
const Player players[] = {
    {"a new player", // past the tutorial, which would stand above the page
     [] {
         RoleRecord role = newRole("子龙", "R001"_id);
         for (CampPro& camp : role.player->kCampPro) camp.uiLv = 9;
         return role;
     }},
    {"a player half-way", [] { return regularRole("常山赵子龙"); }},
    {"a rich player", [] { return veteranRole("天下无双大将军"); }},
};

// One player in the main scene of a fresh game.
class Visit : public GameTest {
public:
    Visit(const Player& player, int height) {
        // The size is set before logging in, so the main scene is already built for this height.
        director.setScreenSize(int(Director::designWidth), height);
        server.giveRole(*account, player.role());
        logIn();
        frames(1);
    }
    // GoogleTest doesn't run this fixture, it is created by hand within another test. So the
    // destructor has to tear down, and the empty TestBody is there only to make the class
    // concrete.
    ~Visit() override { GameTest::TearDown(); }
    void TestBody() override {}

    void open(const std::string& name) {
        // This reference ends with the function. From then on only the scene keeps the page alive,
        // which close() relies on to see what remains.
        const Ref<Node> page = pages::make(name, sample::of(name));
        page_ = page;
        if (auto* part = dynamic_cast<ActivityPage*>(page.get())) fitInCentre(*part);
        if (auto* scene = dynamic_cast<Scene*>(page.get()))
            game.replaceScene(scene);
        else
            director.running()->add(page, Layers::page);
        frames(2.6); // until everything has slid to its place
    }
    // Gives what the page leaves behind.
    std::vector<std::string> close() {
        // Weak references to every part, taken while the page still stands: those that can still
        // be reached after closing are kept by something else.
        std::vector<Weak<Node>> parts;
        if (page_) collect(*page_, parts);
        // The page may have changed the scene itself or be gone already. Then there is nothing to
        // remove from the main scene, and a bare scene takes its place.
        if (dynamic_cast<Scene*>(page_.get()) || director.running()->name != "mainScene")
            game.replaceScene(make<BaseScene>("anyScene"));
        else if (page_)
            page_->removeFromParent();
        frames(1.2); // notices and the like fade away
        std::vector<std::string> left;
        for (const Weak<Node>& part : parts)
            if (part) left.push_back("keeps \"" + part->name + "\" after it was closed");
        return left;
    }
    // Null when no page was opened or it has already been destroyed.
    Node* page() const { return page_.get(); }
    using GameTest::frames;

    struct Count {
        int nodes, listeners, coroutines;
        friend bool operator==(const Count&, const Count&) = default;
        // Lets PrintToString put the counts into the message about what was left behind.
        friend std::ostream& operator<<(std::ostream& out, const Count& c) {
            return out << c.nodes << " nodes, " << c.listeners << " listeners, " << c.coroutines << " coroutines";
        }
    };
    static Count count() {
        std::vector<Weak<Node>> all;
        collect(*director.running(), all);
        return {int(all.size()), game.listenerCount(), Coroutine::count()};
    }

private:
    // Beside the tabs of the activity centre there is less room than on the screen.
    static void fitInCentre(ActivityPage& page) {
        // This layout is built only to be measured: the page gets the size and the corner of its
        // pl_page.
        const Ref<Widget> centre = buildLayout("res/gui/daochu/xinbanhuodong.json");
        const Rect area = centre->get<Widget>("pl_page").worldBox();
        page.fill(centre->get<Widget>("pl_page"));
        page.setPosition({area.x, area.y});
    }

    static void collect(Node& node, std::vector<Weak<Node>>& all) {
        all.emplace_back(&node);
        for (const Ref<Node>& child : node.children()) collect(*child, all);
    }
    // Weak, or the test itself would keep the page alive and then report it.
    Weak<Node> page_;
};

// Says each flaw once, with the first place where it showed.
class Findings {
public:
    // The text of the flaw is the key, so its wording must not depend on the player or height if
    // it is to be joined. One seen once in each of nine visits reads: (640x853, a new player and 8
    // more).
    void add(const std::string& flaw, const std::string& place) { places_[flaw].push_back(place); }
    void report(const std::string& page) const {
        for (const auto& [flaw, places] : places_) {
            const std::string more = places.size() > 1 ? " and " + std::to_string(places.size() - 1) + " more" : "";
            ADD_FAILURE() << page << ": " << flaw << " (" << places.front() << more << ")";
        }
    }

private:
    std::map<std::string, std::vector<std::string>> places_;
};

} // namespace

class PagesTest : public testing::TestWithParam<std::string> {
public:
    // Runs once after the last page, when the pictures of all of them have been taken.
    static void TearDownTestSuite() { sheet::save(); }

protected:
    // The hook leads to findings_, so it must be gone before this object is.
    ~PagesTest() override { setCrashHook(nullptr); }

    void takePicture(const Player& player, int height) {
        Visit visit(player, height);
        visit.open(GetParam());
        visit.frames(0.4); // what fades in or out
        sheet::takePicture(GetParam());
    }

    void visit(const Player& player, int height) {
        const std::string place = "640x" + std::to_string(height) + ", " + player.name;
        const auto find = [&](const std::string& flaw) { findings_.add(flaw, place); };
        // Set before the Visit is made, so a crash while logging in is found too. The Visit is
        // also destroyed before the things the hook refers to.
        setCrashHook([&](const CrashReport& report) { find(report.message); });
        const ExpectCrashes theyAreFindings;
        Visit visit(player, height);

        Visit::Count before{};
        for (const bool isFirst : {true, false}) {
            const int warnings = logs::warningCount();
            guarded("opening", [&] { visit.open(GetParam()); });
            // Only the last warning is kept, however many came up during the opening.
            if (logs::warningCount() > warnings) find(logs::lastWarning());
            // The second opening shows the same page, so its layout is judged once. There may be
            // no page if opening it failed.
            if (isFirst && visit.page())
                for (const std::string& flaw : flawsOf(*visit.page())) find(flaw);
            for (const std::string& flaw : visit.close()) find(flaw);
            const Visit::Count after = Visit::count();
            // The first visit is the measure, not the state before it, since it may have replaced
            // the main scene. What grows from one visit to the next was left behind: 210 nodes
            // after the second against 200 after the first is a finding.
            if (!isFirst && after != before)
                find("leaves " + testing::PrintToString(after) + " after the second visit, " +
                     testing::PrintToString(before) + " after the first");
            before = after;
        }
    }

    Findings findings_;
};

TEST_P(PagesTest, Opens) {
    // Pictures take the place of the checks: in this mode nothing is compared or reported.
    if (sheet::isWanted()) {
        takePicture(players[2], tablet);
        takePicture(players[0], phone);
        return takePicture(players[2], longPhone);
    }
    for (const Player& player : players)
        for (const int height : {tablet, phone, longPhone}) visit(player, height);
    findings_.report(GetParam());
}

// The names of the pages serve as names of tests, so they must be unique and consist of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(All, PagesTest, testing::ValuesIn(pages::names()),
                         [](const auto& test) { return test.param; });
