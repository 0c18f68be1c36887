/*
 * Turns texts into numbers, lists, vectors, colours and transforms, and writes such values as text
 * again. The list readers go through ListOf, which parses the pieces that ForEachPiece cuts.
 * Larger values build on these: 3D and 4D vectors on the float list, and toColor, toRect and
 * toQuaternion on the 4D vector. A malformed number becomes a fallback value, but too few parts
 * throw, except in toVector2, which gives zero.
 */
#include "game/foundation/text/StringTool.h"

#include <fmt/format.h>

#include <algorithm>
#include <bitset>
#include <filesystem>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "game/foundation/maths/MathTool.h"

namespace game::Util {

// Single values

static bool IsNumeral(char c) { return (c >= '0' && c <= '9') || c == '-'; }

int StringTool::toInt(std::string_view s) {
    std::string collected;
    // Only a text that starts with something else is filtered, and then every digit and minus sign
    // is kept: "a1b2" gives 12. The string is declared outside the block because s goes on to view
    // it.
    if (!s.empty() && !IsNumeral(s[0])) {
        std::ranges::copy_if(s, std::back_inserter(collected), IsNumeral);
        s = collected;
    }
    // Also reached when the filter kept nothing, so "abc" gives -1 without a warning.
    if (s.empty()) return -1;
    const std::optional<int> number = ParseInt(s);
    if (!number) Log::Warning("转换 int  数值出错 !!!!" + std::string(s));
    return number.value_or(-1);
}

int StringTool::subToInt(std::string_view s, int str, int len) {
    // The tests keep substr from throwing. A start right at the end gives an empty piece and so
    // -1; a length past the end is cut.
    return str < 0 || size_t(str) > s.size() || len < 0 ? -1 : toInt(s.substr(size_t(str), size_t(len)));
}

float StringTool::toFloat(std::string_view s) { return ParseFloat(s).value_or(-1.0f); }

bType StringTool::toType(std::string_view s) {
    // "12" is Int, "1.5" is Float, and "1.2.3" is String because of its second point.
    const auto points = std::ranges::count(s, '.');
    const bool isNumber = std::ranges::all_of(s, [](char c) { return IsNumeral(c) || c == '.'; });
    if (s.empty() || !isNumber || points > 1) return bType::String;
    return points == 1 ? bType::Float : bType::Int;
}

// Lists

template <class T, class F>
static std::vector<T> ListOf(std::string_view s, char gap, F parse) {
    std::vector<T> list;
    // One parse object handles the pieces from left to right, which lets toIntArr and toByteList
    // keep the last value in it.
    StringTool::ForEachPiece(s, gap, [&](std::string_view piece) { list.push_back(T(parse(piece))); });
    return list;
}

std::vector<std::string> StringTool::toSplit(std::string_view s, char gap) {
    return ListOf<std::string>(s, gap, [](std::string_view piece) { return piece; });
}
std::vector<std::string> StringTool::toStringList(std::string_view s, char gap) { return toSplit(s, gap); }
std::vector<int> StringTool::toIntList(std::string_view s, char gap) { return ListOf<int>(s, gap, toInt); }
std::vector<float> StringTool::toFloatList(std::string_view s, char gap) {
    return ListOf<float>(s, gap, toFloat);
}

std::vector<int> StringTool::toIntArr(std::string_view s, char gap) {
    // With ';' as the gap, "3;x;5" gives 3, 3, 5.
    return ListOf<int>(
        s, gap, [last = 0](std::string_view piece) mutable { return last = ParseInt(piece).value_or(last); });
}

std::vector<uint8_t> StringTool::toByteList(std::string_view s, char gap) {
    return ListOf<uint8_t>(s, gap, [last = 0](std::string_view piece) mutable {
        // -1 marks a malformed piece, so the one range test below catches it along with numbers
        // like 300.
        const int number = ParseInt(piece).value_or(-1);
        if (number >= 0 && number <= 255) return last = number;
        Log::Error(std::string(piece) + " \n no number from 0 to 255");
        return last;
    });
}

// Vectors and the like

static std::vector<float> Components(std::string_view s, char split, size_t count) {
    std::vector<float> components = StringTool::toFloatList(s, split);
    // Only the count is tested: a malformed part is already -1 here, and surplus parts go unused.
    if (components.size() < count) throw Error(fmt::format("\"{}\" has fewer than {} parts", s, count));
    return components;
}

Vector2 StringTool::toVector2(std::string_view s, char gap) {
    const std::vector<float> v = toFloatList(s, gap);
    return v.size() == 2 ? Vector2(v[0], v[1]) : Vector2();
}
Vector3 StringTool::toVector3(std::string_view str, char split) {
    const std::vector<float> v = Components(str, split, 3);
    return {v[0], v[1], v[2]};
}
Vector4 StringTool::toVector4(std::string_view str, char split) {
    const std::vector<float> v = Components(str, split, 4);
    return {v[0], v[1], v[2], v[3]};
}
Colour StringTool::toColor(std::string_view s, char split) {
    const Vector4 v = toVector4(s, split);
    return {v.x, v.y, v.z, v.w};
}
Colour32 StringTool::toColor32(std::string_view s, char split) {
    // A malformed part repeats the one before it: "255;0;x;9" gives 255, 0, 0, 9.
    const std::vector<uint8_t> v = toByteList(s, split);
    if (v.size() < 4) throw Error(fmt::format("\"{}\" has fewer than 4 parts", s));
    return {v[0], v[1], v[2], v[3]};
}
Rect StringTool::toRect(std::string_view s) {
    const Vector4 v = toVector4(s, Split1);
    return {{v.x, v.y}, {v.z, v.w}};
}
Quaternion StringTool::toQuaternion(std::string_view value) {
    const Vector4 v = toVector4(value, Split1);
    return {v.x, v.y, v.z, v.w};
}

std::vector<Vector2> StringTool::toListVector2(std::string_view str, char split1, char split2) {
    return ListOf<Vector2>(str, split1, [=](std::string_view piece) { return toVector2(piece, split2); });
}
std::vector<Vector3> StringTool::toListVector3(std::string_view str, char split1, char split2) {
    // split1 stands between vectors, split2 between components. One vector that is too short
    // throws, and the whole list is lost.
    return ListOf<Vector3>(str, split1, [=](std::string_view piece) { return toVector3(piece, split2); });
}
std::vector<Vector4> StringTool::toListVector4(std::string_view str, char split1, char split2) {
    return ListOf<Vector4>(str, split1, [=](std::string_view piece) { return toVector4(piece, split2); });
}

void StringTool::toStringIn(Transform& tf, std::string_view s, char split1, char split2) {
    // All is read and counted before the first setter, so a bad text leaves the transform as it
    // was. With ';' and '/' a full text is "1/2/3;0/90/0;1/1/1".
    const std::vector<Vector3> parts = toListVector3(s, split1, split2);
    if (parts.size() < 3) throw Error(fmt::format("\"{}\" has fewer than 3 parts", s));
    tf.SetPosition(parts[0]);
    tf.SetLocalEulerAngles(parts[1]);
    tf.SetLocalScale(parts[2]);
}

// Writing

std::string StringTool::toString(float v, int len) {
    // Other lengths round: 1.256 with 2 gives "1.26".
    return len == 0 ? toString(MathTool::toInt(v)) : fmt::format("{:.{}f}", v, len);
}
std::string StringTool::toPercentage(float v, int len) {
    // Rounds to two more places than asked for, since the factor 100 moves two of them before the
    // point: 0.12345 becomes 0.123, then 12.3.
    return toString(MathTool::toRound(v, len + 2) * 100, 2) + "%";
}
std::string StringTool::toUIString(int num) { return (num < 0 ? "" : "+") + toString(num); }
std::string StringTool::toUIString(float num) { return num < 0 ? toString(num, 2) : "+" + ToText(num); }
// Unsigned, so a negative number shows its two's complement: -1 gives 32 ones instead of "-1".
std::string StringTool::to2s(int num) { return fmt::format("{:b}", uint32_t(num)); }

std::string StringTool::toString(Vector2 s, char gap) { return toStringArray<float>({s.x, s.y}, gap); }
std::string StringTool::toString(Vector3 str, char split) {
    return toStringArray<float>({str.x, str.y, str.z}, split);
}
std::string StringTool::toString(Vector4 str, char split) {
    return toStringArray<float>({str.x, str.y, str.z, str.w}, split);
}
std::string StringTool::toString(Colour s, char split) {
    return toStringArray<float>({s.r, s.g, s.b, s.a}, split);
}
std::string StringTool::toString(Colour32 s, char split) {
    return toStringArray<int>({s.r, s.g, s.b, s.a}, split);
}
std::string StringTool::toString(const Rect& s, char split) {
    return toStringArray<float>({s.min.x, s.min.y, s.size.x, s.size.y}, split);
}
std::string StringTool::toString(const Rect& s) {
    const auto cut = [](Vector2 v) { return Vector2(MathTool::toRemoveAccuracy(Vector3(v))); };
    return toString(Rect{cut(s.min), cut(s.size)}, Split1);
}
std::string StringTool::toString(const Transform& tf, char split1, char split2) {
    // split1 parts the three vectors and split2 the components within each, so the two must differ
    // if the text is to be taken apart again.
    return toStringArray<std::string>(
        {toString(tf.LocalPosition(), split2), toString(tf.LocalEulerAngles(), split2),
         toString(tf.LocalScale(), split2)},
        split1);
}

template <class E>
static bool Is(const std::exception& e) {
    // The pointer form gives null for another kind, where the reference form would throw.
    return dynamic_cast<const E*>(&e) != nullptr;
}

std::string StringTool::toString(const std::exception& e) {
    // The first that fits: derived kinds stand before their bases.
    constexpr std::pair<bool (*)(const std::exception&), const char*> kKinds[] = {
        {Is<MissingReference>, "尝试对空对象引用"},
        {Is<std::bad_alloc>, "没有足够的内存继续执行程序时"},
        {Is<std::bad_cast>, "因无效类型转换或显示转换"},
        {Is<std::out_of_range>, "当参数值超出调用的方法所定义的允许取值范围时"},
        {Is<std::invalid_argument>, "在向方法提供的其中一个参数无效时"},
        {Is<std::overflow_error>, "在选中的上下文中所进行的算数运算、类型转换或转换操作导致溢出时"},
        {Is<std::filesystem::filesystem_error>, "发生I/O错误时"},
    };
    const auto kind = std::ranges::find_if(kKinds, [&](const auto& entry) { return entry.first(e); });
    const char* name = kind == std::end(kKinds) ? "当方法调用对于对象的当前状态无效时" : kind->second;
    return fmt::format("{} : {}\n\n", name, e.what());
}

// Names and lists of texts

std::string StringTool::GetMiddleText(std::string_view t, std::string_view k, std::string_view j) {
    const size_t found = t.find(k),
                 start = found == t.npos ? std::max<size_t>(k.size(), 1) - 1 : found + k.size();
    // The search begins behind k, so an earlier j is passed over: "a]b[cd]" with "[" and "]" gives
    // "cd".
    const size_t end = t.find(j, start);
    return end == t.npos ? "发现异常错误！" : std::string(t.substr(start, end - start));
}

std::string StringTool::RemoveBracket(std::string_view _str) {
    size_t end = _str.find('(');
    // The full-width bracket is looked for only when there is no plain one.
    if (end == _str.npos) end = _str.find("（");
    std::string text(_str.substr(0, end));
    // Blanks inside the name go too: "Red Box (1)" gives "RedBox".
    std::erase(text, ' ');
    return text;
}

std::string StringTool::RemoveCloneString(std::string_view name) {
    // Searching from 1 keeps a name that begins with a bracket from becoming empty, and makes
    // name[end - 1] below a valid place.
    size_t end = name.find("(Clone)", 1);
    if (end != name.npos) return std::string(name.substr(0, end));
    end = name.find('(', 1);
    if (end != name.npos && name[end - 1] == ' ') --end;
    return std::string(name.substr(0, end));
}

std::vector<std::string> StringTool::toGetPinying(std::string_view s) {
    std::vector<std::string> characters;
    // Goes by letters, as each of these characters takes several bytes. "a中b文" gives "中" and "文".
    for (const char32_t letter : ToLetters(s))
        if (letter >= 0x4E00 && letter <= 0x9FA5) characters.push_back(FromLetters({&letter, 1}));
    return characters;
}

std::vector<std::string> StringTool::toCopy(const std::vector<std::string>& s, int str, int end) {
    if (str < 0 || end > int(s.size())) throw Error("toCopy: out of range");
    // Equal or reversed bounds give an empty list, since a reversed iterator pair is not a valid
    // range. 1 and 3 take the second and third text.
    return str < end ? std::vector<std::string>(s.begin() + str, s.begin() + end)
                     : std::vector<std::string>();
}

std::vector<std::string> StringTool::toCopy(const std::vector<std::string>& s, std::string_view StrNode,
                                            std::string_view EenNode) {
    const auto start =
        std::ranges::find_if(s, [&](const auto& text) { return text == StrNode || text == EenNode; });
    // Whichever mark comes first decides: an end mark ahead of the start mark gives an empty list.
    // With no end mark after the start, the rest of the list is taken.
    if (start == s.end() || *start != StrNode) return {};
    return {start + 1, std::find(start + 1, s.end(), EenNode)};
}

// Refers into the caller's list, so the result holds only while that list lives unchanged; the
// same goes for toStr.
const std::string& StringTool::toEnd(const std::vector<std::string>& s) {
    if (s.empty()) throw Error("toEnd: the list is empty");
    return s.back();
}
const std::string& StringTool::toStr(const std::vector<std::string>& s) {
    if (s.empty()) throw Error("toStr: the list is empty");
    return s.front();
}

} // namespace game::Util
