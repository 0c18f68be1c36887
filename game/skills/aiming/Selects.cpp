/*
 * Picks a target in each aiming step and records where the arm should reach. SelectsIn runs
 * Choose, which checks the distance of the aim point, gathers the candidates into temps and tests
 * the sight to the chosen one. _selectedObj carries the choice from step to step, while temps is
 * built anew by each search, so _selectIndex means something only together with the current temps.
 * init has to run before the rest, because it creates the effect and the clocks that the other
 * methods use without a test.
 */
#include "game/skills/aiming/Selects.h"

#include <algorithm>
#include <array>

#include "engine/animation/Animator.h"
#include "engine/base/Maths.h"
#include "engine/physics/BoxCollider.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/foundation/containers/UtilSysLists.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/skills/Skill.h"
#include "game/skills/effects/SkillEff.h"

namespace game {

constexpr float kHeadHeight = 0.8f, kArmLength = 0.3f;
constexpr float kSightAhead = 0.2f;  // lines of sight begin so far in front of arm or head
constexpr float kEnemyChest = 0.5f;  // above its feet
constexpr float kInFrontBonus = 20;  // units of distance
constexpr float kCornerInset = 2.1f; // a little more than the half
constexpr float kSearchLength = 0.05f;
constexpr float kIkAtOnce = -1, kIkFollowSpeed = 6;
constexpr float kTargetHoldTime = 0.1f, kResnapTime = 0.05f, kLowerArmDelay = 0.1f,
                kReleaseIkDelay = 0.3f; // s

COMPONENT_FIELDS(Selects) {
    FIELD(m_ChooseMaxFrom, "_ChooseMaxFrom");
    FIELD(m_ChooseMinFrom, "_ChooseMinFrom");
    FIELD(m_SelectsLimits, "_SelectsLimits");
    FIELD(m_AgleL, "_AgleL");
    FIELD(m_AgleR, "_AgleR");
    FIELD(m_SelectsLayerMask, "_SelectsLayerMask");
    FIELD(m_SelectsType, "_SelectsType");
    FIELD(m_ObstructLayerMask, "_ObstructLayerMask");
    FIELD(noObjObstructLayerMask, "noObjObstructLayerMask");
    FIELD(m_Ikt, "_Ikt");
    FIELD(coneEff, "coneEff");
    FIELD(m_PointerEff, "_PointerEff");
    FIELD(isTurn, "isTurn");
    FIELD(adsorbRs, "adsorbRs");
    FIELD(m_Curve, "Curve");
    FIELD(AdsorbdirType, "AdsorbdirType");
    FIELD(JoystickMoveMultiplier, "JoystickMoveMultiplier");
    FIELD(IkHeadSpeed, "IkHeadSpeed");
    FIELD(IkHeadWeight, "IkHeadWeight");
}

// The course of a use

void Selects::init(Skill& skill) {
    _skill = skill;
    m_MyCharacter = skill.m_Character;
    if (coneEff) m_Cone = Instantiate(*coneEff, headPos(), {}, &Object());
    // Without a pointer template the component goes on this object itself, so m_Effect is set
    // either way.
    m_Effect = (m_PointerEff ? Instantiate(*m_PointerEff, &Object()) : Object()).GetOrAdd<SkillEff>();
    m_Effect->Init(*this);
    Character().m_Motor2D->onTurnBack.Add({*this, [this](bool) { m_Effect->Turn(); }});
    okcd = Timer::AddClocks(kTargetHoldTime, 0);
    movertc2 = Timer::AddClocks(kResnapTime, 0);
}

void Selects::SelectsStart() {
    // Stop and Over leave delayed calls behind; one that fired now would switch the arm's IK off
    // during the new use.
    m_LowersArm.Cancel(); // both are left from the use before
    m_ReleasesIk.Cancel();
    InputSecondaryReset();
    m_Effect->start(*this);
    _selectIndex = 0;
    _selectedObj = nullptr;
    temps.clear();
    ShowCone(true);
}

void Selects::SelectsIn() {
    m_SelectsIk = true;
    IkSpeed = kIkAtOnce;
    // In free aim a magnetic skill searches again only when okcd is ready. TakeChoice resets it,
    // so a target taken in sight is held for kTargetHoldTime before its distance and sight are
    // tested again.
    if (AdsorbdirType == kFreeAim && _skill->m_type == SkillType::Magnetic && !okcd->isok)
        return HoldTarget();
    m_selectsStatr = Choose();
    m_Effect->SetPos(*this);
    // NotRisk returns before GetSelectsObj has cleared the target, so without this the one from
    // the last step would stay.
    if (m_selectsStatr != SelectsStatr::Succeed) SetInteract(nullptr);
}

void Selects::SwitchSelectObj() {
    if (temps.empty()) return;
    // Wraps round: with three candidates, index 2 is followed by 0. _selectedObj has to change
    // too, because the next search finds the choice by object and would otherwise return to the
    // old one.
    _selectIndex = (_selectIndex + 1) % temps.size();
    _selectedObj = temps[_selectIndex];
}

// Leaves m_Interact and temps in place, so that the choice can still be read after the button is
// let go; Over clears them.
void Selects::Stop() {
    IkSpeed = kIkFollowSpeed;
    adsorbdir = nullptr;
    m_Effect->stop();
    ShowCone(false);
    m_SelectsIk = false;
    // Skills other than Exchange free only the head here. Their arm keeps its IK until the delayed
    // release that Over starts.
    if (_skill->m_type != SkillType::Exchange) return StopLooking(); // the lamp takes the arm over
    m_LowersArm.Start(kLowerArmDelay, {*this, [this] {
                                           Ikm().SetIkAct(m_Ikt, false);
                                           StopLooking();
                                       }});
}

void Selects::Execute() {
    m_Effect->Execute();
    ShowCone(false);
}

void Selects::Over() {
    m_Effect->over();
    // While he hangs or is in the air, the Rotate lock stays as it is.
    if (!IsHanging() && Character().m_Motor2D->IsGrounded()) Character().Lock(Locked::Rotate, false);
    ShowCone(false);
    temps.clear();
    m_SelectsIk = false;
    SetInteract(nullptr);
    // With m_SelectsIk false OnLateFrame no longer touches the IK, so whatever is still on stays
    // as last set until this call releases both hands and the head.
    m_ReleasesIk.Start(kReleaseIkDelay, Bind<&Selects::InactviateIk>(*this));
}

void Selects::ShowCone(bool show) const {
    if (m_Cone) m_Cone->GetBelow<Animator>(true)->CrossFade(show ? "In" : "Out", 1);
}

// The choice

Ref<Transform> Selects::GetCurSelectTrans() const {
    // An index beyond the end, as after Over has emptied temps, and an empty entry both give an
    // empty result.
    return _selectIndex < temps.size() && temps[_selectIndex] ? temps[_selectIndex]->m_transform : nullptr;
}

// The old target hears NoSelects only when the target is cleared. Replacing one directly by
// another tells the old one nothing, which is why GetSelectsObj clears before it searches.
void Selects::SetInteract(Ref<IInteractive> target) {
    if (!target && m_Interact) m_Interact->StartInteract(InteractiveType::NoSelects, m_MyCharacter);
    m_Interact = std::move(target);
}

void Selects::HoldTarget() {
    // With nothing to hold, the status and the aim point of the last step remain.
    if (!m_Interact) return;
    m_selectsStatr = SelectsStatr::Succeed;
    m_Interact->StartInteract(InteractiveType::Selects, m_MyCharacter);
    m_Effect->SetPos(*this);
    // The target may move while it is held, so the aim point goes along with it.
    if (const Ref<Transform> choice = GetCurSelectTrans()) m_SelectsPos = choice->Position();
}

Selects::SelectsStatr Selects::Choose() {
    if (!SelectsAngle()) return SelectsStatr::NotRisk;
    if (!GetSelectsObj()) return SelectsStatr::NotObj;
    // IsBlocked dereferences the choice without a test, so it may run only after GetSelectsObj has
    // returned true and left a valid index.
    const bool isInSight = IsBlocked();
    if (isInSight) TakeChoice();
    // The arm points at the choice even when it is out of sight; what sight decides is whether
    // TakeChoice makes it the target.
    AimAtChoice();
    return isInSight ? SelectsStatr::Succeed : SelectsStatr::Obstruct;
}

void Selects::TakeChoice() {
    SetInteract(_selectedObj->Get<IInteractive>());
    adsorbdir = _selectedObj->GetTransform();
    okcd->Reset();
    // Sent in each step that succeeds, not just on a change: the search before has cleared the
    // target, so an unchanged one hears NoSelects and then Selects.
    if (m_Interact) m_Interact->StartInteract(InteractiveType::Selects, m_MyCharacter);
}

void Selects::AimAtChoice() {
    const Ref<Transform> choice = GetCurSelectTrans();
    if (!choice) return;
    m_IkSceePos = m_SelectsPos = choice->Position();
    CharacterMotor2D& motor = *Character().m_Motor2D;
    // Each look takes the glow off the arm for a frame, also one that changes nothing.
    if (const bool isRight = m_SelectsPos.x > motor.Position().x; isRight != McDir()) motor.Look(isRight);
}

// The cone only steers the arm; what refuses a step is an aim point that is too near.
bool Selects::SelectsAngle() {
    const Vector2 way(m_SelectsPos - headPos()), seeDir = way.Normalised();
    if (m_Cone) m_Cone->GetTransform().SetRotation({});
    // With m_AgleR 90 the middle of the cone is straight ahead to the right, and m_SelectsLimits
    // 60 lets the arm follow less than 30 degrees to either side. Outside the cone m_IkSceePos
    // keeps its last value for now.
    if (Angle(seeDir, Rotate(Vector2::Down, McDir() ? m_AgleR : m_AgleL)) < m_SelectsLimits / 2)
        m_IkSceePos = m_SelectsPos;
    else if (isTurn && (McDir() ? seeDir.x < 0 : seeDir.x > 0))
        Ikm().SetIkAct(m_Ikt, false);

    IsIkHeadSee = way.Length() >= m_ChooseMinFrom;
    if (IsIkHeadSee) return true;
    // The arm is sent far out in the same direction, while the aim point is pushed out just past
    // the minimum: with m_ChooseMinFrom 1, a point 0.4 from headPos moves to 1.001. This step is
    // still refused, but the next one can pass. A point exactly on headPos has no direction and
    // takes Dir() instead.
    m_IkSceePos = Head() + Vector3(seeDir * m_ChooseMaxFrom);
    // From the point that is measured from, and a hair beyond: else it may never get far enough again.
    m_SelectsPos =
        headPos() + Vector3((way == Vector2::Zero ? Vector2(Dir()) : seeDir) * (m_ChooseMinFrom + 0.001f));
    return false;
}

bool Selects::GetSelectsObj() {
    SetInteract(nullptr);
    adsorbdir = nullptr;
    temps = Suitable(Around(headPos(), m_ChooseMaxFrom, kSearchLength));
    std::erase_if(temps, [this](const auto& one) {
        return !IsZephDis(one->GetTransform()) || IsNoObjBlocked(one->GetTransform());
    });
    if (temps.empty()) {
        _selectedObj = nullptr;
        return false;
    }
    // A choice that is still among the candidates is kept, wherever it now stands in the list. One
    // that has gone gives kept equal to temps.size(), and index 0 is taken. The ranking decides
    // only when there was no choice before.
    const size_t kept = std::ranges::find(temps, _selectedObj) - temps.begin();
    _selectIndex = !_selectedObj ? BestRanked() : kept < temps.size() ? kept : 0;
    _selectedObj = temps[_selectIndex];
    return true;
}

// The nearest in front of him, else the nearest.
int Selects::BestRanked() const {
    const auto score = [this](const Ref<CharacterController>& one) {
        const Vector2 way(one->Position() - headPos());
        // The lowest score wins: 6 units ahead gives -14 and 2 units behind gives 2, so the
        // farther one in front is taken. A candidate exactly above or below headPos gets no bonus.
        return way.Length() - (way.x * (McDir() ? 1.0f : -1.0f) > 0 ? kInFrontBonus : 0);
    };
    return int(std::ranges::min_element(temps, {}, score) - temps.begin());
}

// What is around him

Selects::Hits Selects::Around(Vector3 middle, float radius, float length) const {
    return Util::UtilSys::RemoveDuplicates(
        Physics::CircleCastAll(Vector2(middle), radius, Vector2(Dir()), length, m_SelectsLayerMask));
}

Selects::Characters Selects::Suitable(const Hits& hits) const {
    const bool isMagnet = _skill->m_type == SkillType::Magnetic;
    const std::vector request{isMagnet ? InteractiveType::MagneticExec : InteractiveType::ExchangeExec};
    std::vector<Ref<IInteractive>> found;
    Character().m_Detection->FinHits(hits, found, m_SelectsType, request);
    Characters characters;
    for (const Ref<IInteractive>& one : found) characters.push_back(one->GetCharacterInfo());
    return characters;
}

// What he sees of it

// An enemy's place is on the ground, which would hide it.
static Vector2 SeenPointOf(const Transform& target) {
    const Ref<CharacterController> character = target.Get<CharacterController>();
    const bool isEnemy = character && character->m_Type == CharacterType::AI;
    return Vector2(target.Position()) + Vector2::Up * (isEnemy ? kEnemyChest : 0);
}

// The collider may sit on another object than the one the hit reports; either counts as the
// target.
static bool IsHitOn(const CastHit& hit, const Transform& target) {
    return hit.object == &target.Object() || &hit.collider->Object() == &target.Object();
}

// Areas hide nothing.
static Util::Physics2Dt::Hits WithoutAreas(Util::Physics2Dt::Hits hits) {
    std::erase_if(hits, [](const CastHit& hit) { return hit.collider->Trigger(); });
    return hits;
}

static std::array<Vector2, 4> Boxdpos(Vector2 origin, Vector2 size, float angle) {
    // Pulls the corners slightly inwards: a side of 2.1 gives 1 instead of 1.05 from the middle,
    // so a line to a corner ends inside the box rather than on its edge.
    const Vector2 half = size / kCornerInset;
    std::array<Vector2, 4> corners{
        {{half.x, half.y}, {-half.x, half.y}, {half.x, -half.y}, {-half.x, -half.y}}};
    for (Vector2& corner : corners) corner = origin + Rotate(corner, angle);
    return corners;
}

// Stricter than IsBlocked: it looks from the arm, tries no corners, and a single other solid
// object on the line is enough, wherever it comes among the hits.
bool Selects::IsNoObjBlocked(const Transform& t) const {
    const Hits hits = WithoutAreas(Physics::LineCastAll(Vector2(ArmPos() + Dir() * kSightAhead),
                                                        SeenPointOf(t), noObjObstructLayerMask));
    return std::ranges::any_of(hits, [&](const CastHit& hit) { return !IsHitOn(hit, t); });
}

bool Selects::IsBlocked() { return IsBlocked(*GetCurSelectTrans()); }

bool Selects::IsBlocked(const Transform& tf) const {
    const auto hitsBetween = [this](Vector2 start, Vector2 end) {
        return WithoutAreas(
            Util::Physics2Dt::LinecastAll(Character().GetTransform(), start, end, m_ObstructLayerMask));
    };
    const Vector2 head(Head()), ahead(Head() + Dir() * kSightAhead);
    const Vector2 eye = hitsBetween(head, ahead).empty() ? ahead : head; // not in a wall he stands at
    const auto hitsTowards = [&](Vector2 end) { return hitsBetween(eye, end); };
    const Hits direct = hitsTowards(SeenPointOf(tf));
    // A line that meets nothing counts as sight here, so a target whose own layer is not in the
    // mask can still be seen.
    if (direct.empty() || IsHitOn(direct.front(), tf)) return true;
    const Ref<BoxCollider> box = tf.Get<BoxCollider>();
    // Without a box there are no corners to try, and the direct line has decided.
    if (!box) return false;
    const auto corners =
        Boxdpos(Vector2(tf.ToWorld(Vector3(box->Offset()))), box->Size(), tf.EulerAngles().z);
    // One corner is enough, so a target that is half covered stays in sight. Unlike on the direct
    // line, the target itself must be hit first; a line to a corner that meets nothing proves
    // nothing.
    return std::ranges::any_of(corners, [&](Vector2 corner) {
        const Hits hits = hitsTowards(corner);
        return !hits.empty() && IsHitOn(hits.front(), tf);
    });
}

bool Selects::IsZephDis(const Transform& tf) const {
    // Measured from the same point as in SelectsAngle, so an aim point put on an accepted target
    // also passes the distance test there.
    return Distance(Vector2(tf.Position()), Vector2(headPos())) >= m_ChooseMinFrom;
}

// His body

bool Selects::McDir() const { return Character().m_Motor2D->IsFacingRight(); }
IKManager& Selects::Ikm() const { return *Character().m_ModelController->m_ikMgr; }
Transform& Selects::Arm() const { return Ikm().GetIk(m_Ikt)->Target()->GetTransform(); }
Vector3 Selects::ArmPos() const { return OnArmPos(kArmLength); }
Vector3 Selects::OnArmPos(float dis) const {
    // The sign changes with his facing, so a positive dis leads the same way along the arm on both
    // sides.
    return Arm().Position() + Arm().Right() * (McDir() ? dis : -dis);
}
Vector3 Selects::Head() const { return Ikm().GetIk(IKType::head)->Target()->GetTransform().Position(); }
Vector3 Selects::headPos() const { return GetTransform().Position() + Vector3::Up * kHeadHeight; }

bool Selects::IsHanging() const {
    const auto* const data = dynamic_cast<const ZephrinCharacterData*>(Character().Data.get());
    // Character data of another type counts as not hanging.
    return data && data->HangIn;
}

} // namespace game
