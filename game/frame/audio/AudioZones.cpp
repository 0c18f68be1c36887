/*
 * Entering and leaving a trigger area becomes calls to AudioTool: a layer of music, a new piece, a
 * swap of the ambience or the value of a parameter. MusicArea remembers whether the player is
 * inside, so that an alert and a later reset act only there. RTPCArea alone keeps working between
 * entering and leaving, through a subscription that ends when the player leaves or the area is
 * disabled.
 */
#include "game/frame/audio/AudioZones.h"

#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

static Util::AudioTool& Audio() { return Util::AudioTool::Instance(); }

// Music

COMPONENT_FIELDS(MusicArea) {
    FIELD(music, "music");
    FIELD(resumeWhenReset, "resumeWhenReset");
}

void MusicArea::GetSpecialComp() { Messages::Add("MSG_AI_BECOME_ALERT", Bind<&MusicArea::DoStop>(*this)); }

void MusicArea::EnterTriggerAct(Collider&) {
    playerInArea = true;
    Audio().PlayMusicEvent(music, true);
}

void MusicArea::ExitTriggerAct(Collider&) {
    playerInArea = false;
    Audio().PlayMusicEvent(music, false);
}

void MusicArea::DoStop() {
    // Outside, the layer was not started here or ExitTriggerAct has stopped it, so an alert leaves
    // it alone.
    if (!playerInArea) return;
    resumeWhenReset ? Audio().CtrlMusicEvent(music, true) : Audio().PlayMusicEvent(music, false);
}

void MusicArea::ResetState() {
    SimpleTriggerBase::ResetState();
    if (!playerInArea) return;
    // Mirrors DoStop: a paused layer is resumed, a stopped one is played again, so both must
    // choose by the same flag.
    resumeWhenReset ? Audio().CtrlMusicEvent(music, false) : Audio().PlayMusicEvent(music, true);
}

COMPONENT_FIELDS(MusicPoint) { FIELD(music, "music"); }

void MusicPoint::EnterTriggerAct(Collider&) { Audio().PlayMusic(music); }

// Ambience

COMPONENT_FIELDS(SimpleAmbientScope) {}

void SimpleAmbientScope::GetSpecialComp() {
    m_ambient = Get<SoundSource>();
    if (m_ambient) m_ambient->SetPlayOnStart(false);
}

void SimpleAmbientScope::EnterTriggerAct(Collider&) {
    Audio().StopAmientSound();
    m_ambient->Play();
}

void SimpleAmbientScope::ExitTriggerAct(Collider&) {
    m_ambient->Stop();
    Audio().StartAmientSound();
}

// Parameters

COMPONENT_FIELDS(RTPCArea) {
    FIELD(Audio, "Audio");
    FIELD(RTPC, "RTPC");
    FIELD(Ycalc, "Ycalc");
    FIELD(Ymultiplier, "Ymultiplier");
}

void RTPCArea::GetSpecialComp() { m_point = GetTransform().FindChild("Point"); }

void RTPCArea::EnterTriggerAct(Collider&) {
    // The field Audio hides the function of that name, hence the qualified call.
    game::Audio().PostSound(Object(), Audio);
    m_dispose.Cancel();
    // While there is no player the last known place is returned, so the parameter holds its value.
    const auto place = [player = Player(), last = Vector3()]() mutable {
        if (player) last = player->GetTransform().Position();
        return last;
    };
    m_dispose = Streams::Watch(*this, place, [this](Vector3 player) { Follow(player); });
}

void RTPCArea::Follow(Vector3 player) {
    const Vector3 way = player - m_point->Position();
    // With Ymultiplier 2 a player 3 units below the point gives -6; at 0.05 below, or without
    // Ycalc, the signed way.x is used.
    const bool isBelow = Ycalc && way.y <= -0.1f;
    game::Audio().SetRTPCValue(RTPC, isBelow ? way.y * Ymultiplier : way.x);
}

void RTPCArea::DoStop() {
    m_dispose.Cancel();
    game::Audio().PostSound(Object(), Audio, false);
}

COMPONENT_FIELDS(RTPCTrigger) {
    FIELD(RTPC, "RTPC");
    FIELD(InValue, "InValue");
    FIELD(OutValue, "OutValue");
}

void RTPCTrigger::EnterTriggerAct(Collider&) { Audio().SetRTPCValue(RTPC, InValue); }
void RTPCTrigger::ExitTriggerAct(Collider&) { Audio().SetRTPCValue(RTPC, OutValue); }

} // namespace game
