#pragma once

#include "engine/message/Listeners.h"
#include "engine/type/CallList.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/areas/EffectArea.h"

namespace engine {
class HingeJoint;
}

namespace game {

class CharacterController;

// What a level maker tunes of such a platform.
struct AirPipeSettings {
    float AddForce = 3;             // the robot's weight
    float L = 10, L1 = 11, L2 = 12; // below the pipe: at rest, and after each sag
    int Leve1 = 3, Leve2 = 6;       // more weight than this sags it again; tears it off
};

// Hangs from a pipe. Under weight it sags twice, and then falls.
class AirPipePlatformInteractive final : public Component, public AirPipeSettings, public IResetable {
    COMPONENT(AirPipePlatformInteractive, Component)
public:
    Ref<RigidBody> m_Rig;
    Listeners<> drop, resetState;
    int weight = 0;
    bool isDrop = false;

    int GetWeight();
    void UpdataWeight();
    void Drop();
    void ResetState() override;

protected:
    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnStep() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void exchange_str();
    bool TakeOff(Ref<CharacterController> character);
    void LateUpdateWeight();
    void Sag(int stage, const Util::SendFSmEvent& news);
    bool HasSagged() const;
    void HangAt(float length) const;
    void PutBack() const;
    void Press(Vector2 place) const;

    Ref<Transform> platform; // whose tilt limits the robot's press
    Ref<HingeJoint> hang;    // on the pipe; holds the hanger by a point above it
    Ref<HingeJoint> mhang;   // on the hanger; holds the body
    Ref<Collider> resist;
    Util::SendFSmEvent SendLeve1, SendLeve2, SendLeve3, SendResetState;
    CallList tfDrop, tfResetState;

    Visitors<CharacterController> m_Touching;
    std::vector<Ref<CharacterController>> dic; // those of them that count
    int stre = 0;                              // how often it has sagged
    int m_SagsTo = 0;                          // the stage that is under way; 0: none
    float len = 0;                             // its length
    bool isdrop = false;                       // the first sag is under way
};

} // namespace game
