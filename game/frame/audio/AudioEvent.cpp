/*
 * Lets content start and stop a picked sound or piece of music, by a message or by a direct call.
 * The audio type selects which of the picked fields counts; GetName turns it into an event name,
 * while music goes to AudioTool instead. Sounds posted at "go" are remembered by name in
 * m_playing, so that they can be replaced or stopped later.
 */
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
    using Picked = void (AudioEvent::*)();
    // These three names are overloaded, so the cast to Picked selects the version without
    // arguments.
    type.AddCall<Picked(&Self::PostAudio)>("PostAudio");
    type.AddCall<Picked(&Self::PostAudioWithId)>("PostAudioWithId");
    type.AddCall<Picked(&Self::StopAudio)>("StopAudio");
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
    // The value of the message does not matter here: true and false both play.
    if (IsAudio) return PostAudio();
    isActive ? PostAudioWithId() : StopAudio();
}

std::string AudioEvent::GetName() const {
    // Indexed by the number of audioType, so the order must follow AudioTypes. Index 2, for
    // example, takes the name of objectAudio.
    const std::string names[] = {NameOf(characterAudio), NameOf(aiAudio),     NameOf(objectAudio),
                                 NameOf(carrierAudio),   NameOf(puzzleAudio), NameOf(uiAudio)};
    if (IsMusicType()) return "Play_" + NameOf(bgMusic);
    return size_t(audioType) < std::size(names) ? "Play_event_" + names[size_t(audioType)] : "";
}

void AudioEvent::PostAudio(const std::string& name) {
    AudioTool::Instance().PostSound(AudioTool::Root(), name);
}

void AudioEvent::PostAudioWithId(const std::string& name) {
    sound::Stop(m_playing[name]);
    // The new id takes the place of the stopped one, so one id per name is held.
    m_playing[name] = sound::Post(go, name);
}

void AudioEvent::StopAudio(const std::string& name) {
    // The exchange clears the entry, so a second stop with the same name goes on to the sounds at
    // the root.
    if (const sound::PlayingId own = std::exchange(m_playing[name], 0)) return sound::Stop(own);
    AudioTool::Instance().StopSound(AudioTool::Root(), name);
}

// A piece of music is no event of its own, but a state of the one music that plays.
void AudioEvent::PostAudio() { IsMusicType() ? PlayMusic(bgMusic) : PostAudio(GetName()); }
void AudioEvent::PostAudioWithId() { IsMusicType() ? PlayMusic(bgMusic) : PostAudioWithId(GetName()); }
// Stopping music names no piece, so bgMusic plays no part in it.
void AudioEvent::StopAudio() { IsMusicType() ? AudioTool::Instance().StopMusic() : StopAudio(GetName()); }

void AudioEvent::PlayMusic(Util::MusicType m) { AudioTool::Instance().PlayMusic(m); }
void AudioEvent::PlayMusicEvent(Util::MusicEventType m) { AudioTool::Instance().PlayMusicEvent(m, true); }
void AudioEvent::StopMusicEvent(Util::MusicEventType m) { AudioTool::Instance().PlayMusicEvent(m, false); }

} // namespace game
