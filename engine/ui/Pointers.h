#pragma once

#include <map>
#include <vector>

#include "engine/object/Hooks.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class UiRect;

// Turns what fingers and the mouse do into hooks of the objects below the canvases.
class Pointers {
public:
    static Pointers& Current();
    void BeginFrame(); // reads this frame's input

    // The topmost thing at this place that catches the pointer; empty when there is none, or when the focus
    // is confined to something else.
    static Ref<SceneObject> Hit(Vector2 place);

    // For what comes back below a thumb: fingers that rest on this object, or on what is below it, press it
    // as if they came now, unless they hold something else.
    void PressAgain(const SceneObject& object);

private:
    struct PointerHook {
        Hook hook;
        void (Component::*call)(const PointerEvent&);
    };
    // A finger, or a button of the mouse.
    struct State {
        PointerEvent event;
        bool isDown = false, isDragging = false;
        Ref<SceneObject> click, drag;            // who would get them
        std::vector<Ref<SceneObject>> entered{}; // the outermost first
        Vector2 lookedAt;
        double lookAgain = 0; // real time
    };
    struct Reader;

    State& Find(int pointer);
    void Press(State& state);
    void Move(State& state, Vector2 place);
    void Release(State& state, bool cancelled = false);
    void Hover(State& state, const Ref<SceneObject>& hit);
    static Ref<SceneObject> Taker(const Ref<SceneObject>& hit, HookMask hooks); // it or the nearest parent
    static void Send(const Ref<SceneObject>& to, PointerHook hook, const PointerEvent& event);

    static const PointerHook kDown, kUp, kEnter, kExit, kClick, kBeginDrag, kDrag, kEndDrag, kWheel;
    std::map<int, State> m_States; // by pointer
};

} // namespace engine
