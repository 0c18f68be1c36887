#pragma once

#include <functional>
#include <vector>

#include "engine/physics/Contact.h"

namespace engine {

enum class Touch { Enter, Stay, Exit };

// Lets code hear the triggers and contacts of any object, as an own component there would. It ends with the
// object. Callbacks may subscribe and unsubscribe.
class TouchEvents final : public Component {
    COMPONENT(TouchEvents, Component)
public:
    static TouchEvents& Of(SceneObject& object); // added at the first call

    uint64_t OnTrigger(Touch touch, std::function<void(Collider& other)> callback);
    uint64_t OnContact(Touch touch, std::function<void(const Contact& contact)> callback);
    void Unsubscribe(uint64_t id); // an unknown one changes nothing

private:
    template <class Argument>
    struct Subscription {
        uint64_t id;
        Touch touch;
        std::function<void(Argument)> callback;
    };
    template <class Argument>
    static void Call(const std::vector<Subscription<Argument>>& subscriptions, Touch touch,
                     Argument argument);

    uint64_t m_LastId = 0;
    std::vector<Subscription<Collider&>> m_Triggers;
    std::vector<Subscription<const Contact&>> m_Contacts;
};

} // namespace engine
