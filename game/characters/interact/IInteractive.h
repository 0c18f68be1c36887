#pragma once

#include "engine/object/Ref.h"
#include "game/characters/CharacterActionInfo.h"
#include "game/characters/interact/InteractiveType.h"

namespace engine {
class Transform;
}

namespace game {

class CharacterController;
class Interact;

// What a character can use, push, carry, stand on or aim at. Derive from InteractiveItem or
// InteractiveComponent. Senders and askers may be empty; requests that an object does not know are ignored.
class IInteractive {
public:
    using Sender = const Ref<CharacterController>&;

    virtual ~IInteractive() = default;

    virtual void StartInteract(InteractiveType request, Sender sender) = 0;
    virtual void StartTrigger(InteractiveType contact, Sender sender) = 0; // Trigger- and Collision-Str, -End
    virtual void SetUserActionInfo(const CharacterActionInfo& action) = 0; // in each step of a use
    virtual void EndInteract() = 0;                                        // the character left its area
    virtual void AddForce(Vector2 force) = 0;                              // of somebody who crawls

    // Whether it can be chosen now.
    virtual bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) = 0;
    // Whether it takes such a request, or the answer to such a question.
    virtual bool CanInteract(InteractiveType question, Sender sender) = 0;
    virtual Vector3 InteractPos(const Ref<Interact>& asker, Sender sender) = 0; // where to stand or aim
    virtual InteractiveObjState GetInteractiveObjState() = 0;
    virtual Ref<CharacterController> GetCharacterInfo() = 0; // its own; may be empty
    virtual InteractiveType GetInteractiveType() = 0;        // what it offers
    virtual bool PlayDefaultAnima() = 0;                     // its user plays the ordinary motion and sound
    virtual int Priority() = 0;                              // among several the highest is chosen
    virtual Ways SteeredBy() { return Ways::None; }          // besides the button, which is then held
};

// Hangs from something, which sends it ResetState and OutHang.
class IPendant {
public:
    virtual ~IPendant() = default;
    virtual void PendantInteract(InteractiveType type, IInteractive::Sender sender) = 0;
};

// Bears something, which sends it TriggerStr when it settles and TriggerEnd when it leaves.
class IBearing {
public:
    virtual ~IBearing() = default;
    virtual void BearingInteract(InteractiveType type, IInteractive::Sender sender) = 0;
};

// Is taken along by what moves below it.
class IFollow {
public:
    virtual ~IFollow() = default;
    // By the mover's way in this step; without a mover it is not being carried.
    virtual void Follow(const Ref<Transform>& mover, Vector2 delta) = 0;
    virtual void Follow(FollowState state, Transform& mover) = 0; // at a fixed height above it
};

} // namespace game
