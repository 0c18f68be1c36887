/*
 * Swings a rope through the link in curChainObject and keeps the chain from stretching. Swing
 * turns the character's input into a direction, and AddForces builds up a force over successive
 * steps and applies it across the rope. SlowDown and Wall brake that same link, while
 * RangeConstraint and NearGround go through the chain. MeasureSwing must run before curDir and
 * curAlge are read; Swing and SlowDown call it themselves.
 */
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/CharacterController.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/ropes/RopeScript.h"

// What drives a rope, and what keeps it in shape.
namespace game {

constexpr float kSwingDeadZone = 0.2f;
constexpr float kLeastPeak = 3; // degrees
constexpr float kWallDamping = 20, kWallPush = 100;
constexpr float kSlack = 1.03f; // of the spacing
constexpr float kNearGroundReach = 0.7f;
constexpr int kFirstLyingLink = 3; // those above never count as lying

void RopeScript::MeasureSwing() {
    curDir = (curChainObject->Position() - Anchor()).Normalised();
    curAlge = Angle(Vector2::Down, curDir);
}

void RopeScript::Swing(CharacterController& cc) {
    zeph = cc;
    const CharacterActionInfo actions = cc.m_Input->CharacterAction();
    MeasureSwing();
    const bool pushesOutwards = actions.AxisMove.x * curDir.x > 0;
    // The input points to the side where the rope already hangs, and the angle is past what the
    // curve allows for this link, so the built-up force is dropped.
    if (pushesOutwards && curAlge > addAngleAni.At(curChainObject->vid)) return AddForces(0);
    if (std::abs(actions.AxisMove.x) < kSwingDeadZone) AddForces(0);
    if (actions.right || actions.left) AddForces(actions.right ? 1 : -1);
}

void RopeScript::AddForces(int dir) {
    // A change of direction starts again from zero, so force built up one way never works against
    // the other.
    if (dir != _dir) _curAddForce = 0;
    _dir = dir;
    if (dir == 0) return;
    _curAddForce = Clamp(_curAddForce + addForce * float(dir) * Clock::StepTime(), -addMaxForce, addMaxForce);
    const float force = _curAddForce * AddForceAni.At(curChainObject->vid) * AngleAddForceAni.At(curAlge);
    curChainObject->AddForces(ChainObject::Dir::Up, Rotate(curDir, 90) * force, {});
}

void RopeScript::Wall(Vector2 cdir) {
    curChainObject->SetSlowDown(ChainObject::Dir::Up, kWallDamping, 0);
    curChainObject->rig->SetVelocity({});
    curChainObject->AddForces(ChainObject::Dir::Up, cdir * -kWallPush, {});
    AddForces(0);
}

void RopeScript::SlowDown() {
    MeasureSwing();
    // Brakes only while the angle sets a new peak. After a swing to 20 degrees the way back
    // through 10 changes nothing; below 3 the peak falls back to 3, ready for the next swing.
    if (curAlge > curDirMaxAlge) {
        curDirMaxAlge = curAlge;
        curChainObject->SetSlowDown(ChainObject::Dir::Up, AngleSpeedAni.At(curAlge), 0);
    }
    if (curAlge < kLeastPeak) curDirMaxAlge = kLeastPeak;
}

void RopeScript::RangeConstraint() {
    const float step = Density * kSlack, dt = Clock::StepTime();
    const Vector2 anchor = Anchor();
    // Runs from the top down, because a link is compared with the corrected rpos of the one above.
    // With a spacing of 0.5, link 4 may be 0.515 * 4 = 2.06 from the anchor.
    for (int i = 1; i < LinkCount(); ++i) {
        ChainObject& link = *_chainObjects[i];
        const auto sendTo = [&](Vector2 target) {
            link.rpos = target;
            // The velocity that covers the distance in exactly one step.
            link.rig->SetVelocity((target - link.Position()) / dt);
        };
        link.rpos = link.Position() + link.rig->Velocity() * dt;
        const float reach = step * float(i);
        if (Distance(anchor, link.rpos) > reach) sendTo(anchor + (link.rpos - anchor).Normalised() * reach);
        const Vector2 above = _chainObjects[i - 1]->rpos;
        // Link 0 gets no prediction in this loop, so link 1 is not measured against it.
        if (i >= 2 && Distance(link.rpos, above) > step * 3)
            sendTo(link.Position() + (above - link.Position()).Normalised() * (step / 2));
    }
}

// Marks the link with which the rope touches down, and those above it that are still close to the ground.
void RopeScript::NearGround() {
    for (const Ref<ChainObject>& link : _chainObjects) link->isNearGround = false;
    // If no link qualifies, i ends below kFirstLyingLink and the marking loop does not run.
    int i = LinkCount() - 1;
    while (i >= kFirstLyingLink && !(_chainObjects[i]->num >= 1 && _chainObjects[i - 1]->num < 1)) --i;
    for (const int touchDown = i; i >= kFirstLyingLink; --i) {
        ChainObject& link = *_chainObjects[i];
        if (i != touchDown &&
            !Physics::RayCast(link.Position(), Vector2::Down, kNearGroundReach, LayerMgr::Ground2Mask()))
            return;
        link.isNearGround = true;
    }
}

} // namespace game
