/*
 * Keeps one planet for the run, which hangs under an outdoor background and takes its place from
 * the table row for a time index. Callers get it through Ins and set a time; both setters first
 * look for a background if it has none. A later time only stores goals, and OnFrame then moves and
 * fades towards them, while Place writes place and opacity at once and ends a glide. The goal is a
 * local position, so SwitchBg can put the planet at the same spot under a new parent.
 */
#include "game/effects/backgrounds/Planet.h"

#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/effects/backgrounds/OutdoorBgController.h"
#include "game/effects/backgrounds/OutdoorBgManager.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/tables/DataTables.h"

namespace game {

constexpr int kSuddenTimeIndex = 2;
constexpr float kArrived = 0.00001f; // units

COMPONENT_FIELDS(Planet) { FIELD(planet, "planet"); }

static Ref<Planet>& PlanetInUse() { return OfRun<Ref<Planet>>(); }

static std::optional<Vector3> PlaceAtTime(int timeIndex) {
    const auto row = CSV::DRPlanetPos::getline(timeIndex - 1);
    return row->IsMissing() ? std::nullopt : std::optional(Vector3(row->Xpos, row->Ypos, 0));
}

Planet& Planet::Ins() {
    if (PlanetInUse()) return *PlanetInUse();
    debug::log("Resources Planet");
    // A planet that is already in the scene comes before a new one, so asking early does not make
    // a second.
    Ref<Planet> found = SceneObject::FindFirst<Planet>();
    if (!found) {
        const Ref<Template> original = Resources::Load<Template>("Templates/Planet");
        if (!original) throw Error("the template Templates/Planet is missing");
        found = Instantiate(*original).Get<Planet>();
        found->Object().SetName("Planet");
        found->SetEnabled(true);
    }
    return *(PlanetInUse() = found);
}

void Planet::OnCreated() { PlanetInUse() = *this; }

// Backgrounds

void Planet::SwitchBg(Ref<OutdoorBgController> bg) {
    if (!bg) return BreakAwayFrom();
    // Must be set before the last call below: SetTimeIndexToBg looks for a background while this
    // is empty and would come back here.
    _bg = bg;
    GetTransform().SetParent(bg->GetTransform(), KeepPlace::Local);
    GetTransform().SetLocalPosition(_planetTargetPos);
    // The current index is not later than itself, so this changes nothing, except for index 2,
    // which goes to Place and gets its opacity written again.
    SetTimeIndexToBg(_curTimeIndex, _planetTargetAlpha, _plantMoveSpeed);
}

void Planet::BreakAwayFrom() {
    _bg = nullptr;
    GetTransform().SetParent(nullptr);
    KeepAcrossScenes(Object());
}

void Planet::FindBackground() {
    if (!_bg) SwitchBg(OutdoorBgManager::Instance().GetbgControllers());
}

// Time

void Planet::SetTimeIndexToBg(int timeIndex, float Alpha, float changeSpeed) {
    debug::log("SetTimeIndexToBg", _curTimeIndex, "Index", timeIndex, "Alpha", Alpha, "changeSpeed",
               changeSpeed);
    FindBackground();
    if (timeIndex == kSuddenTimeIndex) return Place(timeIndex, Alpha);
    const std::optional<Vector3> place = PlaceAtTime(timeIndex);
    // Time only runs forward here: at index 4, a call with 3 or 4 is dropped, even with another
    // opacity or speed.
    if (!place || timeIndex <= _curTimeIndex) return;
    _curTimeIndex = timeIndex;
    _planetTargetPos = *place;
    _planetTargetAlpha = Alpha;
    _plantMoveSpeed = changeSpeed;
    _plantMove = true;
}

void Planet::SetTimeIndexToBgPos(int timeIndex, float Alpha) {
    debug::log("SetTimeIndexToBg Init", timeIndex, "Alpha", Alpha);
    FindBackground();
    Place(timeIndex, Alpha);
}

void Planet::Place(int timeIndex, float alpha) {
    const std::optional<Vector3> place = PlaceAtTime(timeIndex);
    if (!place) return;
    _curTimeIndex = timeIndex;
    _planetTargetPos = *place;
    _planetTargetAlpha = alpha; // the next background shows it again
    _plantMove = false;
    GetTransform().SetLocalPosition(*place);
    for (const Ref<SpriteRenderer>& picture : planet)
        picture->SetColour(picture->GetColour().WithAlpha(alpha));
}

void Planet::OnFrame() {
    if (!_plantMove) return;
    // One step serves both distance and opacity: at speed 2 and a frame of 0.02 s, each is given
    // 0.04.
    const float step = _plantMoveSpeed * Clock::FrameTime();
    const Vector3 place = Util::MathTool::toLine(GetTransform().LocalPosition(), _planetTargetPos, step);
    GetTransform().SetLocalPosition(place);
    for (const Ref<SpriteRenderer>& picture : planet) {
        const Colour colour = picture->GetColour();
        picture->SetColour(colour.WithAlpha(Util::MathTool::toLine(colour.a, _planetTargetAlpha, step)));
    }
    _plantMove = Distance(place, _planetTargetPos) >= kArrived;
}

} // namespace game
