/*
 * Opens and closes a door by the player's distance. The scene's start or an activation sets
 * m_inited, and from then on OnFrame hands each new position of the player to Follow, unless the
 * door is resting. Follow compares the position with Reach, shows the move and starts the next
 * rest. The trigger callbacks note what stands in the doorway, which keeps an open door open.
 * AnimTrigger shares this course and replaces only the holding, the distances and the display.
 */
#include "game/mechanisms/doors/Door.h"

#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/powered/EnergyCube.h"

namespace game {

COMPONENT_FIELDS(Door) {
    FIELD(OpenDistance, "OpenDistance");
    FIELD(CloseDistance, "CloseDistance");
    FIELD(SeperateControl, "SeperateControl");
    FIELD(LeftOpenDistance, "LeftOpenDistance");
    FIELD(LeftCloseDistance, "LeftCloseDistance");
    FIELD(RightOpenDistance, "RightOpenDistance");
    FIELD(RightCloseDistance, "RightCloseDistance");
    FIELD(Activated, "Activated");
    FIELD(OpenAnim, "OpenAnim");
    FIELD(CloseAnim, "CloseAnim");
    FIELD(CD, "CD");
    FIELD(MaxY, "MaxY");
    FIELD(DoorSoundIndex, "DoorSoundIndex");
    FIELD(_interactionCollider, "_interactionCollider");
}

void Door::OnCreated() {
    Messages::Add("MSG_SCENE_INIT", Bind<&Door::ObserveDistance>(*this));
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&Door::OnActivate>(*this));
}

// It runs at the scene's start too, so a door that is Activated from the beginning needs no
// message.
void Door::ObserveDistance() { m_inited = m_inited || Activated; }

void Door::OnActivate(bool activate) {
    Activated = activate;
    ObserveDistance();
}

// A restored room may activate it before there is a player.
void Door::OnFrame() {
    if (!m_inited) return;
    const Ref<CharacterController> player = Player();
    if (!player || m_PlayerWas == player->Position()) return;
    // The position is noted during a rest as well, so once the rest is over the door decides only
    // when the player moves again.
    m_PlayerWas = player->Position();
    if (!m_Rest.IsPending()) Follow(*m_PlayerWas);
}

void Door::Follow(Vector3 player) {
    const Vector3 way = player - GetTransform().Position();
    // A player exactly at the door's own x counts as being on the left.
    const float distance = std::abs(way.x), reach = Reach(way.x <= 0);
    const bool isLevel = std::abs(way.y) <= MaxY;
    // What holds the door counts only while it is open; a box does not open a closed one. With
    // both distances at 5, a player at exactly 5 leaves the door as it is, open or closed.
    const bool opens =
        m_isOpening ? IsHeldOpen() || (isLevel && distance <= reach) : isLevel && distance < reach;
    if (opens == m_isOpening) return;
    m_isOpening = opens;
    ShowMove(opens);
    // The call does nothing. Only its pending time matters, which OnFrame tests.
    m_Rest.Start(CD, {*this, [] {}});
}

// The present position picks the distance. With 5 to open and 7 to close, the door opens below 5
// and closes beyond 7, so small steps around 5 do not make it swing to and fro.
float Door::Reach(bool isPlayerLeft) const {
    if (!SeperateControl) return m_isOpening ? CloseDistance : OpenDistance;
    if (isPlayerLeft) return m_isOpening ? LeftCloseDistance : LeftOpenDistance;
    return m_isOpening ? RightCloseDistance : RightOpenDistance;
}

void Door::ShowMove(bool opens) {
    Get<Animator>()->Play(opens ? OpenAnim : CloseAnim, 0);
    Util::AudioTool::Instance().PlayDoorSound(Object(), opens, DoorSoundIndex);
}

void Door::OnTriggerEnter(Collider& other) {
    if (other.Object().Layer() == LayerMgr::Box()) _boxCollider = other.Get<BoxCollider>();
    // The two tests are separate, so a cube on the box layer sets both references, and leaving
    // clears both.
    if (other.Get<EnergyCubeInteractive>()) m_Cube = other.Get<BoxCollider>();
}

void Door::OnTriggerExit(Collider& other) {
    if (other.Object().Layer() == LayerMgr::Box()) _boxCollider = nullptr;
    if (other.Get<EnergyCubeInteractive>()) m_Cube = nullptr;
}

COMPONENT_FIELDS(AnimTrigger) {
    FIELD(Anim, "Anim");
    FIELD(OpenSound, "OpenSound");
    FIELD(CloseSound, "CloseSound");
}

// Plays on the Animator given in Anim, not on one of its own object.
void AnimTrigger::ShowMove(bool opens) {
    Anim->Play(opens ? OpenAnim : CloseAnim, 0);
    Util::AudioTool::Instance().PostSound(Object(), opens ? OpenSound : CloseSound);
}

} // namespace game
