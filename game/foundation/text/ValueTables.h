/*
 * Turns delimited text into nested vectors and maps and back, and wraps the results for look-ups
 * by index or key. Reading is recursive: a vector level splits at its own separator and hands the
 * pieces to the level below, until single elements are converted. The functions in StringTool take
 * their separators from the caller, while ValueTable and ValueMap use fixed ones. Both wrappers
 * hold their collection through a shared pointer, and a look-up that finds nothing returns a
 * reference to one constant per element type.
 */
#pragma once

#include <memory>

#include "engine/base/Error.h"
#include "game/foundation/containers/Mdic.h"
#include "game/foundation/text/StringTool.h"

// Collections in one text: lists "3;5;8", maps "1;10|2;20", matrices "1;2|3;4", spaces (lists of matrices)
// "1;2|3/4". Elements are read as StringTool reads them. The separators go from the outermost to the
// innermost.
namespace game::Util {

namespace detail {

// Ends the recursion at a single element. The ignored pointer gives it the same signature as the
// vector form, so that a level can call the next one without knowing which of the two it is.
template <class T>
struct Nested {
    static T Read(std::string_view text, const char*) {
        if constexpr (std::is_same_v<T, int>)
            return StringTool::toInt(text);
        else if constexpr (std::is_same_v<T, float>)
            return StringTool::toFloat(text);
        else
            return T(text);
    }
    static std::string Write(const T& value, const char*) { return StringTool::TextOf(value); }
};

template <class T>
struct Nested<std::vector<T>> {
    // Splits at the first separator and passes the rest down, so there must be a character for
    // each vector level; the number is not checked. With '|' and ';', "1;2|3;4" becomes "1;2" and
    // "3;4", then {{1, 2}, {3, 4}}.
    static std::vector<T> Read(std::string_view text, const char* separators) {
        std::vector<T> list;
        StringTool::ForEachPiece(text, *separators, [&](std::string_view piece) {
            list.push_back(Nested<T>::Read(piece, separators + 1));
        });
        return list;
    }
    static std::string Write(const std::vector<T>& list, const char* separators) {
        std::vector<std::string> parts;
        for (const T& part : list) parts.push_back(Nested<T>::Write(part, separators + 1));
        return StringTool::toStringArray(parts, *separators);
    }
};

// Throws for a key that comes twice, and for an entry without a value unless such entries are skipped.
template <class K, class V>
Mdic<K, V> ReadMap(std::string_view text, char split1, char split2, bool onlyPairs = false) {
    Mdic<K, V> map;
    StringTool::ForEachPiece(text, split1, [&](std::string_view entry) {
        const std::vector<std::string> parts = StringTool::toSplit(entry, split2);
        // Has to come before the throw: a map of pairs only skips "1" and "1;2;3" alike, while the
        // others throw for the first and read the second as 1 and 2, ignoring the 3.
        if (onlyPairs && parts.size() != 2) return;
        if (parts.size() < 2) throw Error("\"" + std::string(entry) + "\" has no value");
        // Duplicates are found by the converted key, not by its text. Null separators will do only
        // for single elements; a vector type would read through the pointer.
        const K key = Nested<K>::Read(parts[0], nullptr);
        if (map.Has(key)) throw Error("the key " + parts[0] + " comes twice");
        map.Set(key, Nested<V>::Read(parts[1], nullptr));
    });
    return map;
}

template <class T>
const T& NoValue() {
    // Static, so that look-ups can return a reference to it that outlives the table. A stored -1
    // looks the same to the caller as a missing value.
    static const T none = Nested<T>::Read("-1", nullptr);
    return none;
}

} // namespace detail

namespace StringTool {

template <class T>
using Matrix = std::vector<std::vector<T>>;
template <class T>
using Space = std::vector<Matrix<T>>;

// The array is a temporary that lives until the return expression has been evaluated. That is long
// enough, as Read needs the pointer only while it runs.
#define READERS(T, name)                                                                          \
    inline Matrix<T> to##name##MatrixList(std::string_view s, char row, char pos) {               \
        return detail::Nested<Matrix<T>>::Read(s, std::array{row, pos}.data());                   \
    }                                                                                             \
    inline Space<T> to##name##SpaceList(std::string_view s, char axis1, char axis2, char axis3) { \
        return detail::Nested<Space<T>>::Read(s, std::array{axis1, axis2, axis3}.data());         \
    }
READERS(int, Int)
READERS(float, Float)
READERS(std::string, String)
#undef READERS

#define MAP_READER(K, V, name, onlyPairs)                                          \
    inline Mdic<K, V> toDict##name(std::string_view s, char split1, char split2) { \
        return detail::ReadMap<K, V>(s, split1, split2, onlyPairs);                \
    }
MAP_READER(int, int, IntInt, false)
MAP_READER(int, float, IntFloat, false)
MAP_READER(int, std::string, IntString, false)
MAP_READER(std::string, int, StringInt, false)
MAP_READER(std::string, float, StringFloat, false)
MAP_READER(std::string, std::string, StringString, true)
#undef MAP_READER

template <class T1, class T2>
std::string toStringDic(const Mdic<T1, T2>& dic, char row, char pos) {
    std::vector<std::string> entries;
    dic.Visit([&](const T1& key, const T2& value) { entries.push_back(TextOf(key) + pos + TextOf(value)); });
    return toStringArray(entries, row);
}
template <class T>
std::string toStringMatrix(const Matrix<T>& list, char row, char pos) {
    return detail::Nested<Matrix<T>>::Write(list, std::array{row, pos}.data());
}
template <class T>
std::string toStringSpace(const Space<T>& list, char axis1, char axis2, char axis3) {
    return detail::Nested<Space<T>>::Write(list, std::array{axis1, axis2, axis3}.data());
}

} // namespace StringTool

// What a cell of a data table holds. A look-up outside gives -1, or "-1". Copies share the collection.
template <class List>
class ValueTable {
    template <class T>
    struct Depth {
        static constexpr int kLevels = 0;
        using Element = T;
    };
    // Counts the nested vectors at compile time and finds what is innermost: a vector of vectors
    // of int has 2 levels and the element int.
    template <class T>
    struct Depth<std::vector<T>> {
        static constexpr int kLevels = Depth<T>::kLevels + 1;
        using Element = typename Depth<T>::Element;
    };
    using Element = typename Depth<List>::Element;

public:
    ValueTable() : vs(std::make_shared<List>()) {}
    // The index picks the tail of "/|;" that has one separator for each level: ";" for a list (3 -
    // 1 = 2), "|;" for a matrix, all three for a space. More than 3 levels would need a longer
    // text here.
    explicit ValueTable(std::string_view text)
        : vs(std::make_shared<List>(detail::Nested<List>::Read(text, &"/|;"[3 - Depth<List>::kLevels]))) {}

    int Count() const { return int(vs->size()); } // of the outermost level
    // Gives out the shared collection itself, even from a const table. A change made through it
    // shows in all copies and can invalidate references that a look-up returned earlier.
    List& toList() const { return *vs; }
    // As many indexes as the table has levels: matrix(row, pos), space(group, row, pos).
    template <class... Index>
    const Element& operator()(Index... index) const {
        // With too few indexes the result would be a row instead of an element, so a wrong number
        // of them does not compile.
        static_assert(sizeof...(index) == Depth<List>::kLevels);
        return Find(*vs, index...);
    }
    // Compiles only for tables of one level, but does no harm in the others, since a template's
    // member is instantiated only when it is used.
    const Element& operator[](int index) const { return (*this)(index); }

    std::shared_ptr<List> vs;

private:
    template <class T, class... Rest>
    static const Element& Find(const std::vector<T>& list, int index, Rest... rest) {
        // Each level checks its own size, so rows may differ in length: in "1;2|3", (0, 1) gives 2
        // and (1, 1) gives -1.
        if (index < 0 || index >= int(list.size())) return detail::NoValue<Element>();
        if constexpr (sizeof...(rest) == 0)
            return list[size_t(index)];
        else
            return Find(list[size_t(index)], rest...);
    }
};
using ArrayInt = ValueTable<std::vector<int>>;
using ArrayFloat = ValueTable<std::vector<float>>;
using ArrayString = ValueTable<std::vector<std::string>>;
using MatrixInt = ValueTable<StringTool::Matrix<int>>;
using MatrixFloat = ValueTable<StringTool::Matrix<float>>;
using MatrixString = ValueTable<StringTool::Matrix<std::string>>;
using SpaceInt = ValueTable<StringTool::Space<int>>;
using SpaceFloat = ValueTable<StringTool::Space<float>>;
using SpaceString = ValueTable<StringTool::Space<std::string>>;

template <class K, class V>
class ValueMap {
public:
    ValueMap() : vs(std::make_shared<Mdic<K, V>>()) {}
    // Keys of type string make ReadMap skip whatever is not a pair; with int keys an entry without
    // a value throws out of this constructor.
    explicit ValueMap(std::string_view text)
        : vs(std::make_shared<Mdic<K, V>>(
              detail::ReadMap<K, V>(text, '|', ';', std::is_same_v<K, std::string>))) {}

    int Count() const { return vs->Count(); }
    Mdic<K, V>& toDic() const { return *vs; }
    const V& operator[](const K& key) const {
        // A missing key is not inserted, so reading leaves the shared map as it was.
        const V* found = vs->Find(key);
        return found ? *found : detail::NoValue<V>();
    }

    std::shared_ptr<Mdic<K, V>> vs;
};
using DicIntInt = ValueMap<int, int>;
using DicIntFloat = ValueMap<int, float>;
using DicIntString = ValueMap<int, std::string>;
using DicStringString = ValueMap<std::string, std::string>;

// Parameters for a scripted action, by position.
struct BagData {
    std::vector<bool> b;
    std::vector<int> i;
    std::vector<float> f;
    std::vector<std::string> s;
};

} // namespace game::Util
