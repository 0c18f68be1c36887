#pragma once

#include <vector>

#include "engine/base/Layers.h"
#include "game/interactives/core/InteractiveComponent.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class ItemController;
class WallDetector;

// The handle of a trolley: while the robot holds it, the trolley drives where he steers, and takes him along.
class ElevatorHandleController final : public InteractiveComponent {
    COMPONENT(ElevatorHandleController, InteractiveComponent)
public:
    int totaOtherlWeight = 0; // of those who stand on the trolley

    void StartInteract(InteractiveType request, Sender sender) override;
    void SetUserActionInfo(const CharacterActionInfo& action) override;
    void EndInteract() override;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override;
    bool CanInteract(InteractiveType question, Sender) override;
    Vector3 InteractPos(const Ref<Interact>&, Sender) override { return interactPos->Position(); }
    InteractiveObjState GetInteractiveObjState() override { return _state; }
    Ref<CharacterController> GetCharacterInfo() override;
    InteractiveType GetInteractiveType() override { return InteractiveType::Rests; }
    bool PlayDefaultAnima() override { return true; }
    Ways SteeredBy() override { return Ways::Sideways; }

    int GetTotalWeight() const;
    bool HasObastcle() const; // where he would stand

private:
    void UpdateMoveSpeed() const;
    bool TryMove(bool toRight) const;
    void TakeRobotAlong();
    void LetGo();
    void StopTrolley();
    void LockPlayer(bool isLock) const;
    void ResetPlayerPos(bool lockPlayer) const;
    void PlayMoveEffect(bool isPlay) const;
    void SetChecking(bool isChecking) const;

    Ref<ItemController> elevator;
    bool isCharacterFacingRight = false; // he stands on its left then
    Ref<Transform> interactPos;
    Ref<WallDetector> wallDetector, selfWallDetector; // the trolley's, its own
    LayerMask obstacleMask;
    Ref<ParticleSystem> moveEffect; // optional
    float originalSpeedMax = 3.5f, originalSpeedMin = 2.5f;
    float speedFactor = 1;    // lost for each level of weight, times the friction
    Vector2 box{0.2f, 0.05f}; // looks for the ground under him

    InteractiveObjState _state = InteractiveObjState::Null;
    Ref<CharacterController> _interactor;
    bool _started = false; // it has been moving since the last step without a move
};

} // namespace game
