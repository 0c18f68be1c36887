#include "engine/physics/TouchEvents.h"

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(TouchEvents) {}

TouchEvents& TouchEvents::Of(SceneObject& object) { return *object.GetOrAdd<TouchEvents>(); }

Subscription TouchEvents::OnTrigger(Touch touch, Callback<void(Collider&)> callback) {
    return Subscription(m_Triggers[int(touch)].Add(*this, std::move(callback)));
}
Subscription TouchEvents::OnContact(Touch touch, Callback<void(const Contact&)> callback) {
    return Subscription(m_Contacts[int(touch)].Add(*this, std::move(callback)));
}

void TouchEvents::OnTriggerEnter(Collider& other) { m_Triggers[int(Touch::Enter)].Report(other); }
void TouchEvents::OnTriggerStay(Collider& other) { m_Triggers[int(Touch::Stay)].Report(other); }
void TouchEvents::OnTriggerExit(Collider& other) { m_Triggers[int(Touch::Exit)].Report(other); }
void TouchEvents::OnContactBegin(const Contact& contact) { m_Contacts[int(Touch::Enter)].Report(contact); }
void TouchEvents::OnContactStay(const Contact& contact) { m_Contacts[int(Touch::Stay)].Report(contact); }
void TouchEvents::OnContactEnd(const Contact& contact) { m_Contacts[int(Touch::Exit)].Report(contact); }

} // namespace engine
