/*
 * Gives components empty bodies for the hooks, so that a derived class overrides only what it
 * needs, and passes switching on and off to the current World.
 */
#include "engine/object/Component.h"

#include "engine/object/World.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Component) {}

#define HOOK(name, parameters) \
    void Component::On##name parameters {}
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-parameter"
ENGINE_HOOKS(HOOK)
#pragma GCC diagnostic pop
#undef HOOK

Transform& Component::GetTransform() const { return Object().GetTransform(); }

std::string Component::Path() const { return Object().Path() + " (" + DynamicType().Name() + ")"; }

std::pair<int, uint64_t> Component::HookOrder() const { return {DynamicType().FrameOrder(), m_Order}; }

void Component::SetEnabled(bool enabled) {
    if (m_Enabled == enabled) return;
    // Written before the world is told, so IsActive already uses the new flag while Enable or
    // Disable runs.
    m_Enabled = enabled;
    if (enabled)
        World::Current().Enable(*this);
    else
        World::Current().Disable(*this);
}

bool Component::IsActive() const { return m_Enabled && !m_Destroyed && Object().IsActive(); }

} // namespace engine
