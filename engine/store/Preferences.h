#pragma once

#include "engine/store/Saves.h"

namespace engine {

// What the player set once for this device, such as key maps. Values as in Saves.
class Preferences {
public:
    template <class T>
    static void Set(std::string_view key, const T& value) {
        Saves::Set(kFile, key, value);
    }
    template <class T>
    static auto Get(std::string_view key, const T& fallback) {
        return Saves::Get(kFile, key, fallback);
    }
    static bool Has(std::string_view key) { return Saves::Has(kFile, key); }
    static void Delete(std::string_view key) { Saves::Delete(kFile, key); }
    // Deletes the keys that begin with this. There is no way to clear all: others keep theirs here too.
    static void Clear(std::string_view prefix);

private:
    static constexpr std::string_view kFile = "Preferences";
};

} // namespace engine
