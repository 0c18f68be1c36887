/*
 * Hides the robot from enemies and makes him crawl while he is inside, until the cover is left,
 * disabled or blown apart and then left. OnTriggerEnter takes hold of him, and PlayerOut is the
 * one way out, so whatever the first sets the second has to give back. _character tells whether
 * someone is held, and AIBlackBoard tells the enemies' side. Destruction and ResetState switch the
 * cover's parts off and on again.
 */
#include "game/interactives/areas/HideZone.h"

#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/areas/EventRelays.h"
#include "game/interactives/items/Explodable.h"
#include "game/interactives/items/ExplosionForce.h"
#include "game/skills/SkillManager.h"

namespace game {

COMPONENT_FIELDS(HideZone) {
    FIELD(explodableObj, "explodableObj");
    FIELD(explodableObj_2, "explodableObj_2");
    FIELD(explosionForce, "explosionForce");
    FIELD(up, "up");
    FIELD(hasUp, "hasUp");
    FIELD(bottom, "bottom");
    FIELD(hasBottom, "hasBottom");
    FIELD(left, "left");
    FIELD(hasLeft, "hasLeft");
    FIELD(right, "right");
    FIELD(hasRight, "hasRight");
    FIELD(lightMask, "lightMask");
    CALL(Destruction);
}

void HideZone::OnTriggerEnter(Collider& other) {
    const auto character = PlayerByBody(other).As<ZephrinCharacterController>(); // the human does not crawl
    if (_isDestructed || !character || character->IsDie()) return;
    _character = character;
    AIBlackBoard::Enter(*this);
    character->m_skill->Interrupt();
    character->Lock(Locked::Skill | Locked::Rotate, true);
    character->m_Motor2D->isCrawling = true;
    // Compares him with the zone's centre: entering at x = 3 with the zone at 5 gives true, he is
    // heading right. On leaving the test is turned round, so x = 7 gives true.
    character->m_Motor2D->isRightEnterCrawling = character->Position().x < GetTransform().Position().x;
}

void HideZone::OnTriggerExit(Collider& other) {
    if (other.Object().Tag() == "Player") PlayerOut();
}

void HideZone::PlayerOut() {
    // The exchange lets him go only once, though both an exit and a disabling may call this.
    const Ref<CharacterController> character = std::exchange(_character, nullptr);
    if (!character) return;
    AIBlackBoard::Leave(*this);
    // Asked only after this zone has left the board, so a zone still there is another one. Locks
    // and crawl then stay for it to give back.
    if (AIBlackBoard::PlayerHideZone) return; // he crawls on into the next one
    character->Lock(Locked::Skill, false);
    // A crawl gives this back at its end; with a cube in his hands he never got down.
    if (!character->m_StateManager->IsIn(StateType::Crawl)) character->Lock(Locked::Rotate, false);
    character->m_Motor2D->isCrawling = false;
    character->m_Motor2D->isRightExitCrawling = character->Position().x > GetTransform().Position().x;
}

void HideZone::Destruction() {
    SetEachActive({up, bottom, left, right, lightMask}, false);
    for (const Ref<Explodable>& part : {explodableObj, explodableObj_2})
        if (part) part->explode();
    if (explosionForce) explosionForce->doExplosion(GetTransform().Position());
    // Turns away new visitors until a reset. _character is untouched, so PlayerOut still works for
    // who is inside.
    _isDestructed = true;
}

void HideZone::ResetState() {
    _isDestructed = false;
    for (const Ref<Explodable>& part : {explodableObj, explodableObj_2}) {
        if (!part) continue;
        part->DestroyFragments();
        part->Object().SetActive(true);
        part->deleteFragments();
    }
    // A cover returns only if its flag is set: an up with hasUp false stays off after a reset. The
    // shade has no flag and returns whenever it is assigned.
    const std::pair<Ref<SceneObject>, bool> covers[] = {
        {up, hasUp}, {bottom, hasBottom}, {left, hasLeft}, {right, hasRight}, {lightMask, true}};
    for (const auto& [cover, comesBack] : covers)
        if (cover && comesBack) cover->SetActive(true);
}

} // namespace game
