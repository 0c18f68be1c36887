/*
 * Hands out one shared reader per table name and checks at the start that the tables fit their row
 * classes. GetCsvData reads a text on the first request and answers from the cache until Clear.
 * Init fills that cache first, then builds a record of each class to learn which columns are
 * absent.
 */
#include "game/frame/tables/DataTablesManager.h"

#include <map>

#include "engine/base/Error.h"
#include "engine/resource/Resources.h"
#include "engine/resource/TextAsset.h"
#include "engine/run/Run.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"

namespace game {

static constexpr std::string_view kPath = "DataTables/";

static auto& Cache() {
    struct Readers {
        std::map<std::string, std::shared_ptr<const CSVReader>, std::less<>> byName;
    };
    return OfRun<Readers>().byName;
}

template <class Table>
static void RequireColumns() {
    // Building a record runs all its Column calls, so a single one, whatever its id, gathers every
    // absent column.
    const std::string missing = Table::getline("")->MissingColumns();
    if (!missing.empty())
        throw Error(std::string(kPath) + ShortTypeName<Table>() + " lacks the columns" + missing);
}
template <class... Tables>
static void RequireAllColumns() {
    (RequireColumns<Tables>(), ...);
}

void DataTablesManager::Init() {
    std::string damaged;
    for (const std::string_view name : DataTableAllName::DataTableNames)
        if (GetCsvData(name)->keynum() == 0) damaged += " " + std::string(kPath) + std::string(name);
    // Comes before the column check, which would otherwise list every column of a table that has
    // no names at all.
    if (!damaged.empty()) throw Error("missing, or without a line of column names:" + damaged);
    using namespace CSV;
    RequireAllColumns<DRAchievements, DRAmbient, DRCharacter, DRCheckPoint, DRCredits, DRCyrillic,
                      DRDocuments, DREntity, DRFilters, DRFlashback, DRHardware, DRLatin, DROrient,
                      DRPlanetPos, DRPuzzle1, DRScene>();
}

std::shared_ptr<const CSVReader> DataTablesManager::GetCsvData(std::string_view csvfile) {
    const auto known = Cache().find(csvfile);
    if (known != Cache().end()) return known->second;
    const std::string name(csvfile);
    // The right side is evaluated first, so a throw while reading leaves no null entry. An empty
    // table is cached too.
    return Cache()[name] = std::make_shared<CSVReader>(name, Load(name));
}

std::string DataTablesManager::Load(std::string_view file) {
    const Ref<TextAsset> text = Resources::Load<TextAsset>(std::string(kPath) + std::string(file));
    return text ? text->Text() : std::string();
}

void DataTablesManager::Clear() { Cache().clear(); }

} // namespace game
