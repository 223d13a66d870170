#pragma once

#include <string>

// The account that this device logs in with, and the digest of its password. The digest lets somebody in: it lies in
// the credential store, is never logged, and is sent with no other account than the one it was stored with.
namespace storedLogin {

std::string account();
std::string digest(); // empty when there is none for the stored account

void keep(const std::string& account, const std::string& digest); // after a login by password
// After any other login. When it was made with the stored digest, that stays with the account under its new name.
void keepAccount(const std::string& account, bool withDigest);

// Guests have no password: the device lets them in. A role that has got an account is no guest's any more.
void keepGuest(const std::string& account);
void guestHasAccount();
bool isGuest();

std::string digestOf(const std::string& password); // as the server wants it

} // namespace storedLogin
