#pragma once

#include <optional>

#include "game/foundation/time/PendingCall.h"
#include "game/interactives/core/PushedObj.h"

namespace game {

class BoxShape;

// A crate that only machines can move: they push it, lift it, carry it and throw it. Its place is its middle.
class HugeBoxInteractive final : public PushedObj {
    COMPONENT(HugeBoxInteractive, PushedObj)
public:
    HugeBoxInteractive() { box = {0.2f, 0.05f}; }

    bool vibrationOnReset = false; // when a pool takes it back

    void GetModule() override;
    void ModelReset() override;
    void ResetState() override;

    void StartInteract(InteractiveType request, Sender sender) override;
    void StartTrigger(InteractiveType contact, Sender sender) override;
    using PushedObj::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    Vector3 InteractPos(const Ref<Interact>& asker, Sender sender) override;
    int Priority() override { return 2; }

    void Move() override;
    void ZephMove() override;
    Vector3 GetInteractPos() override;
    void CollideWall() override;

protected:
    void OnStep() override;
    void OnFrame() override;
    void OnDisabled() override { AudioPlay(false); }
    bool IsUser(Sender character) const override;
    float SpeedWithoutLoad() const override { return moveSpeeds; }
    void CollideZeph() override;

private:
    BoxShape Shape() const;
    Vector3 StandingPlace(float gap) const;
    void PickUp();
    void SetFree();
    void PartFrom(const Ref<CharacterController>& carrier);
    void SetCarried(bool isCarried);
    void Toss();
    void TurnUpright();
    void Land();
    void AudioPlay(bool isplay);

    float moveSpeeds = 3;  // of a push, before friction and load
    Vector2 dir{1, 1};     // of a throw to the right
    float speed = 10;      // of a throw
    float AddAddForce = 0; // its speed when a machine jumps against it
    bool vibrationOnGrouding = false;
    Ref<Transform> initPosTrans; // where a reset puts it; unset: where it began

    Ref<Transform> basePar;
    Vector3 m_Start; // below that
    float width = 0;
    Vector3 UpInteractPos; // where he stands, smoothed
    bool isPushAudio = false;
    PendingCall m_Parting;
};

} // namespace game
