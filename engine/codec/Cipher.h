#pragma once

#include <string>
#include <string_view>

// Old, well-known transformations of bytes, for formats that ask for them. None of them keeps a secret.
namespace engine::codec {

std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text); // throws Error for a text that is none

// DES in CBC mode with PKCS#7 padding. They throw Error unless key and start vector have 8 bytes each;
// decrypting also for a wrong length or padding.
std::string EncryptDes(std::string_view bytes, std::string_view key, std::string_view startVector);
std::string DecryptDes(std::string_view bytes, std::string_view key, std::string_view startVector);

std::string Md5OfFile(const std::string& path); // 16 bytes; throws Error when it cannot be read
std::string ToHex(std::string_view bytes, bool upperCase);

// Between UTF-8 and little-endian UTF-16, without byte-order mark. What is no letter becomes U+FFFD.
std::string ToUtf16(std::string_view text);
std::string FromUtf16(std::string_view bytes);

} // namespace engine::codec
