#pragma once

#include <memory>
#include <string_view>

#include "engine/object/Ref.h"
#include "engine/type/Value.h"

namespace engine {

class Content;
class ContentReader;
class SceneObject;

// A field that clips can move, as the part of a track's name behind the colon says it:
//     Position, Rotation (degrees about z), Scale, Active    of the object itself, seen from its parent
//     SpriteRenderer.Colour                                  any described field of a component
//     SpriteRenderer.Material._Color                         a property of the renderer's own material
//     Animator.weight_0                                      a float parameter of an animator
class ClipField {
public:
    static std::shared_ptr<const ClipField> Named(std::string_view name); // null when there is none
    virtual ~ClipField() = default;

    // A key's value; numbers that can follow a curve come as float.
    virtual Value Read(const Content& content, ContentReader& reader) const = 0;
    virtual Ref<Referable> OwnerOn(SceneObject& object) const = 0; // empty when the object lacks it
    virtual Value Get(Referable& owner) const = 0;
    // Through the setter that code uses; nothing when the value stands there already.
    virtual void Set(Referable& owner, const Value& value) const = 0;
};

} // namespace engine
