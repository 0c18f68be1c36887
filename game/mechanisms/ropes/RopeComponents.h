#pragma once

#include "engine/base/Curve.h"
#include "game/characters/interact/IInteractive.h"
#include "game/foundation/callbacks/SendEvent.h"

namespace engine {
class HingeJoint;
}

namespace game {

class BoxInteractive;
class ChainObject;
class RopeScript;
class WindArea;

// An add-on on a rope's object.
class IRopeComponent {
public:
    virtual ~IRopeComponent() = default;
    virtual void OnInit() = 0;
    virtual void OnResetStates() = 0;
    virtual void Hang(const Ref<ChainObject>& node, const Ref<CharacterController>& cc, bool isHang) = 0;
};

// The base of the add-ons: it knows its rope.
class RopeAddOn : public Component, public IRopeComponent {
    COMPONENT(RopeAddOn, Component)
protected:
    void OnCreated() override;

    Ref<RopeScript> rope; // unset: the one on its object
};

// The rope ends in a hook, which alone can be held. A box may hang from it until he changes places with it.
class RopeClawHook final : public RopeAddOn {
    COMPONENT(RopeClawHook, RopeAddOn)
public:
    Vector2 offset{0.5f, -0.6f}; // of the hero from the hook, when he is to its right

    void OnInit() override;
    void OnResetStates() override;
    void Hang(const Ref<ChainObject>& node, const Ref<CharacterController>& cc, bool isHang) override;

private:
    void HangBox();
    void OnBoxRequest(InteractiveType request, IInteractive::Sender sender);
    void TellWind(bool hasBox) const;

    Ref<BoxInteractive> box;
    Vector2 BoxOffset; // its point that hangs at the hook
    Ref<ChainObject> Hook;
    Ref<HingeJoint> hj;
};

// The links pass through some objects.
class RopeNeglect final : public RopeAddOn {
    COMPONENT(RopeNeglect, RopeAddOn)
public:
    void OnInit() override;
    void OnResetStates() override {}
    void Hang(const Ref<ChainObject>& node, const Ref<CharacterController>& cc, bool isHang) override;

private:
    std::vector<Ref<Transform>> neglect;
};

// Counts his swings for a script.
class RopeShakeRecord final : public RopeAddOn {
    COMPONENT(RopeShakeRecord, RopeAddOn)
public:
    int CurShakeNum = 0;

    void OnInit() override;
    void OnResetStates() override { CurShakeNum = 0; }
    void Hang(const Ref<ChainObject>& node, const Ref<CharacterController>& cc, bool isHang) override;

protected:
    void OnFrame() override;

private:
    int ShakeAngle = 15;                       // degrees
    Util::SendFSmEvent InRopeEvent, DropEvent; // he takes hold; one more swing
    bool isShake = false;                      // the next one counts
};

// Blows the rope about: with the gusts of an area, or else by itself.
class RopeWind final : public Component {
    COMPONENT(RopeWind, Component)
public:
    bool isBox = false; // one hangs from it

protected:
    void OnCreated() override;
    void OnStep() override;
    void OnDestroyed() override;

private:
    void OnGust(float speed);
    void Push(Vector2 force) const;

    Ref<RopeScript> Rope; // unset: the one on its object
    Ref<WindArea> wind;
    Curve curve; // by itself: a factor over the game's time
    Vector2 AddSpeed{-1, 0};
    float InBoxCoefficient = 0.2f, InZephCoefficient = 0.2f, NoZephCoefficient = 1;
};

} // namespace game
