#pragma once

// The links to the two servers.

struct GameSeverConnectSucceed {};
struct GameSeverConnectClose {};
struct GameSeverConnectFailure {};
struct LoginSeverConnectSucceed {};
struct LoginSeverConnectClose {};
struct LoginSeverConnectFailure {};
struct AnswerLost {}; // a request was given up for good: the server may have booked it all the same
struct LoginError {}; // a request of the login road has had no answer for 12 s
