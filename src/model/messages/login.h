#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"

// The messages between the first login and the main scene, and what the server says of the session meanwhile.

struct AccountRegist {
    FIELDS()
    MESSAGE(AccountRegist, 0x1010, 0x5010, .road = Road::none)
    using Answer = ResultOnly;
};
inline Reply<AccountRegist> AccountRegistData;

// Asks for names that nobody has.
struct roleName {
    FIELDS()
    MESSAGE(roleName, 0x223E, 0x623E)

    struct Answer {
        int result{};
        std::vector<std::string> name{};
        FIELDS(result, name)
    };
};
inline Reply<roleName> roleNameData;

struct CreateChar {
    std::string acPlayerName{};
    int uiCardIndex{};
    std::string acAccount{};
    FIELDS(acPlayerName, uiCardIndex, acAccount)
    MESSAGE(CreateChar, 0x2005, 0x6005)
    using Answer = ResultOnly;
};
inline Reply<CreateChar> CreateCharData;

// Gives a guest's role an account.
struct Binding {
    std::string acAccount{}, acPassword{};
    FIELDS(acAccount, acPassword)
    MESSAGE(Binding, 0x2003, 0x6003)
    using Answer = ResultOnly;
};
inline Reply<Binding> BindingData;

struct BindingCode {
    std::string invitedCode{};
    FIELDS(invitedCode)
    MESSAGE(BindingCode, 0x204D, 0x604D, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::string invitedCode{};
        FIELDS(result, invitedCode)
    };
};
inline Reply<BindingCode> BindingCodeData;

// A push: which features are open, one character each.
struct ModuleSwitch {
    FIELDS()
    MESSAGE(ModuleSwitch, catalogue::never, 0x6803, .road = Road::none)

    struct Answer {
        int result{};
        std::string acData{};
        FIELDS(result, acData)
    };
};
inline Reply<ModuleSwitch> ModuleSwitchData;

// A push: a new day has begun.
struct msgUpdata {
    FIELDS()
    MESSAGE(msgUpdata, catalogue::never, 0x6804, .road = Road::none)

    struct Answer {
        int result{};
        bool bIsUpdate{};
        int eUpdateType{};
        FIELDS(result, bIsUpdate, eUpdateType)
    };
};
inline Reply<msgUpdata> msgUpdataData;

// A command of the developers' screen.
struct gm {
    std::uint32_t uiTargetCID{};
    int eMessageType{};
    std::string acChat{};
    FIELDS(uiTargetCID, eMessageType, acChat)
    MESSAGE(gm, 0x2210, 0x6210)
    using Answer = ResultOnly;
};
inline Reply<gm> gmData;
