/*
 * Cuts table texts into rows and finds cells by row id or row index and by column name. Load
 * fetches a text, ReadContent cuts it up, and RefreshDataDic then indexes the rows by id. Cells
 * are views into the texts that m_Texts keeps, so a text must neither change nor go while its rows
 * are in use. Contents loaded one after another add up. Lookups by id go through ListText, where
 * an unknown id or column, an empty cell and "-1" all become empty text.
 */
#include "game/frame/tables/CSVReader.h"

#include <fmt/format.h>

#include <algorithm>
#include <span>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "game/frame/tables/DataTablesManager.h"

namespace game {

using namespace Util;

static constexpr char kDisconnect = '#';
static constexpr std::string_view kMissing = "-1";

// Rows point to this object and the views point into its text, so it has to stay in place. m_Texts
// holds it by pointer and can grow without moving it.
struct CSVReader::TableText {
    std::string text; // with the escapes in place
    std::vector<std::string_view> columns;
    std::vector<std::string_view> cells; // of all rows
};

// A row may have fewer cells than there are columns. The smaller count keeps the index within this
// row's own cells, and a column beyond them reads as empty.
std::string_view CSVReader::Row::operator[](std::string_view typeName) const {
    // Of two columns of one name the later cell counts.
    for (size_t i = std::min(m_Count, m_Text->columns.size()); i-- > 0;)
        if (m_Text->columns[i] == typeName) return m_Text->cells[m_First + i];
    return {};
}

// Reading

CSVReader::CSVReader(std::string fileName) { Load(std::move(fileName)); }
CSVReader::CSVReader(std::string fileName, std::string content) {
    LoadContent(std::move(fileName), std::move(content));
}
CSVReader::~CSVReader() = default;

void CSVReader::Load(std::string fileName) {
    std::string content = DataTablesManager::Load(fileName);
    LoadContent(std::move(fileName), std::move(content));
}

void CSVReader::LoadContent(std::string filename, std::string content) {
    m_fileName = std::move(filename);
    ReadContent(std::move(content));
    RefreshDataDic();
}

// Cuts off the first line. CR LF and LF CR are one line end, like each of them alone.
static std::span<char> TakeLine(std::span<char>& rest) {
    const auto isEnd = [](char c) { return c == '\n' || c == '\r'; };
    const size_t length = size_t(std::ranges::find_if(rest, isEnd) - rest.begin());
    const std::span<char> line = rest.first(length);
    rest = rest.subspan(length);
    // CR LF is taken off as one, but two LF stay two line ends, so that an empty line still counts
    // in the numbering of ReadContent.
    const bool isPair = rest.size() > 1 && isEnd(rest[1]) && rest[0] != rest[1];
    rest = rest.subspan(std::min<size_t>(rest.size(), isPair ? 2 : 1));
    return line;
}

// Cuts the line at "#" and puts the escaped characters in their places.
static void AddCells(std::span<char> line, std::vector<std::string_view>& cells) {
    const char* begin = line.data();
    for (char& c : line) {
        if (c == kDisconnect) {
            cells.emplace_back(begin, &c - begin);
            begin = &c + 1;
        } else if (c == '~') {
            c = '\n';
        } else if (c == '$') {
            c = '#';
        }
    }
    cells.emplace_back(begin, line.data() + line.size() - begin);
}

void CSVReader::ReadContent(std::string txt) {
    constexpr int kNames = 2, kFirstRow = 5; // lines
    TableText& table = *m_Texts.emplace_back(std::make_unique<TableText>());
    // The text moves to its final place before any view into it is made; views taken earlier could
    // be left dangling.
    table.text = std::move(txt);
    std::span<char> rest = table.text;
    for (int number = 1; !rest.empty(); ++number) {
        const std::span<char> line = TakeLine(rest);
        if (number == kNames)
            StringTool::ForEachPiece({line.data(), line.size()}, kDisconnect,
                                     [&](std::string_view name) { table.columns.push_back(name); });
        if (number < kFirstRow || table.columns.empty() || line.empty() || line[0] == kDisconnect) continue;
        // The row keeps an index and not a pointer, because the cells move when their vector
        // grows.
        const size_t first = table.cells.size();
        AddCells(line, table.cells);
        m_dataList.push_back(Row(table, first, table.cells.size() - first));
    }
    if (!table.columns.empty()) m_keys = table.columns;
}

void CSVReader::RefreshDataDic() {
    m_datadic.clear();
    m_Places.clear();
    m_Places.reserve(m_dataList.size());
    for (const Row& row : m_dataList) {
        // The ids are in the first column of the names read last. Rows of earlier contents need a
        // column of that name too, or their ids read as empty.
        const std::string_view id = row[m_keys[0]];
        // For the ids 7, 8, 7 the places are 0 and 1. The second 7 is reported and cannot be found
        // by id, though it stays in m_dataList.
        if (m_Places.emplace(id, m_datadic.size()).second)
            m_datadic.emplace_back(id, row);
        else
            Report(id, m_keys[0], "  have added");
    }
}

void CSVReader::Report(std::string_view id, std::string_view typeName, std::string_view fault) const {
    Log::Warning(fmt::format("{} {} {}{}", m_fileName, typeName, id, fault));
}

// Looking up

const CSVReader::Row* CSVReader::Find(std::string_view id) const {
    const auto place = m_Places.find(id);
    // The pointer holds until the next load, which rebuilds m_datadic.
    return place == m_Places.end() ? nullptr : &m_datadic[place->second].second;
}

std::string_view CSVReader::get(int dataIdx, std::string_view typeName) const {
    return dataIdx >= 0 && dataIdx < num() ? m_dataList[size_t(dataIdx)][typeName] : std::string_view();
}
int CSVReader::getInt(int dataIdx, std::string_view typeName) const {
    // Here -1 stands for a bad index, a missing cell and a text that is no number; none of them is
    // reported.
    return ParseInt(get(dataIdx, typeName)).value_or(-1);
}
float CSVReader::getFloat(int dataIdx, std::string_view typeName) const {
    return StringTool::toFloat(get(dataIdx, typeName));
}

std::string_view CSVReader::getById(std::string_view id, std::string_view typeName) const {
    const std::string_view text = ListText(id, typeName);
    // Puts "-1" back in for whatever ListText found empty, so callers have one text to test for.
    return text.empty() ? kMissing : text;
}
std::string_view CSVReader::ListText(std::string_view id, std::string_view typeName) const {
    const Row* row = Find(id);
    const std::string_view text = row ? (*row)[typeName] : std::string_view();
    return text == kMissing ? std::string_view() : text;
}

std::string CSVReader::getstringById(std::string_view id, std::string_view typeName) const {
    return std::string(getById(id, typeName));
}
std::string CSVReader::getMultiLanById(std::string_view id, std::string_view typeName) const {
    return getstringById(id, typeName);
}
int CSVReader::getintById(std::string_view id, std::string_view typeName) const {
    const std::string_view text = getById(id, typeName);
    // "-1" is itself a whole number, so a missing cell gives -1 without a report.
    if (const std::optional<int> number = ParseInt(text)) return *number;
    Report(id, typeName, fmt::format(": \"{}\" is no whole number", text));
    return StringTool::toInt(text);
}
float CSVReader::getfloatById(std::string_view id, std::string_view typeName) const {
    return StringTool::toFloat(getById(id, typeName));
}
bool CSVReader::getboolById(std::string_view id, std::string_view typeName) const {
    // A missing cell gives -1 and so counts as false, like 0 or 2.
    return getintById(id, typeName) == 1;
}

// Zero for a missing cell, and for one with too few numbers, which is reported.
template <class Read>
auto CSVReader::Numbers(std::string_view id, std::string_view typeName, Read read) const {
    using Result = decltype(read(std::string_view(), StringTool::Split1));
    // ListText and not getById: the "-1" of a missing cell would reach the reader as a single
    // number and be reported as a fault.
    const std::string_view text = ListText(id, typeName);
    try {
        return text.empty() ? Result() : read(text, StringTool::Split1);
    } catch (const Error& error) {
        Report(id, typeName, std::string(": ") + error.what());
        return Result();
    }
}
Vector2 CSVReader::getVector2ById(std::string_view id, std::string_view typeName) const {
    return Numbers(id, typeName, StringTool::toVector2);
}
Vector3 CSVReader::getVector3ById(std::string_view id, std::string_view typeName) const {
    return Numbers(id, typeName, StringTool::toVector3);
}
Vector4 CSVReader::getVector4ById(std::string_view id, std::string_view typeName) const {
    return Numbers(id, typeName, StringTool::toVector4);
}
Colour CSVReader::getColorById(std::string_view id, std::string_view typeName) const {
    return Numbers(id, typeName, StringTool::toColor);
}

std::vector<std::string> CSVReader::getArrayById(std::string_view id, std::string_view typeName) const {
    // A missing cell is split as empty text, so "-1" does not turn up as an element.
    return StringTool::toSplit(ListText(id, typeName), StringTool::Split1);
}

std::chrono::local_seconds CSVReader::getDateTimeById(std::string_view id, std::string_view typeName) const {
    using namespace std::chrono;
    const std::vector<int> parts = StringTool::toIntArr(ListText(id, typeName), StringTool::Split1);
    // The parts are year, month, day and perhaps an hour: 2024, 2, 29, 8 is 8:00 on 29 February
    // 2024. With 2023 the day does not exist, and the cell is reported like one with an hour of
    // 24.
    if (parts.size() == 3 || parts.size() == 4) {
        const year_month_day day{year(parts[0]), month(unsigned(parts[1])),
                                 std::chrono::day(unsigned(parts[2]))};
        const int hour = parts.size() == 4 ? parts[3] : 0;
        if (day.ok() && hour >= 0 && hour < 24) return local_days(day) + hours(hour);
    }
    Report(id, typeName, " 配置错误!!!");
    // The first day of year 1 tells callers that there was no usable date.
    return local_days(year(1) / 1 / 1);
}

} // namespace game
