#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

enum class Locked;
class ZephrinCharacterController;

// Catches the robot who touches it, and carries him until content calls Unhook.
class RobotHook final : public Component {
    COMPONENT(RobotHook, Component)
public:
    void Hook();
    void Unhook();

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnFrame() override;
    void OnDisabled() override { Unhook(); } // else he would be switched off with it

private:
    bool _hooked = false;                       // he hangs, or has just been let go
    Ref<ZephrinCharacterController> _character; // while he hangs
    Locked m_Locks{};                           // that it has taken itself
};

} // namespace game
