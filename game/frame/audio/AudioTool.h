#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/sound/Sound.h"
#include "engine/type/Enum.h"
#include "game/foundation/Singleton.h"
#include "game/frame/audio/AudioNames.h"

namespace game {

class CharacterController;

namespace Util {

// How the game plays sounds. Music and control events belong to the root of the user interface, the ambience
// to the player, all else to the object that is passed. Ids are 0 when nothing plays.
class AudioTool : public Singleton<AudioTool> {
public:
    using Id = sound::PlayingId;
    using Emitter = Ref<SceneObject>;

    static Emitter Root();                                     // plays what belongs to no place
    Id PostSound(const Emitter& obj, const std::string& name); // remembered, so that StopSound finds it
    template <class T>
    requires std::is_enum_v<T> Id PostSound(const Emitter& obj, T audioType, bool isPlay = true) {
        return Switch(obj, "Play_event_" + NameOf(audioType), isPlay);
    }
    Id PostEventByName(const Emitter& obj, const std::string& name); // not remembered
    void StopSound(const Emitter& obj, const std::string& name);     // the oldest one that plays
    void StopEventById(Id id);
    void StopAll();

    void PlayMusic(MusicType m); // goes on when it plays already
    void PlayMusicEvent(MusicEventType m, bool isPlay);
    void StopMusicEvent() { Post(CtrlType::Stop_MusicEvent); }
    void CtrlMusicEvent(MusicEventType m, bool isPause);
    void PauseMusicAndSFX() { Post(CtrlType::Pause_SFX); }
    void ResumeMusicAndSFX() { Post(CtrlType::Resume_SFX); }
    void PauseMusic() { Post(CtrlType::Pause_Music); }
    void ResumeMusic() { Post(CtrlType::Resume_Music); }
    void StopMusic() { Post(CtrlType::Stop_Music); }

    void StartAmientSound(); // of the current checkpoint
    void AssignAmientSound(AmbientType t);
    AmbientType Ambient() const { return AmbientType(curAmbient); }
    void StopAmientSound();

    // Volumes are 0 to 1.
    void SetRTPCValue(RTPCType t, float v);
    void GlobalMute() { SetRTPCValue(RTPCType::SFX_Volume, 0); } // effects only
    void SetGlobalVolume(float v);
    void SetMusicVolume(float v);
    void ResumeGlobalVolume(); // as the player set it
    void ResumeMusicVolume();

    // By what is underfoot.
    Id PlayCharacterMoveSound(const Emitter& o, bool isPlay, GroundType t);
    void PlayCharacterSlideSound(const Emitter& o, bool isPlay, GroundType t);
    void PlayCharacterJumpSound(const Emitter& o, bool isPlay, GroundType t);
    void PlayGroundLowSound(const Emitter& o, bool isPlay, GroundType t);
    void PlayGroundMiddleSound(const Emitter& o, bool isPlay, GroundType t);
    void PlayGroundHighSound(const Emitter& o, bool isPlay, GroundType t);
    void PlayGroundSound(const Emitter& o, bool isPlay, int soundIndex,
                         GroundType t); // 2: high, 1: middle, else low
    Id PlayBoxMoveSound(const Emitter& o, bool isPlay, GroundType t);

    // Numbered ones.
    void PlayCharacterIdleSound(const Emitter& o, bool isPlay, int index); // from 0
    void AISpurtFly(CharacterController& c, bool isPlay);
    void PlayTrainMoveSound(const Emitter& o, bool isPlay, bool isBroken);
    void PlayLightOnSound(const Emitter& o, int i);
    void PlayLiftLightSound(const Emitter& o, int i); // from 0
    void PlayDoorSound(const Emitter& o, bool open, int i);
    void PlayElevatorMoveSound(const Emitter& o, bool play, int i);
    Id PlayPipeSwingSound(const Emitter& o, int i);

private:
    Id Switch(const Emitter& obj, const std::string& name, bool isPlay);
    void Post(CtrlType control);
    void PlayAmbience();
    void Forget(uint64_t object, const std::string& name, Id id);

    std::map<uint64_t, std::map<std::string, std::vector<Id>>>
        cachedData; // by object and event, the oldest first
    Id AmbientSoundID = 0;
    int curAmbient = 0;
};

} // namespace Util
} // namespace game
