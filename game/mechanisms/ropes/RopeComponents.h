#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

class ChainObject;
class CharacterController;

// An add-on on a rope's object.
class IRopeComponent {
public:
    virtual ~IRopeComponent() = default;
    virtual void OnInit() = 0;
    virtual void OnResetStates() = 0;
    virtual void Hang(const Ref<ChainObject>& node, const Ref<CharacterController>& cc, bool isHang) = 0;
};

// The rope ends in a hook, which alone can be held.
class RopeClawHook final : public Component, public IRopeComponent {
    COMPONENT(RopeClawHook, Component)
public:
    Vector2 offset; // of the hero from the hook, when he is to its right

    void OnInit() override;
    void OnResetStates() override;
    void Hang(const Ref<ChainObject>& node, const Ref<CharacterController>& cc, bool isHang) override;
};

// Blows the rope about.
class RopeWind final : public Component {
    COMPONENT(RopeWind, Component)
protected:
    void OnStep() override;
};

} // namespace game
