/*
 * Lays lines and particles between an arm and its aim point. The callers pass both ends in world
 * space, and the line classes pass them on to renderers gathered beforehand, either as a straight
 * pair or as the points that Crackle makes from them. The particle class stretches and turns its
 * parts instead.
 */
#include "game/skills/effects/EffectLines.h"

#include <numbers>

#include "engine/picture/lines/LineRenderer.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/type/Fields.h"
#include "game/skills/aiming/Selects.h"

namespace game {

COMPONENT_FIELDS(ExchangeSelectEffectLin) {
    FIELD(dis, "dis");
    FIELD(density, "density");
}

void ExchangeSelectEffectLin::SetPos(Vector3 start, Vector3 end) {
    // Indices 0 to 3 are used below, so with fewer lines nothing is set. The order in which the
    // lines were gathered decides which two crackle.
    if (lines.size() < 4) return;
    for (const int i : {0, 1}) lines[i]->SetPoints(Points(start, end));
    for (const int i : {2, 3}) lines[i]->SetPoints({start, end});
}

COMPONENT_FIELDS(ComEffectLine) {}

void ComEffectLine::ResetTrail() {
    for (const Ref<EffectLine>& line : lines) line->ResetTrail();
}

void ComEffectLine::SetPos(Vector3 start, Vector3 end) {
    // The call is virtual, so a line below that overrides SetPos keeps its own shape, such as the
    // crackling pair.
    for (const Ref<EffectLine>& line : lines) line->SetPos(start, end);
}

COMPONENT_FIELDS(ExchangeMoveLin) {
    FIELD(dis, "dis");
    FIELD(density, "density");
}

// Passing true also gathers lines that are inactive at this point; without it they would stay
// missing from the list later.
void ExchangeMoveLin::OnCreated() { lines = GetAllBelow<LineRenderer>(true); }

void ExchangeMoveLin::ResetTrail() {
    for (const Ref<LineRenderer>& line : lines) line->SetPointCount(0);
}

void ExchangeMoveLin::SetPoss(Vector3 start, Vector3 end) {
    for (const Ref<LineRenderer>& line : lines) line->SetPoints(Points(start, end));
}

COMPONENT_FIELDS(MagneticLineEffectCtr) {
    FIELD(effectsRoot, "effectsRoot");
    FIELD(linesRoot, "linesRoot");
    FIELD(mainPs, "mainPs");
    FIELD(subPs1, "subPs1");
    FIELD(subPs2, "subPs2");
}

void MagneticLineEffectCtr::SetPos(const Selects& selects) {
    Object().SetActive(true);
    GetTransform().SetPosition(selects.ArmPos());
    const Vector3 way = selects.SelectsPos() - selects.ArmPos();
    // The parts are 2 long at scale 1, so half the distance is the right scale: an aim point 6
    // away gives 3, which makes them 6 long.
    const float half = way.Length() / 2;
    effectsRoot->GetTransform().SetLocalScale({half, 1, 1});
    effectsRoot->GetTransform().SetRight(way);
    linesRoot->GetTransform().SetLocalScale({half, half, 1});
    const float radians = Angle(Vector3::Right, way) * std::numbers::pi_v<float> / 180;
    // The angle to the right axis carries no sign, so way.y supplies it: a way of (1, 1) gives
    // about -0.785 and (1, -1) about 0.785.
    for (const Ref<ParticleSystem>& system : {mainPs, subPs1, subPs2})
        system->SetStartRotation(way.y > 0 ? -radians : radians);
}

void MagneticLineEffectCtr::Stop() { Object().SetActive(false); }

} // namespace game
