#include "game/frame/audio/AudioEvent.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

using Util::AudioTool;

COMPONENT_FIELDS(AudioEvent) {
    FIELD(go, "go");
    FIELD(isRegister, "isRegister");
    FIELD(IsAudio, "IsAudio");
    FIELD(audioType, "audioType");
    FIELD(characterAudio, "characterAudio");
    FIELD(aiAudio, "aiAudio");
    FIELD(objectAudio, "objectAudio");
    FIELD(carrierAudio, "carrierAudio");
    FIELD(puzzleAudio, "puzzleAudio");
    FIELD(uiAudio, "uiAudio");
    FIELD(bgMusic, "bgMusic");
    CALL(PostAudio);
    CALL(PostAudioWithId);
    CALL(StopAudio);
    CALL(PlayMusic);
    CALL(PlayMusicEvent);
    CALL(StopMusicEvent);
}

void AudioEvent::OnEnabled() {
    if (!go) go = Object();
}

void AudioEvent::OnStart() {
    if (isRegister) Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&AudioEvent::EventHandler>(*this));
}

void AudioEvent::EventHandler(bool isActive) {
    if (IsAudio) return PostAudio();
    isActive ? PostAudioWithId() : StopAudio();
}

std::string AudioEvent::GetName() const {
    const std::string names[] = {NameOf(characterAudio), NameOf(aiAudio),     NameOf(objectAudio),
                                 NameOf(carrierAudio),   NameOf(puzzleAudio), NameOf(uiAudio)};
    if (audioType == Util::AudioTypes::MusicType) return "Play_" + NameOf(bgMusic);
    return size_t(audioType) < std::size(names) ? "Play_event_" + names[size_t(audioType)] : "";
}

void AudioEvent::PostAudio() { AudioTool::Instance().PostSound(AudioTool::Root(), GetName()); }
void AudioEvent::PostAudioWithId() { m_playing = sound::Post(go, GetName()); }

void AudioEvent::StopAudio() {
    if (m_playing) return sound::Stop(std::exchange(m_playing, 0));
    AudioTool::Instance().StopSound(AudioTool::Root(), GetName());
}

void AudioEvent::PlayMusic(Util::MusicType m) { AudioTool::Instance().PlayMusic(m); }
void AudioEvent::PlayMusicEvent(Util::MusicEventType m) { AudioTool::Instance().PlayMusicEvent(m, true); }
void AudioEvent::StopMusicEvent(Util::MusicEventType m) { AudioTool::Instance().PlayMusicEvent(m, false); }

} // namespace game
