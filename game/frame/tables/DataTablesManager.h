#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/foundation/Names.h"

namespace game {

class CSVReader;

// Each is a text "DataTables/<name>" and has a class of its rows, CSV::<name>.
struct DataTableAllName {
    static constexpr std::string_view DataTableNames[] = {
        "DRAchievements", "DRAmbient",   "DRCharacter", "DRCheckPoint", "DRCredits",  "DRCyrillic",
        "DRDocuments",    "DREntity",    "DRFilters",   "DRFlashback",  "DRHardware", "DRLatin",
        "DROrient",       "DRPlanetPos", "DRPuzzle1",   "DRScene"};
};

// Reads each table once in a run.
class DataTablesManager {
public:
    // All of them, at the start. Throws Error that names those that are missing or lack a column.
    static void Init();

    static std::shared_ptr<const CSVReader> GetCsvData(std::string_view csvfile); // empty table when missing
    static std::string Load(std::string_view file); // the text; empty when missing
    static void Clear();                            // who has a reader keeps it
};

} // namespace game
