#pragma once

#include <cstdint>
#include <type_traits>

// Every hook that a component can override: its name and what it is given.
// OnDoomed comes when Destroy is called, for what must leave at once, such as colliders. OnChildAdded: an
// object got this one as its parent.
#define ENGINE_HOOKS(HOOK)                          \
    HOOK(Created, ())                               \
    HOOK(Enabled, ())                               \
    HOOK(Start, ())                                 \
    HOOK(Step, ())                                  \
    HOOK(Frame, ())                                 \
    HOOK(LateFrame, ())                             \
    HOOK(Disabled, ())                              \
    HOOK(Destroyed, ())                             \
    HOOK(Doomed, ())                                \
    HOOK(ChildAdded, (SceneObject & child))         \
    HOOK(TriggerEnter, (Collider & other))          \
    HOOK(TriggerStay, (Collider & other))           \
    HOOK(TriggerExit, (Collider & other))           \
    HOOK(ContactBegin, (const Contact& contact))    \
    HOOK(ContactStay, (const Contact& contact))     \
    HOOK(ContactEnd, (const Contact& contact))      \
    HOOK(PointerDown, (const PointerEvent& event))  \
    HOOK(PointerUp, (const PointerEvent& event))    \
    HOOK(PointerEnter, (const PointerEvent& event)) \
    HOOK(PointerExit, (const PointerEvent& event))  \
    HOOK(PointerClick, (const PointerEvent& event)) \
    HOOK(BeginDrag, (const PointerEvent& event))    \
    HOOK(Drag, (const PointerEvent& event))         \
    HOOK(EndDrag, (const PointerEvent& event))      \
    HOOK(Wheel, (const PointerEvent& event))        \
    HOOK(Submit, ())                                \
    HOOK(Selected, ())                              \
    HOOK(Deselected, ())                            \
    HOOK(LayoutDone, ())

namespace engine {

class Component;

enum class Hook : uint8_t {
#define HOOK(name, parameters) name,
    ENGINE_HOOKS(HOOK)
#undef HOOK
        Count
};

using HookMask = uint32_t;
constexpr HookMask Bit(Hook hook) { return HookMask(1) << int(hook); }

namespace detail {

template <class Owner, class... Parameters>
constexpr bool IsOverridden(void (Owner::*)(Parameters...)) {
    return !std::is_same_v<Owner, Component>;
}

} // namespace detail
} // namespace engine
