/*
 * Pins down how cell texts become numbers, vectors, colours, collections and maps, and how such
 * values are written back. Malformed numbers mostly turn into -1, while a few parsers throw
 * instead, and the cases show which does which. The parsed collections answer a look-up outside
 * their range with a fallback value, so callers can index them without a check.
 */
#include "game/foundation/text/StringTool.h"

#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "game/foundation/text/ValueTables.h"

using namespace game;
using namespace game::Util;

TEST_CASE("numbers in cells: what is malformed gives -1") {
    // Letters before the digits are passed over, letters after them are not: a12 is 12, but 12a is
    // -1. A cell holding -1 can't be told from a malformed one by the result.
    for (const auto& [text, number] : {std::pair("12", 12),
                                       {"-3", -3},
                                       {" 7", 7},
                                       {"a12", 12},
                                       {"12a", -1},
                                       {"1.5", -1},
                                       {"", -1},
                                       {"abc", -1},
                                       {"a1-2", -1},
                                       {"99999999999", -1}})
        CHECK(StringTool::toInt(text) == number);
    for (const auto& [text, number] :
         {std::pair("2.5", 2.5f), {"2,5", -1.0f}, {"", -1.0f}, {" 1e2 ", 100.0f}})
        CHECK(StringTool::toFloat(text) == number);
    // The kind is judged by the characters alone, so a lone sign counts as Int and a lone point as
    // Float although neither has a digit. A second point makes it a String.
    for (const auto& [text, kind] : {std::pair("", bType::String),
                                     {"42", bType::Int},
                                     {"-", bType::Int},
                                     {"4.2", bType::Float},
                                     {".", bType::Float},
                                     {"4.2.1", bType::String},
                                     {"a", bType::String}})
        CHECK(StringTool::toType(text) == kind);
    CHECK(StringTool::subToInt("Room42b", 4, 2) == 42);
    CHECK(StringTool::subToInt("Room", 9, 2) == -1);
}

TEST_CASE("lists, vectors and colours keep empty pieces and count their parts") {
    CHECK(StringTool::toIntList("5;;x;7", ';') == std::vector{5, -1, -1, 7});
    // Unlike the list above, the array puts the value before it in the place of a malformed piece,
    // here 5 for x.
    CHECK(StringTool::toIntArr("5;x;7", ';') == std::vector{5, 5, 7});
    // A separator at the end opens one more, empty piece.
    CHECK(StringTool::toSplit("1;2;", ';').size() == 3);
    CHECK(StringTool::toFloatList("", ';').empty());
    // 300 does not fit into a byte and is treated like a malformed piece: the 9 before it is
    // repeated.
    CHECK(StringTool::toByteList("9;300;8", ';') == std::vector<uint8_t>{9, 9, 8});
    // One part too many gives the zero vector here, while toVector3 below takes the first three
    // parts and throws only when there are fewer.
    CHECK(StringTool::toVector2("1;2;3", ';') == Vector2());
    CHECK(StringTool::toVector3("1;2;3;4", ';') == Vector3(1, 2, 3));
    CHECK_THROWS_AS(StringTool::toVector3("1;2", ';'), Error);
    CHECK_THROWS_AS(StringTool::toColor32("-1", ';'), Error);
    CHECK(StringTool::toRect("1;2;3;4") == Rect{{1, 2}, {3, 4}});
}

TEST_CASE("values as players read them") {
    // With no decimals the number is cut towards zero and not rounded, on both sides of zero.
    CHECK(StringTool::toString(3.7f, 0) == "3");
    CHECK(StringTool::toString(-3.7f, 0) == "-3");
    CHECK(StringTool::toString(0.5f, 2) == "0.50");
    CHECK(StringTool::toUIString(0) == "+0");
    // The digit count limits what is kept and not what is printed: 12.345 becomes 12.3 and is then
    // written with two places.
    CHECK(StringTool::toPercentage(0.12345f, 1) == "12.30%");
    CHECK(StringTool::toString(Vector4{1, 2, 3, 4}, ';') == "1;2;3;4");
    CHECK(StringTool::toString(MissingReference("no door")) == "尝试对空对象引用 : no door\n\n");
}

TEST_CASE("object names without their copies' marks, and parts of texts") {
    for (const auto& [name, bare] : {std::pair("Box(Clone)", "Box"),
                                     {"Box (1)", "Box"},
                                     {"Box(1)", "Box"},
                                     {"Box", "Box"},
                                     {"(Clone)", "(Clone)"}})
        CHECK(StringTool::RemoveCloneString(name) == bare);
    CHECK(StringTool::RemoveBracket("Red lamp（左）") == "Redlamp");
    CHECK(StringTool::GetMiddleText("The variable door of Lift", "variable ", " of") == "door");
    // Without the marks the result is a fixed message in an ordinary string, not an exception.
    CHECK(StringTool::GetMiddleText("none", "a", "b") == "发现异常错误！");
    CHECK(StringTool::toGetPinying("a继续b") == std::vector<std::string>{"继", "续"});
    CHECK(StringTool::toCopy({"x", "<", "a", "b", ">", "y"}, "<", ">") == std::vector<std::string>{"a", "b"});
    // The closing mark counts only after an opening one, and an opening one that is never closed
    // yields nothing.
    CHECK(StringTool::toCopy({">", "<", "a"}, "<", ">").empty());
}

TEST_CASE("a look-up in a parsed collection never fails") {
    const ArrayInt array("3;5;8");
    CHECK(array.Count() == 3);
    CHECK(array[1] == 5);
    CHECK(array[3] == -1);
    CHECK(array[-1] == -1);
    CHECK(ArrayInt("").Count() == 0);
    // An empty text has no entries, but a lone separator stands between two empty ones.
    CHECK(ArrayInt(";").Count() == 2);
    CHECK(ArrayString("a;;b")[1] == "");
    CHECK(ArrayString("a;b")[5] == "-1");
    const MatrixInt matrix("1;2||3");
    CHECK(matrix.Count() == 3);
    CHECK(matrix(1, 0) == -1);
    CHECK(matrix(2, 0) == 3);
    const SpaceInt space("1;2|3/4");
    CHECK(space.Count() == 2);
    CHECK(space(0, 1, 0) == 3);
    CHECK(space(1, 1, 0) == -1);
    // Copies share one list, and toList gives write access even through a const copy, so the 9
    // shows up in the first array too.
    const ArrayInt copy = array;
    copy.toList().push_back(9);
    CHECK(array.Count() == 4);
    CHECK(MatrixFloat()(0, 0) == -1);
}

TEST_CASE("maps in a text are read whole or not at all, and written back") {
    const DicIntInt map("1;10|2;20");
    CHECK(map[2] == 20);
    CHECK(map[3] == -1);
    // An empty pair or a repeated key makes the whole map fail.
    CHECK_THROWS_AS(DicIntInt("1;10|"), Error);
    CHECK_THROWS_AS(DicIntInt("1;10|1;20"), Error);
    // In a map of strings, pieces that are not exactly a key and a value are left out: b has one
    // part and c;2;3 has three.
    const DicStringString texts("a;1|b|c;2;3");
    CHECK(texts.Count() == 1);
    CHECK(texts["a"] == "1");
    CHECK(StringTool::toStringDic(map.toDic(), '|', ';') == "1;10|2;20");
    CHECK(StringTool::toStringMatrix<int>({{1, 2}, {3}}, '|', ';') == "1;2|3");
    CHECK(StringTool::toStringSpace<int>({{{1, 2}, {3}}, {{4}}}, '/', '|', ';') == "1;2|3/4");
}
