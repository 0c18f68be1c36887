/*
 * Turns the frame's input into pointer hooks on scene objects. Reader finds the State of a finger
 * or mouse button and leads it through Press, Move and Release. Press looks for what lies below,
 * climbs from there to the nearest objects that want the press, the click and the drag, and
 * remembers them for the calls that follow. After the input, BeginFrame lets Hover send what
 * pointers entered and left.
 */
#include "engine/ui/Pointers.h"

#include <algorithm>

#include "engine/input/InputState.h"
#include "engine/object/World.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"
#include "engine/type/TypeInfo.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasPainter.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"

namespace engine {

static constexpr float kDragWay = 10;     // canvas units from which a press becomes a drag
static constexpr double kLookAgain = 0.2; // s of real time: things may come below a pointer that rests

const Pointers::PointerHook Pointers::kDown{Hook::PointerDown, &Component::OnPointerDown},
    Pointers::kUp{Hook::PointerUp, &Component::OnPointerUp},
    Pointers::kEnter{Hook::PointerEnter, &Component::OnPointerEnter},
    Pointers::kExit{Hook::PointerExit, &Component::OnPointerExit},
    Pointers::kClick{Hook::PointerClick, &Component::OnPointerClick},
    Pointers::kBeginDrag{Hook::BeginDrag, &Component::OnBeginDrag},
    Pointers::kDrag{Hook::Drag, &Component::OnDrag}, Pointers::kEndDrag{Hook::EndDrag, &Component::OnEndDrag},
    Pointers::kWheel{Hook::Wheel, &Component::OnWheel};

Pointers& Pointers::Current() { return OfRun<Pointers>(); }

// Finding

static bool HasHook(const SceneObject& object, HookMask hooks) {
    return std::ranges::any_of(object.Components(), [&](const auto& component) {
        return component->Enabled() && component->DynamicType().Hooks() & hooks;
    });
}

static bool Catches(const SceneObject& object) {
    constexpr HookMask kPointer = Bit(Hook::PointerDown) | Bit(Hook::PointerUp) | Bit(Hook::PointerEnter) |
                                  Bit(Hook::PointerExit) | Bit(Hook::PointerClick) | Bit(Hook::BeginDrag) |
                                  Bit(Hook::Drag) | Bit(Hook::Wheel);
    return std::ranges::any_of(object.Components(), [&](const auto& component) {
        const TypeInfo& type = component->DynamicType();
        if (!component->Enabled()) return false;
        // An image answers for itself, whatever its hooks; this holds for the exact type only,
        // others go by their hooks.
        if (&type == &UiImage::StaticType()) return static_cast<const UiImage&>(*component).CatchesPointer();
        return (type.Hooks() & kPointer) != 0;
    });
}

// Later children come before earlier ones, and children before the rectangle itself, so the
// topmost wins. A scope that does not catch pointers rules out the whole branch.
static UiRect* HitBelow(UiRect& rect, const UiScope& above, Vector2 place) {
    if (!rect.Object().ActiveSelf()) return nullptr;
    const UiScope scope = above.Inside(rect), below = scope.Below(rect);
    if (!scope.catchesPointer) return nullptr;
    // Without a clip, children are searched even where they stick out of their parent.
    if (!below.clip || below.clip->Contains(place))
        for (int i = rect.GetTransform().ChildCount(); i-- > 0;)
            if (UiRect* child = UiRect::Of(&rect.GetTransform().Child(i)))
                if (UiRect* hit = HitBelow(*child, below, place)) return hit;
    return Catches(rect.Object()) && rect.Contains(place) ? &rect : nullptr;
}

Ref<SceneObject> Pointers::Hit(Vector2 place) {
    const auto& canvases = Layout::Canvases();
    // Backwards, as the list has the lowest first.
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        if (!*canvas || !(*canvas)->IsShown()) continue;
        UiRect& rect = *(*canvas)->Get<UiRect>();
        if (rect.Parent()) continue;
        // The topmost hit ends the search even if Focus does not reach it: the answer is then
        // empty, and nothing behind it gets the pointer.
        if (UiRect* hit = HitBelow(rect, {}, place))
            return Focus::Reaches(hit->Object()) ? &hit->Object() : nullptr;
    }
    return {};
}

Ref<SceneObject> Pointers::Taker(const Ref<SceneObject>& hit, HookMask hooks) {
    // The hit itself comes first, then its parents: a press on a picture inside a button goes to
    // the button if the picture has no such hook.
    for (SceneObject* object = hit.Get(); object; object = object->Parent())
        if (HasHook(*object, hooks)) return object;
    return {};
}

void Pointers::Send(const Ref<SceneObject>& to, PointerHook hook, const PointerEvent& event) {
    if (!to) return;
    // A hook may destroy components that are still to come, hence the check of each Ref.
    for (const Ref<Component>& component : to->GetAll<Component>())
        if (component)
            World::Current().Deliver(*component, hook.hook, [&](Component& c) { (c.*hook.call)(event); });
}

// What a pointer does

void Pointers::Hover(State& state, const Ref<SceneObject>& hit) {
    state.event.hit = hit;
    std::vector<Ref<SceneObject>> now;
    // From the outermost object down to the hit, so that two chains can be compared from the
    // start.
    for (SceneObject* object = hit.Get(); object; object = object->Parent()) now.insert(now.begin(), object);
    // Only where the chains part is there news: from A, B, C to A, B, D, C is left and D entered,
    // while A and B hear nothing.
    const auto [left, entered] = std::ranges::mismatch(state.entered, now);
    const std::vector<Ref<SceneObject>> exits(left, state.entered.end()), enters(entered, now.end());
    // Stored before the hooks run, and the event copied, since a hook may call PressAgain and
    // change this state.
    state.entered = now;
    const PointerEvent event = state.event;
    // Left from the inside out, entered from the outside in.
    for (auto object = exits.rbegin(); object != exits.rend(); ++object) Send(*object, kExit, event);
    for (const Ref<SceneObject>& object : enters) Send(object, kEnter, event);
}

void Pointers::Press(State& state) {
    const Ref<SceneObject> hit = Hit(state.event.position);
    state.event.hit = hit;
    state.event.pressPosition = state.event.position;
    state.event.pressed = Taker(hit, Bit(Hook::PointerDown));
    // An object with only the up hook counts as pressed too, because Release sends kUp to the
    // pressed one.
    if (!state.event.pressed) state.event.pressed = Taker(hit, Bit(Hook::PointerUp));
    // Click and drag may go to other objects than the press: a button in a scrolling list gets the
    // click, the list the drag.
    state.click = Taker(hit, Bit(Hook::PointerClick));
    state.drag = Taker(hit, Bit(Hook::Drag) | Bit(Hook::BeginDrag));
    state.isDown = true;
    state.isDragging = false;
    const Ref<Control> control = hit ? hit->GetAbove<Control>() : nullptr;
    // A press on anything that cannot take the focus empties the selection.
    Focus::Select(control && control->IsUsable() && control->TakesFocus() ? &control->Object() : nullptr);
    Send(state.event.pressed, kDown, PointerEvent(state.event));
}

void Pointers::Move(State& state, Vector2 place) {
    state.event.movement = place - state.event.position;
    state.event.position = place;
    if (!state.isDown || !state.drag) return;
    if (!state.isDragging) {
        const Ref<Canvas> canvas = state.drag->GetAbove<Canvas>();
        const float way = Distance(place, state.event.pressPosition);
        // The way is in pixels, so the limit is scaled: 20 pixels at a canvas scale of 2.
        if (way < kDragWay * (canvas ? canvas->Scale() : 1)) return;
        state.isDragging = true;
        // If another object takes the drag, the pressed one is let go now and forgotten, so that
        // Release does not tell it again.
        if (state.event.pressed != state.drag)
            Send(std::exchange(state.event.pressed, nullptr), kUp, PointerEvent(state.event));
        Send(state.drag, kBeginDrag, PointerEvent(state.event));
    }
    // The movement that starts the drag is also its first step.
    Send(state.drag, kDrag, PointerEvent(state.event));
}

void Pointers::Release(State& state, bool cancelled) {
    // A release without a press ends here.
    if (!std::exchange(state.isDown, false)) return;
    state.event.hit = Hit(state.event.position);
    const PointerEvent event = state.event;
    const Ref<SceneObject> click = state.click, drag = state.drag;
    const bool wasDragged = std::exchange(state.isDragging, false);
    // The place of release must lead to the same taker as the press did. Sliding from a button's
    // picture to its text still clicks, if both lead to the button.
    const bool isClick =
        !cancelled && !wasDragged && click && Taker(event.hit, Bit(Hook::PointerClick)) == click;
    // The state is cleared before the hooks run, from copies, so a press that a hook starts is not
    // wiped out afterwards.
    state.event.pressed = state.click = state.drag = nullptr;
    Send(event.pressed, kUp, event);
    if (isClick) Send(click, kClick, event);
    if (wasDragged) Send(drag, kEndDrag, event);
}

static bool IsWithin(const Ref<SceneObject>& part, const SceneObject& whole) {
    const SceneObject* object = part.Get();
    while (object && object != &whole) object = object->Parent();
    return object;
}

void Pointers::PressAgain(const SceneObject& object) {
    for (auto& [pointer, state] : m_States) {
        // During a drag its taker holds the finger, otherwise what was pressed.
        const Ref<SceneObject>& held = state.isDragging ? state.drag : state.event.pressed;
        // A finger that something outside the object holds stays there; one that is free, or held
        // within the object, may be pressed anew.
        const bool isFree = state.isDown && state.event.isFinger && (!held || IsWithin(held, object));
        if (!isFree || !IsWithin(Hit(state.event.position), object)) continue;
        // Set for the hooks of this press only.
        state.event.rested = true;
        Press(state);
        state.event.rested = false;
    }
}

// Input

Pointers::State& Pointers::Find(int pointer) {
    const auto [entry, isNew] = m_States.try_emplace(pointer);
    PointerEvent& event = entry->second.event;
    if (!isNew) return entry->second;
    event.pointer = pointer;
    event.isFinger = pointer >= 0;
    // -1, -2 and -3 become buttons 0, 1 and 2.
    if (pointer < 0) event.button = PointerButton(-1 - pointer);
    return entry->second;
}

// Fingers go by their own numbers; the mouse's buttons are -1, -2 and -3.
struct Pointers::Reader {
    Pointers& pointers;

    void operator()(const PointerInput& input) {
        // All three follow the mouse, so that each knows its place when it goes down and can drag
        // by itself.
        for (const int button : {-1, -2, -3}) pointers.Move(pointers.Find(button), input.place);
    }
    void operator()(const PointerButtonInput& input) {
        State& state = pointers.Find(-1 - int(input.button));
        if (input.down && !state.isDown) pointers.Press(state);
        if (!input.down) pointers.Release(state);
    }
    void operator()(const WheelInput& input) {
        // A copy, so the notches do not stay in the state for later events.
        PointerEvent event = pointers.Find(-1).event;
        event.wheel = input.notches;
        event.hit = Hit(event.position);
        Send(Taker(event.hit, Bit(Hook::Wheel)), kWheel, event);
    }
    void operator()(const FingerInput& input) {
        State& state = pointers.Find(input.finger);
        if (input.phase == Touch::Phase::Began) {
            // Set directly and not by Move, or the way from the initial position would count as
            // movement.
            state.event.position = input.place;
            // Enter comes before down.
            pointers.Hover(state, Hit(input.place));
            pointers.Press(state);
        } else {
            pointers.Move(state, input.place);
        }
        // Relies on the order of the phases: Ended and those after it finish the finger.
        if (input.phase < Touch::Phase::Ended) return;
        pointers.Release(state, input.phase == Touch::Phase::Cancelled);
        // Sends exit to whatever the finger was over, before its state goes; a later finger with
        // this number starts afresh.
        pointers.Hover(state, nullptr);
        pointers.m_States.erase(input.finger);
    }
    void operator()(const auto&) {} // keys and pads
};

void Pointers::BeginFrame() {
    // A copy, so the list may change while hooks run.
    for (const InputEvent& event : std::vector(InputState::Current().events))
        std::visit(Reader{*this}, event);
    for (auto& [pointer, state] : m_States) {
        // A pointer that has not moved is looked at again only after kLookAgain, which spares a
        // hit test in the frames between.
        const bool rests = state.event.position == state.lookedAt && Clock::RealTime() < state.lookAgain;
        if (pointer < -1 || rests) continue; // the mouse hovers once, not with each button
        // Measured from the last look, so several moves within a frame add up.
        state.event.movement = state.event.position - std::exchange(state.lookedAt, state.event.position);
        state.lookAgain = Clock::RealTime() + kLookAgain;
        Hover(state, Hit(state.event.position));
    }
}

} // namespace engine
