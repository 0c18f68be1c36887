#pragma once

#include "game/characters/senses/Detection.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/audio/AudioNames.h"
#include "game/interactives/core/PullAndPushObj.h"

namespace engine {
class CircleCollider;
}

namespace game {

// A trolley of 4 by 2 that the robot moves by its handles, and that takes along what lies on its deck.
// It needs a parent of its own: nothing below that collides with it.
class TrailerInteractive final : public PullAndPushObj {
    COMPONENT(TrailerInteractive, PullAndPushObj)
public:
    bool isAutoMove = false; // it rolls by itself, at moveSpeed / 50 times a factor

    void GetModule() override;
    void ResetState() override;
    using PullAndPushObj::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;

    bool IsMove() override;
    void Move() override;
    Vector3 GetInteractPos() override;
    Vector3 IkPos() override;
    void CollideWall() override;
    void HangPull() override;
    void AutoMove(bool right) { AutoMoveR = right; } // "MSG_ACTIVATE", "MSG_SWITCH"

protected:
    void OnStep() override;
    void OnFrame() override;
    void OnDisabled() override { SetRollingSound({}); }

private:
    Vector2 Place() const { return Vector2(GetTransform().Position()); }
    void PushBox();
    std::vector<CastHit> HitsOnDeck(float along) const; // without its own
    void UpDirBox(Vector2 step);
    void UpDirBoxFixedUpdate() const;
    void StopBeforeWall() const;
    void Roll();
    void SetRollingSound(std::optional<Util::ObjectAudioType> sound);

    Ref<Transform> rightIkPos, leftIkPos; // what he holds when it is to his right, and to his left
    float baseIP = 1.2f;                  // he stands so far, and one unit, from its middle
    bool isPullAndPush = true;
    bool AutoMoveR = true;
    float AddSpeed = 3, MaxAddSpeed = 5; // of that factor: its growth a second, its limit

    float curAddSpeed = 0;
    std::optional<Util::ObjectAudioType> m_Rolling;
    Timer::ProcHandle m_Tugs;
};

class TrailerDetection final : public Detection {
    COMPONENT(TrailerDetection, Detection)
public:
    bool IsWall(Vector3 dir) override;
    bool IsGround() override; // always, when a wheel is missing

private:
    Ref<CircleCollider> L, R;
};

// Turns the picture of a wheel by the way that it has gone.
class RollingWheel final : public Component {
    COMPONENT(RollingWheel, Component)
protected:
    void OnLateFrame() override;

private:
    float m_Radius = 0.5f;
};

} // namespace game
