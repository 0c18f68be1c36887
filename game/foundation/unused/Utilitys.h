#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "engine/base/Random.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {
namespace Utilitys {

int UniqueID(); // random, below a thousand million, never twice
void ClearUniqueIDs();
int PositionToID(Vector3 position);
std::string GetMD5HashFromFile(const std::string& fileName); // lower case; throws

void Activate(SceneObject& obj, bool activate);
void Activate(const Component& obj, bool activate);
bool IsActive(const SceneObject& obj); // by its own flag
bool LockCursor();
void SetLockCursor(bool locked);

bool IsDescendant(const Ref<Transform>& descendant, const Ref<Transform>& potentialAncestor); // not of itself
Ref<Transform> GetParent(const Ref<Component>& target); // of a transform; of other components their own
template <class T>
std::vector<Ref<T>> ChildComponentsToList(const Transform& t) {
    return t.GetAllBelow<T>();
}

// Without case; with subString a part of a name is enough. Empty when there is none.
Ref<Transform> GetTransformByNameInChildren(const Transform& trans, std::string_view name,
                                            bool includeInactive = false, bool subString = false);
Ref<Transform> GetTransformByNameInAncestors(const Transform& trans, std::string_view name,
                                             bool includeInactive = false, bool subString = false);

template <class T>
void RandomizeList(std::vector<T>& list) {
    const int count = int(list.size());
    for (int i = 0; i < count; ++i) std::iter_swap(list.begin() + i, list.begin() + Random::Int(i, count));
}
template <class T>
T RandomObject(std::vector<T> list) { // the default for an empty one
    RandomizeList(list);
    return list.empty() ? T() : list.front();
}

std::string GetTypeAlias(const std::type_info& type); // "ushort", "Vector2"; else its full name
// "game::Lift:GoUp --> game::Door:Close", without the innermost "level" callers.
std::string GetErrorLocation(int level = 0, bool showOnlyLast = false);

// A stopwatch for each label; starting it again begins anew.
void DebugStar(const std::string& log);
float GetTime(const std::string& log); // ms; -1 for one that was never started
void DebugEnd(const std::string& log);

} // namespace Utilitys

namespace QvExtension {

template <class Map>
void AddSafe(Map* dict, const typename Map::key_type& t, typename Map::mapped_type u) {
    if (dict) dict->insert_or_assign(t, std::move(u));
}
template <class T>
const std::type_info& GetTypeInList(const std::vector<T>&) {
    return typeid(T);
}

} // namespace QvExtension
} // namespace game
