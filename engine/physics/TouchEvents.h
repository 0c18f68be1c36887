#pragma once

#include <functional>
#include <type_traits>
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

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactStay(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

private:
    template <class Argument>
    struct Subscription {
        uint64_t id;
        Touch touch;
        std::function<void(Argument)> callback;
    };
    template <class Argument>
    void Tell(const std::vector<Subscription<Argument>>& subscriptions, Touch touch,
              std::type_identity_t<Argument> argument);

    uint64_t m_LastId = 0;
    std::vector<Subscription<Collider&>> m_Triggers;
    std::vector<Subscription<const Contact&>> m_Contacts;
};

} // namespace engine
