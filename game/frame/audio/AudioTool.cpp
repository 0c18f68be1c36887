/*
 * Posts the game's sounds, music and ambience and remembers which are playing. PostSound files
 * each id in cachedData under object and event name, oldest first, so that StopSound can end a
 * sound by name; Forget takes ids out again. Music is a state plus one event at the root of the
 * interface, and ambience is kept apart by its own id. The last part maps ground types and numbers
 * to event names and passes them to the same posting and stopping methods.
 */
#include "game/frame/audio/AudioTool.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/sound/SoundEvent.h"
#include "game/ai/CharacterAIController.h"
#include "game/characters/hero/Robot.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/tables/DataTables.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/windows/UIManager.h"

namespace game::Util {

// Posting and stopping

AudioTool::Id AudioTool::PostEventByName(const Emitter& obj, const std::string& name) {
    // The callback keeps the object's id and not the emitter, as the id is all that Forget needs.
    const uint64_t object = obj.Id();
    return sound::Post(obj, name, [object, name](Id id) {
        // The callback may come after the tool is gone, hence the test. For a sound that was never
        // recorded, Forget changes nothing.
        if (AudioTool::Exists()) Instance().Forget(object, name, id);
    });
}

AudioTool::Id AudioTool::PostSound(const Emitter& obj, const std::string& name) {
    const Id id = PostEventByName(obj, name);
    // An id of 0 means that nothing plays, so it is not filed. Adding at the end keeps the oldest
    // at the front.
    if (id) cachedData[obj.Id()][name].push_back(id);
    return id;
}

void AudioTool::Forget(uint64_t object, const std::string& name, Id id) {
    const auto events = cachedData.find(object);
    if (events == cachedData.end()) return;
    const auto ids = events->second.find(name);
    if (ids == events->second.end()) return;
    std::erase(ids->second, id);
    // Empty lists and empty objects are removed at once. StopSound relies on this when it takes
    // the front of a list without testing its size.
    if (ids->second.empty()) events->second.erase(ids);
    if (events->second.empty()) cachedData.erase(events);
}

void AudioTool::StopSound(const Emitter& obj, const std::string& name) {
    const auto events = cachedData.find(obj.Id());
    if (events == cachedData.end()) return;
    const auto ids = events->second.find(name);
    if (ids == events->second.end()) return;
    // Copied first, because Forget may erase the whole list. With ids 5 and 8 this call stops 5,
    // and the next one stops 8.
    const Id oldest = ids->second.front();
    Forget(obj.Id(), name, oldest); // at once: while it fades, the next stop is meant for the next one
    StopEventById(oldest);
}

// Gives the id of a sound just started; stopping and an empty emitter give 0.
AudioTool::Id AudioTool::Switch(const Emitter& obj, const std::string& name, bool isPlay) {
    if (!obj) return 0;
    if (isPlay) return PostSound(obj, name);
    StopSound(obj, name);
    return 0;
}

// While it fades out it no longer counts as the oldest of its name.
void AudioTool::StopEventById(Id id) {
    sound::Stop(id);
    // The id alone does not tell its object or name, so the whole record is searched. The loop has
    // to end right after Forget, which may erase the entries being walked, and the name is copied
    // for the same reason.
    for (const auto& [object, events] : cachedData)
        for (const auto& [name, ids] : events)
            if (std::ranges::count(ids, id) > 0) return Forget(object, std::string(name), id);
}

void AudioTool::StopAll() {
    sound::StopAll();
    // Callbacks that arrive after this find no entry and do nothing.
    cachedData.clear();
}

// Music

AudioTool::Emitter AudioTool::Root() {
    return UIManager::UIRoot ? Emitter(UIManager::UIRoot->Object()) : Emitter();
}

// The enumerator's name is the complete event name here, without the "Play_event_" that other
// sounds get.
void AudioTool::Post(CtrlType control) { sound::Post(Root(), NameOf(control)); }

void AudioTool::PlayMusic(MusicType m) {
    // The state goes first, so that "Play_music" starts with the chosen piece.
    sound::SetState("music", "Play_" + NameOf(m));
    PostSound(Root(), "Play_music");
}

void AudioTool::PlayMusicEvent(MusicEventType m, bool isPlay) {
    if (isPlay)
        PostSound(Root(), m);
    else
        StopMusicEvent();
}

void AudioTool::CtrlMusicEvent(MusicEventType m, bool isPause) {
    debug::log("{0}音乐事件: {1}", isPause ? "暂停" : "继续", NameOf(m));
    if (m < MusicEventType::dangerMusic || m > MusicEventType::videoMusic) return;
    // Pause is the even number and resume the odd one after it: a music event of value 3 gives 14
    // and 15. Inserting a CtrlType before these pairs or reordering MusicEventType breaks the sum.
    Post(CtrlType(8 + 2 * int(m) + (isPause ? 0 : 1))); // they stand in pairs
}

// Ambience

void AudioTool::PlayAmbience() {
    // Cleared first, so that without a player or a valid event no old id remains.
    AmbientSoundID = 0;
    const Ref<CharacterController> player = Player();
    if (!player) return;
    const SoundEvent sound(CSV::DRAmbient::getline(curAmbient)->Audio);
    if (sound.IsValid())
        AmbientSoundID = sound.Post(player->Object());
    else
        Log::Once(LogKind::Warning,
                  fmt::format("DRAmbient, row {}: there is no sound event {}", curAmbient, sound.Name()));
}

void AudioTool::StartAmientSound() {
    const Ref<CheckPoint> checkpoint = LevelManager::Instance().CurrentCheckPoint;
    if (!checkpoint) return;
    curAmbient = checkpoint->Data->Ambient;
    PlayAmbience();
}

void AudioTool::AssignAmientSound(AmbientType t) {
    // The same ambience plays on instead of starting afresh.
    if (int(t) == curAmbient) return;
    // Must come before PlayAmbience, which overwrites the id needed for stopping.
    StopAmientSound();
    curAmbient = int(t);
    PlayAmbience();
}

// PlayAmbience posts through SoundEvent and not PostSound, so this sound is stopped by its id and
// has no entry in cachedData.
void AudioTool::StopAmientSound() { StopEventById(AmbientSoundID); }

// Parameters

void AudioTool::SetRTPCValue(RTPCType t, float v) { sound::SetParameter(NameOf(t), v); }

// Rounding up keeps a very low volume audible: 0.004 becomes 1, and 0 stays 0.
static float Percent(float volume) { return std::ceil(volume * 100); }
static float SavedVolume(SettingBtnType setting) {
    return SaveMgr::Instance().GetData(setting, 1.0f, DataDefine::SavePath_Setting);
}

void AudioTool::SetGlobalVolume(float v) { SetRTPCValue(RTPCType::SFX_Volume, Percent(v)); }
void AudioTool::SetMusicVolume(float v) { SetRTPCValue(RTPCType::Music_Volume, Percent(v)); }
// Setting a volume does not write to the save, so the player's own choice can be fetched back from
// there; 1.0 is the fallback.
void AudioTool::ResumeGlobalVolume() { SetGlobalVolume(SavedVolume(SettingBtnType::Audio)); }
void AudioTool::ResumeMusicVolume() { SetMusicVolume(SavedVolume(SettingBtnType::Music)); }

// By what is underfoot

namespace {

using C = CharacterAudioType;
using O = ObjectAudioType;

// One event for each GroundType: Ground, Sand, OutdoorGround, Grass, Wood.
constexpr C kMove[] = {C::zephMove, C::zephMoveSand, C::zephMove, C::zephMoveGrass, C::zephMoveWood};
// A ground without a sound of its own repeats the plain event, so that every index is filled. In
// this table and the four after it, Sand alone differs.
constexpr C kSlide[] = {C::zephSlide, C::zephSlideSand, C::zephSlide, C::zephSlide, C::zephSlide};
constexpr C kJump[] = {C::zephJump, C::zephJumpSand, C::zephJump, C::zephJump, C::zephJump};
constexpr C kLow[] = {C::zephGroundLow, C::zephGroundLowSand, C::zephGroundLow, C::zephGroundLow,
                      C::zephGroundLow};
constexpr C kMiddle[] = {C::zephGroundMiddle, C::zephGroundMiddleSand, C::zephGroundMiddle,
                         C::zephGroundMiddle, C::zephGroundMiddle};
constexpr C kHigh[] = {C::zephGroundHigh, C::zephGroundHighSand, C::zephGroundHigh, C::zephGroundHigh,
                       C::zephGroundHigh};
// Boxes have their own sounds on Grass and Wood, at indexes 3 and 4.
constexpr O kBox[] = {O::boxMove, O::boxMove, O::boxMove, O::boxMoveGrass, O::boxMoveWood};

// The reference to an array of five makes a table of another length fail to compile.
template <class T>
AudioTool::Id OnGround(const T (&events)[5], GroundType ground, const AudioTool::Emitter& o, bool isPlay) {
    // A ground outside the tables neither starts nor stops anything.
    if (int(ground) < 0 || int(ground) >= 5) return 0;
    return AudioTool::Instance().PostSound(o, events[int(ground)], isPlay);
}

template <class T>
std::string Numbered(T event, int number) {
    return "Play_event_" + NameOf(event) + "_" + std::to_string(number);
}

} // namespace

// The ground picks the event for stopping too, so a sound started on Grass must be stopped with
// Grass, even if the character has since moved on.
AudioTool::Id AudioTool::PlayCharacterMoveSound(const Emitter& o, bool isPlay, GroundType t) {
    return OnGround(kMove, t, o, isPlay);
}
void AudioTool::PlayCharacterSlideSound(const Emitter& o, bool isPlay, GroundType t) {
    OnGround(kSlide, t, o, isPlay);
}
void AudioTool::PlayCharacterJumpSound(const Emitter& o, bool isPlay, GroundType t) {
    OnGround(kJump, t, o, isPlay);
}
void AudioTool::PlayGroundLowSound(const Emitter& o, bool isPlay, GroundType t) {
    OnGround(kLow, t, o, isPlay);
}
void AudioTool::PlayGroundMiddleSound(const Emitter& o, bool isPlay, GroundType t) {
    OnGround(kMiddle, t, o, isPlay);
}
void AudioTool::PlayGroundHighSound(const Emitter& o, bool isPlay, GroundType t) {
    OnGround(kHigh, t, o, isPlay);
}
AudioTool::Id AudioTool::PlayBoxMoveSound(const Emitter& o, bool isPlay, GroundType t) {
    return OnGround(kBox, t, o, isPlay);
}

// A soundIndex other than 1 or 2 counts as low.
void AudioTool::PlayGroundSound(const Emitter& o, bool isPlay, int soundIndex, GroundType t) {
    OnGround(soundIndex == 2 ? kHigh : soundIndex == 1 ? kMiddle : kLow, t, o, isPlay);
}

// Numbered ones

void AudioTool::PlayCharacterIdleSound(const Emitter& o, bool isPlay, int index) {
    // Counts from 1 and has no underscore, unlike Numbered: index 0 gives "Play_event_zephIdle1".
    Switch(o, "Play_event_" + NameOf(C::zephIdle) + std::to_string(index + 1), isPlay);
}

void AudioTool::AISpurtFly(CharacterController& c, bool isPlay) {
    // The cast gives null for a character that is no CharacterAIController, and such a one gets
    // the dizeFly sound.
    const auto* enemy = dynamic_cast<CharacterAIController*>(&c);
    const bool isBoss = enemy && enemy->aIType == CharacterAIController::AIType::Boss;
    PostSound(c.Object(), isBoss ? AiAudioType::bossFly : AiAudioType::dizeFly, isPlay);
}

void AudioTool::PlayTrainMoveSound(const Emitter& o, bool isPlay, bool isBroken) {
    // These are two separate events, so stopping needs the same isBroken as starting.
    PostSound(o, isBroken ? CarrierAudioType::trainMove_broken : CarrierAudioType::trainMove, isPlay);
}

void AudioTool::PlayLightOnSound(const Emitter& o, int i) { PostSound(o, Numbered(O::light, i)); }
// Callers count lift lights from 0 and the events count from 1: 0 asks for number 1. The other
// numbered sounds below use i as it is.
void AudioTool::PlayLiftLightSound(const Emitter& o, int i) { PostSound(o, Numbered(O::liftLight, i + 1)); }
void AudioTool::PlayDoorSound(const Emitter& o, bool open, int i) {
    PostSound(o, Numbered(open ? O::doorOpen : O::doorClose, i));
}
void AudioTool::PlayElevatorMoveSound(const Emitter& o, bool play, int i) {
    Switch(o, Numbered(O::elevatorMove, i), play);
}
// There is no isPlay here, so the returned id is what the caller has for ending this very swing.
AudioTool::Id AudioTool::PlayPipeSwingSound(const Emitter& o, int i) {
    return PostSound(o, Numbered(O::pipeSwing, i));
}

} // namespace game::Util
