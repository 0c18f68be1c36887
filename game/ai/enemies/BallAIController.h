#pragma once

#include "game/ai/AIUtil.h"
#include "game/ai/CharacterAIController.h"

namespace game {

class AnimationTransferEvents;
class BallAIBrain;
class BallAIModelController;

// The floating ball with one eye. It has no body and no motor: its flights move the transform.
class BallAIController : public CharacterAIController {
    COMPONENT(BallAIController, CharacterAIController)
public:
    using Call = Callback<void()>;

    bool needHover = true;  // it bobs
    bool eyeIsGaze = false; // else the idle state lets the eye wander

    void UpdateBehaviour(float dt) override;
    void FlyTo(Vector3 target, float speed, float rotateSpeed, float distSqr, float startDelay,
               bool isSuspension, bool autoRotate, float rotationAngle, Done callback) override;
    void StopMove() override {}
    void TeleportTo(Vector3 targetPos) override { GetTransform().SetPosition(targetPos); }
    void CallOff(); // it is put back: whole, and with nothing under way

    // Looks
    void FaceRight() { Face(true); }
    void FaceLeft() { Face(false); }
    void GazeAt(bool isGaze, Target target, float moveToTime, Call callback); // reports when it has turned
    void SetLigthColor(AIUtil::AiLight lightState);
    void EnableScanLight(bool isEnable);
    void PlayAnimation(AnimaStateId stateId);
    void Appear(bool isImmediately, Call callback);
    void Disappear(bool isImmediately, Call callback);
    void ImmediatelyDisappear();

    // The arms: BallAIControllerArms.cpp
    void ActiveArm();
    void CatchPlayer(Call callback); // from wherever he stands; his death ends it without a report
    void DropPlayer();
    void OnCatch();
    void ElectricAttack(Target target, Vector3 inAttackOffset, Vector3 outAttackOffset, float attackTime,
                        bool isScenarioAttack, bool isImmediately, bool isRed, Call callback);

    using CharacterAIController::Die;
    void Die();
    void SelfDestruct(Call callback);
    void PlayerDieEventHandler(bool isDie);

protected:
    void ModuleAddInit() override;
    void StartModule() override;
    void OnDisabled() override;

private:
    enum class GazeState { MoveTo, Gaze };

    void Hover(float dt);
    void HoverBack(float dt);
    void UpdateGaze(float dt);
    void Face(bool isRight);
    void Rest();
    Transform& Eye() const;
    Routine LookAheadAndDissolve();
    Routine LookAhead(); // in a second, unless it gazes meanwhile

    void MoveArms(Routine motion);
    Routine RaiseArms();
    Routine Catch(Call callback);
    Routine Drop();
    void Unhook();
    void LetGo();

    float hoverMoveOffset = 0.3f;
    bool isDebug = false; // it takes the ball's id itself
    Ref<AnimationTransferEvents> animationEvents;

    Ref<BallAIModelController> _aiModel;
    float _hoverMoveTime = 0; // s
    float _hoverBackTime = 0; // 0 to 1; only a catch begins it anew
    bool _isFaceRight = false;

    GazeState _gazeState = GazeState::MoveTo;
    float _gazeMoveToTime = 0, _gazeMoveToTakeTime = 0; // s
    Target _gazeTarget;
    Vector3 _originalEyeDir;
    Call _gazeCallback, _disappearCallback;

    RoutineHandle m_Arms, m_LookAhead, m_Dissolving;
    Ref<CharacterController> m_Caught; // until the drop
    Vector3 m_CaughtScale;
};

} // namespace game
