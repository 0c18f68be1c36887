// How a box is held and moved.
#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/run/Clock.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/effects/decorations/ListParticleEffects.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/movables/BoxInteractive.h"
#include "game/interactives/movables/BoxShape.h"

namespace game {

constexpr float kBoxGap = 0.3f;     // from its side to his middle
constexpr float kHighStand = 0.3f;  // a place so far above him is raised once more
constexpr float kHandLag = 0.2f;    // the share of the last hold that stays
constexpr float kCornerForce = 200; // for each unit that a corner hovers
constexpr float kNeighbourReach = 0.1f, kRiderReach = 0.2f;
constexpr float kStackReach = 1.2f;          // of its width: the second box on top is found too
constexpr float kLoadedPushShare = 0.75f;    // of a push from outside, with somebody on top
constexpr float kHandOnDelay = 0.1f;         // s until such a push reaches who held it
constexpr Vector2 kBeyondCrack{0.45f, 0.5f}; // from his feet; 0.15 further than his own ray
constexpr float kBeyondCrackReach = 1.2f;

// Those on the layer of boxes along a ray, other than "own".
template <class T>
static std::vector<Ref<T>> BoxesAlong(const SceneObject& own, Vector2 from, Vector2 direction, float reach) {
    std::vector<Ref<T>> found;
    for (const CastHit& hit : Physics::RayCastAll(from, direction, reach, {LayerMgr::BoxMask(), false})) {
        const Ref<T> other = hit.object.Get() == &own ? nullptr : hit.object->Get<T>();
        if (other && std::ranges::find(found, other) == found.end()) found.push_back(other);
    }
    return found;
}

// A crack is no edge: where his one ray finds nothing, a second looks just beyond it.
static bool HasGroundAhead(ZephDetection& senses) {
    if (senses.GetFrontGroundCast()) return true;
    const CharacterController& hero = senses.Character();
    const Vector2 beyond{hero.m_Motor2D->IsFacingRight() ? kBeyondCrack.x : -kBeyondCrack.x, kBeyondCrack.y};
    return bool(Physics::RayCast(Vector2(hero.Position()) + beyond, Vector2::Down, kBeyondCrackReach,
                                 LayerMgr::GroundMask()));
}

// Where he stands

bool BoxInteractive::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) {
    if (!IsInit || !asker || !isPullAndPush || !PullAndPushObj::CanInteract(asker, action)) return false;
    const Ref<ZephDetection> senses = asker->Character().m_Detection.As<ZephDetection>();
    if (senses && senses->Push && !HasGroundAhead(*senses)) return false; // he would step off an edge
    KnowUser(asker->m_Character);
    return StandingPlace().has_value();
}

float BoxInteractive::UserSide() const { return Character().Position().x > zeph->Position().x ? -1 : 1; }

std::optional<Vector2> BoxInteractive::StandingPlace() const {
    const BoxShape shape = Shape();
    const bool isDownhill = shape.Corner(-UserSide()).y < zeph->Position().y;
    const Vector2 down = isDownhill ? shape.Turned(Vector2::Down) : Vector2::Down;
    return shape.StandingPlace(UserSide(), kBoxGap, box, down);
}

Vector3 BoxInteractive::GetInteractPos() {
    const std::optional<Vector2> place = zeph ? StandingPlace() : std::nullopt;
    if (!place) return PullAndPushObj::GetInteractPos();
    const float rise = place->y - zeph->Position().y;
    return *place + Vector2(0, rise > kHighStand ? rise : 0);
}

Vector3 BoxInteractive::IkPos() {
    const Vector2 hold = Shape().HandHold(UserSide());
    UpIkPos = Lerp(hold, UpIkPos.value_or(hold), kHandLag);
    return *UpIkPos;
}

// How it moves

bool BoxInteractive::IsMove() {
    const bool moves =
        PullAndPushObj::IsMove() && (zephDetection->GetPull() || HasGroundAhead(*zephDetection));
    PlaceDust(moves);
    return moves;
}

void BoxInteractive::PlaceDust(bool isMoving) {
    if (!effects) return;
    const CastHit behind = isMoving ? Shape().GroundUnder(-Sign(GetInputMoveSpeed().x)) : CastHit();
    if (!behind) return effects->stop();
    effects->GetTransform().SetPosition(behind.point);
    effects->plays();
}

void BoxInteractive::Move() {
    if (GetInputMoveSpeed().x == 0) return;
    const BoxShape shape = Shape();
    const Vector2 ahead{Sign(GetInputMoveSpeed().x), 0}, direction = shape.Turned(ahead);
    const bool isPulledDown = zephDetection->Pull && zeph->Position().y < shape.Face(Vector2::Down).y;
    curSpeed = direction * shape.HugGround(Rig(), direction, kCornerForce, isPulledDown);
    moveSpeed *= SpeedShareUnderLoad(ahead);
    Slide(Vector2(curSpeed) * (Clock::StepTime() * moveSpeed));
}

// One more thing to move halves its speed, two stop it. Of what stands in front only a cart gives way.
float BoxInteractive::SpeedShareUnderLoad(Vector2 ahead) const {
    const BoxShape shape = Shape();
    const auto inFront = BoxesAlong<PullAndPushObj>(Object(), shape.Face(ahead), ahead, kNeighbourReach);
    const auto rolls = [&](const Ref<PullAndPushObj>& other) {
        return other->PPObjType == PullAndPushObjType::HandleCar && !other->Senses().IsWall(ahead);
    };
    if (!inFront.empty() && std::ranges::none_of(inFront, rolls)) return 0;
    const auto onTop =
        BoxesAlong<BoxInteractive>(Object(), shape.Face(Vector2::Up), Vector2::Up, kStackReach * width);
    const size_t loads = inFront.size() + onTop.size();
    return loads == 0 ? 1 : loads == 1 ? 0.5f : 0;
}

void BoxInteractive::Slide(Vector2 way) {
    if (way == Vector2::Zero) return;
    const BoxShape shape = Shape();
    way = shape.FreeWay(way);
    PullAndPushObj::Follow(GetTransform(), way);
    for (const Ref<IFollow>& rider :
         BoxesAlong<IFollow>(Object(), shape.Face(Vector2::Up), Vector2::Up, kRiderReach))
        if (rider.As<Component>()->GetTransform().Position().y > GetTransform().Position().y + width / 4)
            rider->Follow(GetTransform(), way); // never back to a box that it was pressed into
}

void BoxInteractive::Follow(const Ref<Transform>&, Vector2 delta) {
    if (IsInit && !isExchangeLock) Slide(delta);
}

void BoxInteractive::CollideWall() {
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::boxCollide);
}

// Pushes from outside

void BoxInteractive::AddExternalVelocity(Vector3 v) {
    isTrigger = false;
    const bool isLoaded = bool(Physics::BoxCast(Vector2(Character().Position()), {width, 1}, 0, Vector2::Up,
                                                width, LayerMgr::DetectMask()));
    const float share = Character().externalVeclocityFactor * (isLoaded ? kLoadedPushShare : 1);
    Rig().SetVelocity(Rig().Velocity() + Vector2(v) * share);

    if (executeType != PullAndPushType::Ready && executeType != PullAndPushType::Execute) return;
    ThrowOffUser();
    if (zeph) Timer::Adds(kHandOnDelay, {zeph, [user = zeph, v] { user->AddExternalVelocity(v); }});
}

void BoxInteractive::ThrowOffUser() {
    if (std::exchange(executeType, PullAndPushType::Idle) == PullAndPushType::Idle || !zeph) return;
    SetIkAct(false);
    zeph->m_StateManager->SwitchState(StateType::Idle);
}

} // namespace game
