#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/base/Quaternion.h"
#include "engine/base/Rect.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Enum.h"
#include "game/foundation/Names.h"

namespace game::Util {

enum class bType { Int, Float, String };

// Texts of the data tables into values and back. What is malformed becomes -1, -1.0 or the text itself; a
// missing text is an empty one. Too few components of a vector or colour throw Error.
namespace StringTool {

constexpr char Split1 = ';', Split2 = '|', Split3 = '/', Split4 = '~', Split5 = '^';

// Single values

int toInt(std::string_view s); // also of a number behind letters: "x12"
int subToInt(std::string_view s, int str, int len);
float toFloat(std::string_view s);
bType toType(std::string_view s); // by its characters: digits, "-" and one "."
inline bool isValid(std::string_view s) { return !s.empty(); }
inline bool isNull(std::string_view s) { return s.empty(); }
template <class T>
T toEnum(std::string_view eunm) { // by name or number; the default of T when it names none
    if (const auto number = ParseInt(eunm)) return T(*number);
    return ValueOf<T>(eunm).value_or(T());
}

// Lists

// Calls it with each piece, in order. Empty pieces stay; an empty text has none.
template <class F>
void ForEachPiece(std::string_view s, char gap, const F& piece) {
    if (s.empty()) return;
    for (size_t end; (end = s.find(gap)) != s.npos; s.remove_prefix(end + 1)) piece(s.substr(0, end));
    piece(s);
}
std::vector<std::string> toSplit(std::string_view s, char gap);
std::vector<std::string> toStringList(std::string_view s, char gap);
std::vector<int> toIntList(std::string_view s, char gap);
std::vector<float> toFloatList(std::string_view s, char gap);
// Here a malformed piece repeats the one before it, 0 at first.
std::vector<int> toIntArr(std::string_view s, char gap);
std::vector<uint8_t> toByteList(std::string_view s, char gap); // which is logged

// Vectors and the like

Vector2 toVector2(std::string_view s, char gap); // zero unless there are exactly two numbers
Vector3 toVector3(std::string_view str, char split);
Vector4 toVector4(std::string_view str, char split);
Colour toColor(std::string_view s, char split);
Colour32 toColor32(std::string_view s, char split);
Rect toRect(std::string_view s);
Quaternion toQuaternion(std::string_view value);
std::vector<Vector2> toListVector2(std::string_view str, char split1, char split2);
std::vector<Vector3> toListVector3(std::string_view str, char split1, char split2);
std::vector<Vector4> toListVector4(std::string_view str, char split1, char split2);
// World position, local angles and local scale, or nothing of it.
void toStringIn(Transform& tf, std::string_view s, char split1, char split2);

// Writing

inline std::string TextOf(const std::string& value) { return value; }
inline std::string TextOf(float value) { return ToText(value); }
inline std::string TextOf(int value) { return ToText(value); }
template <std::integral T>
std::string toString(T num) {
    return std::to_string(num);
}
// The default texts with the character between neighbours.
template <class T>
std::string toStringArray(const std::vector<T>& list, char split1) {
    std::string text;
    for (const T& item : list) text += TextOf(item) + split1;
    if (!text.empty()) text.pop_back();
    return text;
}
std::string toString(float v, int len);     // with so many decimals; 0 cuts them off
std::string toPercentage(float v, int len); // 0.12345 with one decimal: "12.30%"
std::string toUIString(int num);            // with its sign
std::string toUIString(float num);
std::string to2s(int num); // binary
std::string toString(Vector2 s, char gap);
std::string toString(Vector3 str, char split);
std::string toString(Vector4 str, char split);
std::string toString(Colour s, char split);
std::string toString(Colour32 s, char split);
std::string toString(const Rect& s, char split);
std::string toString(const Rect& s); // as toRect reads it, cut to two decimals
std::string toString(const Transform& tf, char split1, char split2); // local position, angles, scale
std::string toString(const std::exception& e);                       // for readers: what kind, and its text

// Names and lists of texts

// Between the first k and the next j; an error text when there is none.
std::string GetMiddleText(std::string_view t, std::string_view k, std::string_view j);
std::string RemoveBracket(std::string_view _str); // what stands before the first bracket, without blanks
// "Box(Clone)" and "Box (1)" are "Box". UtilFunc has one that leaves "Box (1)" as it is.
std::string RemoveCloneString(std::string_view name);
std::vector<std::string> toGetPinying(std::string_view s); // its Chinese characters, one by one
// From the first index up to the last, which is left out; or between two marks.
std::vector<std::string> toCopy(const std::vector<std::string>& s, int str, int end);
std::vector<std::string> toCopy(const std::vector<std::string>& s, std::string_view StrNode,
                                std::string_view EenNode);
const std::string& toEnd(const std::vector<std::string>& s);
const std::string& toStr(const std::vector<std::string>& s); // the first

} // namespace StringTool
} // namespace game::Util
