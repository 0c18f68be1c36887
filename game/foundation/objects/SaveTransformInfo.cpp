/*
 * Records a transform's parent and local place, and writes them back to it or to another
 * transform.
 */
#include "game/foundation/objects/SaveTransformInfo.h"

#include "engine/type/Fields.h"

namespace game::Util {

RECORD_FIELDS(SaveTransformInfo) {
    FIELD(tf, "tf");
    FIELD(par, "par");
    FIELD(pos, "pos");
    FIELD(size, "size");
    FIELD(EulerAngle, "EulerAngle");
}

void SaveTransformInfo::Save(Transform& _tf) {
    *this = {_tf, _tf.Parent(), _tf.LocalPosition(), _tf.LocalScale(), _tf.LocalEulerAngles()};
}

void SaveTransformInfo::Restore() const {
    // The parent goes first: the saved values are local to it, and changing the parent afterwards
    // would alter them to keep the place in the world.
    tf->SetParent(par);
    Restore(*tf);
}

void SaveTransformInfo::Restore(Transform& ntf) const {
    ntf.SetLocalPosition(pos);
    ntf.SetLocalScale(size);
    ntf.SetLocalEulerAngles(EulerAngle);
}

} // namespace game::Util
