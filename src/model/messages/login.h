#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"

// The messages between the first login and the main scene, and what the server says of the session meanwhile.

struct AccountRegist {
    FIELDS()
    MESSAGE(AccountRegist)
    using Answer = ResultOnly;
};
inline Reply<AccountRegist> accountRegistData;

// Asks for names that nobody has.
struct roleName {
    FIELDS()
    MESSAGE(roleName)

    struct Answer {
        int result{};
        std::vector<std::string> name{};
        FIELDS(result, name)
    };
};
inline Reply<roleName> roleNameDate;

struct CreateChar {
    std::string acPlayerName{};
    int uiCardIndex{};
    std::string acAccount{};
    FIELDS(acPlayerName, uiCardIndex, acAccount)
    MESSAGE(CreateChar)
    using Answer = ResultOnly;
};
inline Reply<CreateChar> createRoleDate;

// Gives a guest's role an account.
struct Binding {
    std::string acAccount{}, acPassword{};
    FIELDS(acAccount, acPassword)
    MESSAGE(Binding)
    using Answer = ResultOnly;
};
inline Reply<Binding> BindingData;

struct BindingCode {
    std::string invitedCode{};
    FIELDS(invitedCode)
    MESSAGE(BindingCode)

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
    MESSAGE(ModuleSwitch)

    struct Answer {
        int result{};
        std::string acData{};
        FIELDS(result, acData)
    };
};
inline Reply<ModuleSwitch> Switch;

// A push: a new day has begun.
struct msgUpdata {
    FIELDS()
    MESSAGE(msgUpdata)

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
    MESSAGE(gm)
    using Answer = ResultOnly;
};
inline Reply<gm> gmData;
