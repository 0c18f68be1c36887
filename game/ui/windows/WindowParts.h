#pragma once

#include <string>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

// The component of the child with this path. Throws when there is no such child.
template <class T>
Ref<T> PartOf(const Component& window, const std::string& path) {
    return window.GetTransform().FindChild(path)->Get<T>();
}

// Afterwards the first "count" copies show. Missing ones are made, the others are hidden and kept.
template <class T>
void ShowCopies(std::vector<Ref<T>>& copies, const SceneObject& original, SceneObject& parent, size_t count) {
    while (copies.size() < count) copies.push_back(Instantiate(original, &parent).Get<T>());
    for (size_t i = 0; i < copies.size(); ++i) copies[i]->Object().SetActive(i < count);
}

} // namespace game
