/*
 * Turns texts into numbers, bytes or shorter texts, and hands file, XML and hash work on to the
 * codec, FileIO and UnGfx. Both list readers run through ParseList and differ in the parser they
 * pass to it; both cuts at a mark run through Before. A bad list piece is logged and ends the
 * list, a bad hexadecimal pair is thrown, and a failed connection probe comes back as false.
 */
#include "game/foundation/files/UtilFunc.h"

#include <charconv>
#include <cmath>
#include <ctime>

#include "engine/base/Log.h"
#include "engine/codec/Cipher.h"
#include "engine/codec/Files.h"
#include "engine/net/Transfer.h"
#include "game/foundation/ServiceSettings.h"
#include "game/foundation/objects/UnGfx.h"
#include "game/foundation/text/StringTool.h"

namespace game::UtilFunc {

constexpr float kProbeTime = 3; // s

// Empty pieces are skipped and a bad one keeps what came before it: "1,,2" gives 1 and 2, "1,x,3"
// gives only 1. The result is then still a list, so a caller cannot tell it from a short one.
template <class T>
static std::optional<std::vector<T>> ParseList(const std::string& text,
                                               std::optional<T> (*parse)(std::string_view),
                                               const char* kind) {
    if (text.empty()) return {};
    std::vector<T> numbers;
    for (const std::string& piece : Util::StringTool::toSplit(text, ',')) {
        if (piece.empty()) continue;
        const std::optional<T> number = parse(piece);
        if (!number) {
            Log::Error("String " + text + " parse to " + kind + " list error");
            break;
        }
        numbers.push_back(*number);
    }
    return numbers;
}

// A mark that was not found is npos, for which substr returns the whole text, so the callers need
// no check of their own.
static std::string Before(const std::string& text, size_t mark) {
    return mark == 0 ? text : text.substr(0, mark);
}

std::optional<std::vector<int>> Str2IntList(const std::string& str) {
    return ParseList(str, ParseInt, "int");
}
std::optional<std::vector<float>> Str2FloatList(const std::string& str) {
    return ParseList(str, ParseFloat, "float");
}
std::string IntList2str(const std::vector<int>& list) { return Util::StringTool::toStringArray(list, ','); }
// Clamped as a double because a float cannot hold INT32_MAX: it would round up to 2147483648,
// which overflows the cast.
int F2I(float f) { return std::isnan(f) ? 0 : int(std::clamp<double>(f, INT32_MIN, INT32_MAX)); }
int64_t TimeStamp() { return std::time(nullptr); }

std::optional<std::string> BytesToHexString(std::span<const uint8_t> src) {
    if (src.empty()) return {};
    return codec::ToHex(std::string(src.begin(), src.end()), true);
}

std::vector<uint8_t> StringToBytes(std::string hexString) {
    std::erase(hexString, ' ');
    std::vector<uint8_t> bytes;
    for (size_t at = 0; at < hexString.size(); at += 2) {
        const std::string_view pair = std::string_view(hexString).substr(at, 2);
        const char* const end = pair.data() + pair.size();
        // The new byte is filled in place. Stopping before the end of the pair means a letter that
        // is no digit. With an odd count the last digit stands alone: "ABC" gives AB and 0C.
        if (std::from_chars(pair.data(), end, bytes.emplace_back(), 16).ptr != end)
            throw Error("\"" + std::string(pair) + "\" is no hexadecimal number");
    }
    return bytes;
}

std::string RemoveCloneString(const std::string& name) { return Before(name, name.find("(Clone)")); }
std::string Substring(const std::string& str, char c) { return Before(str, str.find(c)); }

std::string SplitFileName(const std::string& path) {
    // The slash is tried first, so "a/b\c" gives "b\c". A path that ends with the separator comes
    // back whole, not as an empty name.
    for (const char separator : {'/', '\\'}) {
        const size_t at = path.rfind(separator);
        if (at != path.npos && at > 0) return at + 1 == path.size() ? path : path.substr(at + 1);
    }
    return path;
}

std::optional<std::string> LoadXmlAsset(const std::string& path) { return UnGfx::LoadTextAsset(path); }

std::string LoadXmlFile(const std::string& path, Util::Encoding code) {
    return Util::FileIO::Decode(codec::ReadFile(path), code);
}

std::string GetMd5Hash(const std::string& name) { return codec::ToHex(codec::Md5OfFile(name), false); }

bool IsConnection() { return IsConnection(ServiceSettings::Current().ProbeAddress); }

// An Error thrown on the way counts as no connection too; other exceptions pass through.
bool IsConnection(const std::string& address) try {
    net::Transfer probe = net::Transfer::Head(address, kProbeTime);
    probe.Finish();
    return probe.Failure().empty();
} catch (const Error&) {
    return false;
}

} // namespace game::UtilFunc
