#pragma once

#include "engine/object/Transform.h"
#include "engine/physics/Collider.h"
#include "engine/physics/TouchEvents.h"
#include "game/foundation/Names.h"

// Watches the contacts of another object, which needs no component for it, until the subscription is
// cancelled or the object ends. The forms without "2D" belong to a physics that this game does not have: they
// never call.
namespace game::Util::RxUtil {

using TriggerCall = Callback<void(Collider&)>;
using ContactCall = Callback<void(const Contact&)>;

#define CONTACT_FORMS(name)                                                                \
    inline Subscription OnTrigger2D##name(Transform& tf, TriggerCall call) {               \
        return TouchEvents::Of(tf.Object()).OnTrigger(TouchEvents::name, std::move(call)); \
    }                                                                                      \
    inline Subscription OnCollision2D##name(Transform& tf, ContactCall call) {             \
        return TouchEvents::Of(tf.Object()).OnContact(TouchEvents::name, std::move(call)); \
    }                                                                                      \
    inline Subscription OnTrigger##name(Transform&, TriggerCall) { return {}; }            \
    inline Subscription OnCollision##name(Transform&, ContactCall) { return {}; }
CONTACT_FORMS(Enter)
CONTACT_FORMS(Stay)
CONTACT_FORMS(Exit)
#undef CONTACT_FORMS

// Calls only when the other collider has a T on its object or above, and passes it.
template <class T>
TriggerCall WithComponent(Callback<void(Collider&, Ref<T>)> call) {
    return [call](Collider& other) {
        if (const Ref<T> found = other.GetAbove<T>()) call(other, found);
    };
}
#define COMPONENT_FORMS(name)                                                                    \
    template <class T>                                                                           \
    Subscription OnTrigger2D##name##Com(Transform& tf, Callback<void(Collider&, Ref<T>)> call) { \
        return OnTrigger2D##name(tf, WithComponent(std::move(call)));                            \
    }                                                                                            \
    template <class T>                                                                           \
    Subscription OnTrigger##name##Com(Transform&, Callback<void(Collider&, Ref<T>)>) {           \
        return {};                                                                               \
    }
COMPONENT_FORMS(Enter)
COMPONENT_FORMS(Stay)
COMPONENT_FORMS(Exit)
#undef COMPONENT_FORMS

} // namespace game::Util::RxUtil
