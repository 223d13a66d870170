/*
 * Lets a new player pick a leader and a name, then creates the character and enters the game.
 * Buttons and page turns meet in choose(), which keeps role_, the number that create() sends.
 * Names come in batches, which nextName() walks through before it asks for more. After a
 * successful creation, waitForRole() repeats its request until a reply comes, and enter() opens
 * the main scene. A refusal unlocks the button, but also asks for the role once.
 */
#include "core/BaseScene.h"
#include "core/ZuGameRet.h"
#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/anim/Skeleton.h"
#include "engine/base/random.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Action.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"
#include "model/PlayerRecord.h"
#include "model/gates.h"
#include "model/loginResult.h"
#include "model/messages/login.h"
#include "model/role.h"
#include "screens/login/channelKit.h"
#include "screens/login/loginState.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"

#include <array>

namespace {

struct Leader {
    const char *button, *figure, *animation;
};
// A leader's role is the position here plus one. Page tags and the role sent in CreateChar use the
// same number, so a new order here would pair figures and buttons with other roles.
constexpr std::array<Leader, 4> leaders{{{"btn_nv1", "R008", "yujiepiaodong"},
                                         {"btn_nan1", "R022", "piaodong"},
                                         {"btn_nv2", "R001", "piaodong"},
                                         {"btn_nan2", "R015", "piaodong"}}};

} // namespace

// A new player chooses one of four leaders, and a name. Leaders pass by in a ring: after the last comes the first.
class createCharacter : public BaseScene {
public:
    createCharacter()
        : BaseScene("createCharacter"), layout_(add(buildLayout("res/gui/chuangjian/chuangjian.ExportJson"))),
          pages_(layout_.get<PageView>("pvw_juese")), name_(layout_.get<EditBox>("tfd_name")) {
        for (int role = 1; role <= int(leaders.size()); ++role) {
            const Leader& leader = leaders[std::size_t(role - 1)];
            bind(leader.button, [this, role] { showPageOf(role); });
            addFigure(*pages_.find<Widget>(role), leader);
        }
        bind("Button_4976_Copy0", [this] { create(); });
        bind("Button_5020", [this] { nextName(); });
        bind("Button_5000", [this] { showNeighbour(-1); });
        bind("Button_5000_Copy0", [this] { showNeighbour(1); });
        moveScenery();
        // The handler is in place before the jump to a random leader, so that a turn reported by
        // the jump is not missed.
        pages_.onTurned([this](int) { turned(); });
        pages_.jumpToPage(indexOf(chance::between(1, int(leaders.size()))));
        takeNames();
        listen();
    }

    void onEnter() override {
        BaseScene::onEnter();
        game.dispatch(GuideMsg{10010, this});
    }
    void onCleanup() override {
        BaseScene::onCleanup();
        textures.remove("res/bigphoto/pc_chuangjian_beijing.png"); // it fills the screen
        for (const Leader& leader : leaders) textures.remove("res/card/actor/" + std::string(leader.figure) + ".png");
        game.removeSceneRes("createCharacter");
    }

private:
    void bind(const char* button, std::function<void()> act) {
        Screen::bind(layout_.get<Widget>(button), std::move(act));
    }

    void moveScenery() {
        for (const auto& [cloud, seconds] : {std::pair{"img_yun1", 3}, {"img_yun2", 3}, {"img_yun3", 2}})
            runUpDownAction(layout_.get<Widget>(cloud), 10, seconds);
        for (const auto& [lantern, seconds] : {std::pair{"img_denglong1", 2.0}, {"img_denglong2", 1.5}}) {
            // The turns are relative, so the lantern has to start at -15: adding 30 takes it to
            // 15, and taking 30 off brings it back.
            Widget& swinging = layout_.get<Widget>(lantern);
            swinging.setRotation(-15);
            swinging.run(forever(sequence({rotateBy(seconds, 30), rotateBy(seconds, -30)})));
        }
        constexpr double way = 1500; // of a band of clouds, across the screen and out of it
        // The band drifts 1500 / 20 = 75 units a second, then jumps back in no time and begins
        // again.
        layout_.get<Widget>("img_yunhai").run(forever(sequence({moveBy(20, {-way, 0}), moveBy(0, {way, 0})})));
    }

    static void addFigure(Widget& page, const Leader& leader) {
        constexpr double rest = 440, usual = 600; // what the page leaves to the name, and the figure's own height
        Widget& place = page.get<Widget>("pl_figure");
        Skeleton& figure = place.add(make<Skeleton>("res/spines/" + std::string(leader.figure) + "/skeleton"));
        figure.setPosition({place.size().width / 2, place.size().height / 2});
        // Scaled to the height that is left. At 1136 this gives (1136 - 440) / 600 = 1.16; at 1400
        // it would be 1.6 and is held at 1.4.
        figure.setScale(std::min((director.visibleSize().height - rest) / usual, 1.4));
        figure.play(leader.animation, true);
        Image& frame = place.add(make<Image>("res/card/biankuang/jinse.png"), 1);
        frame.setSize({424, 584});
        frame.setPosition(figure.position());
        frame.setScale(figure.scale());
    }

    // ---- the ring of leaders --------------------------------------------------------------------------------------
    void showPageOf(int role) {
        choose(role); // whoever goes on before the page has turned means this one
        pages_.scrollToPage(indexOf(role));
    }

    void showNeighbour(int way) {
        // Say leader 2 is in view and two quick taps go right. The first sets role_ to 3 while the
        // page still turns; the second jumps to 3 and goes on to 4, so no tap is lost. current()
        // is read again after the jump, since the pages may have moved.
        const int chosen = indexOf(role_); // to whom a tap before this one may still be turning
        if (chosen != pages_.current()) pages_.jumpToPage(chosen);
        showPageOf(int(pages_.page(pages_.current() + way).tag));
    }

    // Pages change places in the ring, so a leader is found by tag and not by number. The search
    // ends just by finding it, so role must be the tag of a page.
    int indexOf(int role) const {
        int index = 0;
        while (pages_.page(index).tag != role) ++index;
        return index;
    }

    void turned() { // the page in view always has a neighbour on both sides
        choose(int(pages_.page(pages_.current()).tag));
        // Pages 1 2 3 4 with 1 in view become 4 1 2 3, and with 4 in view 2 3 4 1. showNeighbour()
        // relies on this, as it takes the page beside the current one without a check.
        const int last = pages_.count() - 1;
        if (pages_.current() == 0) movePage(last, 0);
        if (pages_.current() == last) movePage(0, last);
    }

    void movePage(int from, int to) {
        // Holds the page while it belongs to no view; without it, removal could destroy the page
        // before it is put back. The target index counts after the removal, so last then means the
        // end.
        const Ref<Widget> page(&pages_.page(from));
        pages_.removePage(from);
        pages_.insertPage(to, page);
    }

    void choose(int role) {
        role_ = role;
        for (int i = 1; i <= int(leaders.size()); ++i)
            layout_.get<Widget>(leaders[std::size_t(i - 1)].button).get<Widget>("img_chosen").setVisible(i == role);
    }

    // ---- the name -------------------------------------------------------------------------------------------------
    void takeNames() {
        // Each new batch starts from its first name. If there is none, the field keeps its text.
        nameIndex_ = 0;
        if (roleNameData && !roleNameData->name.empty()) name_.offerText(roleNameData->name.front());
    }

    void nextName() {
        // From a batch of three, two taps show the second and third name and the next tap asks for
        // a new batch, whose reply leads to takeNames().
        if (roleNameData && ++nameIndex_ < roleNameData->name.size())
            name_.offerText(roleNameData->name[nameIndex_]);
        else
            lr.req(roleName{});
    }

    // ---- the leader's birth ---------------------------------------------------------------------------------------
    void create() {
        constexpr double patience = 8; // then the player may press again
        if (isLocked_) return;
        lr.forgetRequest();
        // Checked before the lock is set, so a name that is too long can be corrected and sent
        // again at once.
        if (nameOverLength(name_.text())) return say("名字太长啦！");
        lr.req(CreateChar{name_.text(), role_, store.text("account")});
        isLocked_ = true;
        // A refusal unlocks early but leaves the timer running. Pressed at 0 s, refused at 2 s and
        // pressed again at 3 s, the old timer would unlock at 8 s, just 5 s into the second
        // attempt.
        if (lock_) lock_->stop();
        lock_ = &after(patience, [this] { isLocked_ = false; });
        gameAudio.stopSound();
        gameAudio.playSoundKey("UE030");
    }

    void listen() {
        onReply<roleName>([this](const roleName::Answer& answer) {
            if (answer.result != 0) return showResult(answer.result);
            takeNames();
        });
        onReply<CreateChar>([this](const CreateChar::Answer& answer) {
            if (answer.result != 0) return refuse(answer.result);
            channelKit::reportCreation(chosenServer());
            waitForRole();
        });
        onReply<GetRoleInfo>([this](const RoleRecord& role) {
            // Stops the repeated asking of waitForRole() before the result is looked at. The same
            // reply also answers the question put by refuse().
            if (roleWait_) roleWait_->stop();
            enter(role.result);
        });
    }

    void waitForRole() { // it is asked for until it has come: the leader exists
        constexpr double patience = 8;
        lr.forgetRequest();
        askForRole();
        roleWait_ = &after(patience, [this] { waitForRole(); });
    }

    void refuse(int result) {
        // Unlocked at once instead of after the 8 seconds, so the player can try another name.
        isLocked_ = false;
        askForRole(); // the name may be taken by this very leader, whose first answer was lost
        static constexpr std::pair<int, const char*> reasons[] = {{loginResult::nameEmpty, "CreateCharErr5"},
                                                                  {loginResult::nameTaken, "CreateCharErr4"},
                                                                  {loginResult::nameTooLong, "CreateCharErr2"},
                                                                  {loginResult::nameForbidden, "CreateCharErr3"}};
        for (const auto& [code, text] : reasons)
            if (code == result) notice(text);
    }

    static void enter(int result) {
        if (result == 0) {
            game.isBeat = true;
            pages::replaceScene("mainScene");
        } else if (result == loginResult::wrongVersion ||
                   (result >= loginResult::oldProgram && result <= loginResult::oldResources2))
            notice("baibencuo");
        else if (result != loginResult::noRole)
            notice("weizhiError111");
    }

    // Must stay ahead of pages_ and name_: members are initialised in the order declared, and both
    // are looked up in this layout.
    Widget& layout_;
    PageView& pages_;
    EditBox& name_;
    int role_ = 1;
    std::size_t nameIndex_ = 0;
    bool isLocked_ = false;
    // Weak, so a timer that is gone reads as null and stop() is called just on one that still
    // exists.
    Weak<Action> lock_, roleWait_;
};

PAGE(createCharacter)
