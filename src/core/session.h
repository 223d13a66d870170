#pragma once

#include "core/Message.h"
#include "core/moments.h"

#include <cstdint>
#include <string>
#include <vector>

// The messages of the session itself: from the list of servers to the heartbeat. The login road's go over the login
// link.

// The answer of a message of which only the result is read.
struct ResultOnly {
    int result{};
    FIELDS(result)
};

struct GetGameSeverList {
    int eAppType{};
    std::string channel{};
    FIELDS(eAppType, channel)
    MESSAGE(GetGameSeverList, 0x1000, 0x5000, .road = Road::login)

    struct Row {
        int iSid{};
        std::string acName{};
        int eStatus{};
        FIELDS(iSid, acName, eStatus)
    };
    struct Answer {
        int result{};
        std::vector<Row> data{};
        FIELDS(result, data)
    };
};
inline Reply<GetGameSeverList> GetGameSeverListData;

// By account and password, or with what the channel's kit knows of the player.
struct AccountLogin {
    int eDeviceType{};
    std::string acUID{}, acChannel{};
    std::optional<std::string> acAccount{}, acPassword{}; // the password's digest
    std::optional<std::string> acSession{}, param{};      // the kit's token and what else it gives
    FIELDS(eDeviceType, acUID, acChannel, acAccount, acPassword, acSession, param)
    MESSAGE(AccountLogin, 0x1002, 0x5002, .road = Road::login)

    struct Answer {
        int result{};
        std::string acSession{};
        std::uint32_t dwAccId{}; // 0: the account has none
        std::string acAccount{};
        ServerTime serverTime{};
        FIELDS(result, acSession, dwAccId, acAccount, serverTime)
    };
};
inline Reply<AccountLogin> AccountLoginData;

struct VessaLogin { // answered as AccountLogin
    int eDeviceType{};
    std::string acVersion{}, acAccount{}, acPassword{}, acUID{};
    std::string acDeviceModel{}, acResolution{}, acISP{};
    int eNetworkType{};
    std::string acDeviceSysVer{};
    FIELDS(eDeviceType, acVersion, acAccount, acPassword, acUID, acDeviceModel, acResolution, acISP, eNetworkType,
           acDeviceSysVer)
    MESSAGE(VessaLogin, 0x1020, 0x5002, .road = Road::login)
};

struct YoukeLogin { // as a guest
    int eDeviceType{};
    std::string acUID{}, acChannel{};
    FIELDS(eDeviceType, acUID, acChannel)
    MESSAGE(YoukeLogin, 0x1021, 0x5021, .road = Road::login)
    using Answer = ResultOnly; // the session comes as an answer of AccountLogin
};
inline Reply<YoukeLogin> YoukeLoginData;

struct GetGameSever {
    int iServerId{};
    std::string acDeviceModel{}, acResolution{}, acISP{};
    int eNetworkType{};
    std::string acDeviceSysVer{};
    FIELDS(iServerId, acDeviceModel, acResolution, acISP, eNetworkType, acDeviceSysVer)
    MESSAGE(GetGameSever, 0x1003, 0x5003, .road = Road::login)

    struct Answer {
        int result{};
        std::string acIP{};
        int iPort{};
        FIELDS(result, acIP, iPort)
    };
};
inline Reply<GetGameSever> GetGameSeverData;

struct Beat {
    FIELDS()
    MESSAGE(Beat, 0x2001, 0x6001, .overlay = Overlay::exempt)
    using Answer = ResultOnly;
};
inline Reply<Beat> BeatData;

struct UserAction {
    struct Action {
        int t{}; // second of the server's day
        int i{}; // what was pressed
        FIELDS(t, i)
    };
    std::vector<Action> userAction{};
    FIELDS(userAction)
    MESSAGE(UserAction, 0x224F, 0x624F, .overlay = Overlay::exempt)
    using Answer = ResultOnly;
};
inline Reply<UserAction> UserActionData;

// Asked for each time the game link connects: what may have changed meanwhile.
struct updateData {
    FIELDS()
    MESSAGE(updateData, 0x224D, 0x624D)

    struct Answer {
        int result{};
        std::optional<std::int64_t> uiGold{}, uiDiamond{}, uiVipExp{};
        std::optional<int> uiStamina{}, dwGetFR{}, uiTodayShareTimes{};
        FIELDS(result, uiGold, uiDiamond, uiStamina, uiVipExp, dwGetFR, uiTodayShareTimes)
    };
};
inline Reply<updateData> updateDataData;

struct InfoMessage { // a push: the server ends the session, for the reason in `result`
    FIELDS()
    MESSAGE(InfoMessage, catalogue::never, 0x6801, .road = Road::none)
    using Answer = ResultOnly;
};
inline Reply<InfoMessage> InfoMessageData;
