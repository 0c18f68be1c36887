/*
 * Weighs two trays against each other and moves them. Each tray lists the characters that touch it
 * and sums their load; after each sum the scales compare both sides and give each tray the point
 * it has to travel to. In its steps a tray weighs again while it is loaded, goes towards that
 * point and pushes the rope nodes at its box along. The scales have to set up both trays first: a
 * tray without a target does not step.
 */
#include "game/mechanisms/platforms/Balance.h"

#include <algorithm>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/senses/Detection.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/ropes/cables/RopeAgile.h"

namespace game {

constexpr float kTrayPlay = 0.1f;  // this near its target it rests
constexpr float kTrayProbe = 0.1f; // thickness and reach of its casts
constexpr float kTrayUnderside = 0.8f;
constexpr float kHugeBoxTop = 1.1f, kHugeBoxLoadReach = 0.2f;
constexpr float kCableLift = 2000; // force, for each unit of way and of mass

COMPONENT_FIELDS(Balance) {
    FIELD(L, "L");
    FIELD(R, "R");
}

void Balance::OnStart() {
    if (!L || !R) return;
    L->Init(*this);
    R->Init(*this);
    // Set by hand, as ChangeNum would find 0 against 0 here and send both trays to the middle.
    L->curpos = L->strpos;
    R->curpos = R->endpos;
}

// Loads of 3 on the left and 1 on the right send the left tray to its endpos and the right one to
// its strpos; 2 against 2 sends both to their middlepos.
void Balance::ChangeNum() const {
    const auto aim = [](BalanceTray& tray, int otherLoad) {
        tray.curpos = tray.alllv == otherLoad  ? tray.middlepos
                      : tray.alllv > otherLoad ? tray.endpos
                                               : tray.strpos;
    };
    aim(*L, R->alllv);
    aim(*R, L->alllv);
}

COMPONENT_FIELDS(BalanceTray) {
    FIELD(strpos, "strpos");
    FIELD(middlepos, "middlepos");
    FIELD(endpos, "endpos");
    FIELD(line, "line");
    FIELD(linpos, "linpos");
    FIELD(speed, "speed");
}

void BalanceTray::Init(Balance& scales) {
    balance = scales;
    box = Get<BoxCollider>();
    uppos = GetTransform().Position();
    DrawLine();
}

void BalanceTray::DrawLine() const {
    if (line) line->SetPoints({GetTransform().Parent()->Position(), linpos->Position()});
}

// Weighing

void BalanceTray::StartTrigger(InteractiveType contact, Sender sender) {
    if (contact != InteractiveType::TriggerStr && contact != InteractiveType::TriggerEnd) return;
    // Taken out before it is added, so that a contact reported twice still counts once.
    std::erase(abilities, sender);
    if (contact == InteractiveType::TriggerStr) abilities.push_back(sender);
    ChangeNum();
}

void BalanceTray::ChangeNum() {
    // References that have become null go first, since the loop below reads through each one.
    std::erase(abilities, nullptr);
    alllv = 0;
    for (const Ref<CharacterController>& load : abilities)
        alllv += int(load->pressLv) + (load->m_Type == CharacterType::MaxBox ? LoadOnHugeBox(*load) : 0);
    if (balance) balance->ChangeNum();
}

// Casts a ray from 1.1 units above the box's place, along the box's own up, for 0.2 units. A
// character hit by several colliders counts once, and the tray itself does not count.
int BalanceTray::LoadOnHugeBox(const CharacterController& hugeBox) const {
    const Vector2 up(hugeBox.m_Detection->rotateZq() * Vector3(0, kHugeBoxTop, 0));
    std::vector<Ref<CharacterController>> counted;
    int sum = 0;
    for (const CastHit& hit : Physics::RayCastAll(Vector2(hugeBox.Position()) + up, up, kHugeBoxLoadReach,
                                                  LayerMgr::Inter2Mask())) {
        const auto load = hit.object.Get() == &Object() ? nullptr : hit.object->Get<CharacterController>();
        if (!load || std::ranges::count(counted, load) > 0) continue;
        counted.push_back(load);
        sum += int(load->pressLv);
    }
    return sum;
}

// Travel

void BalanceTray::OnStep() {
    if (!curpos) return;
    // The load can change while nobody comes or goes. An empty list needs no new sum, because the
    // call that emptied it has already arrived at 0.
    if (!abilities.empty()) ChangeNum();
    const float above = GetTransform().Position().y - curpos->Position().y;
    // Something underneath stops a tray on its way down but not on its way up. With the target at
    // y 2, a tray at 2.5 sinks unless it is held, and one at 1.5 rises in any case.
    if (std::abs(above) > kTrayPlay && (above < 0 || !IsHeldUp())) StepToTarget();
    if (above <= 0) CarryCables();
    uppos = GetTransform().Position();
}

// Looks for anything on the inter layers in a thin strip as wide as the box, 0.8 units below the
// tray's place.
bool BalanceTray::IsHeldUp() const {
    return bool(Physics::BoxCast(Vector2(GetTransform().Position()) + Vector2::Down * kTrayUnderside,
                                 {box->Size().x, kTrayProbe}, 0, Vector2::Up, kTrayProbe,
                                 LayerMgr::InterMask()));
}

void BalanceTray::StepToTarget() const {
    const Vector3 place = GetTransform().Position();
    GetTransform().SetPosition(place +
                               (curpos->Position() - place).Normalised() * (speed * Clock::StepTime()));
    DrawLine();
}

void BalanceTray::CarryCables() const {
    const Vector3 place = GetTransform().Position(), delta = place - uppos;
    if (delta == Vector3::Zero) return;
    for (const CastHit& hit : Physics::BoxCastAll(Vector2(place) + box->Offset(), box->Size(), 0, {},
                                                  kTrayProbe, LayerMgr::PipeMask())) {
        const Ref<RopeNode> node = hit.object->Get<RopeNode>();
        if (!node) continue;
        // The factor of mass gives heavy and light nodes the same acceleration: a way of 0.02
        // makes a force of 40 on a mass of 1, and of 80 on a mass of 2.
        node->rig->AddForce(Vector2(delta) * (node->rig->Mass() * kCableLift));
        node->GetTransform().Translate(delta, Space::World);
    }
}

} // namespace game
