#pragma once

#include <optional>
#include <string>

#include "engine/object/Transform.h"
#include "game/foundation/time/PendingCall.h"
#include "game/frame/audio/AudioNames.h"

namespace engine {
class Animator;
class BoxCollider;
} // namespace engine

namespace game {

// Opens when the player comes near and closes when he has left. It decides only when he moves. One that is
// not Activated waits for "MSG_ACTIVATE"; once it watches him, nothing stops it.
class Door : public Component {
    COMPONENT(Door, Component)
public:
    float OpenDistance = 5, CloseDistance = 5; // sideways
    bool SeperateControl = false;              // each side has its own distances
    float LeftOpenDistance = 0, LeftCloseDistance = 0, RightOpenDistance = 0, RightCloseDistance = 0;
    bool Activated = true;
    std::string OpenAnim, CloseAnim;
    float CD = 2;   // s of rest after each move
    float MaxY = 1; // from further above or below he is not near
    int DoorSoundIndex = 1;

    void ObserveDistance();
    void OnActivate(bool activate);
    bool IsOpen() const { return m_isOpening; }

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    virtual bool IsHeldOpen() const { return _boxCollider || _interactionCollider || m_Cube; }
    virtual float Reach(bool isPlayerLeft) const; // the distance that ends the present position
    virtual void ShowMove(bool opens);

private:
    void Follow(Vector3 player);

    Ref<BoxCollider> _boxCollider, _interactionCollider;
    std::optional<Vector3> m_PlayerWas;
    Ref<BoxCollider> m_Cube; // in the doorway: the leaf would press it through the floor
    PendingCall m_Rest;
    bool m_isOpening = false, m_inited = false;
};

// The same for any animated piece. Nothing holds it open, and both sides are alike.
class AnimTrigger final : public Door {
    COMPONENT(AnimTrigger, Door)
public:
    Ref<Animator> Anim;
    Util::ObjectAudioType OpenSound{}, CloseSound{};

protected:
    bool IsHeldOpen() const override { return false; }
    float Reach(bool) const override { return IsOpen() ? CloseDistance : OpenDistance; }
    void ShowMove(bool opens) override;
};

} // namespace game
