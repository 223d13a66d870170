/*
 * Turns an update into signed bytes and back. `seal` compresses the record first and signs the
 * compressed bytes, so that `open` can check the signature before it inflates or parses anything.
 * Only then does it look at the version and the file names, and the first check that fails ends it
 * with a logged reason. `isNewer` counts on text that has the form `isVersion` asks for.
 */
#include "engine/net/Package.h"

#include "engine/base/bytes.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

#include <algorithm>
#include <memory>
#include <openssl/bio.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <stdexcept>

namespace packages {
namespace {

// 512 MiB, the limit that `open` gives for the inflated record.
constexpr std::size_t largestPackage = 512 << 20;

template <auto free> struct Free {
    void operator()(auto* thing) const { free(thing); }
};
using Key = std::unique_ptr<EVP_PKEY, Free<&EVP_PKEY_free>>;
using Text = std::unique_ptr<BIO, Free<&BIO_free_all>>;
using Digest = std::unique_ptr<EVP_MD_CTX, Free<&EVP_MD_CTX_free>>;

const unsigned char* raw(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }

// The pointer leads into the BIO's own memory, which has no closing zero, so the text is copied by
// its size while the BIO still lives.
std::string textOf(BIO* out) {
    char* data = nullptr;
    const long size = BIO_get_mem_data(out, &data);
    return {data, std::size_t(size)};
}

// The BIO reads straight from `publicKey` without a copy. No digest is named because Ed25519 does
// its own hashing, which also calls for the one-shot verify. OpenSSL reports a mismatch as 0 and
// some errors as negative numbers, hence the comparison with 1.
bool isSigned(std::string_view bytes, std::string_view signature, const std::string& publicKey) {
    const Text text(BIO_new_mem_buf(publicKey.data(), int(publicKey.size())));
    const Key key(PEM_read_bio_PUBKEY(text.get(), nullptr, nullptr, nullptr));
    const Digest digest(EVP_MD_CTX_new());
    return key && EVP_DigestVerifyInit(digest.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(digest.get(), raw(signature), signature.size(), raw(bytes), bytes.size()) == 1;
}

// Updates bring data, never anything that runs, and never touch what else is on the device.
bool isDataFile(const Package::File& file) {
    // The prefix alone doesn't settle where a path ends up: "res/../x" begins with it as well.
    return files::staysInside(file.name) && (file.name.starts_with("res/") || file.name.starts_with("src/"));
}

std::optional<Package> refuse(const char* why) {
    logs::warning(std::string("update package refused: ") + why);
    return std::nullopt;
}

} // namespace

// The private key is written without a passphrase, so its PEM text is all that is needed to sign.
Keys newKeys() {
    const Key key(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"));
    const Text secret(BIO_new(BIO_s_mem())), open(BIO_new(BIO_s_mem()));
    if (!key || !PEM_write_bio_PrivateKey(secret.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr) ||
        !PEM_write_bio_PUBKEY(open.get(), key.get()))
        throw std::runtime_error("no keys could be made");
    return {textOf(secret.get()), textOf(open.get())};
}

std::string seal(const Package& package, const std::string& privateKey) {
    const std::string body = bytes::compress(toJson(package));
    const Text text(BIO_new_mem_buf(privateKey.data(), int(privateKey.size())));
    const Key key(PEM_read_bio_PrivateKey(text.get(), nullptr, nullptr, nullptr));
    const Digest digest(EVP_MD_CTX_new());
    // An Ed25519 signature has 64 bytes. `size` goes in as the room there is and comes out as the
    // length written.
    std::string signature(64, '\0');
    std::size_t size = signature.size();
    if (!key || EVP_DigestSignInit(digest.get(), nullptr, nullptr, nullptr, key.get()) != 1 ||
        EVP_DigestSign(digest.get(), reinterpret_cast<unsigned char*>(signature.data()), &size, raw(body),
                       body.size()) != 1)
        throw std::runtime_error("the package could not be signed");
    return bytes::toBase64(signature) + "\n" + body;
}

std::optional<Package> open(std::string_view bytes, const std::string& publicKey) {
    // 64 bytes make 88 characters of Base64, so the line break is due at index 88. Looking at 200
    // bytes at most avoids a walk through a large body that has none.
    const std::size_t line = bytes.substr(0, 200).find('\n');
    if (line == std::string_view::npos) return refuse("it has no signature");
    const std::string_view body = bytes.substr(line + 1);
    const auto signature = bytes::fromBase64(bytes.substr(0, line));
    // 64 bytes leave one over after 21 groups of three, and its two characters have four spare
    // bits. Encoding again and comparing admits just one spelling of a signature.
    const bool isCanonical = signature && bytes::toBase64(*signature) == bytes.substr(0, line);
    if (!isCanonical || !isSigned(body, *signature, publicKey)) return refuse("its signature is not the publisher's");
    const auto text = bytes::inflate(body, largestPackage);
    auto package = text ? fromJson<Package>(*text) : std::nullopt;
    if (!package || !isVersion(package->version)) return refuse("it can't be read");
    if (!std::ranges::all_of(package->files, isDataFile)) return refuse("a file in it leads outside the data folders");
    return package;
}

// One to 39 digits and single points between them: "0.1.19" passes, "1." and "1..2" don't. With no
// slash and no "..", the text can also serve as the name of a folder.
bool isVersion(std::string_view text) {
    return !text.empty() && text.size() < 40 && text.find_first_not_of("0123456789.") == std::string_view::npos &&
           text.find("..") == std::string_view::npos && text.front() != '.' && text.back() != '.';
}

// A number that is missing counts as 0, so "1" and "1.0" are equal and neither is newer. Empty
// text is thus older than any version with a number above 0.
bool isNewer(std::string_view version, std::string_view than) {
    const auto takeNumber = [](std::string_view& text) {
        long long number = 0;
        // The cap keeps long rows of digits from overflowing: the largest value before `min` is
        // about ten times the cap, which still fits. Two numbers beyond the cap count as equal.
        for (; !text.empty() && text.front() != '.'; text.remove_prefix(1))
            number = std::min(number * 10 + (text.front() - '0'), 1'000'000'000'000LL);
        if (!text.empty()) text.remove_prefix(1);
        return number;
    };
    while (!version.empty() || !than.empty()) {
        const long long a = takeNumber(version), b = takeNumber(than);
        if (a != b) return a > b;
    }
    return false;
}

} // namespace packages
