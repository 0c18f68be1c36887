#pragma once

#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/items/DestructableObj.h"

namespace game {

class Explodable;
class ExplosionForce;

// Lets a boss's laser shatter the console beside it, until the next reset.
class BarConsoleDestructComp final : public DestructableObj, public IResetable {
    COMPONENT(BarConsoleDestructComp, DestructableObj)
public:
    using DestructableObj::Destruct;
    void Destruct(Vector3 pos) override;
    void ResetState() override;

private:
    void ShowBroken(bool isBroken);

    Util::SendFSmEvent fsmEvent;
    Ref<Collider> detectCollider;  // the area in which it is used
    Ref<Explodable> explodableObj; // a copy of its picture, switched off
    Ref<ExplosionForce> explosionForce;
    Ref<SceneObject> originalObj, originalObj2, effect; // each may be missing
};

} // namespace game
