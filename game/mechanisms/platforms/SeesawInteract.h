#pragma once

#include "engine/base/Curve.h"
#include "game/interactives/areas/EffectArea.h"
#include "game/interactives/core/InteractiveItem.h"

namespace game {

// A board on a pivot. Who lands on one side throws those on the other into the air.
class SeesawInteract final : public InteractiveItem {
    COMPONENT(SeesawInteract, InteractiveItem)
public:
    void StartInteract(InteractiveType request, Sender sender) override;
    InteractiveType GetInteractiveType() override { return InteractiveType::Press; }
    void Underdraught(const CharacterController& lander);

protected:
    void OnStep() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisabled() override { Creak(false); }

private:
    float ArmOf(const CharacterController& character) const; // from the pivot; to the left it is negative
    void Creak(bool isPlay);

    // A landing at d from the pivot after a fall of H throws with ((xl / R + xf) * (d - xy), yl * H / yf),
    float xl = 5, xf = 0.15f, xy = 2, yl = 40, yf = 3, R = 5;
    engine::Curve Curve; // times this, by how far out the thrown one stands
    float maxYVelocity = 30;
    float m_AddForce = 3;              // the robot's weight
    float SeesawGroundAudioAngle = 11; // degrees at which it strikes the ground

    Visitors<CharacterController> list;
    bool isSeesawGround = false; // the next knock is heard
    bool _playSeesawSound = false;
};

} // namespace game
