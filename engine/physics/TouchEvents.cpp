#include "engine/physics/TouchEvents.h"

#include <algorithm>

#include "engine/object/World.h"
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

template <class Argument>
void TouchEvents::Tell(const std::vector<Subscription<Argument>>& subscriptions, Touch touch,
                       std::type_identity_t<Argument> argument) {
    for (const auto& subscription : std::vector(subscriptions)) {
        if (subscription.touch != touch) continue;
        const auto same = [&](const auto& other) { return other.id == subscription.id; };
        if (std::ranges::none_of(subscriptions, same)) continue; // ended by another callback
        World::Guard(*this, "a callback", [&] { subscription.callback(argument); });
    }
}

void TouchEvents::OnTriggerEnter(Collider& other) { Tell(m_Triggers, Touch::Enter, other); }
void TouchEvents::OnTriggerStay(Collider& other) { Tell(m_Triggers, Touch::Stay, other); }
void TouchEvents::OnTriggerExit(Collider& other) { Tell(m_Triggers, Touch::Exit, other); }
void TouchEvents::OnContactBegin(const Contact& contact) { Tell(m_Contacts, Touch::Enter, contact); }
void TouchEvents::OnContactStay(const Contact& contact) { Tell(m_Contacts, Touch::Stay, contact); }
void TouchEvents::OnContactEnd(const Contact& contact) { Tell(m_Contacts, Touch::Exit, contact); }

} // namespace engine
