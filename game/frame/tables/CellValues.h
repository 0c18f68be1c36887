#pragma once

#include <variant>

#include "game/foundation/text/ValueTables.h"

// What a cell with several values is read as. A look-up outside gives -1, or "-1".
namespace game::CSV {

// Lists of numbers are handed out as copies, those of texts as they are held.
template <class List>
struct NumberTable : Util::ValueTable<List> {
    using Util::ValueTable<List>::ValueTable;
    List toList() const { return *this->vs; }
};
using ArrayInt = NumberTable<std::vector<int>>;
using ArrayFloat = NumberTable<std::vector<float>>;
using MatrixInt = NumberTable<Util::StringTool::Matrix<int>>;
using MatrixFloat = NumberTable<Util::StringTool::Matrix<float>>;
using SpaceInt = NumberTable<Util::StringTool::Space<int>>;
using SpaceFloat = NumberTable<Util::StringTool::Space<float>>;
using Util::ArrayString, Util::MatrixString, Util::SpaceString;
using Util::DicIntInt, Util::DicIntFloat, Util::DicIntString;

// "5;2.5;go": each item is of the kind that it looks like.
class Agility {
public:
    Agility() = default;
    explicit Agility(std::string_view text);

    // The no-value answer also where an item of another kind stands.
    int GetInt(int id) const { return Get<int>(id); }
    float GetFloat(int id) const { return Get<float>(id); }
    const std::string& GetString(int id) const { return Get<std::string>(id); }
    // The same; the second argument only tells the kind.
    int operator()(int id, int) const { return GetInt(id); }
    float operator()(int id, float) const { return GetFloat(id); }
    const std::string& operator()(int id, std::string_view) const { return GetString(id); }

private:
    template <class T>
    const T& Get(int id) const {
        const bool isInside = id >= 0 && id < int(m_Items.size());
        const T* item = isInside ? std::get_if<T>(&m_Items[size_t(id)]) : nullptr;
        return item ? *item : Util::detail::NoValue<T>();
    }

    std::vector<std::variant<int, float, std::string>> m_Items;
};

} // namespace game::CSV
