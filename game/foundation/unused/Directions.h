#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

class IInteractive;

// The way from one thing to another, length 1, or zero when they are at one place. Each is a point, an object
// or a component.
namespace Util::ExtendTool {

inline Vector3 PlaceOf(Vector3 point) { return point; }
inline Vector3 PlaceOf(const SceneObject& object) { return object.GetTransform().Position(); }
inline Vector3 PlaceOf(const Component& component) { return component.GetTransform().Position(); }

template <class From, class To>
Vector2 to2DDir(const From& com, const To& inter) {
    return (Vector2(PlaceOf(inter)) - Vector2(PlaceOf(com))).Normalised();
}
template <class From, class To>
auto toDir(const From& com, const To& inter) {
    if constexpr (std::is_same_v<From, Vector2>)
        return to2DDir(com, inter);
    else
        return (PlaceOf(inter) - PlaceOf(com)).Normalised();
}
// To the character that it stands for; zero when there is none. Include the class.
template <class From, std::same_as<IInteractive> T>
Vector3 toDir(const From& com, const Ref<T>& inter) {
    if (!inter) return {};
    const auto character = inter->GetCharacterInfo();
    return character ? toDir(com, *character->m_transform) : Vector3();
}

} // namespace Util::ExtendTool
} // namespace game
