#pragma once

#include <map>
#include <string>

#include "engine/object/Component.h"
#include "engine/sound/Sound.h"
#include "game/frame/audio/AudioNames.h"

namespace game {

// A sound or a piece of music that level makers pick, for "MSG_ACTIVATE" and for calls from content.
class AudioEvent final : public Component {
    COMPONENT(AudioEvent, Component)
public:
    void PostAudio(const std::string& name);       // at the root of the interface
    void PostAudioWithId(const std::string& name); // at "go", in the place of the one posted before
    void StopAudio(
        const std::string& name); // what this component started, else the oldest of its name at the root
    // The same for what the level maker picked.
    void PostAudio();
    void PostAudioWithId();
    void StopAudio();
    void PlayMusic(Util::MusicType m);
    void PlayMusicEvent(Util::MusicEventType m);
    void StopMusicEvent(Util::MusicEventType m);
    std::string GetName() const; // of the event

protected:
    void OnEnabled() override;
    void OnStart() override;

private:
    void EventHandler(bool isActive);
    bool IsMusicType() const { return audioType == Util::AudioTypes::MusicType; }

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
    std::map<std::string, sound::PlayingId> m_playing; // started by PostAudioWithId
};

} // namespace game
