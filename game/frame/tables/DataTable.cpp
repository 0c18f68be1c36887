/*
 * Turns cells into the fields of a record: Column checks the name against the table and returns a
 * Cell, whose conversion to the field's type then picks the reader's getter.
 */
#include "game/frame/tables/DataTable.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTablesManager.h"

namespace game::CSV {

// A reader made anew stays out of the manager's cache, so other callers keep the shared one.
std::shared_ptr<const CSVReader> ReadTable(const std::string& name, bool anew) {
    return anew ? std::make_shared<const CSVReader>(name) : DataTablesManager::GetCsvData(name);
}

bool Record::IsMissing() const { return !m_Table->Find(m_Id); }

Record::Cell Record::Column(const char* name) const {
    const auto& columns = m_Table->Keys();
    if (std::ranges::find(columns, name) != columns.end()) return {*this, name};
    m_MissingColumns += std::string(" ") + name;
    // A table with no column names gives no warning per field; Init names it as a whole.
    if (!columns.empty()) Log::Once(LogKind::Warning, m_Table->FileName() + " has no column " + name);
    return {*this, name};
}

#define CELL(Type, getter) \
    Record::Cell::operator Type() const { return m_Record.m_Table->getter(m_Record.m_Id, m_Column); }
CELL(int, getintById)
CELL(float, getfloatById)
CELL(bool, getboolById)
CELL(std::string, getstringById)
CELL(Vector3, getVector3ById)
CELL(ArrayInt, getArrayIntById)
#undef CELL

} // namespace game::CSV
