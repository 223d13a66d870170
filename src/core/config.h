#pragma once

#include "engine/base/record.h"

#include <filesystem>
#include <string>

// What makes one build of the client differ from another: its channel, version, servers and switches. The values stand
// in res/settings.json; server/settings.json changes some of them for playing against the local server.
struct Settings {
    std::string PLATFORM{"ve001"}; // the distribution channel
    std::string PLATFORMVER{"01"};
    std::string VERSION_CONFIG{};
    std::string gameName{"qarn"};

    std::string LOGIN_HTTP{}; // the small file that names the login server
    std::string LOGIN_IP{};   // the login server when that file names none
    int LOGIN_PO{60100};
    std::string BULLETIN_URL{};
    bool opensBulletin{true}; // by itself, at every login
    std::string REGISTER_URL{};
    std::string registerNamespace{}, registerInviteCode{}, registerSalt{}; // agreed with the account service
    std::string updatepack{}, updateversion{}; // hot update: folder of packages and version file
    std::string updateKey{};                   // public key of its publisher, PEM
    std::string servicePhone{}, forumUrl{};    // where players find help
    std::string shareUrl{};                    // goes with every picture that players share

    bool CONFIG_ISOPEN_GM{false};      // guest login with a typed id, account button on every channel
    bool preloaddisable{false};        // the first wave loads its effects when they play
    bool testStageDialoge{false};      // a stage's dialogues play each time
    std::string account{}, password{}; // filled in on a machine where nobody has logged in yet

    FIELDS(PLATFORM, PLATFORMVER, VERSION_CONFIG, gameName, LOGIN_HTTP, LOGIN_IP, LOGIN_PO, BULLETIN_URL, opensBulletin,
           REGISTER_URL, registerNamespace, registerInviteCode, registerSalt, updatepack, updateversion, updateKey,
           servicePhone, forumUrl, shareUrl, CONFIG_ISOPEN_GM, preloaddisable, testStageDialoge, account, password)
};

class Config : public Settings {
public:
    void load();                         // res/settings.json, then what the device says of itself
    void overlay(std::string_view file); // only what stands in that file changes

    // "qarn_0.1.18.26_gorm_01": the server refuses some of these.
    std::string versionStr() const;
    bool isChannel(std::initializer_list<std::string_view> channels) const;
    std::filesystem::path updatepath() const;

    // What the servers want to know of the device.
    int targetPlatform = 0; // 0 a desktop, 1 iOS, 4 Android
    std::string mac;        // its id, as requests carry it
    std::string config_acDeviceModel, config_acResolution, config_acISP, config_eVersion, config_uuId;
    int config_eNetworkType = 0;
};

extern Config config;
