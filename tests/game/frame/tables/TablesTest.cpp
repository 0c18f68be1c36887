/*
 * Checks the way from the text of a table to typed rows. CSVReader splits a text into cells and
 * its getters convert them, the CSV value types answer by position, and the row classes hand out
 * shared records. The first cases feed short texts straight to these classes, the later ones read
 * the game's own tables inside a TestWorld. Much of it concerns what comes back for missing or
 * damaged cells, often -1.
 */
#include <doctest/doctest.h>

#include <set>

#include "engine/base/Log.h"
#include "engine/loop/TestWorld.h"
#include "engine/type/Enum.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/frame/tables/DataTablesManager.h"

namespace game {

using namespace std::chrono;

TEST_CASE("a table is read by id and column") {
    // The second line names the columns and the rows begin with the fifth. A # parts the cells, ~
    // stands for a line break and $ for a # inside a cell. Blank lines and rows without an id are
    // passed over, which leaves four rows.
    const std::string text =
        "Lamps\nId#Name#Places##\n\n\n"
        "7#first~line$1#1;2;3\n"
        "\n"
        "#no id\n"
        "007#other\n"
        "7#second#\n"
        "8##-1#x#y#dropped";
    for (const std::string end : {"\n", "\r\n", "\n\r", "\r"}) {
        CAPTURE(end);
        std::string written = text;
        // The search goes on behind the whole inserted line end. With a smaller step it would find
        // the \n inside "\r\n" again and never finish.
        for (size_t at = 0; (at = written.find('\n', at)) != written.npos; at += end.size())
            written.replace(at, 1, end);
        const CSVReader lamps("Lamps", written);
        CHECK(lamps.num() == 4);
        CHECK(lamps.keynum() == 5);
        // Four rows but three ids, because 7 occurs twice: a search by id finds its first row,
        // while get(2, ...) reaches the second one by its position.
        REQUIRE(lamps.Datadic().size() == 3);
        CHECK(lamps.Datadic()[1].first == "007");
        CHECK(lamps.getstringById("7", "Name") == "first\nline#1");
        CHECK(lamps.getstringById("007", "Places") == "-1"); // the row is too short
        CHECK(lamps.getstringById("8", "Name") == "-1");
        CHECK(lamps.getstringById("9", "Name") == "-1");
        CHECK(lamps.getstringById("8", "") == "y"); // two columns of one name
        CHECK(lamps.get(2, "Name") == "second");
        CHECK(lamps.get(4, "Name").empty());
        CHECK(lamps.getArrayIntById("7", "Places").Count() == 3);
        CHECK(lamps.getArrayIntById("8", "Places").Count() == 0); // "-1" means that nothing is there
    }
    // Without a line of columns nothing can be looked up, so even the row with id 7 in the last
    // text gives -1.
    for (const char* damaged : {"", "Lamps", "Lamps\n\n\n\n7#first"}) {
        CHECK(CSVReader("Damaged", damaged).keynum() == 0);
        CHECK(CSVReader("Damaged", damaged).getintById("7", "Id") == -1);
    }
}

TEST_CASE("cells become numbers, vectors and dates, and damaged ones no value") {
    const CSVReader cells("Cells",
                          "\nId#Cell\n\n\n1#1\n2#2\n3#12a\n4#x1\n5#1;2;3\n6#1;2\n7#0.5\n"
                          "8#2024;5;6\n9#2024;5;6;13\n10#2024;13;1\n");
    const std::string_view cell = "Cell";
    CHECK(cells.getboolById("1", cell));
    // A 2 is not true, so the getter does more than test for something other than zero.
    CHECK(!cells.getboolById("2", cell));
    CHECK(!cells.getboolById("99", cell));
    std::string log;
    const uint64_t ear = Log::Subscribe([&](const LogEntry& entry) { log += entry.text + "\n"; });
    CHECK(cells.getintById("3", cell) == -1);
    // The listener refers to the local string, and it has to go before the damaged cells further
    // down are read.
    Log::Unsubscribe(ear);
    CHECK(log.starts_with("Cells Cell 3: \"12a\" is no whole number\n"));
    // A letter in front of the digits does no harm to the number, whereas one behind them gives
    // -1, as in "12a".
    CHECK(cells.getintById("4", cell) == 1);
    CHECK(cells.getfloatById("7", cell) == 0.5f);
    CHECK(cells.getVector3ById("5", cell) == Vector3(1, 2, 3));
    CHECK(cells.getVector2ById("6", cell) == Vector2(1, 2));
    for (const char* damaged : {"6", "99"}) CHECK(cells.getVector3ById(damaged, cell) == Vector3());

    const local_days day(2024y / May / 6), none(1y / January / 1);
    CHECK(cells.getDateTimeById("8", cell) == day);
    // A fourth part is the hour; with three parts the date means midnight.
    CHECK(cells.getDateTimeById("9", cell) == day + 13h);
    for (const char* damaged : {"6", "10", "99"}) CHECK(cells.getDateTimeById(damaged, cell) == none);
}

TEST_CASE("cells with several values answer by position") {
    const CSV::ArrayInt numbers("3;5;8");
    CHECK(numbers[1] == 5);
    CHECK(numbers[3] == -1);
    numbers.toList().clear(); // a copy
    CHECK(numbers.Count() == 3);
    const CSV::ArrayString texts("a;b");
    texts.toList().push_back("c"); // the list itself
    CHECK(texts.Count() == 3);

    const CSV::Agility mixed("5;2.5;go;;x.y.z");
    CHECK(mixed.GetInt(0) == 5);
    CHECK(mixed.GetFloat(1) == 2.5f);
    CHECK(mixed.GetString(2) == "go");
    CHECK(mixed.GetString(3) == "");
    CHECK(mixed.GetString(4) == "x.y.z");
    // Each part has one type, so the whole number 5 is not handed out as a float.
    CHECK(mixed.GetFloat(0) == -1);
    CHECK(mixed.GetInt(5) == -1);
}

// Asks each given type for row 0 by folding over the comma. The records are dropped, since what
// counts is whether the reading logs anything.
template <class... Table>
static void AskAll() {
    (Table::getline(0), ...);
}

TEST_CASE("every table is there and has the columns of its rows") {
    const TestWorld world;
    // Any entry in the log fails the case, which is how a missing table or column shows up. Tables
    // not named in the list below are not asked for.
    const uint64_t listener = Log::Subscribe([](const LogEntry& entry) { FAIL_CHECK(entry.text); });
    DataTablesManager::Init();
    using namespace CSV;
    AskAll<DRAchievements, DRAmbient, DRCharacter, DRCheckPoint, DRCredits, DRCyrillic, DRDocuments, DREntity,
           DRFilters, DRFlashback, DRHardware, DRLatin, DROrient, DRPlanetPos, DRPuzzle1, DRScene>();
    Log::Unsubscribe(listener);
}

TEST_CASE("every text is there in every language") {
    const TestWorld world;
    // Ids are gathered from all three tables, so a text that one of them lacks is noticed too.
    std::set<std::string> ids;
    for (const char* table : {"DRLatin", "DROrient", "DRCyrillic"})
        for (const auto& [id, row] : DataTablesManager::GetCsvData(table)->Datadic()) ids.emplace(id);
    CHECK(!ids.empty());
    for (const LanguageType language : AllOf<LanguageType>()) {
        const auto texts = DataTablesManager::GetCsvData("DR" + NameOf(GenreOf(language)));
        for (const std::string& id : ids)
            if (texts->getById(id, NameOf(language)) == "-1") FAIL_CHECK((id + " " + NameOf(language)));
    }
}

TEST_CASE("a row is one record for everybody") {
    const TestWorld world;
    const auto row = CSV::DRCheckPoint::getline(100101);
    CHECK(row->CheckPointId == 100101);
    CHECK(CSV::DRCheckPoint::getline("100101") == row);
    CSV::DRCheckPoint::NewInstance();
    // After NewInstance the rows are new records, but one already held stays readable.
    CHECK(CSV::DRCheckPoint::getline(100101) != row);
    CHECK(row->IsSave);

    const auto missing = CSV::DRScene::getline(999);
    CHECK(missing->Id == -1);
    CHECK(missing->AssetName == "-1");
    CHECK(missing->BaseGravity == -1);
    CHECK(CSV::DRFlashback::getline(1)->ToPos == Vector3());
}

} // namespace game
