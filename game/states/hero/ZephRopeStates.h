#pragma once

#include "game/characters/states/StateType.h"
#include "game/foundation/time/PendingCall.h"
#include "game/states/hero/ZephFootState.h"

namespace game {

class ChainObject;

// He hangs on a rope or a chain: climbs it, swings it, and lets go.
class ZephOnChainState final : public ZephFootState {
    COMPONENT(ZephOnChainState, ZephFootState)
public:
    ZephOnChainState() : ZephFootState(StateType::OnChain) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void Break() { SwitchState(StateType::JumpFromRope); }

protected:
    void OnFrame() override;

private:
    void Hook();
    void HoldClawHook(Vector2 grip);
    void Unhook();
    Vector2 LetGoSpeed() const;
    void ClimbUpdate(float dt);
    void Climb(float dt);
    void SwitchNode();
    void Swing();
    void ShowHold() const;
    void FollowAnchor(float dt);
    void SetModelFollowsBody(bool follows) const;
    bool UDWall() const;
    bool IsWallTowards(Vector2 way) const;

    float jumpSpeedX = 3, jumpSpeedY = 3, climbSpeed = 1; // units a second
    float xOffset = 0.5f, yOffset = -0.6f;                // of his feet from the link
    Ref<AnimationTransferEvents> animationEvents;

    Ref<ChainObject> _currentChainObject;
    Ref<ChainObject> _targetNode; // while he climbs
    Ref<Transform> _anchor;       // the point of the rope that he holds
    Vector3 offset;
    bool InState = false; // wind moves the rope: only his model goes with it
    PendingCall m_TurnsSolid;
};

// In the air after letting go.
class ZephJumpFromRopeState final : public ZephFootState {
    COMPONENT(ZephJumpFromRopeState, ZephFootState)
public:
    ZephJumpFromRopeState() : ZephFootState(StateType::JumpFromRope) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    bool IsUseSkill(SkillType skill) const override { return IsArmSkill(skill); }
};

} // namespace game
