#include "game/interactives/areas/LostThings.h"

#include "engine/object/Transform.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/levels/checkpoints/ResetableList.h"

namespace game {

constexpr float kMissedAfter = 1; // s: who has just changed places with it is still here for a moment

COMPONENT_FIELDS(LostThings) {
    FIELD(Things, "Things");
    FIELD(Place, "Place");
    FIELD(Depth, "Depth");
    FIELD(m_StayInside, "StayInside");
    FIELD(m_StayOutside, "StayOutside");
}

bool LostThings::IsLost() const {
    const Vector2 place(Things.front()->GetTransform().Position());
    if (place.y < GetTransform().Position().y - Depth) return true;
    const Ref<RigidBody> body = Things.front()->Get<RigidBody>();
    const bool isCarried = body && !body->Simulated();
    const bool isInside = _collider->Bounds().Contains(place);
    return !isCarried && (isInside ? m_StayOutside : m_StayInside);
}

void LostThings::ResetState() {
    SimpleTriggerBase::ResetState();
    m_IsFetched = false;
    m_MissedFor = kMissedAfter;
}

// Once for each time that it is lost: what can't be reset stays where it is.
void LostThings::OnStep() {
    if (Things.empty() || !Things.front()) return;
    const bool isLost = IsLost();
    if (!isLost) m_IsFetched = false;
    m_MissedFor = isLost && m_IsNeeded && !IsInUse() ? m_MissedFor + Clock::StepTime() : 0;
    if (m_MissedFor < kMissedAfter || std::exchange(m_IsFetched, true)) return;
    Flash();
    for (const Ref<SceneObject>& thing : Things)
        if (thing) Util::ResetComponentsOf(*thing);
    if (Place) Things.front()->GetTransform().SetPosition(Place->Position());
    Flash();
}

// Standing on it he would be taken along, and pushing it he would run on, over an edge perhaps.
bool LostThings::IsInUse() const {
    const Ref<CharacterController> player = Player(), thing = Things.front()->Get<CharacterController>();
    const bool pushes =
        player && player->m_StateManager && player->m_StateManager->IsIn(StateType::PullAndPush);
    return pushes || (thing && !thing->PressLvCharacter.empty());
}

void LostThings::Flash() const {
    Instantiate(*Resources::Load<Template>("Blueprints/Effect/Fetched"),
                Things.front()->GetTransform().Position());
}

} // namespace game
