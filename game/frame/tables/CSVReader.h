#pragma once

#include <chrono>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Colour.h"
#include "game/frame/tables/CellValues.h"

namespace game {

// A data table: a text whose cells stand between "#". Line 2 names the columns, rows begin in line 5, and the
// other lines are free. In a cell "~" stands for a line feed and "$" for "#". A row's first cell is its id;
// without one it is no row, and of two rows with one id the first answers.
class CSVReader {
    struct TableText;

public:
    class Row {
    public:
        // Empty when the row ends before that column, or there is none.
        std::string_view operator[](std::string_view typeName) const;

    private:
        friend class CSVReader;
        Row(const TableText& text, size_t first, size_t count)
            : m_Text(&text), m_First(first), m_Count(count) {}
        const TableText* m_Text;
        size_t m_First, m_Count; // its cells
    };

    explicit CSVReader(std::string fileName); // reads "DataTables/" + fileName
    CSVReader(std::string fileName, std::string content);
    ~CSVReader();

    // Both add to the rows that are there.
    void Load(std::string fileName);
    void LoadContent(std::string filename, std::string content);

    const std::string& FileName() const { return m_fileName; }
    const std::vector<std::string_view>& Keys() const { return m_keys; } // the columns' names
    const std::vector<Row>& DataList() const { return m_dataList; }
    // Each id with its row, in the order of the file.
    const std::vector<std::pair<std::string_view, Row>>& Datadic() const { return m_datadic; }
    const Row* Find(std::string_view id) const; // null when there is none

    // By position in DataList; texts are empty and numbers -1 when nothing is there.
    int num() const { return int(m_dataList.size()); }
    int keynum() const { return int(m_keys.size()); }
    std::string_view get(int dataIdx, std::string_view typeName) const;
    int getInt(int dataIdx, std::string_view typeName) const;
    float getFloat(int dataIdx, std::string_view typeName) const;

    // By id. "-1" when the cell is missing or empty; what is read from it is then -1, false, zero or empty.
    std::string_view getById(std::string_view id, std::string_view typeName) const;
    std::string getstringById(std::string_view id, std::string_view typeName) const;
    std::string getMultiLanById(std::string_view id, std::string_view typeName) const;
    int getintById(std::string_view id, std::string_view typeName) const;
    float getfloatById(std::string_view id, std::string_view typeName) const;
    bool getboolById(std::string_view id, std::string_view typeName) const; // true for 1 alone
    Vector2 getVector2ById(std::string_view id, std::string_view typeName) const;
    Vector3 getVector3ById(std::string_view id, std::string_view typeName) const;
    Vector4 getVector4ById(std::string_view id, std::string_view typeName) const;
    Colour getColorById(std::string_view id, std::string_view typeName) const;
    std::vector<std::string> getArrayById(std::string_view id, std::string_view typeName) const;
    // "2024;5;6", or "2024;5;6;13" with the hour. What is no date is reported and gives 1 January of year 1.
    std::chrono::local_seconds getDateTimeById(std::string_view id, std::string_view typeName) const;

#define CELL_VALUE(Type)                                                              \
    CSV::Type get##Type##ById(std::string_view id, std::string_view typeName) const { \
        return CSV::Type(ListText(id, typeName));                                     \
    }
    CELL_VALUE(ArrayInt)
    CELL_VALUE(ArrayFloat)
    CELL_VALUE(ArrayString)
    CELL_VALUE(MatrixInt)
    CELL_VALUE(MatrixFloat)
    CELL_VALUE(MatrixString)
    CELL_VALUE(SpaceInt)
    CELL_VALUE(SpaceFloat)
    CELL_VALUE(SpaceString)
    CELL_VALUE(DicIntInt)
    CELL_VALUE(DicIntFloat)
    CELL_VALUE(DicIntString)
    CELL_VALUE(Agility)
#undef CELL_VALUE

private:
    void ReadContent(std::string txt);
    void RefreshDataDic();
    std::string_view ListText(std::string_view id, std::string_view typeName) const; // empty when missing
    void Report(std::string_view id, std::string_view typeName, std::string_view fault) const;
    template <class Read>
    auto Numbers(std::string_view id, std::string_view typeName, Read read) const;

    std::string m_fileName;
    std::vector<std::unique_ptr<TableText>> m_Texts; // rows and names point into them
    std::vector<std::string_view> m_keys;
    std::vector<Row> m_dataList;
    std::vector<std::pair<std::string_view, Row>> m_datadic;
    std::unordered_map<std::string_view, size_t> m_Places; // in m_datadic
};

} // namespace game
