#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game::Util {

// Where an object was below its parent, to put it back there.
struct SaveTransformInfo {
    RECORD(SaveTransformInfo)
    Ref<Transform> tf;
    Ref<Transform> par; // empty: it had none
    Vector3 pos;
    Vector3 size;
    Vector3 EulerAngle; // degrees

    void Save(Transform& _tf);
    void Restore() const;               // below its old parent; throws when nothing was saved
    void Restore(Transform& ntf) const; // another object, below the parent that it has
};

} // namespace game::Util
