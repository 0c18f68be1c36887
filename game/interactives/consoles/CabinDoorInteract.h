#pragma once

#include "engine/run/Tween.h"
#include "game/foundation/IRestoreBase.h"
#include "game/interactives/consoles/Console.h"

namespace engine {
class Collider;
}

namespace game {

enum class ExpressionId;

// A heavy hatch. He strains at it until it gives way and stays open; if he eases off before, it drops shut.
class CabinDoorInteract final : public Console, public IRestoreBase {
    COMPONENT(CabinDoorInteract, Console)
public:
    bool IsOpen = false;

    using Console::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override {
        return !IsOpen && cd.IsOver();
    }
    void SetUserActionInfo(const CharacterActionInfo& info) override;
    InteractiveObjState GetInteractiveObjState() override { return state; }
    bool PlayDefaultAnima() override { return false; }
    Ways SteeredBy() override { return Ways::Up; }
    void ResetState() override { ShowClose(); }
    void RestoreToSavedStatus(int) override { ShowOpen(); }

    void ShowClose();
    void ShowOpen();

protected:
    void OnStart() override;
    void TakeHold() override;
    void LetGo() override { OnOver(); }

private:
    void Strain();
    void EaseOff();
    void GiveWay();
    void OnActionOver();
    void EndImp();
    void OnOver();
    void Drop();
    void SetAtRest(bool isOpen);
    float PullTime() const;
    void ShowFace(ExpressionId expression) const;
    void PlayHatchMoveSound(bool on);
    void PlayHatchArriveSound();

    Ref<Transform> Axle;     // shut while it is not turned
    Ref<Transform> m_tagPos; // where he stands
    Ref<Transform> ikPoint;  // where he holds it
    Ref<Collider> lid;
    bool isFacingRight = false;
    float m_pullTime = 2, dizePullTime = 0.6f; // s, for the robot and for anybody else
    float rotateSpeed = 5;                     // degrees a second, under strain
    int EndAngle = 179;

    InteractiveObjState state = InteractiveObjState::Null;
    float curPullTime = 0;
    bool _isPullingUp = false; // it will be heard when it comes down
    bool _isPlayingMoveSound = false;
    Cooldown cd;
    Tween m_Swing;
};

} // namespace game
