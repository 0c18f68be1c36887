/*
 * Swaps a console's intact objects for an exploding copy and back again. Destruct shows the broken
 * state, sends the event and sets off the explosion; ResetState deletes the fragments and shows
 * the intact objects again, so that it can be destroyed anew.
 */
#include "game/interactives/consoles/BarConsoleDestructComp.h"

#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/interactives/items/Explodable.h"
#include "game/interactives/items/ExplosionForce.h"

namespace game {

COMPONENT_FIELDS(BarConsoleDestructComp) {
    FIELD(fsmEvent, "fsmEvent");
    FIELD(detectCollider, "detectCollider");
    FIELD(explodableObj, "explodableObj");
    FIELD(explosionForce, "explosionForce");
    FIELD(originalObj, "originalObj");
    FIELD(originalObj2, "originalObj2");
    FIELD(effect, "effect");
}

void BarConsoleDestructComp::Destruct(Vector3) {
    // The copy is switched off until now, so this has to come before explode() acts on it.
    ShowBroken(true);
    fsmEvent.Send_Fsm();
    explodableObj->explode();
    explosionForce->doExplosion();
}

void BarConsoleDestructComp::ResetState() {
    explodableObj->deleteFragments();
    ShowBroken(false);
}

void BarConsoleDestructComp::ShowBroken(bool isBroken) {
    detectCollider->SetEnabled(!isBroken);
    explodableObj->Object().SetActive(isBroken);
    if (effect) effect->SetActive(isBroken);
    for (const Ref<SceneObject>& intact : {originalObj, originalObj2})
        if (intact) intact->SetActive(!isBroken);
}

} // namespace game
