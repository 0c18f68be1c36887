/*
 * Gives enums their names at run time without a table written by hand. For each number in a range,
 * or each bit, EnumeratorText is instantiated and cuts the name out of the compiler's own text of
 * that function; AddEnumerators and AddFlags collect the hits in an EnumNames. ENUM_NAMES and
 * FLAG_NAMES wrap this in a specialization of NamesOf, which builds its table on the first call
 * and keeps it. They also look one number or bit past the end and stop the build if a name other
 * than "Count" is found there.
 */
#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Names of enumerators, read from the declaration itself: ENUM_NAMES(SaveMgr::SaveKey, 0, 34); in the .cpp.
namespace engine {

struct EnumNames {
    // Find by number relies on this order, so whoever fills the table must add the numbers from
    // low to high.
    std::vector<std::pair<long long, std::string>> values; // ascending
    // Set when values may be combined: content may then give a list of names, and the writer
    // splits a value into its bits.
    bool flags = false;

    const std::string* Find(long long value) const;
    const long long* Find(std::string_view name) const;
    std::string Text(long long value) const; // a number without a name prints as digits
};

// Only declared here: an enum without ENUM_NAMES or FLAG_NAMES compiles but does not link. The
// table is a static, so pointers from Find stay valid while the program runs.
template <class E>
requires std::is_enum_v<E>
const EnumNames& NamesOf(); // defined by ENUM_NAMES

template <class E>
std::string NameOf(E value) {
    return NamesOf<E>().Text((long long)value);
}
// Empty when no enumerator has exactly this name.
template <class E>
std::optional<E> ValueOf(std::string_view name) {
    const long long* value = NamesOf<E>().Find(name);
    return value ? std::optional<E>(E(*value)) : std::nullopt;
}
// In ascending order, without the gaps. For flags these are the single bits and a named zero, not
// their combinations.
template <class E>
std::vector<E> AllOf() {
    std::vector<E> all;
    for (const auto& [value, name] : NamesOf<E>().values) all.push_back(E(value));
    return all;
}

namespace detail {

// The compiler's text of this function ends with "[with E = ...; E V = A::B; ...]" or "V = (A)7" without a
// name. Each call is a constant expression of its own: compilers limit the steps of one.
template <class E, E V>
consteval std::string_view EnumeratorText() {
    std::string_view text = __PRETTY_FUNCTION__;
    // "[with E = A::B; E V = A::B::Text; ...]" becomes "A::B::Text; ...]", then "A::B::Text", then
    // "Text". A number without a name, "(A::B)7", ends as "B)7", and the bracket gives it away.
    // Where no ":" stands, rfind returns npos, and npos + 1 is 0, so the whole text is kept.
    text = text.substr(text.find("V = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    text = text.substr(text.rfind(':') + 1);
    return text.find(')') == text.npos ? text : "";
}
template <class E, long long First, size_t... I>
void AddEnumerators(EnumNames& names, std::index_sequence<I...>) {
    // The views point into the function texts, which have static storage, so they outlive this
    // call. With First = -1, index 0 stands for the number -1.
    const std::array<std::string_view, sizeof...(I)> texts{EnumeratorText<E, E(First + (long long)I)>()...};
    // Gaps have empty texts and are left out. Each number is visited once, so two enumerators of
    // equal value give one entry.
    for (size_t i = 0; i < texts.size(); ++i)
        if (!texts[i].empty()) names.values.emplace_back(First + (long long)i, texts[i]);
}
// A last enumerator that counts the others needs no name.
constexpr bool IsNone(std::string_view enumerator) { return enumerator.empty() || enumerator == "Count"; }

template <class E, size_t... I>
void AddFlags(EnumNames& names, std::index_sequence<I...>) {
    // Only single bits are asked for: lastBit 2 gives 1, 2 and 4. An enumerator for 3 is not found
    // and gets no entry.
    const std::array<std::string_view, sizeof...(I)> texts{EnumeratorText<E, E(1ll << I)>()...};
    // Zero is no bit and needs its own look; it goes in first to keep the numbers ascending.
    if (constexpr std::string_view none = EnumeratorText<E, E(0)>(); !none.empty())
        names.values.emplace_back(0, none);
    for (size_t i = 0; i < texts.size(); ++i)
        if (!texts[i].empty()) names.values.emplace_back(1ll << i, texts[i]);
    names.flags = true;
}

} // namespace detail
} // namespace engine

// At the global namespace's level of the .cpp.
#define ENUM_NAMES(Enum, first, last)                                                                        \
    template <>                                                                                              \
    const ::engine::EnumNames& ::engine::NamesOf<Enum>() {                                                   \
        static const ::engine::EnumNames names = [] {                                                        \
            ::engine::EnumNames all;                                                                         \
            ::engine::detail::AddEnumerators<Enum, first>(all,                                               \
                                                          std::make_index_sequence<(last) - (first) + 1>()); \
            return all;                                                                                      \
        }();                                                                                                 \
        return names;                                                                                        \
    }                                                                                                        \
    static_assert(::engine::detail::IsNone(::engine::detail::EnumeratorText<Enum, Enum((last) + 1)>()),      \
                  "an enumerator lies beyond the last number of ENUM_NAMES")

// For flags 1, 2, 4, ... up to 1 << lastBit; content gives a list of names.
#define FLAG_NAMES(Enum, lastBit)                                                                         \
    template <>                                                                                           \
    const ::engine::EnumNames& ::engine::NamesOf<Enum>() {                                                \
        static const ::engine::EnumNames names = [] {                                                     \
            ::engine::EnumNames all;                                                                      \
            ::engine::detail::AddFlags<Enum>(all, std::make_index_sequence<(lastBit) + 1>());             \
            return all;                                                                                   \
        }();                                                                                              \
        return names;                                                                                     \
    }                                                                                                     \
    static_assert(                                                                                        \
        ::engine::detail::IsNone(::engine::detail::EnumeratorText<Enum, Enum(1ll << ((lastBit) + 1))>()), \
        "a flag lies beyond the last bit of FLAG_NAMES")
