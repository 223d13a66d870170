#pragma once

// Why the servers let nobody in, or a new name pass. What players read of it stands with the texts.
namespace loginResult {
enum {
    wrongVersion = 4113,
    notVerified = 4114, // by the channel
    oldProgram = 4116,
    oldProgram2 = 4117,
    oldResources = 4118,
    oldResources2 = 4119,
    wrongPassword = 4128,
    barred = 4129,
    accountHasRole = 4132,
    roleHasAccount = 4133,
    noRole = 4144, // yet
    brokenRole = 4145,
    nameEmpty = 4161,
    nameTaken = 4162,
    nameTooLong = 4163,
    nameForbidden = 4164
};
} // namespace loginResult
