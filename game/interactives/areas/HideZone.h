#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"

namespace game {

class CharacterController;
class Explodable;
class ExplosionForce;

// A low cover through which the hero crawls, unseen by enemies. Their attacks can blow it apart. All its
// parts may be left empty.
class HideZone final : public Component, public IResetable, public IRestoreBase {
    COMPONENT(HideZone, Component)
public:
    void PlayerOut();
    void Destruction(); // who is inside stays hidden until he leaves
    void ResetState() override;
    void RestoreToSavedStatus(int) override { Destruction(); }

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisabled() override { PlayerOut(); }

private:
    Ref<Explodable> explodableObj, explodableObj_2;
    Ref<ExplosionForce> explosionForce;
    Ref<SceneObject> up, bottom, left, right;
    bool hasUp = false, hasBottom = false, hasLeft = false, hasRight = false; // these come back at a reset
    Ref<SceneObject> lightMask;                                               // the shade in which he lies

    Ref<CharacterController> _character;
    bool _isDestructed = false;
};

} // namespace game
