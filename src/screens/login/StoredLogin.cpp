/*
 * Keeps one account name in the settings, its digest in the credentials beside the name of its
 * owner, and a guest mark. A digest counts just while its owner equals the stored account;
 * otherwise digest() falls back to the configured password or an empty string. A digest from the
 * old place has to move before the account name is overwritten, or it would get the wrong owner.
 */
#include "screens/login/StoredLogin.h"

#include "core/config.h"
#include "engine/base/bytes.h"
#include "engine/store/Store.h"

namespace storedLogin {
namespace {

constexpr const char* accountKey = "account";
constexpr const char* digestKey = "mima";
constexpr const char* ownerKey = "mimaAccount";
constexpr const char* guestKey = "guestAccount";

// Older installations kept the digest among the plain settings.
void moveOldDigest() {
    if (!store.has(digestKey)) return;
    if (!credentials.has(digestKey)) {
        credentials.set(digestKey, store.text(digestKey));
        credentials.set(ownerKey, store.text(accountKey));
    }
    store.remove(digestKey);
}

} // namespace

std::string account() { return store.text(accountKey, config.account); }

std::string digest() {
    moveOldDigest();
    if (credentials.text(ownerKey) == account()) return credentials.text(digestKey);
    // A machine that is set up for playing alone knows its account from the start.
    return !config.password.empty() && account() == config.account ? digestOf(config.password) : "";
}

void keep(const std::string& account, const std::string& digest) {
    store.remove(digestKey);
    store.set(accountKey, account);
    credentials.set(digestKey, digest);
    credentials.set(ownerKey, account);
}

void keepAccount(const std::string& account, bool withDigest) {
    // digest() runs before keep() overwrites the account; afterwards its owner check would fail.
    if (withDigest) return keep(account, digest());
    moveOldDigest();
    store.set(accountKey, account);
}

void keepGuest(const std::string& account) {
    keepAccount(account, false);
    store.set(guestKey, account);
}
void guestHasAccount() { store.remove(guestKey); }
// Another account stored later makes the mark stale without removing it.
bool isGuest() { return store.has(guestKey) && store.text(guestKey) == account(); }

std::string digestOf(const std::string& password) { return bytes::md5(password); }

} // namespace storedLogin
