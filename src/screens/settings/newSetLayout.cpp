/*
 * Wires the settings buttons to audio, gift codes, the account and other pages. The switches and
 * dots keep no state of their own: showSwitches reads gameAudio, while showDots reads the store
 * and hasSeenBulletin, so a handler changes the source first and redraws afterwards. The account
 * button's caption and action are picked from a small table by config.PLATFORM. A gift code leaves
 * through sendCode, and its answer arrives at the handler set in buildCode.
 */
#include "core/Layers.h"
#include "core/config.h"
#include "core/events/login.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/native/bridge.h"
#include "engine/store/Store.h"
#include "model/gates.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "screens/login/loginState.h"
#include "widgets/Screen.h"
#include "widgets/ask.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

#include <array>

namespace {

// Compared with size(), so ten ASCII characters pass, while one Chinese character in UTF-8 already
// counts as three.
constexpr std::size_t codeBytes = 10; // of a gift code

// What the account button is called on some channels, and what it opens there.
enum class AccountPage { kit, forum, binding };
struct AccountButton {
    std::string_view channel;
    // Null hides the button unless CONFIG_ISOPEN_GM is set; then it shows with the title it has
    // from the layout.
    const char* caption;
    AccountPage page;
};
constexpr std::array<AccountButton, 7> accountButtons{{{"yarbo", "个人中心", AccountPage::kit},
                                                       {"krobex", "帐号管理", AccountPage::kit},
                                                       {"hulo", "注销", AccountPage::kit},
                                                       {"dexu", nullptr, AccountPage::kit},
                                                       {"qelt", "论坛", AccountPage::forum},
                                                       {"ovik", "绑定帐号", AccountPage::binding},
                                                       {"brevo", "帐号中心", AccountPage::binding}}};

// A platform outside the table gets no caption and the binding page.
AccountButton accountButton() {
    const auto found = std::ranges::find(accountButtons, config.PLATFORM, &AccountButton::channel);
    return found == accountButtons.end() ? AccountButton{"", nullptr, AccountPage::binding} : *found;
}

} // namespace

// Sound, gift codes, the account, and the way back to the login.
class newSetLayout : public Screen {
public:
    newSetLayout() : Screen("res/gui/daochu/shezhi_xinban.json"), code_(get<EditBox>("edit_code")) {
        button("btn_close", [this] { close(); });
        // Both buttons of a pair do the same; showSwitches then leaves visible the one that
        // matches what gameAudio reports.
        for (const char* music : {"btn_music_on", "btn_music_off"})
            button(music, [this] {
                gameAudio.setMusic();
                showSwitches();
            });
        for (const char* sound : {"btn_sound_on", "btn_sound_off"})
            button(sound, [this] {
                gameAudio.setSound();
                showSwitches();
            });
        button("btn_invite", [this] { invite(); });
        button("btn_notice", [this] { openNotices(); });
        button("btn_service", [] { ask("客服热线：" + config.servicePhone); });
        button("btn_login", [this] { backToLogin(); });
        button("btn_guide", [this] { openGuide(); });
        buildAccount();
        buildCode();
        says("lbl_version", "Version: %s", config.versionStr());
        get<Widget>("btn_invite").setVisible(getModuleSwitch("InviteFriend"));
        // Comes after the account, code and invite buttons have been shown or hidden, so that the
        // panel is lined up with their final visibility.
        get<Panel>("pl_buttons").lineUpAgain();
        showSwitches();
        showDots();
        slideLights();
    }

private:
    void slideLights() { // along the board's edges, there and back
        // The light's own width is taken off, so that one starting flush with an edge stops flush
        // with the other: widths of 600 and 100 give a way of 500. The second light gets the
        // negative distance and runs the opposite way.
        const double way = get<Widget>("Panel_11").size().width - get<Widget>("Image_157_0").size().width;
        for (const auto& [name, distance] : {std::pair{"Image_157_0", way}, {"Image_157_0_1", -way}}) {
            Widget& light = get<Widget>(name);
            streamerAction(light, light.position() + Vec2{distance, 0});
        }
    }

    void showSwitches() {
        get<Widget>("btn_music_on").setVisible(gameAudio.getMusic());
        get<Widget>("btn_music_off").setVisible(!gameAudio.getMusic());
        get<Widget>("btn_sound_on").setVisible(gameAudio.getSound());
        get<Widget>("btn_sound_off").setVisible(!gameAudio.getSound());
    }

    void showDots() {
        // A stored 0 means not opened yet; openGuide and invite write 1 under these keys, which
        // puts their dots out.
        get<Widget>("img_guide").setVisible(store.integer("gonglue") == 0);
        get<Widget>("img_invite").setVisible(store.integer("yaoqing") == 0);
        get<Widget>("img_notice").setVisible(!hasSeenBulletin);
    }

    // ---- gift codes -----------------------------------------------------------------------------------------------
    void buildCode() {
        Widget& enter = button("btn_code", [this] { get<Widget>("pl_code").setVisible(true); });
        enter.setVisible(getModuleSwitch("GiftReward"));
        button("btn_code_close", [this] { get<Widget>("pl_code").setVisible(false); });
        Widget& send = button("btn_code_ok", [this] { sendCode(); });
        // Both handlers below get a copy of judge, but it holds the send button by reference, so
        // the button must live as long as they do.
        const auto judge = [&send](const std::string& code) {
            send.setBright(code.size() == codeBytes);
            send.setEnabled(code.size() == codeBytes);
        };
        judge("");
        code_.onChange(judge);
        onAnswer<GetGifts>([this, judge](const GetGifts::Answer&) {
            say("Lirra说礼包兑换成功！");
            code_.setText("");
            // Called by hand, so that the button is disabled even if setText does not report a
            // change.
            judge("");
        });
    }

    void sendCode() {
        // The length is tested again here, so sending does not rely on the button's state.
        if (code_.text().size() != codeBytes) return say("礼包码长度不正确，请重新输入");
        lr.req(GetGifts{code_.text()});
    }

    // ---- the account ----------------------------------------------------------------------------------------------
    void buildAccount() {
        const AccountButton own = accountButton();
        Button& account = get<Button>("btn_account");
        button("btn_account", [this, page = own.page] { openAccount(page); });
        account.setVisible(own.caption || config.CONFIG_ISOPEN_GM);
        if (own.caption) account.setTitle(own.caption);
    }

    void openAccount(AccountPage page) {
        if (page == AccountPage::forum) return bridge().system->openUrl(config.forumUrl);
        if (page == AccountPage::kit) {
            game.needReConnectGame = false; // coming back from the kit's window is no return from the background
            return bridge().sdk->openBindAccount();
        }
        // A filled m_acAccount ends in a notice; only an empty one leads on to the binding page.
        if (!player().m_acAccount.empty()) return notice("bindingtishi");
        add(pages::make("bindingLayout"), Layers::page);
    }

    void backToLogin() {
        GetMailData.clear();
        // The steps after this touch only game, not members of the page, so they do not need it to
        // be alive.
        close();
        game.dispatch(UpdateMainRemoveAction{});
        game.isBeat = false;
        game.mainScene = nullptr;
    }

    // ---- other screens --------------------------------------------------------------------------------------------
    void invite() {
        store.set("yaoqing", 1);
        popUp("inviteFriend");
        close();
    }

    void openNotices() {
        // Must precede showDots, which reads the flag; the other way round the dot would stay.
        hasSeenBulletin = true;
        showDots();
        // If no page is made, nothing is added, though the dot is already out.
        if (const Ref<Node> board = pages::make("bulletinLayout")) add(board, Layers::barrage);
    }

    void openGuide() {
        store.set("gonglue", 1);
        showDots();
        if (const Ref<Node> guide = pages::make("guideLayout")) add(guide, Layers::page);
    }

    // Looked up once, after the base class has been given the layout; buildCode and sendCode share
    // it.
    EditBox& code_;
};

PAGE(newSetLayout)
