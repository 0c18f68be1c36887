#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/input/InputMapping.h"

namespace engine {

// A key map in the stored preferences, with a line for each action, also for those without a key:
//     Jump\tPositive Space\tPositive W
struct StoredMap {
    std::map<std::string, std::vector<Binding>> actions; // by name

    static std::optional<StoredMap> Load(
        const std::string& key); // empty when there is none; damage is logged
    static void Save(const std::string& key, const KeyMap& map, const std::vector<InputAction>& actions);
};

} // namespace engine
