#include "engine/physics/TouchEvents.h"

#include <algorithm>

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(TouchEvents) {}

TouchEvents& TouchEvents::Of(SceneObject& object) { return *object.GetOrAdd<TouchEvents>(); }

uint64_t TouchEvents::OnTrigger(Touch touch, std::function<void(Collider&)> callback) {
    m_Triggers.push_back({++m_LastId, touch, std::move(callback)});
    return m_LastId;
}

uint64_t TouchEvents::OnContact(Touch touch, std::function<void(const Contact&)> callback) {
    m_Contacts.push_back({++m_LastId, touch, std::move(callback)});
    return m_LastId;
}

void TouchEvents::Unsubscribe(uint64_t id) {
    const auto same = [id](const auto& subscription) { return subscription.id == id; };
    std::erase_if(m_Triggers, same);
    std::erase_if(m_Contacts, same);
}

} // namespace engine
