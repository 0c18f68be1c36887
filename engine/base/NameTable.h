#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// Names with fixed numbers from 0 to below "limit", from a content file: { "Walks": 8, ... }, in its order.
// Each name and each number comes once. Damage is logged, and the table is then empty.
using NameTable = std::vector<std::pair<std::string, int>>;
NameTable ReadNameTable(std::string_view path, int limit);

} // namespace engine
