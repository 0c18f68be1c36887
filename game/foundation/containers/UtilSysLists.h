#pragma once

#include <algorithm>
#include <map>
#include <span>
#include <sstream>
#include <string>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "game/foundation/UtilSys.h"

// Helpers for lists (std::vector) and maps: std::map, or the kinds that keep the order of their entries.
namespace game::Util::UtilSys {

template <class T>
void Adds(std::vector<T>& list, const std::vector<T>& key) {
    list.insert(list.end(), key.begin(), key.end());
}
template <class T>
void Add(std::vector<T>& _list, const std::vector<T>& atrr) {
    Adds(_list, atrr);
}
// Number by number; "other" is at least as long.
inline void Add(std::span<int> arr, std::span<const int> other) {
    if (other.size() < arr.size()) throw Error("UtilSys::Add: the second list is too short");
    std::ranges::transform(arr, other, arr.begin(), std::plus());
}
template <class T>
void AddOnly(std::vector<T>& list, const std::type_identity_t<T>& key) {
    if (std::ranges::find(list, key) == list.end()) list.push_back(key);
}
// The first one that fits.
template <class T, class F>
void Remove(std::vector<T>& list, const F& func) {
    const auto found = std::ranges::find_if(list, func);
    if (found != list.end()) list.erase(found);
}

// The last or first one; the default, which is null for a Ref, when there is none.
template <class T>
T toEnd(const std::vector<T>& ts) {
    return ts.empty() ? T() : ts.back();
}
template <class T>
T EndNode(const std::vector<T>& l) {
    return toEnd(l);
}
template <class T>
T toOne(const std::vector<T>& ts) {
    return ts.empty() ? T() : ts.front();
}
template <class T>
std::vector<T> CopyList(const std::vector<T>& _list) {
    return _list;
}
template <class T>
std::vector<T> SubArray(const std::vector<T>& data, int index, int length) {
    if (index < 0 || length < 0 || size_t(index) + size_t(length) > data.size())
        throw Error("UtilSys::SubArray: out of range");
    return {data.begin() + index, data.begin() + index + length};
}
template <class T>
std::vector<T> ConvertMutiToSingle(const std::vector<std::vector<T>>& arr) {
    std::vector<T> flat;
    for (const std::vector<T>& row : arr) Adds(flat, row);
    return flat;
}
template <class T>
void ExChange(T& t1, T& t2) {
    std::swap(t1, t2);
}

// Each as a T2, or null.
template <class T2, class T>
std::vector<Ref<T2>> toType(const std::vector<Ref<T>>& ts) {
    std::vector<Ref<T2>> all;
    for (const Ref<T>& t : ts) all.push_back(t.template As<T2>());
    return all;
}
// By the names of their objects; the last of one name stays.
template <class T2 = void, class T>
auto toNameDic(const std::vector<Ref<T>>& _list) {
    using Value = std::conditional_t<std::is_void_v<T2>, T, T2>;
    std::map<std::string, Ref<Value>> names;
    for (const Ref<T>& t : _list) {
        if constexpr (std::is_same_v<T, SceneObject>)
            names[t->Name()] = t.template As<Value>();
        else
            names[t->Object().Name()] = t.template As<Value>();
    }
    return names;
}

template <class Dic, class T1, class T2>
void SetOrAdd(Dic& dic, const T1& key, T2&& v) {
    if constexpr (requires { dic.Set(key, v); })
        dic.Set(key, std::forward<T2>(v));
    else
        dic.insert_or_assign(key, std::forward<T2>(v));
}
// The stored value itself, until the map changes. The default is stored when the key is new.
template <class Dic, class T1, class T2>
auto& GetOrAdd(Dic& dic, const T1& key, const T2& defaults) {
    if constexpr (requires { dic.Set(key, defaults); }) {
        if (!dic.Has(key)) dic.Set(key, defaults);
        return *dic.Find(key);
    } else {
        return dic.try_emplace(key, defaults).first->second;
    }
}

// From the last to the first, while the list still reaches so far; errors go to the log.
template <class T, class F>
void byInvokeAll(const std::vector<T>& l, const F& action) {
    const Callback<void(T)> guarded = action;
    for (size_t i = l.size(); i-- > 0 && i < l.size();) toInvoke(guarded, l[i]);
}
// These walk over a copy, and errors reach the caller.
template <class Dic>
requires(
    requires(const Dic& dic) { dic.Entries(); } ||
    requires { typename Dic::mapped_type; }) auto EntriesOf(const Dic& dic) {
    if constexpr (requires { dic.Entries(); })
        return dic.Entries();
    else
        return std::vector<std::pair<typename Dic::key_type, typename Dic::mapped_type>>(dic.begin(),
                                                                                         dic.end());
}
template <class Dic, class F>
void byInvokeAll(const Dic& dic, const F& action) {
    for (const auto& [key, value] : EntriesOf(dic)) action(key, value);
}
template <class Dic, class F>
void byValueInvokeAll(const Dic& dic, const F& action) {
    for (const auto& [key, value] : EntriesOf(dic)) action(value);
}
template <class Dic, class F>
void byKeyInvokeAll(const Dic& dic, const F& action) { // from the last to the first
    const auto entries = EntriesOf(dic);
    for (size_t i = entries.size(); i-- > 0;) action(entries[i].first);
}

template <class T>
void LogArrElements(const std::vector<T>& arr) {
    for (size_t i = 0; i < arr.size(); ++i) {
        std::ostringstream line;
        line << "element " << i << " " << arr[i] << "\n";
        Log::Note(line.str());
    }
}

// Of all hits on one object the nearest stays.
std::vector<CastHit> RemoveDuplicates(const std::vector<CastHit>& l);

inline float GetDistSqr(Vector2 pos1, Vector2 pos2) { return (pos2 - pos1).LengthSquared(); }
inline float GetDistSqr(float x1, float y1, float x2, float y2) { return GetDistSqr({x1, y1}, {x2, y2}); }

} // namespace game::Util::UtilSys

namespace game::Util::ExtendTool {

template <class Dic, class K, class V>
void AddOrSet(Dic& dic, const K& k, V&& v) {
    UtilSys::SetOrAdd(dic, k, std::forward<V>(v));
}
inline void InsertSort(std::vector<int>& list) { std::ranges::sort(list); }

} // namespace game::Util::ExtendTool
