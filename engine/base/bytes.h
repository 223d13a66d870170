#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

// Digests, Base64 and compression of whole buffers. A std::string holds bytes as well as text.
namespace bytes {

std::string md5(std::string_view data); // 32 hexadecimal digits, lower case

std::string toBase64(std::string_view data);
std::optional<std::string> fromBase64(std::string_view text); // none when the text isn't Base64

std::string compress(std::string_view data); // one zlib stream (RFC 1950)
// None when the stream is broken, cut short or inflates to more than `cap` bytes.
std::optional<std::string> inflate(std::string_view stream, std::size_t cap);

} // namespace bytes
