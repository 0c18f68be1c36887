/*
 * Keeps the selected object of a run and moves the selection by keys, sticks and pad crosses.
 * BeginFrame reduces what Direction reads to one of four ways and hands it to MoveSelection. That
 * offers it to the selected control first, then tries the named neighbour, then the nearest
 * control by DistanceAhead. Select tells the old and the new object through Send. The functions
 * share one FocusState, got from OfRun.
 */
#include "engine/ui/Focus.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/input/InputState.h"
#include "engine/input/Keyboard.h"
#include "engine/object/World.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiGroup.h"
#include "engine/ui/UiRect.h"

namespace engine {

static constexpr double kFirstRepeat = 0.5, kRepeat = 0.1; // s of real time
static constexpr float kStickRest = 0.1f;                  // deflection up to which a stick counts as let go
static constexpr float kStickMoves = 0.5f;                 // deflection from which it moves the selection

namespace {
struct FocusState {
    Ref<SceneObject> selected, scope;
    Vector2 held; // the direction that moves the selection
    double next = 0;
};
} // namespace

static void Send(const Ref<SceneObject>& to, Hook hook, void (Component::*call)()) {
    if (!to) return;
    // A hook may remove components that are still to come, so each reference is checked just
    // before its turn.
    for (const Ref<Component>& component : to->GetAll<Component>())
        if (component) World::Current().Deliver(*component, hook, [&](Component& c) { (c.*call)(); });
}

Ref<SceneObject> Focus::Selected() {
    Ref<SceneObject>& selected = OfRun<FocusState>().selected;
    // An object that became inactive is dropped when somebody asks, without a Deselected hook.
    if (selected && !selected->IsActive()) selected = nullptr;
    return selected;
}

void Focus::Select(Ref<SceneObject> object) {
    const Ref<SceneObject> before = Selected();
    if (object == before) return;
    // Stored before the hooks run, because Control::GetLook asks for the selection: the old
    // control must already find itself unselected to get its normal tint.
    OfRun<FocusState>().selected = object;
    Send(before, Hook::Deselected, &Component::OnDeselected);
    // A hook of the old object may have selected something else, and an inactive object is not
    // kept; in both cases "object" hears nothing.
    if (Selected() == object) Send(object, Hook::Selected, &Component::OnSelected);
}

// Who walks as a menu opens has not chosen anything there: what is held does not repeat in another scope.
void Focus::Confine(Ref<SceneObject> scope) {
    FocusState& state = OfRun<FocusState>();
    // The held direction stays stored, so it is not new, and no time reaches infinity: nothing
    // moves until the direction changes or is let go. Setting the same scope again has no effect.
    if (std::exchange(state.scope, scope) != scope) state.next = INFINITY;
}

bool Focus::Reaches(const SceneObject& object) {
    const Ref<SceneObject>& scope = OfRun<FocusState>().scope;
    return !scope || object.GetTransform().IsBelow(scope->GetTransform());
}

Vector2 Focus::Direction() {
    const auto held = [](Key arrow, Key letter) {
        return float(Keyboard::Held(arrow) || Keyboard::Held(letter));
    };
    // Opposite keys cancel out: left and right together give 0.
    Vector2 largest(held(Key::RightArrow, Key::D) - held(Key::LeftArrow, Key::A),
                    held(Key::UpArrow, Key::W) - held(Key::DownArrow, Key::S));
    for (const PadList::Pad& pad : InputState::Current().pads.All()) {
        const auto at = [&](PadElement element) { return pad.elements[size_t(element)]; };
        const Vector2 stick(at(PadElement::LeftX), at(PadElement::LeftY));
        const Vector2 cross(at(PadElement::Right) - at(PadElement::Left),
                            at(PadElement::Up) - at(PadElement::Down));
        for (const Vector2 direction : {stick, cross})
            if (direction.Length() > std::max(kStickRest, largest.Length())) largest = direction;
    }
    return largest;
}

static bool WentDown(Key key, PadElement button) {
    const PressLatch* latch = InputState::Current().pads.Button(button);
    return Keyboard::WentDown(key) || (latch && latch->WentDown());
}
bool Focus::SubmitWentDown() { return WentDown(Key::Return, PadElement::South); }
bool Focus::CancelWentDown() { return WentDown(Key::Escape, PadElement::East); }

// Moving

static bool IsVisible(const Control& control) {
    return std::ranges::all_of(control.Object().GetAllAbove<UiGroup>(), [](const Ref<UiGroup>& group) {
        return !group->Enabled() || group->Alpha() > 0;
    });
}

static bool CanBeGoneTo(const Control& control) {
    return control.IsUsable() && Focus::Reaches(control.Object());
}

// How far it is between two rectangles; infinite for what does not lie in that direction. Edges count before
// centres, so that a narrow button below a wide one is its neighbour.
static float DistanceAhead(const Rect& from, const Rect& to, Vector2 direction) {
    // "reach" is half of both sizes together, so the distance of the centres less "reach" is the
    // gap between the edges, negative where they overlap.
    const Vector2 way = to.Centre() - from.Centre(), reach = (from.size + to.size) / 2;
    const float ahead = Dot(way, direction), aside = std::abs(Cross(way, direction));
    const float gapAhead = ahead - std::abs(Dot(reach, direction));
    const float gapAside = aside - std::abs(Cross(reach, direction));
    // Edges may overlap by just under 1 and still count as beyond. Two of the three tests suffice,
    // so overlapping rectangles pass when they are in line and in the cone.
    const bool isBeyond = gapAhead > -1, isInLine = gapAside < 0, isInCone = aside <= 2 * ahead;
    if (ahead < 1 || int(isBeyond) + int(isInLine) + int(isInCone) < 2) return INFINITY;
    // Going down from a 200 x 40 rectangle to a 40 x 40 one whose centre is 60 lower and 60 aside:
    // the gap ahead is 20, the one aside is negative and counts 0, the centres add (60 + 120) /
    // 10, which makes 38.
    return std::max(gapAhead, 0.0f) + 3 * std::max(gapAside, 0.0f) + (ahead + 2 * aside) / 10;
}

static Ref<Control> Nearest(const Control& from, Vector2 direction) {
    const Ref<UiRect> rect = from.Get<UiRect>();
    if (!rect) return {};
    Ref<Control> nearest;
    float best = INFINITY;
    for (const Ref<Control>& control : SceneObject::FindAll<Control>()) {
        const Ref<UiRect> place = control->Get<UiRect>();
        if (!place || control == &from || !control->TakesFocus()) continue;
        if (!CanBeGoneTo(*control) || !IsVisible(*control)) continue;
        const float distance = DistanceAhead(rect->WorldArea(), place->WorldArea(), direction);
        // Also drops infinite distances, as "best" starts infinite. Of equally near controls the
        // first found stays.
        if (distance >= best) continue;
        best = distance;
        nearest = control;
    }
    return nearest;
}

static void MoveSelection(Vector2 direction) {
    const Ref<SceneObject> selected = Focus::Selected();
    const Ref<Control> control = selected ? selected->Get<Control>() : nullptr;
    if (!control || !control->TakesFocus()) return;
    // A control that is no longer usable or lies outside the scope is not offered the direction,
    // but the selection can still leave it.
    if (CanBeGoneTo(*control) && control->Use(direction)) return;
    const Ref<Control> named = control->Neighbour(direction);
    // A named neighbour that is unusable or out of reach gives way to the search.
    const Ref<Control> next = named && CanBeGoneTo(*named) ? named : Nearest(*control, direction);
    if (next) Focus::Select(next->Object());
}

void Focus::BeginFrame() {
    FocusState& state = OfRun<FocusState>();
    const Vector2 pushed = Direction();
    const bool isLevel = std::abs(pushed.x) >= std::abs(pushed.y);
    // A push of (0.3, -0.7) becomes (0, -1); one of (0.4, 0.4) stays below kStickMoves on both
    // axes and becomes no way at all.
    const Vector2 way = std::max(std::abs(pushed.x), std::abs(pushed.y)) < kStickMoves ? Vector2()
                        : isLevel ? Vector2(Sign(pushed.x), 0)
                                  : Vector2(0, Sign(pushed.y));
    // Letting go is stored as well, so the next push in the same direction is new and moves at
    // once.
    const bool isNew = way != std::exchange(state.held, way);
    if (way != Vector2() && (isNew || Clock::RealTime() >= state.next)) {
        // Set before the move, since a hook run by it may call Confine, whose infinite time must
        // not be overwritten. A direction held down moves at once, after 0.5 s and then about
        // every 0.1 s.
        state.next = Clock::RealTime() + (isNew ? kFirstRepeat : kRepeat);
        MoveSelection(way);
    }
    // Asked for again because the move may have changed it: a submit in the same frame goes to the
    // new object.
    const Ref<SceneObject> selected = Selected();
    if (selected && Reaches(*selected) && SubmitWentDown())
        Send(selected, Hook::Submit, &Component::OnSubmit);
}

} // namespace engine
