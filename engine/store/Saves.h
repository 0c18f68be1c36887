#pragma once

#include <string>
#include <string_view>
#include <variant>

namespace engine {

// Values under text keys in named files. A value can be a bool, an int, a float, a text or an enumerator.
// Each write goes to the disk at once, one after another, while the game goes on. One that failed is tried
// again with the next write of any file, and at the run's end.
class Saves {
public:
    using Value = std::variant<bool, int, float, std::string>;

    template <class T>
    static void Set(std::string_view file, std::string_view key, const T& value) {
        Write(file, key, Pack(value));
    }
    static void Set(std::string_view file, std::string_view key, const char* value) {
        Write(file, key, std::string(value));
    }
    // The fallback when the file has no such key, or a value of another type under it.
    template <class T>
    static T Get(std::string_view file, std::string_view key, const T& fallback) {
        const Value* value = Find(file, key);
        const auto* found = value ? std::get_if<decltype(Pack(fallback))>(value) : nullptr;
        return found ? T(*found) : fallback;
    }
    static std::string Get(std::string_view file, std::string_view key, const char* fallback) {
        return Get(file, key, std::string(fallback));
    }
    static bool Has(std::string_view file, std::string_view key) { return Find(file, key) != nullptr; }
    static void Delete(std::string_view file, std::string_view key);
    static void DeleteFile(std::string_view file);

    // For whoever tells the player. Lost: a damaged file was put aside in this run. Unwritten: the last write
    // failed.
    enum class Trouble { None, Lost, Unwritten };
    static Trouble WorstTrouble();
    static void AwaitDisk(); // until all writes so far have ended, well or not

    // For tests: from now to the end of the run nothing is read from the disk or written to it.
    static void StayInMemory();

private:
    friend class Preferences;

    template <class T>
    static auto Pack(const T& value) {
        if constexpr (std::is_enum_v<T>)
            return int(value);
        else {
            static_assert(std::is_constructible_v<Value, std::in_place_type_t<T>, T>,
                          "saves hold bool, int, float, text and enumerators");
            return value;
        }
    }
    static const Value* Find(std::string_view file, std::string_view key);
    static void Write(std::string_view file, std::string_view key, Value value);
    static void DeletePrefix(std::string_view file, std::string_view prefix);
};

} // namespace engine
