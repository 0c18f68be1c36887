/*
 * Reports the player's hiding place to AIBlackBoard while he is inside. PlayerHideZone does no
 * more than that, while HideBossZone is driven by messages: the boss's landing hides who is inside
 * and makes him cower, and the destruction of the bed kills him shortly after. _character links
 * the two sides, since the area fills and empties it and the message handlers act on it.
 */
#include "game/interactives/areas/HidingPlaces.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/skills/SkillManager.h"
#include "game/states/hero/ZephCrawlStates.h"

namespace game {

constexpr int kCowerTree = 600301;  // of the robot
// Between the message and the death of who is inside.
constexpr float kTearUpTime = 0.1f; // s

COMPONENT_FIELDS(PlayerHideZone) {}

Ref<CharacterController> PlayerHideZone::VisitorOf(Collider& other) const { return PlayerByBody(other); }
void PlayerHideZone::Enter(CharacterController&) { AIBlackBoard::Enter(*this); }
void PlayerHideZone::Leave(CharacterController&) { AIBlackBoard::Leave(*this); }

// The boss's flower bed

COMPONENT_FIELDS(HideBossZone) {
    FIELD(expressionId, "expressionId");
    FIELD(playExpressionDelayTime, "playExpressionDelayTime");
}

void HideBossZone::OnStart() {
    Messages::Add("MSG_BOSS_GROUNDING", Bind<&HideBossZone::OnBossGrounding>(*this));
    Messages::Add("MSG_DESTRUCT_FLOWER_BED", Bind<&HideBossZone::DestructMsgHandle>(*this));
}

void HideBossZone::ResetState() {
    // _character is kept, so someone still inside is known at the next landing.
    _bossIsGounded = _isUnabled = false;
    AIBlackBoard::Leave(*this); // it hides only once the boss has landed
    // Calls left from before the reset would otherwise frighten or kill him after it.
    m_Fear.Cancel();
    m_Kill.Cancel();
}

Ref<CharacterController> HideBossZone::VisitorOf(Collider& other) const {
    return PlayerByBody(other).As<ZephrinCharacterController>();
}

void HideBossZone::Enter(CharacterController& character) {
    // A second entry is ignored while someone is held.
    if (_isUnabled || _character) return;
    _character = character;
    // Before the landing he is only remembered; OnBossGrounding hides him later.
    if (!_bossIsGounded) return;
    Hide();
    character.m_Motor2D->isCrawling = true;
}

void HideBossZone::Leave(CharacterController& character) {
    // Only the one who is held can end the hiding.
    if (_character.Get() != &character) return;
    _character = nullptr;
    AIBlackBoard::Leave(*this);
    character.Lock(Locked::Skill, false);
    character.m_Motor2D->isCrawling = false;
    ZephCrawlState::toIdle = false; // he may only have cowered there
}

// Needs _character; both callers make sure of it.
void HideBossZone::Hide() {
    AIBlackBoard::Enter(*this);
    _character->m_skill->Interrupt();
    _character->Lock(Locked::Skill, true);
    ZephCrawlState::toIdle = true;
}

void HideBossZone::OnBossGrounding() {
    if (!_character) return;
    Hide();
    m_Fear.Start(playExpressionDelayTime, Bind<&HideBossZone::ShowFear>(*this));
    Messages::Send("MSG_Player_AI_ACTIVATE", kCowerTree);
    _bossIsGounded = true;
}

void HideBossZone::ShowFear() {
    // He may have left during the delay.
    if (_character) _character->m_ModelController->expressionCtr->SetExpression(expressionId);
}

void HideBossZone::DestructMsgHandle() {
    // Nobody new is taken in from now on. Who is inside has 0.1 s to get out; then Kill finds
    // nobody.
    _isUnabled = true;
    m_Kill.Start(kTearUpTime, Bind<&HideBossZone::Kill>(*this));
}

// He is let go first, or he would come back hidden and on his knees.
void HideBossZone::Kill() {
    // A reference of its own, because Leave empties _character before the death.
    const Ref<CharacterController> character = _character;
    if (!character) return;
    Leave(*character);
    if (character.As<ZephrinCharacterController>()) character->Die(DieType::Punctured);
}

} // namespace game
