#include "engine/codec/Cipher.h"

#include <fmt/format.h>
#include <nettle/base64.h>
#include <nettle/cbc.h>
#include <nettle/des.h>
#include <nettle/md5.h>

#include <fstream>

#include "engine/base/Error.h"
#include "engine/base/Text.h"

namespace engine::codec {

namespace {

const uint8_t* BytesOf(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }
uint8_t* BytesOf(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }

struct DesChain {
    DesChain(std::string_view key, std::string_view startVector) {
        if (key.size() != DES_KEY_SIZE || startVector.size() != DES_BLOCK_SIZE)
            throw Error("DES wants a key and a start vector of 8 bytes each");
        des_set_key(&ctx, BytesOf(key)); // a weak key is set all the same
        std::ranges::copy(startVector, iv);
    }
    des_ctx ctx; // nettle's macros look for these names
    uint8_t iv[DES_BLOCK_SIZE];
};

} // namespace

std::string ToBase64(std::string_view bytes) {
    std::string text(BASE64_ENCODE_RAW_LENGTH(bytes.size()), '\0');
    base64_encode_raw(text.data(), bytes.size(), BytesOf(bytes));
    return text;
}

std::string FromBase64(std::string_view text) {
    std::string bytes(BASE64_DECODE_LENGTH(text.size()), '\0');
    size_t size = 0;
    base64_decode_ctx decoder;
    base64_decode_init(&decoder);
    if (!base64_decode_update(&decoder, &size, BytesOf(bytes), text.size(), text.data()) ||
        !base64_decode_final(&decoder))
        throw Error("the text is not Base64");
    bytes.resize(size);
    return bytes;
}

std::string EncryptDes(std::string_view bytes, std::string_view key, std::string_view startVector) {
    DesChain chain(key, startVector);
    const size_t padding = DES_BLOCK_SIZE - bytes.size() % DES_BLOCK_SIZE;
    std::string blocks(bytes);
    blocks.append(padding, char(padding));
    CBC_ENCRYPT(&chain, des_encrypt, blocks.size(), BytesOf(blocks), BytesOf(blocks));
    return blocks;
}

std::string DecryptDes(std::string_view bytes, std::string_view key, std::string_view startVector) {
    DesChain chain(key, startVector);
    if (bytes.empty() || bytes.size() % DES_BLOCK_SIZE != 0) throw Error("DES wants whole blocks of 8 bytes");
    std::string plain(bytes);
    CBC_DECRYPT(&chain, des_decrypt, plain.size(), BytesOf(plain), BytesOf(plain));
    const size_t padding = uint8_t(plain.back());
    if (padding == 0 || padding > DES_BLOCK_SIZE || !plain.ends_with(std::string(padding, plain.back())))
        throw Error("the padding is wrong: another key, or damaged data");
    return plain.substr(0, plain.size() - padding);
}

std::string Md5OfFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    md5_ctx hash;
    md5_init(&hash);
    std::string block(16384, '\0');
    while (file.read(block.data(), block.size()) || file.gcount() > 0)
        md5_update(&hash, file.gcount(), BytesOf(block));
    if (!file.eof() || file.bad()) throw Error("cannot read " + path);
    std::string digest(MD5_DIGEST_SIZE, '\0');
    md5_digest(&hash, digest.size(), BytesOf(digest));
    return digest;
}

std::string ToHex(std::string_view bytes, bool upperCase) {
    std::string text;
    for (const uint8_t byte : bytes)
        text += upperCase ? fmt::format("{:02X}", byte) : fmt::format("{:02x}", byte);
    return text;
}

std::string ToUtf16(std::string_view text) {
    std::string bytes;
    const auto add = [&](char32_t unit) { bytes += {char(unit & 0xFF), char(unit >> 8)}; };
    for (const char32_t letter : ToLetters(text)) {
        if (letter > 0xFFFF) add(0xD800 + ((letter - 0x10000) >> 10));
        add(letter > 0xFFFF ? 0xDC00 + (letter & 0x3FF) : letter);
    }
    return bytes;
}

std::string FromUtf16(std::string_view bytes) {
    const auto unitAt = [&](size_t at) -> char32_t {
        return at + 1 < bytes.size() ? uint8_t(bytes[at]) | uint8_t(bytes[at + 1]) << 8 : 0xFFFD;
    };
    std::u32string letters;
    for (size_t at = 0; at < bytes.size(); at += 2) {
        const char32_t unit = unitAt(at), next = unitAt(at + 2);
        if ((unit & 0xFC00) == 0xD800 && (next & 0xFC00) == 0xDC00) {
            letters += char32_t(0x10000 + ((unit & 0x3FF) << 10) + (next & 0x3FF));
            at += 2;
        } else {
            letters += (unit & 0xF800) == 0xD800 ? U'\uFFFD' : unit;
        }
    }
    return FromLetters(letters);
}

} // namespace engine::codec
