/*
 * Wraps OpenSSL and zlib calls on whole buffers, without shared state. Apart from the digest, each
 * function gives the library a string with room to write into, then trims it to the length that
 * was really produced. Input that can't be decoded gives nullopt, while a failed digest or
 * compression throws.
 */
#include "engine/base/bytes.h"

#include <algorithm>
#include <openssl/evp.h>
#include <stdexcept>
#include <zlib.h>

namespace bytes {
namespace {

const unsigned char* raw(std::string_view data) { return reinterpret_cast<const unsigned char*>(data.data()); }

} // namespace

std::string md5(std::string_view data) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(data.data(), data.size(), digest, &size, EVP_md5(), nullptr)) throw std::runtime_error("no MD5");
    std::string hex;
    for (unsigned i = 0; i < size; ++i) {
        // The high half of the byte comes first: 0x3f becomes "3f".
        hex += "0123456789abcdef"[digest[i] >> 4];
        hex += "0123456789abcdef"[digest[i] & 15];
    }
    return hex;
}

std::string toBase64(std::string_view data) {
    // Each group of up to three bytes takes four characters: one byte needs (1 + 2) / 3 * 4 + 1 =
    // 5 with the zero, which the returned length leaves out.
    std::string out((data.size() + 2) / 3 * 4 + 1, '\0'); // the library ends it with a zero
    out.resize(std::size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(out.data()), raw(data), int(data.size()))));
    return out;
}

std::optional<std::string> fromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return std::nullopt;
    std::string out(text.size() / 4 * 3, '\0');
    const int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(out.data()), raw(text), int(text.size()));
    if (size < 0) return std::nullopt;
    // The library counts padding as decoded bytes: "TQ==" gives 3, less two signs leaves 1. The
    // minimum keeps the range valid for an empty text.
    const auto padding = std::size_t(std::count(text.end() - std::min<std::size_t>(2, text.size()), text.end(), '='));
    out.resize(std::size_t(size) - padding);
    return out;
}

std::string compress(std::string_view data) {
    // Room for the worst case going in; the call replaces it with the length used.
    uLongf size = compressBound(uLong(data.size()));
    std::string out(size, '\0');
    if (::compress(reinterpret_cast<Bytef*>(out.data()), &size, raw(data), uLong(data.size())) != Z_OK)
        throw std::runtime_error("compression failed");
    out.resize(size);
    return out;
}

std::optional<std::string> inflate(std::string_view stream, std::size_t cap) {
    z_stream z{};
    z.next_in = const_cast<Bytef*>(raw(stream));
    z.avail_in = uInt(stream.size());
    if (inflateInit(&z) != Z_OK) return std::nullopt;
    std::string out;
    int status = Z_OK;
    while (status == Z_OK && out.size() <= cap) {
        const std::size_t done = out.size();
        // The buffer grows by at least its own size, but to no more than one byte past the cap,
        // which is enough to tell that it was exceeded. With 100 bytes in and a cap of 1000 it
        // grows to 400, 800 and 1001.
        const std::size_t room = std::min(std::max<std::size_t>(stream.size() * 4, done), cap + 1 - done);
        out.resize(done + room);
        z.next_out = reinterpret_cast<Bytef*>(out.data() + done);
        z.avail_out = uInt(room);
        status = ::inflate(&z, Z_NO_FLUSH);
        out.resize(done + room - z.avail_out);
    }
    inflateEnd(&z);
    // A stream cut short stops making progress, which ends the loop with a status other than
    // Z_STREAM_END.
    if (status != Z_STREAM_END || out.size() > cap) return std::nullopt;
    return out;
}

} // namespace bytes
