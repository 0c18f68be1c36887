/*
 * Casts around a character and sifts what the casts meet. UpGroundHeight drives the ground side:
 * it asks RayGroundCast, keeps the heights of a flight in the character's data, and on landing has
 * PressGround press what lies there. The front casts pass their hits to FinHit, which drops the
 * character's own colliders, tests the others with IsSuitable and settles on one by Priority.
 * Several methods write the same records, LRayhit and RRayhit above all, so read them before the
 * next cast.
 */
#include "game/characters/senses/Detection.h"

#include <algorithm>

#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/interact/IInteractive.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterBody.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/frame/LayerMgr.h"

namespace game {

using Util::GroundType;

constexpr float kGroundRayRise = 0.5f; // above the feet
constexpr float kHeroRayRise = 0.1f;   // his long rays begin so much higher
constexpr float kPressRayRise = 0.3f;
constexpr float kFootOffset = 0.2f;
constexpr float kFrontRayRises[] = {0, 0.4f, 0.8f}; // above the body
constexpr std::pair<std::string_view, GroundType> kGroundTags[] = {{"Sand", GroundType::Sand},
                                                                   {"Outdoor", GroundType::OutdoorGround},
                                                                   {"Grass", GroundType::Grass},
                                                                   {"Wood", GroundType::Wood}};

COMPONENT_FIELDS(BaseDetection) {}
COMPONENT_FIELDS(Detection) {}

bool Detection::IsOwn(const CastHit& candidate) const {
    return candidate.object && candidate.object->GetTransform().IsBelow(GetTransform());
}

bool Detection::IsWall(Vector3 dir) {
    const Hits hits = Physics::RayCastAll(Vector2(GetTransform().Position()), Vector2(dir), kWallReach,
                                          LayerMgr::Ground2Mask());
    // An empty list satisfies all_of, so no hits means no wall, and neither do hits on the
    // character's own parts make one.
    return !std::ranges::all_of(hits, [&](const CastHit& candidate) { return IsOwn(candidate); });
}

// The ground

// Only the hero stands on boxes.
CastHit Detection::RayDown(Vector2 origin, float length) const {
    if (!m_Character.As<ZephrinCharacterController>())
        return Physics::RayCast(origin, Vector2::Down, length, LayerMgr::GroundMask());
    // The length stays the same, so the hero's ray also ends 0.1 higher. From RayGroundCast with
    // dis 0.3 it is 0.8 long and runs from 0.6 above the feet to 0.2 below them. Rays of 0.1 or
    // less are not raised.
    if (length > kHeroRayRise) origin.y += kHeroRayRise;
    return Physics::RayCast(origin, Vector2::Down, length, LayerMgr::Ground2Mask());
}

bool Detection::RayGroundCast(float dis, float off) {
    const auto cast = [&](float x, CastHit& record) {
        // Starting above the feet lets the ray meet ground that they have sunk into slightly. The
        // added length makes up for the rise.
        record = RayDown(Position() + Vector2(x, kGroundRayRise), dis + kGroundRayRise);
        if (record) GroundRayhit = record;
        return bool(record);
    };
    Ground = nullptr;
    // Emptied beforehand because the next line stops at the first hit: with ground under the
    // centre neither side is cast, and both records stay empty although there may be ground there
    // too.
    LRayhit = RRayhit = {};
    isGround = cast(0, ZRayhit) || cast(-off, LRayhit) || cast(off, RRayhit);
    if (!isGround) return false;
    Ground = GroundRayhit.object->GetTransform();
    _groundType = GetColliderGroundType(*GroundRayhit.collider);
    return true;
}

bool Detection::GroundTest(float xOffset, float dis) {
    ZRayhit = RayDown(Position() + Vector2(xOffset, 0), dis);
    return bool(ZRayhit);
}

CastHit Detection::GetFrontGroundCast() {
    constexpr float kAhead = 0.3f, kLength = 1.2f;
    const bool right = Motor().IsFacingRight();
    // The ray starts 0.5 above the feet and is 1.2 long, so it finds ground down to 0.7 below
    // them.
    const Vector2 origin = Position() + Vector2(right ? kAhead : -kAhead, kGroundRayRise);
    return (right ? RRayhit : LRayhit) =
               Physics::RayCast(origin, Vector2::Down, kLength, LayerMgr::Ground2Mask());
}

GroundType Detection::RayTestGoundType(float dis, float off) {
    const auto typeOf = [](const CastHit& foot) {
        return foot ? GetColliderGroundType(*foot.collider) : GroundType::Ground;
    };
    LRayhit = RayDown(Position() + Vector2(-off, 0), dis);
    RRayhit = RayDown(Position() + Vector2(off, 0), dis);
    const GroundType left = typeOf(LRayhit);
    // The left foot decides unless it gives plain Ground, which stands both for a miss and for a
    // collider without a known tag; then the right foot does.
    return left != GroundType::Ground ? left : typeOf(RRayhit);
}

GroundType Detection::GetColliderGroundType(const Collider& collider) {
    for (const auto& [tag, type] : kGroundTags)
        if (collider.Object().Tag() == tag) return type;
    return GroundType::Ground;
}

void Detection::UpGroundHeight(float dis) {
    CharacterData& data = Data();
    if (!RayGroundCast(dis, kFootOffset)) {
        // In the air GroundHeight still holds the height last stood on, and MaxHeight gathers the
        // peak. The first step of a flight replaces kNoFlight, as any real height is greater.
        data.UpGroundHeight = data.GroundHeight;
        data.MaxHeight = std::max(data.MaxHeight, Position().y);
        return;
    }
    data.GroundHeight = Position().y;
    // The mark means that no flight came before this step, so a character that merely stands
    // presses nothing.
    if (data.MaxHeight == kNoFlight) return;
    // The exchange reads the peak and sets the mark again at once, so a landing counts once. A
    // peak of 5 and a landing at 2 give a fall of 3.
    data.UpMaxHeight = std::exchange(data.MaxHeight, kNoFlight) - data.GroundHeight;
    PressGround(dis);
}

// Where the ground was found: on a tilted seesaw one side meets it while the middle is still out of reach.
void Detection::PressGround(float dis) {
    // Relies on GroundRayhit being fresh, so call it only after a RayGroundCast that hit. With dis
    // 0.2 the ray is 0.5 long and ends 0.2 below the feet.
    const Vector2 from(GroundRayhit.point.x, Position().y + kPressRayRise);
    const Hits below = Physics::RayCastAll(from, Vector2::Down, dis + kPressRayRise, LayerMgr::InterMask());
    if (Ref<IInteractive> pressed; FinHit(below, pressed))
        pressed->StartInteract(InteractiveType::Press, m_Character);
}

// What is in front

bool Detection::FrontRayCast(float dis, LayerMask layerMask, Ref<IInteractive>& current) {
    const Vector2 body(Model().Body1()->Position()), ahead(Character().Dir());
    // Goes from the lowest ray upwards and stops at the first with something suitable, so a higher
    // ray cannot offer a thing of greater priority.
    return std::ranges::any_of(kFrontRayRises, [&](float rise) {
        return FinHit(Physics::RayCastAll(body + Vector2(0, rise), ahead, dis, layerMask), current);
    });
}

bool Detection::FrontCircleCast(float dis, LayerMask layerMask, Ref<IInteractive>& current,
                                const CharacterTypes& characters) {
    const Vector2 head(Model().head()->Position()), ahead(Character().Dir());
    const float radius = Body().width * 2 / 3;
    return FinHit(Physics::CircleCastAll(head, radius, ahead, dis, layerMask), current, characters);
}

bool Detection::FinHit(const Hits& hits, Ref<IInteractive>& current, const CharacterTypes& characters,
                       const InteractiveTypes& types) {
    bool found = false;
    for (const CastHit& candidate : hits) {
        const Ref<IInteractive> suitable =
            IsOwn(candidate) ? nullptr : IsSuitable(candidate, characters, types);
        if (!suitable) continue;
        found = true;
        // "hit" changes only together with "current". The answer can therefore be true while both
        // stay, when what was already chosen has at least the same priority.
        if (Priority(*suitable, current)) hit = candidate;
    }
    return found;
}

bool Detection::FinHits(const Hits& hits, std::vector<Ref<IInteractive>>& list,
                        const CharacterTypes& characters, const InteractiveTypes& types) {
    bool found = false;
    for (const CastHit& candidate : hits) {
        const Ref<IInteractive> suitable =
            IsOwn(candidate) ? nullptr : IsSuitable(candidate, characters, types);
        if (!suitable) continue;
        found = true;
        if (std::ranges::find(list, suitable) == list.end()) list.push_back(suitable);
    }
    return found;
}

Ref<IInteractive> Detection::IsSuitable(const CastHit& candidate, const CharacterTypes& characters,
                                        const InteractiveTypes& types) const {
    if (!candidate) return {};
    // The object that was hit is asked first, and the collider only if that has nothing to
    // interact with.
    Ref<IInteractive> interactive = candidate.object->Get<IInteractive>();
    if (!interactive) interactive = candidate.collider->Get<IInteractive>();
    if (!interactive) return {};
    // With a list of types, one that the thing accepts is enough; without it the character's
    // present interaction and actions are put to the thing.
    const bool accepts = types ? IsInteractiveType(*interactive, *types)
                               : interactive->CanInteract(Character().m_Interact, AskingActions());
    return accepts && (!characters || IsCharacterType(*interactive, *characters)) ? interactive : nullptr;
}

bool Detection::Priority(IInteractive& candidate, Ref<IInteractive>& current) {
    // On a tie the earlier one stays, so the order of the hits decides between equals.
    if (current && current->Priority() >= candidate.Priority()) return false;
    current = candidate;
    return true;
}

bool Detection::IsInteractiveType(IInteractive& interactive,
                                  const std::vector<InteractiveType>& types) const {
    return std::ranges::any_of(
        types, [&](InteractiveType type) { return interactive.CanInteract(type, m_Character); });
}

bool Detection::IsCharacterType(IInteractive& interactive, const std::vector<CharacterType>& types) {
    const Ref<CharacterController> character = interactive.GetCharacterInfo();
    return character && (types.empty() || std::ranges::find(types, character->m_Type) != types.end());
}

// Its roll

float Detection::rotateZ() const { return RotateZ(GetTransform().EulerAngles().z); }
Quaternion Detection::rotateZq() const { return Quaternion::Euler({0, 0, rotateZ()}); }
float Detection::RotateZ(float r) { return r < 0 ? r : Util::UtilEngine::RotateZ(r); }
// Corrects by one turn at most: 270 becomes -90 and -200 becomes 160. Input beyond 540 either way
// stays out of range.
float Detection::RotateZ2(float r) { return r > 180 ? r - 360 : r < -180 ? r + 360 : r; }

} // namespace game
