#pragma once

#include <string>

#include "engine/object/Component.h"
#include "engine/sound/Sound.h"
#include "game/frame/audio/AudioNames.h"

namespace game {

// A sound or a piece of music that level makers pick, for "MSG_ACTIVATE" and for calls from content.
class AudioEvent final : public Component {
    COMPONENT(AudioEvent, Component)
public:
    void PostAudio();       // at the root of the interface
    void PostAudioWithId(); // at "go"
    void StopAudio();       // what this component started, else the oldest of its name at the root
    void PlayMusic(Util::MusicType m);
    void PlayMusicEvent(Util::MusicEventType m);
    void StopMusicEvent(Util::MusicEventType m);
    std::string GetName() const; // of the event

protected:
    void OnEnabled() override;
    void OnStart() override;

private:
    void EventHandler(bool isActive);

    Ref<SceneObject> go;    // the own object unless set
    bool isRegister = true; // hears "MSG_ACTIVATE"
    bool IsAudio = false;   // plays at every message, at the root, and never stops
    Util::AudioTypes audioType{};
    Util::CharacterAudioType characterAudio{};
    Util::AiAudioType aiAudio{};
    Util::ObjectAudioType objectAudio{};
    Util::CarrierAudioType carrierAudio{};
    Util::PuzzleAudioType puzzleAudio{};
    Util::UiAudioType uiAudio{};
    Util::MusicType bgMusic{};
    sound::PlayingId m_playing = 0; // started by PostAudioWithId
};

} // namespace game
