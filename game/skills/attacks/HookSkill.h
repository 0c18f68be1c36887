#pragma once

#include <string>

#include "game/skills/attacks/ChainSkill.h"

namespace game {

class Hook;
class HookChain;
class Ragdoll;

// A claw on a chain that fetches the robot. A launch goes on only while the hook is raised.
class HookSkill : public ChainSkill {
    COMPONENT(HookSkill, ChainSkill)
public:
    HookSkill() : ChainSkill(SkillType::Hook, 0) {}

    bool IsInAir = false;    // its owner flew when the launch began
    bool KillPlayer = false; // else he hangs there until DropPlayer

    void GetModule() override;
    void InitSkill() override;
    void Updata(float dt) override;

    void Launch(Ref<SceneObject> target, bool needKillPlayer, Done callback); // true: it has struck him
    bool CanLuanchHook() const;
    bool GetPlayerSpottedStatus() const;

    // Raise and lower it, by chain lengths a second. The callback also comes when that is called off.
    void ActiveHook(Callback<void()> callback, float speed);
    void InActiveHook(Callback<void()> callback, float speed);
    bool IsRaised() const { return _isActiveHook; }
    Vector3 GetChainTangent() const;
    void SetViewSortingLayer(const std::string& layerName);

    // For scenes
    void CatchZephrinModel(); // hangs a limp robot on it
    void DropZephrinModel(float dropSpeed, float backSpeed);
    void DropPlayer(); // the scene has to unlock his input
    static void DoLock(ZephrinCharacterController& controller, bool isLock);

protected:
    void OnDisabled() override;

private:
    std::vector<SubState> MakeFSM() override;
    Ref<ChainedHead> Head() const override;
    void BreakOff() override;
    void ShowByFooting(AnimaStateId onGround, AnimaStateId inAir) const;

    void BeginWindUp();
    void WatchWindUp();
    void WindUp();
    bool IsAvailableAttack() const;
    void BeginFlight();
    void Fly();
    void BeginReturn();
    void Return();
    void BeginRest();
    void EndRest();

    void InitHook();
    void HangAt(float percent, float facing);
    float Facing() const;
    void Move(Routine motion, Callback<void()> whenOver = {});
    void EndMove();
    Routine Raise();
    Routine Lower(float speed, float facing);
    Routine Swing(float speed, float seconds);
    Routine DropModel(float dropSpeed, float backSpeed);
    Routine DropHero();

    Ref<Hook> hook;
    Ref<HookChain> chain;
    float hookSpeed = 30;

    bool _isActiveHook = false, m_IsRising = false;
    float _activeSpeed = 0;
    RoutineHandle m_Move; // one at a time
    std::vector<Callback<void()>> m_WhenMoved;
    bool _startHookMove = false; // it has drawn back, and sways
    float _positionTime = 0;     // of that sway
    Ref<Ragdoll> _hookModel;
};

} // namespace game
