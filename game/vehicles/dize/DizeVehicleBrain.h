#pragma once

#include <memory>
#include <vector>

#include "engine/base/Colour.h"
#include "game/characters/CharacterPlayerBrain.h"

namespace engine {
class Light2D;
class SpriteMeshInstance;
class SpriteRenderer;
} // namespace engine

namespace game {

class AbstractNavAction;
class DizeVehicleController;

// The player's input, or what a tree asks for. In both modes it looks out for its enemies and attacks them.
class DizeVehicleBrain final : public CharacterPlayerBrain {
    COMPONENT(DizeVehicleBrain, CharacterPlayerBrain)
public:
    using Done = CharacterController::Done;

    void UpdateInput(float dt) override;
    bool IsUseAI() const { return IsAI(); }

    // For trees
    bool IsNav() const { return _curNavAction || IsOnAWalk(); }
    void StartNavAction(std::shared_ptr<AbstractNavAction> action);
    void JumpTo(std::vector<Vector3> pathPoint, float duration, Done jumpCallback); // reports at the landing
    void CallOff(); // a jump that is under way; it falls from where it is
    void PlayScenarioAnima(ScenarioType type, const Util::BagData& data, Callback<void()> callback);

    // Looking. After a whole examination it has spotted the enemy, and looks no more.
    void DetectEnemy(bool isStart);
    Ref<CharacterController> FindPlayerEnemy() const; // the nearest; empty without one
    Ref<CharacterController> GetTargetInRange(float xRangeSqr, float yRangeSqr) const;

    // Attacks
    bool IsAttacking() const { return _isAttacking; }
    void Attack();                                              // unless one runs
    void AttackPlayerEnemy();                                   // a roar from near, else the stinger
    void CounterAttack(Ref<SceneObject> target, Done callback); // it is injured afterwards
    void LandAttack();                                          // knocks down who stands near, and roars

    // Lights
    void SetLightColor(Colour colour);
    void EnableScanLight(bool isEnable);
    void EnableBodyLight(bool isEnable);
    void EnableChairLight(bool isEnable);

private:
    DizeVehicleController& Vehicle() const;
    void Navigate(float dt);
    bool IsAttackAsked() const;
    void SetAttacking(bool isAttacking);
    bool IsPilotDead() const;
    void EndCounterAttack();

    void ScanEnemy();
    void FindTargetIfNeeds();
    bool DoScan(const Ref<SceneObject>& target) const;
    Routine StrartExam(float examTime);
    void ShowSuspicion(float share);

    std::vector<int> targetIdArray; // of its enemies, in CharacterMgr
    Ref<Light2D> scanLight;         // looks along its up
    std::vector<Ref<SpriteMeshInstance>> spriteMeshLights;
    std::vector<Ref<SpriteRenderer>> spriteLights;
    Ref<SceneObject> chairLight;

    Ref<SceneObject> _scanTarget;
    bool _isStarted = false; // it looks out
    RoutineHandle m_Exam;
    bool _isAttacking = false;
    Done _jumpCallback;
    std::shared_ptr<AbstractNavAction> _curNavAction;
};

} // namespace game
