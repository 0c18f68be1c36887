/*
 * Compares CSVReader on all tables with a bare split of the same texts into cells, so that the
 * limit does not depend on how much data there is. All texts are loaded before the clock runs, and
 * the largest is first enlarged to 20,000 rows.
 */
#include <algorithm>
#include <sstream>
#include <vector>

#include "bench/Bench.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTablesManager.h"

namespace game {

// A table with its rows again and again, each time under new ids.
static std::string Enlarge(const std::string& table, int rowCount) {
    std::istringstream lines(table);
    std::string text;
    std::vector<std::string> rows;
    // The first four lines are the head and stay as they are. At least one row has to follow them,
    // as the modulo below divides by the number of rows.
    for (std::string line; std::getline(lines, line);)
        if (std::ranges::count(text, '\n') < 4)
            text += line + "\n";
        else
            rows.push_back(line);
    // With 300 rows, the first one comes again under 0, 300, 600 and so on.
    for (int i = 0; i < rowCount; ++i) text += std::to_string(i) + rows[size_t(i) % rows.size()] + "\n";
    return text;
}

static size_t CountCells(const std::string& text) {
    std::vector<std::string_view> cells;
    const char* begin = text.data();
    for (const char& c : text) {
        // A cell ends at # or at a line break, so "1#ab" and a line break give two. The views
        // point into the text and copy nothing.
        if (c != '#' && c != '\n') continue;
        cells.emplace_back(begin, &c - begin);
        begin = &c + 1;
    }
    return cells.size();
}

BENCHMARK("tables") {
    std::vector<std::pair<std::string, std::string>> texts;
    for (const std::string_view name : DataTableAllName::DataTableNames)
        texts.emplace_back(name, DataTablesManager::Load(name));
    const auto largest = std::ranges::max_element(texts, {}, [](const auto& t) { return t.second.size(); });
    largest->second = Enlarge(largest->second, 20000);

    size_t cells = 0;
    const double split = bench::Measure("splitting the texts of all tables", [&] {
        for (const auto& [name, text] : texts) cells += CountCells(text);
    });
    const double read = bench::Measure("reading them", [&] {
        for (const auto& [name, text] : texts) cells += size_t(CSVReader(name, text).num());
    });
    bench::Limit("reading / splitting", read / split, 4);
}

} // namespace game
