/*
 * Drives a character's IK targets in two phases: Updata updates the enabled ones and fades the
 * hands in, and OnLateFrame solves the active ones over the pose of the clips. Callers switch a
 * target on with SetIkAct and place it with SetIkPos. The head goes its own way through HeadSee,
 * which turns a pivot instead of moving the target.
 */
#include "game/characters/model/IKManager.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"

ENUM_NAMES(game::IKType, 0, 4);

namespace game {

constexpr Vector3 kHeadPivot{0, 1.8f, 0};    // in the model
constexpr Vector3 kHeadEffector{0, 2.0f, 0}; // from the pivot: the head's bone points up
constexpr float kIkFadeRate = 10;            // weight a second, at speed 1

COMPONENT_FIELDS(IKManager) {
    FIELD(Left, "Left");
    FIELD(Right, "Right");
    FIELD(Body1, "Body1");
    FIELD(Body2, "Body2");
    FIELD(head, "head");
    FIELD(LeftPalm, "LeftPalm");
    FIELD(RightPalm, "RightPalm");
    CALL(ResetAllIks);
}

void IKManager::GetModule() {
    // Without Body2 the list stays empty and no head pivot is built, so the updates and HeadSee do
    // nothing.
    if (!Body2) return SetEnabled(false);
    Arr = {Body2, Body1, head, Left, Right};
    std::erase(Arr, nullptr);
    for (const Ref<BoneIk>& ik : Arr) ik->SetAuto(false);
    if (head) BuildHeadPivot();
    // Comes after the pivot is built, since HeadSee returns early without one; this switches off
    // the head that BuildHeadPivot enabled.
    ResetAllIks();
}

void IKManager::BuildHeadPivot() {
    ikmgrRoot = head->GetTransform().Parent();
    ikmgrRoot->SetLocalPosition(kHeadPivot);
    // The new pivot goes between the head's target and its former parent, so that turning the
    // pivot swings the target around it.
    headSeeDir = SceneObject::Create("headSeeDir", &ikmgrRoot->Object()).GetTransform();
    headSeeDir->Object().SetActive(false);
    headSeeDir->MoveToFirst();
    head->SetEnabled(true);
    head->GetTransform().SetParent(headSeeDir, KeepPlace::Reset);
    head->GetTransform().SetLocalPosition(kHeadEffector);
}

void IKManager::Updata(float) {
    if (Arr.empty()) return;
    for (const Ref<BoneIk>& ik : Arr)
        if (ik && ik->Enabled()) ik->UpdateIk();
    FadeIn(Left);
    FadeIn(Right);
}

void IKManager::FadeIn(const Ref<BoneIk>& hand) {
    if (!hand || !hand->Enabled()) return;
    const float gain = Clock::StepTime() * IKSyncPosSpeed * kIkFadeRate; // the speed is shared by both hands
    // At speed 1 and a step of 0.02 s the gain is 0.2, so the full weight takes five steps. A
    // speed of 0 holds the weight where it is.
    hand->SetWeight(gain < 0 ? 1 : std::min(1.0f, hand->Weight() + gain));
}

void IKManager::OnLateFrame() {
    for (const Ref<BoneIk>& ik : Arr)
        if (ik && ik->IsActive()) ik->SolveIk();
}

// The answer depends on the facing at the time of the call. After a turn the same type names the
// other hand, while a kept reference stays with the old one.
Ref<BoneIk> IKManager::GetIk(IKType ikt) const {
    switch (ikt) {
        case IKType::Left:
            return Motor().IsFacingRight() ? Left : Right;
        case IKType::Right:
            return Motor().IsFacingRight() ? Right : Left;
        case IKType::Body1:
            return Body1;
        case IKType::Body2:
            return Body2;
        case IKType::head:
            return head;
    }
    return {};
}

void IKManager::SetIkAct(const Ref<BoneIk>& tf, bool isact) {
    if (!tf || tf->Enabled() == isact) return;
    tf->SetEnabled(isact);
    if (isact) return;
    // Leaves a clean start for the next use: the fade begins at 0 again. The speed is reset for
    // the other hand too.
    tf->GetTransform().SetPosition(GetTransform().Position());
    tf->SetWeight(0);
    IKSyncPosSpeed = 1;
}

void IKManager::SetIkPos(IKType ikt, Vector3 pos, float IkSyncPosSpeed) {
    const Ref<BoneIk> ik = GetIk(ikt);
    if (!ik) return;
    IKSyncPosSpeed = IkSyncPosSpeed;
    ik->GetTransform().SetPosition(pos);
    // The bodies have no fade in Updata, so here they gain weight only through a negative speed.
    if (IkSyncPosSpeed < 0) ik->SetWeight(1);
}

void IKManager::SetIkLocalPos(IKType ikType, Vector3 pos) {
    if (const Ref<BoneIk> ik = GetIk(ikType)) ik->GetTransform().SetLocalPosition(pos);
}

void IKManager::HeadSee(Vector3 pos, bool isact, float weight, float IkSyncHeadPosSpeed) {
    if (!headSeeDir) return;
    if (isact && !TurnHeadPivot(pos)) return;
    if (!isact) headSeeDir->SetRotation({});
    headSeeDir->Object().SetActive(isact);
    head->SetEnabled(isact);
    if (!isact) return head->SetWeight(0);
    const float gain = Clock::StepTime() * IkSyncHeadPosSpeed * kIkFadeRate;
    // With the default speed of -1 the gain is negative and the weight applies at once; otherwise
    // it grows and stops at the given weight.
    head->SetWeight(gain > 0 ? std::min(weight, head->Weight() + gain) : weight);
}

bool IKManager::TurnHeadPivot(Vector3 pos) {
    const Vector2 offset(pos - Model().Body1()->Position()), facing(Character().Dir());
    if (Angle(facing, offset) > 90) return false;
    // The target sits above the pivot, so a point straight ahead keeps the head upright on either
    // side: facing left, the offset (-1, 0) is negated to (1, 0). Facing right, a point 30 degrees
    // up moves the target from (0, 2) to about (-1, 1.73), which tilts the head back.
    headSeeDir->SetRight(facing.x > 0 ? offset : -offset);
    return true;
}

void IKManager::ResetAllIks() {
    // Takes the members directly, as the facing does not matter when both hands go. Those already
    // off are left untouched by SetIkAct.
    for (const Ref<BoneIk>& ik : {Body1, Body2, Left, Right}) SetIkAct(ik, false);
    HeadSee(GetTransform().Position(), false);
    GetTransform().SetRotation({});
}

} // namespace game
