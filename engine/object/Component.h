#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/object/Hooks.h"
#include "engine/object/Ref.h"
#include "engine/object/RoutineHandle.h"
#include "engine/type/Describe.h"

namespace engine {

class Collider;
struct Contact;
struct PointerEvent;
class Routine;
class SceneObject;
class Transform;

// A part of a scene object. Derived classes override the hooks that they need; the engine calls only those.
// In the constructor the component has no object yet: what needs one belongs into OnCreated.
class Component : public Referable {
    DESCRIBED_ROOT(Component)
public:
    // Hooks of a class with a lower number run earlier in each frame; derived classes may hide it.
    static constexpr int FrameOrder = 0;
    // Adding such a class again gives the one that is there. Derived classes may hide it.
    static constexpr bool OnePerObject = false;

    SceneObject& Object() const { return *m_Object; }
    Transform& GetTransform() const;
    std::string Path() const; // "/Room/Lift (Elevator)", for messages

    bool Enabled() const { return m_Enabled; }
    void SetEnabled(bool enabled);
    bool IsActive() const; // switched on, on an active object, and not destroyed

    // The look-ups of SceneObject, from the own object on.
    template <class T>
    Ref<T> Get() const;
    template <class T>
    std::vector<Ref<T>> GetAll() const;
    template <class T>
    Ref<T> GetBelow(bool inactiveToo = false) const;
    template <class T>
    std::vector<Ref<T>> GetAllBelow(bool inactiveToo = false) const;
    template <class T>
    Ref<T> GetAbove() const;

    // Runs the routine at once up to its first wait; see engine/run/Routine.h. It ends with the component, or
    // when the object goes inactive. On an inactive object: refused with a warning.
    RoutineHandle StartRoutine(Routine routine, std::shared_ptr<void> kept = {}); // "kept" ends with it
    // StartRoutine([this]() -> Routine { ... }): the lambda lives as long as its routine.
    template <class Lambda>
    requires std::is_invocable_v<Lambda&> RoutineHandle StartRoutine(Lambda lambda) {
        Lambda* const kept = new Lambda(std::move(lambda));
        const std::shared_ptr<void> keeper = Share(kept);
        return StartRoutine((*kept)(), keeper);
    }
    void StopAllRoutines();

    // The hooks. Public for the engine's areas, which reach them through World::Deliver; overrides are
    // protected.
#define HOOK(name, parameters) virtual void On##name parameters;
    ENGINE_HOOKS(HOOK)
#undef HOOK

private:
    friend class HookList;
    friend class SceneObject;
    friend class World;

    // Hooks run by FrameOrder, then by creation.
    std::pair<int, uint64_t> HookOrder() const;

    SceneObject* m_Object = nullptr; // lives at least as long as its components
    uint64_t m_Order = 0;            // of creation, within the run
    bool m_Enabled = true;
    bool m_Created = false; // OnCreated ran
    bool m_Running = false; // between OnEnabled and OnDisabled
    bool m_Started = false;
    bool m_Destroyed = false;
};

} // namespace engine

// Stands first in the class: COMPONENT(Elevator, Mechanism). The fields follow in the .cpp: COMPONENT_FIELDS.
#define COMPONENT(Type, Base)                               \
    DESCRIBED(Type, Base)                                   \
public:                                                     \
    static constexpr ::engine::HookMask OverriddenHooks() { \
        ::engine::HookMask mask = 0;                        \
        ENGINE_HOOKS(ENGINE_DETECT_HOOK)                    \
        return mask;                                        \
    }                                                       \
                                                            \
private:
#define ENGINE_DETECT_HOOK(name, parameters) \
    if (::engine::detail::IsOverridden(&Self::On##name)) mask |= ::engine::Bit(::engine::Hook::name);
#define COMPONENT_FIELDS(Type) DESCRIBED_FIELDS(Type)

#include "engine/base/Share.h"
#include "engine/object/SceneObject.h"
