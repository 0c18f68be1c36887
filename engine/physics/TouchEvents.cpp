/*
 * Passes the trigger and contact calls that reach this component on to subscribers. Each override
 * reports its argument to the stream of its kind for that Moment, so the begin and the end of a
 * contact go to Enter and Exit.
 */
#include "engine/physics/TouchEvents.h"

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(TouchEvents) {}

// A later call finds the component that the first one added, so everyone who listens to an object
// shares one set of streams.
TouchEvents& TouchEvents::Of(SceneObject& object) { return *object.GetOrAdd<TouchEvents>(); }

Subscription TouchEvents::OnTrigger(Moment moment, Callback<void(Collider&)> callback) {
    return Subscription(m_Triggers[moment].Add(*this, std::move(callback)));
}
Subscription TouchEvents::OnContact(Moment moment, Callback<void(const Contact&)> callback) {
    return Subscription(m_Contacts[moment].Add(*this, std::move(callback)));
}

void TouchEvents::OnTriggerEnter(Collider& other) { m_Triggers[Enter].Report(other); }
void TouchEvents::OnTriggerStay(Collider& other) { m_Triggers[Stay].Report(other); }
void TouchEvents::OnTriggerExit(Collider& other) { m_Triggers[Exit].Report(other); }
void TouchEvents::OnContactBegin(const Contact& contact) { m_Contacts[Enter].Report(contact); }
void TouchEvents::OnContactStay(const Contact& contact) { m_Contacts[Stay].Report(contact); }
void TouchEvents::OnContactEnd(const Contact& contact) { m_Contacts[Exit].Report(contact); }

} // namespace engine
