#pragma once

#include <any>
#include <string>
#include <vector>

#include "game/foundation/Names.h"

namespace game::Util {

// Choices with the names that are shown for them, in order.
template <class T>
class DropdownList : public std::vector<std::pair<std::string, T>> {
public:
    void Add(std::string displayName, T value) {
        this->emplace_back(std::move(displayName), std::move(value));
    }
    explicit operator DropdownList<std::any>() const {
        DropdownList<std::any> all;
        for (const auto& [name, value] : *this) all.Add(name, value);
        return all;
    }
};

} // namespace game::Util
