/*
 * Filters collider events down to the player or his vehicle and hands them to the virtual acts of
 * the derived area. With TriggerOnce, the first entry blocks later ones until ResetState.
 */
#include "game/frame/areas/SimpleTriggerBase.h"

#include "engine/base/Application.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/frame/LayerMgr.h"

namespace game {

COMPONENT_FIELDS(SimpleTriggerBase) { FIELD(TriggerOnce, "TriggerOnce"); }

static bool Counts(const Collider& other) {
    const SceneObject& object = other.Object();
    return object.Layer() == LayerMgr::Detect() &&
           (object.Tag() == "Player" || object.Tag() == "Player_Vehicle");
}

void SimpleTriggerBase::OnCreated() {
    _collider = Get<Collider>();
    GetSpecialComp();
}

void SimpleTriggerBase::OnTriggerEnter(Collider& other) {
    if (!Counts(other) || (TriggerOnce && _triggered)) return;
    // Set before the act, so an act that calls ResetState leaves the area ready for another entry.
    _triggered |= TriggerOnce;
    EnterTriggerAct(other);
}

void SimpleTriggerBase::OnTriggerExit(Collider& other) {
    if (Counts(other) && !Application::IsQuitting()) ExitTriggerAct(other); // then there is no level any more
}

} // namespace game
