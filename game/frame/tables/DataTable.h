#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Vector.h"
#include "engine/run/Run.h"
#include "engine/type/TypeName.h"
#include "game/frame/tables/CellValues.h"

namespace game {

class CSVReader;

namespace CSV {

// A row with its cells as values. Each field names its column:
//
//     int BgResId = Column("BgResId");
//
// A missing cell gives -1, false, "-1", zero or an empty list.
class Record {
public:
    Record(std::shared_ptr<const CSVReader> table, std::string id)
        : m_Table(std::move(table)), m_Id(std::move(id)) {}
    bool IsMissing() const;                                                // the table has no such row
    const std::string& MissingColumns() const { return m_MissingColumns; } // each after a space

protected:
    class Cell { // becomes what the field is
    public:
        Cell(const Record& record, const char* column) : m_Record(record), m_Column(column) {}
        operator int() const;
        operator float() const;
        operator bool() const;
        operator std::string() const;
        operator Vector3() const;
        operator ArrayInt() const;

    private:
        const Record& m_Record;
        const char* m_Column;
    };
    Cell Column(const char* name) const; // a table without it is reported

private:
    std::shared_ptr<const CSVReader> m_Table;
    std::string m_Id;
    mutable std::string m_MissingColumns;
};

std::shared_ptr<const CSVReader> ReadTable(const std::string& name, bool anew);

// A table and its rows: struct DRScene : DataTable<DRScene> { struct line : Record { ... }; };
template <class Table>
class DataTable {
public:
    static const CSVReader& Instance() { return *Now().reader; }

    // A std::shared_ptr<const line>, the same one for each request of a row. For an id that the table lacks:
    // a record of missing cells.
    static auto getline(const std::string& id) {
        State& now = Now();
        if (const auto known = now.lines.find(id); known != now.lines.end()) return known->second;
        const auto line = std::make_shared<const typename Table::line>(now.reader, id);
        if (!line->IsMissing()) now.lines.emplace(id, line);
        return line;
    }
    static auto getline(int id) { return getline(std::to_string(id)); }

    // Reads the text again, for this class alone. Who has a record keeps it.
    static const CSVReader& NewInstance() {
        Now() = {ReadTable(ShortTypeName<Table>(), true), {}};
        return Instance();
    }

private:
    struct State {
        std::shared_ptr<const CSVReader> reader = ReadTable(ShortTypeName<Table>(), false);
        std::map<std::string, std::shared_ptr<const typename Table::line>> lines;
    };
    static State& Now() { return OfRun<State>(); }
};

} // namespace CSV
} // namespace game
