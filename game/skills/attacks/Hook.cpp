/*
 * Gives the hook its claw, its wind-up and its rules for what it strikes, and draws the chain
 * behind it. The wind-up goes in small steps of local positions, so DrawBack and BendChain have to
 * be called again and again. HookChain samples its curve anew in each late frame and so follows
 * the points that BendChain moves.
 */
#include "game/skills/attacks/Hook.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"
#include "game/foundation/maths/Bezier.h"
#include "game/foundation/maths/MathTool.h"

namespace game {

constexpr int kClawOpen = 1, kClawClosed = 2;
constexpr float kHookHeadroom = 1;
constexpr float kHookPoseStep = 0.1f; // units a step, along each axis
constexpr int kChainPieces = 20;

static bool StepTowardsPose(Transform& moved, const Transform& pose) {
    moved.SetLocalPosition(
        Util::MathTool::toLine(moved.LocalPosition(), pose.LocalPosition(), kHookPoseStep));
    // An exact comparison: the last step must land on the pose itself. Places are local, so both
    // transforms need the same parent for them to coincide.
    return moved.LocalPosition() == pose.LocalPosition();
}

COMPONENT_FIELDS(Hook) {
    FIELD(c3, "c3");
    FIELD(c3Original, "c3Original");
    FIELD(c3Pre, "c3Pre");
    FIELD(c2, "c2");
    FIELD(c2Original, "c2Original");
    FIELD(c2Pre, "c2Pre");
    FIELD(spriteRenderers, "spriteRenderers");
}

void Hook::Open() { Get<Animator>()->SetInt("StateId", kClawOpen); }
void Hook::Close() { Get<Animator>()->SetInt("StateId", kClawClosed); }

void Hook::SetSortingLayer(const std::string& layerName) {
    for (const Ref<SpriteRenderer>& sprite : spriteRenderers)
        sprite->SetSortingLayer(SortingLayers::Number(layerName));
}

bool Hook::CanLaunch() const {
    // Uses the mask of the flight, so what could stop the hook there also counts here.
    const CastHit above =
        Physics::RayCast(Vector2(GetTransform().Position()), Vector2::Up, kHookHeadroom, mask);
    return !above || above.object->Tag() == "Player";
}

bool Hook::DrawBack() { return StepTowardsPose(GetTransform(), prePos->GetTransform()); }

void Hook::BendChain(bool windsUp) {
    StepTowardsPose(*c3, windsUp ? *c3Pre : *c3Original);
    StepTowardsPose(*c2, windsUp ? *c2Pre : *c2Original);
}

Hook::HitState Hook::Strike(SceneObject& object) {
    // Null lets OnStep go on to the next hit. If the target itself has this tag, the flight ends
    // with Other once the hook reaches it.
    if (object.Tag() == "AI") return HitState::Null;
    if (object.Tag() != "Player") return HitState::Other;
    Close();
    return HitState::Player;
}

COMPONENT_FIELDS(HookChain) {
    FIELD(lineRenderer, "lineRenderer");
    FIELD(bezier, "bezier");
    FIELD(percent, "percent");
}

void HookChain::ApplyCurve() {
    if (!lineRenderer || !bezier) return;
    // 20 pieces need 21 points. With percent at 0.5, point 10 lies at 10 * 0.5 / 20 = 0.25 of the
    // curve and the last one at 0.5.
    lineRenderer->SetPointCount(kChainPieces + 1);
    for (int i = 0; i <= kChainPieces; ++i)
        lineRenderer->SetPoint(i, bezier->GetPoint(float(i) * percent / kChainPieces));
}

void HookChain::EndAt(Transform& end) { bezier->trans.at(3) = end; }

void HookChain::SetSortingLayer(const std::string& layerName) {
    lineRenderer->SetSortingLayer(SortingLayers::Number(layerName));
}

} // namespace game
