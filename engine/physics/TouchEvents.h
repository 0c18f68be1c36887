#pragma once

#include <array>

#include "engine/physics/Contact.h"
#include "engine/run/Subscription.h"

namespace engine {

// Lets code hear the triggers and contacts of any object, as an own component there would. It ends with the
// object.
class TouchEvents final : public Component {
    COMPONENT(TouchEvents, Component)
public:
    enum Moment { Enter, Stay, Exit };

    static TouchEvents& Of(SceneObject& object); // added at the first call

    Subscription OnTrigger(Moment moment, Callback<void(Collider& other)> callback);
    Subscription OnContact(Moment moment, Callback<void(const Contact& contact)> callback);

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactStay(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

private:
    std::array<EventStream<Collider&>, 3> m_Triggers; // by Moment
    std::array<EventStream<const Contact&>, 3> m_Contacts;
};

} // namespace engine
