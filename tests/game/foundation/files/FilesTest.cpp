/*
 * Checks how records are stored and read back, how texts are hidden, how files and folders are
 * handled and how texts and bytes are converted. The two record types at the top feed the storage
 * case: it writes a sample race in each format and compares what comes back as a whole. Files go
 * into a scratch folder. Failures are told in different ways, by a default value, an empty result,
 * a logged error or an exception, and the checks pin down which one belongs to which call.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/type/Fields.h"
#include "game/foundation/ServiceSettings.h"
#include "game/foundation/files/PathConfig.h"
#include "game/foundation/files/UtilFunc.h"
#include "tests/ScratchFolder.h"

namespace game::Util {

enum class Medal { None, Silver, Gold };

struct Lap {
    RECORD(Lap)
    float time = 0;
    Medal medal = Medal::None;
    bool operator==(const Lap&) const = default;
};
struct Race {
    RECORD(Race)
    std::string name;
    std::vector<Lap> laps;
    std::map<std::string, Vector2> places;
    std::optional<int> rank;
    bool operator==(const Race&) const = default;
};

} // namespace game::Util

// The bounds are the values of None and Gold. The macro stands outside the namespace and so needs
// the full name of the type.
ENUM_NAMES(game::Util::Medal, 0, 2);

namespace game::Util {

// The order here is the order in the JSON text: time first, then medal.
RECORD_FIELDS(Lap) {
    FIELD(time, "time");
    FIELD(medal, "medal");
}
RECORD_FIELDS(Race) {
    FIELD(name, "name");
    FIELD(laps, "laps");
    FIELD(places, "places");
    FIELD(rank, "rank");
}

// The name holds a leading space, an accent, quotes, angle brackets and a line break, all of which
// a text format could lose or misread. The rank is empty and must stay empty.
static const Race kRace{
    " <Zé> \"fast\",\n[one]", {{0.1f, Medal::Gold}, {3, Medal::None}}, {{"pit", {1, -2.5f}}}, {}};

TEST_CASE("data comes back from JSON, XML and the binary form, and only as its own type") {
    const TestWorld world;
    const ScratchFolder folder;
    // The float is written as 0.1, without the digits of its binary value, and the enum by its
    // name.
    CHECK(SerializeJosn::Serialize(kRace.laps[0]) == R"({"time":0.1,"medal":"Gold"})");
    CHECK(SerializeJosn::Desrialize<Race>(SerializeJosn::Serialize(kRace)) == kRace);
    CHECK(SerializeObj::Desrialize<Race>(SerializeObj::Serialize(kRace)) == kRace);
    SerializeXml::CreateWriteXML(folder / "race", Race(), true);
    // The second write goes over the file of the first, and nothing of the empty race may remain.
    SerializeXml::CreateWriteXML(folder / "race", kRace, true);
    CHECK(SerializeXml::ReadXmlFile<Race>(folder / "race") == kRace);
    UtilFunc::Serializer(kRace, folder / "wide", Encoding::Utf16);
    CHECK(UtilFunc::DeSerializer<Race>(folder / "wide", Encoding::Utf16) == kRace);

    // A string is handed back as it is, even when it starts like a JSON object.
    CHECK(SerializeJosn::Desrialize<std::string>("{as it is") == "{as it is");
    // One field of the wrong kind spoils the whole record: the readable name "half" is dropped
    // too.
    CHECK(SerializeJosn::Desrialize<Race>(R"({"name": "half", "laps": 3})") == Race());
    CHECK(SerializeXml::Desrialize<Lap>(SerializeXml::Serialize(kRace)) == Lap());
    // The binary form throws where JSON and XML give a default record, both for text that is not
    // Base64 and for data of another type.
    for (const std::string& text : {std::string("no Base64!"), SerializeObj::Serialize(kRace)})
        CHECK_THROWS_WITH(SerializeObj::Desrialize<Lap>(text), doctest::Contains("反序列化失败,原因:"));
}

TEST_CASE("a hidden text comes back, and a failure to hide it is told") {
    const TestWorld world;
    CHECK(StringEncrypt::Encrypt("Zé") != "Zé");
    CHECK(StringEncrypt::Decrypt(StringEncrypt::Encrypt("Zé")) == "Zé");
    // Text that cannot be decoded comes back unchanged instead of throwing.
    CHECK(StringEncrypt::Decrypt("no Base64!") == "no Base64!");
    // This key makes Encrypt throw. It is set last because the checks above need a key that works.
    ServiceSettings::Current().TextKey = "too long";
    CHECK_THROWS_AS(StringEncrypt::Encrypt("Zé"), Error);
}

TEST_CASE("files and folders are made when they are missing, walked, measured and emptied") {
    const ScratchFolder folder;
    // Reading bytes does not create the missing file, while Load on the next line does: the walk
    // below finds "empty" but no "none".
    CHECK(!FileIO::LoadByte(folder / "a", "/none"));
    CHECK(FileIO::Load(folder / "a", "/empty").empty());
    FileIO::AppendSave(folder.path, "/z", "abc");
    FileIO::Save(folder / "a/b", "/five", "12345");
    std::string order;
    // Files of a folder come before those of its subfolders, and the folders themselves are not
    // reported.
    FileIO::ForDirectory(folder.path,
                         [&](const auto& file) { order += file.path().filename().string() + ' '; });
    CHECK(order == "z empty five ");
    // Three bytes in "z", none in "empty" and five in "five" make 8, subfolders included.
    CHECK(FileIO::FileSize(folder.path) == 8);
    CHECK(FileIO::GetMD5HashFromFile(folder / "z") == "900150983CD24FB0D6963F7D28E17F72");
    // The target already exists, so the renaming must fail rather than replace it.
    CHECK_THROWS(FileIO::Rechristen(folder / "z", folder / "a/empty"));
    FileIO::DelectDir(folder.path);
    // is_empty throws for a missing path, so this also shows that the folder itself is left.
    CHECK(std::filesystem::is_empty(folder.path));
    CHECK(PathConfig::toEnginePath("C:\\proj\\Assets\\Art\\a.png") == "Assets/Art/a.png");
}

TEST_CASE("conversions stop at what does not fit") {
    TestWorld world;
    // Empty parts are skipped, in the middle as well as at the end.
    CHECK(UtilFunc::Str2IntList("1,,2,") == std::vector{1, 2});
    CHECK(!UtilFunc::Str2FloatList(""));
    world.ExpectError("String 1,99999999999,3 parse to int list error");
    // The second number is too large for an int. Reading ends there: the 1 before it is kept, the
    // 3 after it is not read.
    CHECK(UtilFunc::Str2IntList("1,99999999999,3") == std::vector{1});

    // Spaces are dropped before the digits are paired, so "0 1" becomes the single byte 01.
    std::vector<uint8_t> bytes = UtilFunc::StringToBytes("0A FF 0 1");
    CHECK(UtilFunc::BytesToHexString(bytes) == "0AFF01");
    CHECK_THROWS_AS(UtilFunc::StringToBytes("0G"), Error);
    // The bytes FF 01 from offset 1 give 0x01FF with the low byte first. From offset 2 only one
    // byte is left, so reading gives nothing and writing throws.
    CHECK(UtilFunc::ConvertBytesToStruct<uint16_t>(bytes, 1) == 0x01FF);
    CHECK(!UtilFunc::ConvertBytesToStruct<uint16_t>(bytes, 2));
    CHECK_THROWS_AS(UtilFunc::ConvertStructToBytes(uint16_t(1), bytes, 2), Error);

    // Both kinds of slash divide, but one at the very start or end does not: "/a" and "dir/" stay
    // whole.
    for (const auto& [path, name] :
         {std::pair{"a/b.txt", "b.txt"}, {"/a", "/a"}, {"dir/", "dir/"}, {"/a\\b", "b"}})
        CHECK(UtilFunc::SplitFileName(path) == name);
    CHECK(UtilFunc::RemoveCloneString("Panel (1)(Clone)") == "Panel (1)");
    CHECK(UtilFunc::RemoveCloneString("(Clone)x") == "(Clone)x");
}

} // namespace game::Util
