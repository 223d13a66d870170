/*
 * Takes a player from the login scene to the game server and makes each step fail in turn. The
 * server in the test answers, refuses, delays or drops a request by its name, and the checks read
 * the scene's labels, the stored login and the list of requests heard. enterLogin() stops at the
 * login scene, while logIn() also goes on towards the role. ChannelTest replaces the bridge to the
 * device, so that logins run through a channel's kit. The last tests publish update packages and
 * check which of them are taken.
 */
#include "core/JsonNet.h"
#include "core/Layers.h"
#include "core/ZuGameRet.h"
#include "core/hardCoded.h"
#include "core/lr.h"
#include "engine/base/bytes.h"
#include "engine/native/DesktopKit.h"
#include "engine/net/Package.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Scroll.h"
#include "model/messages/battle.h"
#include "model/role.h"
#include "screens/login/channelKit.h"
#include "screens/login/loginState.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

// Every way from the first picture to the game server, and every way to fail.
class LoginTest : public GameTest {
protected:
    static Scene& scene() { return *director.running(); }
    static bool shows(std::string_view name) { return scene().findNode(name) != nullptr; }
    static std::string textOf(std::string_view name) { return scene().get<Text>(name).text(); }
    // Writes into the edit boxes directly inside the named frame. A frame that has none is left as
    // it is, without an error.
    static void type(std::string_view frame, const std::string& text) {
        for (const Ref<Node>& child : scene().get<Widget>(frame).children())
            if (auto* box = dynamic_cast<EditBox*>(child.get())) box->setText(text);
    }
    // The dialog whose one button tries again.
    static bool offersToRetry() { return shows("lbl_tishishuoming"); }
    // Counts since the test began, not since the last login. Tests with several logins therefore
    // compare with an earlier count.
    auto countOf(std::string_view message) const { return std::ranges::count(server.heard(), message); }

    // Starts from the login scene with the form closed, since the first tap opens it. After a
    // refusal the form stays open, so a caller has to close it before the next call.
    void signIn(const std::string& name, const std::string& password) {
        tap("Button_4971");
        frames(0.2);
        type("pl_account", name);
        type("pl_password", password);
        tap("btn_denglu");
        frames(0.5);
    }
    // Expects the registration form to be open already. It stays open after a refusal, and the
    // next call writes over what was there.
    void signUp(const std::string& name, const std::string& password, const std::string& again) {
        type("tfd_id", name);
        type("tfd_cord", password);
        type("tfd_yescord", again);
        tap("btn_zhuce");
        frames(0.5);
    }
};

TEST_F(LoginTest, ItsPictureFillsAScreenOfAnyShape) {
    for (const int height : {800, 960, 1200, 1500}) {
        director.setScreenSize(640, height);
        const Size picture = buildLayout("res/gui/denglu/denglu.ExportJson")->get<Widget>("img_mist").size();
        // The smaller of the two ratios has to be 1: the picture fits one side exactly and reaches
        // the other or goes beyond it. On a screen of 640 x 1200, a picture of 800 x 1200 gives
        // 1.25 and 1 and passes.
        EXPECT_NEAR(std::min(picture.width / 640, picture.height / height), 1, 1e-6) << height;
    }
}

// ---- accounts ------------------------------------------------------------------------------------------------------

TEST_F(LoginTest, ARegisteredAccountEntersTheGame) {
    enterLogin();
    tap("Button_4971");
    frames(0.2);
    tap("btn_denglu_0");
    frames(0.2);
    // The characters with a meaning in markup have to come back unchanged, both on their way to
    // the server and in the label.
    signUp("a<b>&c", "secret1", "secret1");
    EXPECT_FALSE(shows("registerLayout"));
    EXPECT_EQ(textOf("Label_4973"), "a<b>&c");
    tap("Button_4976_Copy0");
    frames(1);
    EXPECT_TRUE(heard("GetRoleInfo"));
}

TEST_F(LoginTest, RegistrationSaysWhatIsWrong) {
    enterLogin();
    tap("Button_4971");
    frames(0.2);
    tap("btn_denglu_0");
    frames(0.2);
    // In order: a second password that differs, one of 5 characters, one of 21, one with an
    // underscore, and a name already taken. The seven characters of "secret1" lie within the
    // limits, so the name decides the last case.
    const struct {
        const char *name, *password, *again, *text;
    } cases[] = {{"new", "secret1", "secret2", "accountErr1"},
                 {"new", "12345", "12345", "accountErr2"},
                 {"new", "123456789012345678901", "123456789012345678901", "accountErr2"},
                 {"new", "secret_1", "secret_1", "accountErr2"},
                 {"torvane", "secret1", "secret1", "zhuceErr2"}};
    for (const auto& c : cases) {
        signUp(c.name, c.password, c.again);
        EXPECT_EQ(textOf("lbl_message"), hardCoded(c.text)) << c.password;
    }
    signUp("", "secret1", "secret1");
    EXPECT_EQ(textOf("lbl_message"), "账号格式不正确");
    // From here on the page answers with a word where a result number belongs. That must count as
    // a failure and not as a new account.
    server.publish("/Wbsrv/WebTelGameReg.asmx", "<GameRegResult>soon</GameRegResult>");
    signUp("new", "secret1", "secret1");
    EXPECT_EQ(textOf("lbl_message"), hardCoded("zhuceErr1")) << "an answer that is none";
    // None of the failures may touch the account that was stored before.
    EXPECT_EQ(storedLogin::account(), "torvane");
}

TEST_F(LoginTest, TheAccountFormRefusesBeforeAndAfterSending) {
    enterLogin();
    // The form itself refuses these. Six asterisks stand for the stored password, which belongs to
    // torvane, so together with another name they are no password at all.
    const struct {
        const char *name, *password, *text;
    } cases[] = {{"", "secret1", "accountErr"},
                 {"torvane", "", "accountErr"},
                 {"torvane", "12345", "accountErr2"},
                 {"torvane", "a b c d", "accountErr2"},
                 {"another", "******", "accountErr"}};
    for (const auto& c : cases) {
        signIn(c.name, c.password);
        EXPECT_EQ(textOf("lbl_error"), hardCoded(c.text)) << c.name << ' ' << c.password;
        tap("btn_out");
    }
    EXPECT_FALSE(heard("AccountLogin"));
    // The first login to be sent: its form is right, but the password isn't, so the message comes
    // from the server's result 4128.
    signIn("torvane", "notMine1");
    EXPECT_EQ(textOf("lbl_error"), resultText(4128));
    type("pl_password", "******"); // the stored one
    tap("btn_denglu");
    frames(0.5);
    EXPECT_FALSE(shows("inputAccountLayout"));
    EXPECT_FALSE(heard("GetGameSever")) << "the player goes on by the scene's own button";
}

// The form comes filled in; what the player writes takes the place of it.
TEST_F(LoginTest, AnotherPasswordIsWrittenOverTheStoredOne) {
    enterLogin();
    tap("Button_4971");
    frames(0.2);
    // The tap gives the box the focus, and the letters arrive one by one as from a keyboard. The
    // digest must be that of "taoyuan" alone, so the asterisks have to vanish with the first
    // letter.
    tap("pl_password");
    for (const char letter : std::string("taoyuan")) director.text(std::string(1, letter));
    tap("btn_denglu");
    frames(0.5);
    EXPECT_FALSE(shows("inputAccountLayout"));
    EXPECT_EQ(storedLogin::digest(), storedLogin::digestOf("taoyuan"));
}

TEST_F(LoginTest, AGuestWhoTapsOnAndOnEntersAtOnce) {
    enterLogin();
    // With answers 0.2 s late, the later of the four taps fall into the wait for an earlier
    // request. They must not start a second login.
    for (const char* step : {"GetGameSever", "GetRoleInfo"}) server.delay(step, 0.2);
    for (int i = 0; i < 4; ++i) {
        tap("Button_4976");
        frames(0.1);
    }
    frames(1);
    EXPECT_EQ(countOf("YoukeLogin"), 1);
    EXPECT_EQ(countOf("GetRoleInfo"), 1);
}

// The digest of a password goes with its own account alone, whatever name comes in between.
TEST_F(LoginTest, AGuestNeverSendsTheStoredPassword) {
    enterLogin();
    signIn("torvane", "taoyuan");
    // A digest is now stored, so the guest's login below has something that it could send by
    // mistake.
    ASSERT_EQ(credentials.text("mima"), storedLogin::digestOf("taoyuan"));
    tap("Button_4976");
    frames(1);
    EXPECT_TRUE(heard("GetRoleInfo"));
    EXPECT_TRUE(storedLogin::account().starts_with("guest_"));

    // Second visit on the same device. The guest goes in as a guest again, and the number of
    // account logins stays where it was.
    enterLogin();
    const auto logins = countOf("AccountLogin");
    tap("Button_4976_Copy0");
    frames(1);
    EXPECT_EQ(countOf("YoukeLogin"), 2) << "the device lets a guest in again";
    EXPECT_EQ(countOf("AccountLogin"), logins);

    // Once the guest's role belongs to an account, the guest's way is closed, and the button has
    // to ask for that account.
    storedLogin::guestHasAccount();
    enterLogin();
    tap("Button_4976_Copy0");
    EXPECT_TRUE(shows("inputAccountLayout"));
    EXPECT_EQ(countOf("AccountLogin"), logins);
}

TEST_F(LoginTest, AnOldInstallationsPasswordMovesToTheSafePlace) {
    // Puts the digest where an older installation kept it. The login has to work with it and then
    // remove it from the store.
    store.set("account", "torvane");
    store.set("mima", storedLogin::digestOf("taoyuan"));
    logIn();
    EXPECT_TRUE(heard("GetRoleInfo"));
    EXPECT_FALSE(store.has("mima"));
}

// A guest's role goes on under an account of its own.
TEST_F(LoginTest, AGuestsRoleGetsAnAccount) {
    enterLogin();
    tap("Button_4976");
    frames(0.3);
    game.replaceScene(make<BaseScene>("anyScene")); // not into the prologue
    frames(0.3);
    // The role is given on the server first and then asked for, so that the page for binding finds
    // a player with a role.
    server.giveRole(*server.findAccount(storedLogin::account()), newRole("子龙", "R001"_id));
    askForRole();
    frames(0.3);
    pages::show("bindingLayout", {}, Layers::page);
    const auto bind = [this](const char* password) {
        type("pl_account", "torvane");
        type("pl_password", password);
        tap("btn_denglu");
        frames(0.2);
    };
    // The results are forced at the server, so each text can be checked whatever is typed.
    const std::pair<int, const char*> refusals[] = {
        {4129, "bindingFail2"}, {4132, "bindingFail3"}, {4133, "bindingFail4"}, {4130, "bindingFail5"}};
    for (const auto& [result, text] : refusals) {
        server.refuse("Binding", result);
        bind("taoyuan");
        EXPECT_EQ(textOf("lbl_error"), hardCoded(text)) << result;
    }
    // A result of 0 lifts the refusal, and the server judges by itself again.
    server.refuse("Binding", 0);
    // The asterisks stand for a stored password, and a guest has none to bind with, so the form
    // refuses them.
    bind("******");
    EXPECT_EQ(textOf("lbl_error"), hardCoded("accountErr2"));
    bind("notMine1");
    EXPECT_EQ(textOf("lbl_error"), hardCoded("bindingFail1"));
    // The account now has a role of its own, and binding would overwrite it. Once that role is
    // removed, the same input succeeds.
    server.giveRole(*server.findAccount("torvane"), newRole("翼德", "R001"_id));
    bind("taoyuan");
    EXPECT_EQ(textOf("lbl_error"), hardCoded("bindingFail3")) << "nobody's role is lost for it";
    server.findAccount("torvane")->role.reset();
    bind("taoyuan");
    EXPECT_FALSE(shows("bindingLayout"));
    EXPECT_TRUE(says(hardCoded("bindingSuc")));
    EXPECT_EQ(player().m_acAccount, "torvane") << "the settings would offer it again";
    EXPECT_EQ(server.findAccount("torvane")->role->player->m_acPlayerName, "子龙");
    logIn();
    EXPECT_EQ(player().m_acPlayerName, "子龙") << "the next login is made with the account";
}

// ---- the login server ----------------------------------------------------------------------------------------------

TEST_F(LoginTest, AnAddressMustBeWholeToCount) {
    // The same address without a port fails at 18 bytes and passes when blanks make it 24, so
    // length counts and a port isn't needed. A blank after the first brace or a missing last brace
    // fails as well. 70000 is more than the 65535 a port can be, yet the reply counts as whole and
    // the link comes up.
    const std::pair<const char*, bool> cases[] = {{"", false},
                                                  {"{\"ip\":\"127.0.0.1\"}", false}, // 18 bytes
                                                  {"{\"ip\": \"127.0.0.1\", \"port\":60100", false},
                                                  {"{ \"ip\":\"127.0.0.1\",\"port\":60100}", false},
                                                  {"{\"ip\":\"127.0.0.1\",\"port\":60100}", true},
                                                  {"{\"ip\":\"nowhere\",\"port\":0}", true}, // the settings' own server
                                                  {"{\"ip\":\"127.0.0.1\",\"port\":\"70000\"}", true},
                                                  {"{\"ip\":\"127.0.0.1\"      }", true}};
    for (const auto& [reply, isValid] : cases) {
        server.publish("/vdq/ioshf_loginip.txt", reply);
        enterLogin();
        EXPECT_EQ(offersToRetry(), !isValid) << reply;
        EXPECT_EQ(lr.net->getLoginStatus(), isValid) << reply;
    }
    // The good reply is published while the dialog is already open, so the button must fetch the
    // address again and not use the one read before.
    server.publish("/vdq/ioshf_loginip.txt", cases[0].first);
    enterLogin();
    server.publish("/vdq/ioshf_loginip.txt", cases[4].first);
    tap("btn_queding");
    frames(1);
    EXPECT_TRUE(lr.net->getLoginStatus());
    EXPECT_FALSE(offersToRetry());
}

TEST_F(LoginTest, ALoginLinkThatDropsAtAnyStepComesBack) {
    for (const char* step : {"GetGameSeverList", "AccountLogin", "GetGameSever", "GetRoleInfo"}) {
        // The request reaches the server but gets no answer, and then the link closes. Whichever
        // step is hit, the dialog has to lead back to a login that gets as far as the role.
        server.drop(step, 1);
        logIn();
        server.closeLinks();
        frames(0.5);
        ASSERT_TRUE(offersToRetry()) << step;
        tap("btn_queding");
        frames(1);
        // The first attempt may have asked for the role already, so the count is taken anew and
        // has to grow by exactly one.
        const auto roles = countOf("GetRoleInfo");
        tap("Button_4976_Copy0");
        frames(1);
        EXPECT_EQ(countOf("GetRoleInfo"), roles + 1) << step;
    }
}

TEST_F(LoginTest, AGameServerOutOfReachIsNoSilence) {
    enterLogin();
    server.refuseLinks(true);
    tap("Button_4976_Copy0");
    bool isTold = false;
    // Looks every half second for up to 15 s, as the notice may be gone again by the end of one
    // long wait.
    for (int i = 0; i < 30 && !isTold; ++i) {
        frames(0.5);
        isTold = says(hardCoded("gameFailed"));
    }
    EXPECT_TRUE(isTold);
    server.refuseLinks(false);
    tap("Button_4976_Copy0");
    frames(1);
    EXPECT_TRUE(heard("GetRoleInfo"));
}

TEST_F(LoginTest, ALoginIsForgottenWithItsLink) {
    // The lost login would have gone on to the game server by itself. If it were still remembered
    // after the new link, the answer to the form would be taken for its own and GetGameSever would
    // follow.
    server.drop("AccountLogin", 1);
    logIn();
    server.closeLinks();
    frames(0.5);
    tap("btn_queding");
    frames(1);
    signIn("torvane", "taoyuan");
    EXPECT_FALSE(heard("GetGameSever")) << "the form's answer was taken for the lost one";
}

TEST_F(LoginTest, AnAccountFormWithoutAnAnswerLeadsBackToTheServer) {
    enterLogin();
    server.drop("AccountLogin", 1);
    signIn("torvane", "taoyuan");
    // Long enough for the request to be given up. The form stays open beneath the dialog with its
    // text, so one tap on its button sends it again.
    frames(13);
    ASSERT_TRUE(offersToRetry());
    tap("btn_queding");
    frames(1);
    tap("btn_denglu");
    frames(0.5);
    EXPECT_FALSE(shows("inputAccountLayout"));
}

TEST_F(LoginTest, TheChosenServerIsKeptByItsNumber) {
    server.answer<GetGameSeverList>([](const GetGameSeverList&, GetGameSeverList::Answer& answer) {
        // The numbers 7 and 3 differ from the places 0 and 1 in the list, so a place stored in
        // place of a number would show.
        answer.data = {{7, "赤壁", 1}, {3, "官渡", 9}};
    });
    int entered = 0;
    server.answer<GetGameSever>([&](const GetGameSever& request, GetGameSever::Answer& answer) {
        entered = request.iServerId;
        answer = {.acIP = "127.0.0.1", .iPort = server.ports().game};
    });
    // No server has this number, so the scene has to fall back on the first of the list.
    store.set("sever", 99); // gone meanwhile
    enterLogin();
    EXPECT_EQ(textOf("Label_4975"), "赤壁");
    tap("Button_4971_Copy0");
    frames(0.2);
    const Widget& row = scene().get<ListView>("lvw_guanqialiebiao").row(1);
    director.touchBegan(row.worldBox().centre());
    director.touchEnded(row.worldBox().centre());
    frame();
    EXPECT_FALSE(shows("selectSevLayout"));
    EXPECT_EQ(textOf("Label_4975"), "官渡");
    tap("Button_4976_Copy0");
    frames(1);
    EXPECT_EQ(entered, 3);
    EXPECT_EQ(store.integer("sever"), 3);
}

// ---- the role ------------------------------------------------------------------------------------------------------

TEST_F(LoginTest, RefusedRolesSayWhy) {
    // These two results show a passing notice, the four below a dialog. In both cases the link to
    // the game server has to be closed, so that a new attempt starts afresh.
    const std::pair<int, const char*> notices[] = {{4113, "baibencuo"}, {4145, "youxishujucuowu"}};
    for (const auto& [result, text] : notices) {
        server.refuse("GetRoleInfo", result);
        enterLogin();
        tap("Button_4976_Copy0");
        frames(0.7);
        EXPECT_TRUE(says(hardCoded(text))) << result;
        EXPECT_FALSE(lr.net->getGameStatus()) << result;
    }
    const std::pair<int, const char*> dialogs[] = {
        {4116, "dabanbencuowu"}, {4117, "dabanbencuowu"}, {4118, "xiaobanbencuowu"}, {4119, "xiaobanbencuowu"}};
    for (const auto& [result, text] : dialogs) {
        server.refuse("GetRoleInfo", result);
        logIn();
        EXPECT_EQ(textOf("lbl_tishishuoming"), hardCoded(text)) << result;
        EXPECT_FALSE(lr.net->getGameStatus()) << result;
    }
    // The dialog of the last result, 4119, is still open, and its button ends the program.
    tap("btn_queding");
    EXPECT_TRUE(director.hasEnded());
}

TEST_F(LoginTest, AnOldClientMayStayOrEnd) {
    // With 4116 the same button merely closes the dialog. The player may try again, and without a
    // role the way leads to the choice of a name.
    server.refuse("GetRoleInfo", 4116);
    logIn();
    tap("btn_queding");
    EXPECT_FALSE(director.hasEnded());
    server.refuse("GetRoleInfo", 0);
    tap("Button_4976_Copy0");
    frames(1);
    EXPECT_TRUE(heard("roleName"));
}

// The harem's troop fights as it was left; what the server no longer takes is forgotten.
TEST_F(LoginTest, AStoredFormationGoesAhead) {
    giveRole();
    // The key is the number of the request with 77 after it, so it has to be built in the same way
    // as where the formation is stored.
    const std::string key = std::to_string(setBattleInfo::info().request) + "77";
    store.set(key, toJson(setBattleInfo{.kCamp = {{}}}));
    logIn();
    EXPECT_TRUE(heard("setBattleInfo"));
    EXPECT_EQ(scene().name, "mainScene");
    EXPECT_NE(store.text(key), "");

    // A formation that the server refuses must not hold up the login, nor be sent again at the
    // next one.
    server.refuse("setBattleInfo", 1);
    logIn();
    EXPECT_EQ(scene().name, "mainScene");
    EXPECT_EQ(store.text(key), "");

    // Broken in two ways: the last brace is missing, and a number stands where a list belongs. The
    // text has to be dropped without stopping the login.
    store.set(key, "{\"kCamp\":7");
    logIn();
    EXPECT_EQ(scene().name, "mainScene");
    EXPECT_EQ(store.text(key), "");
}

// ---- the channels' kits --------------------------------------------------------------------------------------------

class ChannelTest : public LoginTest {
protected:
    // The bridge owns the kit. The plain pointer is taken before the move, so that tests can still
    // change how the kit behaves. The handler copies each login into sent and answers with result.
    ChannelTest() {
        Bridge device = makeDesktopBridge();
        auto own = std::make_unique<DesktopKit>();
        kit = own.get();
        device.sdk = std::move(own);
        setBridge(std::move(device));
        server.answer<AccountLogin>([this](const AccountLogin& request, AccountLogin::Answer& answer) {
            sent = request;
            answer.result = result;
        });
    }
    // The channel's login goes before the bridge that it works with. The last call replaces the
    // bridge and its kit, so the pointer must not be used afterwards.
    void TearDown() override {
        LoginTest::TearDown();
        channelKit::login.reset();
        setBridge({});
    }
    // Hides the version without arguments. Channel and version have to be set before the scene is
    // made, and the old login dropped, or the previous channel's would be used again.
    void enterLogin(const char* channel, const char* version = "01") {
        config.PLATFORM = channel;
        config.PLATFORMVER = version;
        channelKit::login.reset();
        LoginTest::enterLogin();
    }

    DesktopKit* kit;
    AccountLogin sent;
    // A refusal by default, so that a login ends once it has been recorded. A test that wants to
    // go further sets 0.
    int result = 4114;
};

TEST_F(ChannelTest, EachChannelLogsInItsOwnWay) {
    // An empty param means that none may be sent, which differs from an empty text. The two rows
    // for parn show that the version can change the name that is sent.
    const struct {
        const char *channel, *version, *sentAs;
        std::optional<std::string> param;
    } cases[] = {{"gorm", "01", "gorm", {}},
                 {"yarbo", "01", "yarbo", "20140101"},
                 {"krobex", "01", "krobex", "desktopParam"},
                 {"caspi", "01", "caspi", "desktopParam"},
                 {"tolm", "01", "tolm", "desktopParam"},
                 {"semb", "02", "semb", "desktopParam"},
                 {"parn", "01", "parn", {}},
                 {"parn", "02", "wurn", {}}};
    for (const auto& c : cases) {
        enterLogin(c.channel, c.version);
        frames(0.5); // the kit's window opens by itself
        EXPECT_EQ(textOf("Label_4973"), "******");
        EXPECT_NE(scene().get<Widget>("Label_4973").isShown(), c.channel == std::string_view("parn"))
            << "to be changed";
        EXPECT_FALSE(scene().get<Widget>("Button_4976").isVisible()) << "guests on " << c.channel;
        tap("Button_4976_Copy0");
        frames(0.5);
        EXPECT_EQ(sent.acChannel, c.sentAs);
        EXPECT_EQ(sent.param, c.param) << c.channel;
        EXPECT_EQ(sent.acSession, "desktopToken");
        EXPECT_EQ(sent.acAccount, "desktop");
        // The kit's session takes the place of a password, so none goes to the server.
        EXPECT_FALSE(sent.acPassword);
    }
}

TEST_F(ChannelTest, OneChannelOffersTwoProviders) {
    enterLogin("qelt");
    frames(0.5);
    for (const auto& [button, sentAs] : {std::pair{"btn_provider1", "qelttv"}, std::pair{"btn_provider2", "qeltom"}}) {
        // Logging out at the end of a round has to bring the choice back, otherwise the second
        // provider couldn't be tapped.
        ASSERT_TRUE(scene().get<Widget>("btn_provider1").isShown());
        tap(button);
        frames(0.5);
        EXPECT_FALSE(scene().get<Widget>("btn_provider1").isShown());
        tap("Button_4976_Copy0");
        frames(0.5);
        EXPECT_EQ(sent.acChannel, sentAs);
        EXPECT_EQ(sent.param, "desktopParam");
        tap("btn_logout");
        frames(0.2);
    }
}

TEST_F(ChannelTest, AKitThatRefusesIsAskedAgain) {
    kit->refuses = true;
    enterLogin("gorm");
    frames(0.5);
    // The kit has refused, so there is no session to send. This tap asks the kit again and is
    // refused too.
    tap("Button_4976_Copy0");
    frames(0.5);
    EXPECT_FALSE(heard("AccountLogin"));
    kit->refuses = false;
    // Now the kit agrees, but this tap merely brings the session. The next one, with result 0,
    // logs in with it.
    tap("Button_4976_Copy0");
    frames(0.5);
    result = 0;
    tap("Button_4976_Copy0");
    frames(0.5);
    EXPECT_TRUE(heard("GetGameSever"));
}

// ---- the hot update ------------------------------------------------------------------------------------------------

TEST_F(LoginTest, AnUpdateCountsWhenItIsWholeAndThePublishers) {
    const packages::Keys keys = packages::newKeys();
    config.updateKey = keys.publicKey;
    // Publishes a version with its package, goes through the loading scene and gives back the note
    // as it then stands, or an empty text if there is none. The file stays from one run to the
    // next, so a rejected package shows by the old text.
    const auto run = [this](const std::string& version, const std::string& package) {
        server.publish("/pc/version.txt", version);
        server.publish("/pc/" + version + ".pkg", package);
        pages::replaceScene("createLoading");
        frames(2);
        EXPECT_EQ(scene().name, "createLogin") << "whatever comes of it";
        return files::read("res/note.txt").value_or("");
    };
    const auto seal = [&](const std::string& version, const char* text, const std::string& key) {
        return packages::seal({.version = version, .files = {{"res/note.txt", bytes::toBase64(text)}}}, key);
    };
    // The published version is the one already running, so the empty package isn't even looked at.
    EXPECT_EQ(run(config.VERSION_CONFIG, ""), "");
    EXPECT_EQ(store.integer("popBind"), 0) << "there was nothing to load";
    EXPECT_EQ(run("1.0", seal("1.0", "new", keys.privateKey)), "new");
    EXPECT_EQ(store.integer("popBind"), 1);
    EXPECT_EQ(textOf("lbl_version"), "Version: qarn_1.0_ovik_01");

    const std::string whole = seal("1.1", "newer", keys.privateKey);
    // Half of the package, one byte too many, nothing at all, and a whole package sealed with
    // another key. Each must leave "new" in place.
    for (const std::string& bad : {whole.substr(0, whole.size() / 2), whole + "x", std::string(),
                                   seal("1.1", "foreign", packages::newKeys().privateKey)})
        EXPECT_EQ(run("1.1", bad), "new");
    // The same version is taken once its package is whole, so the failures before it haven't
    // marked 1.1 as done.
    EXPECT_EQ(run("1.1", whole), "newer");
}

TEST_F(LoginTest, AServerUnderMaintenanceCanBeTriedAgain) {
    enterLogin();
    // The text arrives without a request. It must not leave the login waiting, so the button has
    // to work a second later.
    lr.resp("maintenance"); // an answer that is none
    frames(1);
    tap("Button_4976_Copy0");
    frames(1);
    EXPECT_TRUE(heard("AccountLogin"));
}
