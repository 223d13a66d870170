/*
 * Leads a login through two links in turn. onEnter() clears the old session, fetches the login
 * server's address and connects; the list of servers comes back, a button sends a guest, stored or
 * kit login, and the account's answer leads to the game server, whose link then brings the role.
 * The handlers of listenForLogin() start each of these later steps from an answer or event. sent_
 * tells which login waits for an answer, addressRequest_ voids late replies about the address, and
 * isEntering_ marks a game link that isn't up yet. failLink() throws a broken attempt back to
 * connect().
 */
#include "core/BaseScene.h"
#include "core/JsonNet.h"
#include "core/Layers.h"
#include "core/ZuGameRet.h"
#include "core/config.h"
#include "core/events/guide.h"
#include "core/events/links.h"
#include "core/events/login.h"
#include "core/gameAudio.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/perLogin.h"
#include "engine/draw/Texture.h"
#include "engine/draw/effects.h"
#include "engine/native/bridge.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"
#include "model/haremTroop.h"
#include "model/loginResult.h"
#include "model/messages/battle.h"
#include "model/messages/login.h"
#include "model/messages/social.h"
#include "model/role.h"
#include "screens/login/StoredLogin.h"
#include "screens/login/channelKit.h"
#include "screens/login/loginState.h"
#include "widgets/Screen.h"
#include "widgets/ask.h"

#include <algorithm>

namespace {

// Where the login server is, as the web names it.
struct Address {
    std::string ip{};
    int port{};
    FIELDS(ip, port)
};

} // namespace

// Every login begins here: where the login server is, the list of servers, the account, the game server and the role.
// From here the player enters the main scene, or, without a role yet, the story's beginning.
//
//   createLoading         comes before it, at each start of the game
//   StoredLogin           the account that this device keeps
//   channelKit            a login by the kit of a distribution channel
//   selectSevLayout       the list of servers
//   inputAccountLayout    another account; registerLayout opens a new one, bindingLayout one for a guest
//   bulletinLayout        the news
class createLogin : public BaseScene {
public:
    createLogin() : BaseScene("createLogin") {
        // lr holds the net beyond this scene, so a later login reuses it; forgetSession() needs it
        // to exist.
        if (!lr.net) lr.net = std::make_unique<JsonNet>();
        hasSeenBulletin = false;
    }

    void onEnter() override {
        forgetSession();
        BaseScene::onEnter();
        // Entering again finds the layout built. The handlers and the request for the address are
        // set up each time, the handlers first, so that no answer goes unheard.
        if (!layout_) build();
        listenForLogin();
        askAddress();
        gameAudio.playMusic("loginMusic", "loginMusic");
    }

    void onExit() override {
        BaseScene::onExit();
        clearAllGlobalEventListener();
        game.removeSceneRes("createLogin");
        for (const char* picture : {"landing001", "LoadingDefault01"}) // they fill the screen
            textures.remove("res/bigphoto/" + std::string(picture) + ".png");
        game.dispatch(UiMsg{UiCode::CCNODE_EXIT, this});
        closeBulletin();
    }

private:
    enum class Login { none, guest, account }; // what this scene's buttons have sent and nobody has answered yet

    // ---- the screen ------------------------------------------------------------------------------------------------
    static void forgetSession() {
        lr.uiCID.reset();
        lr.dropKept();
        lr.forgetRequest();
        lr.net->GameClose(); // also ends a reconnection under way
        perLogin::forgetAll();
        game.isBeat = game.isPopToLogin = game.isGuideScript = false;
    }

    void build() {
        layout_ = &add(buildLayout("res/gui/denglu/denglu.ExportJson"));
        accountLabel_ = &layout_->get<Text>("Label_4973");
        serverLabel_ = &layout_->get<Text>("Label_4975");
        layout_->says("lbl_version", "Version: %s", config.versionStr());
        button("Button_4976", [this] { loginAsGuest(); }).setVisible(config.CONFIG_ISOPEN_GM || isOwnChannel());
        Widget& enter = button("Button_4976_Copy0", [this] { isOwnChannel() ? loginWithoutSDK() : loginWithSDK(); });
        // Replaces the whole placement: the distance from the bottom is carried over, the rest
        // gives way to the centre.
        if (!isOwnChannel()) enter.place() = {.bottom = enter.place().bottom, .centreX = 0};
        // On the own channel it opens the account form, elsewhere the kit's log-out; the channels
        // named below don't show it.
        button("Button_4971", [this] {
            isOwnChannel() ? openAccount() : openKit(&SDKUtil::openLogOut);
        }).setVisible(!config.isChannel({"qelt", "parn", "hulo", "irdo"}));
        // Does nothing until a list with at least one server has come.
        button("Button_4971_Copy0", [] {
            if (GetGameSeverListData && !GetGameSeverListData->data.empty())
                pages::show("selectSevLayout", {}, Layers::page);
        });
        store.set("mac", config.mac);
        showAccount();
        liftMist();
        spinner_ = &add(buildLayout("res/gui/daochu/jiazaizhong.json"), 10'000);
        // Turns without end, even while hidden; wait() merely switches its visibility.
        spinner_->get<Widget>("Image_3").run(forever(rotateBy(2, 90)));
        wait(false);
        nativeEvents.on("login_data_refesh", *this, [this](const NativeEvent&) { kitChanged(); });
        if (config.isChannel({"qelt"})) buildProviderLayer();
    }

    // The picture of the loading scene clears up, and blossoms drift over the river.
    void liftMist() {
        layout_->get<Widget>("img_mist").run(fadeOut(1.2));
        Particles& blossoms = layout_->add(make<Particles>("res/particles/blossoms.json"), -1);
        blossoms.setPosition({layout_->size().width / 2, layout_->size().height + 20});
    }

    // Hands the widget back so that build() can go on to hide or move it.
    Widget& button(const char* widget, std::function<void()> act) {
        Widget& found = layout_->get<Widget>(widget);
        Screen::bind(found, std::move(act));
        return found;
    }

    // This channel's players choose between two providers before anything else.
    void buildProviderLayer() {
        providers_ = &add(buildLayout("res/gui/daochu/telvodenglu.json"), 1000);
        Screen::bind(providers_->get<Widget>("btn_provider1"), [] { bridge().sdk->openLogin(); });
        Screen::bind(providers_->get<Widget>("btn_provider2"), [] { bridge().sdk->openBindAccount(); });
        // At 90 it lies under the provider layer at 1000, so it can be reached once that layer is
        // hidden.
        Widget& logOut = add(buildLayout("res/gui/daochu/telvodenglu_danwei01.json"), 90);
        logOut.setPosition({director.visibleSize().width - 150, director.visibleSize().height - 100});
        Screen::bind(logOut.get<Widget>("btn_logout"), [this] {
            bridge().sdk->openLogOut();
            providers_->setVisible(true);
        });
    }

    // The order of the cases matters: a kit's account is masked before the stored one is looked
    // at, and a guest is told by the mark although a name is stored for him too. With "abc" as
    // both account and guest mark, the label says guest and not "abc".
    void showAccount() {
        const std::string account = storedLogin::account();
        accountLabel_->setText(!isOwnChannel()          ? "******"
                               : storedLogin::isGuest() ? "游客"
                               : account.empty()        ? "点击注册"
                                                        : account);
    }

    void wait(bool on) {
        if (spinner_) spinner_->setVisible(on);
    }

    // Splits the scene's two ways: here the device's stored account and digest log in, elsewhere
    // the kit supplies the account.
    static bool isOwnChannel() { return config.isChannel({"ovik"}); }
    void openAccount() { pages::show("inputAccountLayout", {}, Layers::page); }
    void closeBulletin() {
        if (Node* bulletin = findNode("bulletinLayout")) bulletin->removeFromParent();
    }
    void openBulletin() {
        if (config.opensBulletin && !findNode("bulletinLayout")) pages::show("bulletinLayout", {}, 9'000'100);
    }

    // ---- the login server -----------------------------------------------------------------------------------------
    void askAddress() {
        dropDialog();
        wait(true);
        // The first request gets number 1. Its reply calls takeAddress(), which raises the counter
        // to 2, so the timer still holding 1 does nothing when it fires; a retry then takes 3.
        const int request = ++addressRequest_; // reply and time-out belong to their own request
        network().request({.url = config.LOGIN_HTTP, .timeoutSeconds = 5}, *this,
                          [this, request](const HttpReply& reply) {
                              if (request == addressRequest_) takeAddress(reply.body);
                          });
        // An empty reply takes the same road as an unreadable one and ends in the dialog.
        after(5, [this, request] {
            if (request == addressRequest_) takeAddress("");
        });
    }

    void takeAddress(const std::string& reply) {
        // Voids whichever of reply and timer has not come yet.
        ++addressRequest_;
        wait(false);
        // Checks the shape before decoding: an error page, or JSON that starts with another field,
        // counts as no address.
        const auto address =
            reply.size() >= 20 && reply.starts_with("{\"ip\":") ? fromJson<Address>(reply) : std::nullopt;
        // No host is known yet, so the retry has to ask for the address again and not just
        // connect.
        if (!address) return fail(hardCoded("loginFailed"), [this] { askAddress(); });
        // A reply that decodes but is unusable, with port 0 or 70000 for instance, falls back to
        // the configured address without a dialog.
        const bool usable = !address->ip.empty() && address->port >= 1 && address->port <= 65535;
        host_ = usable ? address->ip : config.LOGIN_IP;
        port_ = usable ? address->port : config.LOGIN_PO;
        connect();
    }

    // Also the retry behind failLink()'s dialog, with the host and port already found. The dialog
    // goes first, for fail() shows nothing while one is open, and the former link is closed before
    // the new one is opened.
    void connect() {
        dropDialog();
        lr.forgetRequest();
        lr.net->GameClose();
        lr.net->loginConnect(host_, port_);
        wait(true);
    }

    // One dialog at a time; its button tries again what has failed.
    void fail(const std::string& text, std::function<void()> again) {
        closeBulletin();
        // The first failure keeps its text and its retry; later ones are dropped until
        // dropDialog() has run. The button doesn't close the dialog itself: what is passed as
        // again must do it, as askAddress() and connect() do.
        if (dialog_) return;
        dialog_ = &add(buildLayout("res/gui/daochu/tishi01_0.json"), Layers::loginFailed);
        dialog_->says("lbl_tishishuoming", text);
        Screen::bind(dialog_->get<Widget>("btn_queding"), std::move(again));
    }
    void failLink(const std::string& text) {
        sent_ = Login::none; // its answer is lost with the link
        lr.net->loginInit();
        lr.forgetRequest();
        lr.removeLoadLayout();
        wait(false);
        fail(text, [this] { connect(); });
    }
    void dropDialog() {
        if (dialog_) dialog_->removeFromParent();
        // Emptied at once, so that the next fail() can open a dialog.
        dialog_ = nullptr;
    }

    void listenForLogin() {
        on<LoginSeverConnectSucceed>([this](const LoginSeverConnectSucceed&) {
            wait(false);
            // The list is asked for at each connection, so a retry after failLink() fetches it
            // anew and passes through takeServers() again.
            lr.loginReq(GetGameSeverList{config.targetPlatform, channelKit::listChannel()});
        });
        on<LoginSeverConnectClose>([this](const LoginSeverConnectClose&) { failLink(hardCoded("loginFailed")); });
        on<GameSeverConnectSucceed>([this](const GameSeverConnectSucceed&) { askRole(); });
        on<GameSeverConnectClose>([this](const GameSeverConnectClose&) {
            // True just between takeGameServer() and askRole(). A close outside that span isn't a
            // failed entry and passes without a word.
            if (!std::exchange(isEntering_, false)) return; // the link of a session that was left
            notice("gameFailed");                           // it never came up
            wait(false);
        });
        on<LoginError>([this](const LoginError&) { loginTimedOut(); });
        on<UpdateSever>([this](const UpdateSever&) { showServer(); });
        on<ZhuceZhanghao>([this](const ZhuceZhanghao&) { showAccount(); });
        onReply<GetGameSeverList>([this](const GetGameSeverList::Answer& answer) { takeServers(answer); });
        onReply<AccountLogin>([this](const AccountLogin::Answer& answer) { takeAccount(answer); });
        onReply<YoukeLogin>([this](const YoukeLogin::Answer& answer) { takeGuest(answer); });
        onReply<GetGameSever>([this](const GetGameSever::Answer& answer) { takeGameServer(answer); });
        onReply<GetRoleInfo>([this](const RoleRecord& answer) { takeRole(answer); });
        onReply<setBattleInfo>([this](const setBattleInfo::Answer& answer) {
            // A troop that the server refuses is wiped, so the next login doesn't send it again;
            // the game begins either way.
            if (answer.result != 0) store.set(haremTroopKey(), "");
            enterGame();
        });
        onReply<roleName>([](const roleName::Answer& answer) {
            // Without a role the way leads to the story's beginning instead of the main scene;
            // another result leaves the player here.
            if (answer.result == 0) pages::replaceScene("piantouScene");
        });
        onReply<InfoMessage>([this](const InfoMessage::Answer&) { // in place of a role
            lr.forgetRequest();
            wait(false);
        });
    }

    void loginTimedOut() {
        // A time-out can strike at several steps. A half-made game link is closed in any case;
        // then a login without its answer, or a missing list, starts again from the login server,
        // while a later step gets just a notice and the player may press the button again.
        if (lr.net->getGameStatus()) lr.net->GameClose();
        if (sent_ != Login::none) return failLink("网路异常，请检查网路后重新登入");
        if (!GetGameSeverListData) return failLink(hardCoded("loginFailed")); // without the list there is no way on
        notice("gameFailed");
    }

    // ---- the list of servers --------------------------------------------------------------------------------------
    void takeServers(const GetGameSeverList::Answer& answer) {
        // An empty list is as bad as a refusal, and the front() below relies on there being a row.
        if (answer.result != 0 || answer.data.empty()) return failLink(hardCoded("loginFailed"));
        showAccount();
        // Holds a server's iSid, not a position in the list; the first row's serves when nothing
        // is stored.
        serverIndex = int(store.integer("sever", answer.data.front().iSid));
        showServer();
        // On other channels the news waits until kitChanged() hears of a successful login.
        if (isOwnChannel())
            openBulletin();
        else
            checkKit();
    }

    void showServer() { serverLabel_->setText(chosenServer().acName); }

    // ---- the channel's kit: its screens take over after a moment --------------------------------------------------
    void openKit(void (SDKUtil::*screen)()) {
        // The kit is looked up when the timer fires, not when it is set; the timer keeps just the
        // pointer to the method.
        after(0.3, [screen] { (bridge().sdk.get()->*screen)(); });
    }
    void checkKit() {
        if (config.isChannel({"qelt"}))
            after(0.3, [] { bridge().sdk->checkMobileIsBind(); });
        else
            openKit(&SDKUtil::openLogin);
    }

    void kitChanged() {
        channelKit::refresh();
        showAccount();
        // No report, or one without a state, leaves the provider layer as it is. A state other
        // than "success" brings the layer back, so that the player can choose again.
        if (!channelKit::login || channelKit::login->login.empty()) return;
        const bool loggedIn = channelKit::login->login == "success";
        if (providers_) providers_->setVisible(!loggedIn);
        if (loggedIn) openBulletin();
    }

    // ---- the account ----------------------------------------------------------------------------------------------
    template <class Message> void send(const Message& login, Login as) {
        // Noted before sending, because takeAccount() ignores an answer while sent_ is none.
        sent_ = as;
        lr.loginReq(login);
    }

    void loginAsGuest() { send(YoukeLogin{config.targetPlatform, config.mac, config.PLATFORM}, Login::guest); }

    void loginWithoutSDK() {
        const std::string account = storedLogin::account(), digest = storedLogin::digest();
        // Asked before the digest is tested: a guest usually has none and would otherwise be sent
        // to the account form.
        if (storedLogin::isGuest()) return loginAsGuest();
        if (account.empty() || digest.empty()) return openAccount();
        send(AccountLogin{.eDeviceType = config.targetPlatform,
                          .acUID = config.mac,
                          .acChannel = config.PLATFORM,
                          .acAccount = account,
                          .acPassword = digest},
             Login::account);
    }

    void loginWithSDK() {
        // Three states of the kit: without a report its own screen is opened, a report without a
        // token asks for a login again, and a token is sent on. The first two send nothing; the
        // player presses the button again afterwards.
        if (!channelKit::login) return config.isChannel({"qelt"}) ? checkKit() : openKit(&SDKUtil::openLogOut);
        if (channelKit::login->token.empty()) return checkKit();
        send(channelKit::request(*channelKit::login), Login::account);
    }

    // The account pop-up's logins are answered here as well: it keeps what it has sent, and the player goes on by the
    // scene's own button.
    void takeAccount(const AccountLogin::Answer& answer) {
        // Takes the mark and clears it in one step, so a second answer can't ask for the game
        // server twice. The check for an unverified login stands before the return and so also
        // serves answers that this scene didn't wait for.
        const Login sent = std::exchange(sent_, Login::none);
        if (answer.result == loginResult::notVerified && !isOwnChannel()) checkKit();
        if (sent == Login::none) return;
        if (answer.result != 0) return showResult(answer.result);
        // An answer without a name leaves the stored account as it was.
        if (!answer.acAccount.empty()) keep(answer.acAccount, sent);
        askGameServer();
    }
    static void keep(const std::string& account, Login sent) {
        if (sent == Login::guest) return storedLogin::keepGuest(account);
        // On the own channel the login was made with the stored digest, which therefore moves
        // along to the name in the answer. A kit's login has no part in that digest, so just the
        // name is stored.
        storedLogin::keepAccount(account, isOwnChannel());
    }

    void takeGuest(const YoukeLogin::Answer& answer) {
        // sent_ stays at guest on success, because takeAccount() needs it to store the name as a
        // guest's and to go on. A refusal clears it, as no account's answer is awaited then.
        if (answer.result == 0) { // the account's answer follows, or has come: the login goes on behind the veil
            lr.addLoadLayout(RequestCore::loginRoad);
            return;
        }
        sent_ = Login::none;
        showResult(answer.result);
    }

    // ---- the game server and the role -----------------------------------------------------------------------------
    void askGameServer() {
        lr.loginReq(GetGameSever{chosenServer().iSid, config.config_acDeviceModel, config.config_acResolution,
                                 config.config_acISP, config.config_eNetworkType, config.config_eVersion});
    }

    void takeGameServer(const GetGameSever::Answer& answer) {
        if (answer.result != 0) return showResult(answer.result);
        // gameConnect() is given no address, so host and port are set before it.
        game.host = answer.acIP;
        game.port = answer.iPort;
        lr.net->gameConnect();
        isEntering_ = true;
        wait(true);
        // Remembered once the login server has granted the game server; a refused choice isn't the
        // default next time.
        store.set("sever", serverIndex);
    }

    void askRole() {
        // The link is up: from here a close is no longer reported as a failed entry.
        isEntering_ = false;
        wait(false);
        askForRole();
    }

    void takeRole(const RoleRecord& role) {
        // Results fall into four groups: go on, open a new role, leave with a notice and stay on
        // this scene, or leave with a dialog that ends the program. An unlisted result changes
        // nothing.
        switch (role.result) {
        case 0: return begin();
        case loginResult::noRole: lr.req(roleName{}); return;
        case loginResult::wrongVersion: notice("baibencuo"); return leaveGameServer();
        case loginResult::brokenRole: notice("youxishujucuowu"); return leaveGameServer();
        case loginResult::oldProgram:
        case loginResult::oldProgram2:
            leaveGameServer();
            return ask(
                hardCoded("dabanbencuowu"), {}, [] { director.end(); }, "newClient");
        case loginResult::oldResources:
        case loginResult::oldResources2: leaveGameServer(); return refuseVersion();
        default: return;
        }
    }

    // isEntering_ was cleared in askRole(), so closing the link here doesn't add a second notice
    // to the one just given.
    void leaveGameServer() {
        lr.forgetRequest();
        lr.net->GameClose();
    }

    // Stands apart from fail(), whose button tries again: here it ends the program. dialog_
    // doesn't know of it, so dropDialog() can't take it away.
    void refuseVersion() {
        Widget& dialog = add(buildLayout("res/gui/daochu/tishi01_0.json"), 100'001);
        dialog.says("lbl_tishishuoming", hardCoded("xiaobanbencuowu"));
        Screen::bind(dialog.get<Widget>("btn_queding"), [] { director.end(); });
    }

    // The harem's troop fights as the player left it on this device: the server hears of it before the game begins.
    void begin() {
        // Three cases: nothing stored enters at once; a readable troop with a filled kCamp is
        // sent, and enterGame() waits for its answer; a text that doesn't decode, or has an empty
        // kCamp, is wiped and the game is entered without it.
        const std::string stored = store.text(haremTroopKey());
        channelKit::reportRole(chosenServer());
        const auto formation = stored.empty() ? std::nullopt : fromJson<setBattleInfo>(stored);
        if (formation && !formation->kCamp.empty()) {
            lr.req(*formation);
            return;
        }
        if (!stored.empty()) store.set(haremTroopKey(), "");
        enterGame();
    }

    // Reached straight from begin() or from the answer to setBattleInfo. The login link has done
    // its work by then and is closed before the scene changes.
    void enterGame() {
        game.isBeat = true;
        entersFromLogin = true;
        lr.net->loginClose();
        pages::replaceScene("mainScene");
    }

    // Empty until build() has run, dialog_ while no failure is shown, and providers_ on channels
    // without that layer; hence the tests before use.
    Weak<Widget> layout_, spinner_, dialog_, providers_;
    Weak<Text> accountLabel_, serverLabel_;
    std::string host_;
    int port_ = 0;
    int addressRequest_ = 0;
    Login sent_ = Login::none;
    bool isEntering_ = false; // the game server's link is on its way
};

PAGE(createLogin)
