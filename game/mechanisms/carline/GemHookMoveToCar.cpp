/*
 * Runs one routine that follows the car along x, sends an event above it, lowers the hook, waits
 * and raises it. StartMove starts the routine or ends a pause, and ResetPos stops it and puts
 * carriage, hook and chain back where OnStart found them. The car is looked up again each frame,
 * so the routine copes with one that moves or disappears.
 */
#include "game/mechanisms/carline/GemHookMoveToCar.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/car/CarController.h"

namespace game {

using Util::AudioTool;
using Util::ObjectAudioType;

constexpr float kGemHookSlack = 0.25f;

COMPONENT_FIELDS(GemHookMoveToCar) {
    FIELD(selfXOffset, "selfXOffset");
    FIELD(xMoveSpeed, "xMoveSpeed");
    FIELD(hookYOffset, "hookYOffset");
    FIELD(yMoveDuration, "yMoveDuration");
    FIELD(yWaitTime, "yWaitTime");
    FIELD(hook, "hook");
    FIELD(chain, "chain");
    FIELD(chainSpriteHegiht, "chainSpriteHegiht");
    FIELD(sendFSMEvnent, "sendFSMEvnent");
    FIELD(restorePos, "restorePos");
    CALL(StartMove);
    CALL(Pause);
    CALL(ResetPos);
}

void GemHookMoveToCar::OnStart() {
    _originalPos = GetTransform().Position();
    _hookOriLocalPos = hook->LocalPosition();
    // Half the chain's sprite hangs below its own position. With a height of 2.8 and the hook 1.4
    // below, scale 1 just reaches it; 2 units lower it takes 3.4 / 2.8 * 2, about 2.43.
    _targetYScale = (chain->LocalPosition().y - _hookOriLocalPos.y - hookYOffset) / chainSpriteHegiht * 2;
}

void GemHookMoveToCar::StartMove() {
    _isPause = false;
    // _isMoving stays true after the routine has ended, so only ResetPos allows another run.
    if (!std::exchange(_isMoving, true)) m_Run = StartRoutine(MoveImp());
}

void GemHookMoveToCar::Pause() {
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::gemHookHoriMove, false);
    _isPause = true;
}

void GemHookMoveToCar::ResetPos() {
    // The routine has to stop first, or it would go on moving what is put back below. It may have
    // been in either phase, hence both sounds.
    m_Run.Stop();
    for (const ObjectAudioType motor : {ObjectAudioType::gemHookHoriMove, ObjectAudioType::gemHookVertMove})
        AudioTool::Instance().PostSound(Object(), motor, false);
    GetTransform().SetPosition(_originalPos);
    Lower(0);
    _isMoving = _isPause = false;
}

Routine GemHookMoveToCar::MoveImp() {
    if (!CarController::isExist()) co_return;
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::gemHookHoriMove);
    co_await Follow();
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::gemHookHoriMove, false);
    // Follow also returns when the car is gone, and then nothing must be sent or lowered.
    if (!CarController::isExist()) co_return;
    sendFSMEvnent.Send_Fsm();
    co_await Winch(0, 1);
    co_await Seconds(yWaitTime);
    co_await Winch(1, 0);
}

Routine GemHookMoveToCar::Follow() {
    while (CarController::isExist()) {
        Vector3 place = GetTransform().Position();
        const float target = CarController::ins->Position().x + selfXOffset;
        // With the car at x 10 and an offset of -2 the target is 8, and the carriage stops
        // anywhere from 7.75 to 8.25.
        if (std::abs(target - place.x) <= kGemHookSlack) break;
        place.x = MoveTowards(place.x, target, _isPause ? 0 : xMoveSpeed * Clock::FrameTime());
        GetTransform().SetPosition(place);
        co_await NextFrame();
    }
}

Routine GemHookMoveToCar::Winch(float from, float to) {
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::gemHookVertMove);
    for (float time = 0; time < yMoveDuration;) {
        time += Clock::FrameTime();
        // The last frame mostly overshoots the duration; the limit of 1 makes it end exactly at
        // `to`.
        Lower(Lerp(from, to, std::min(time / yMoveDuration, 1.0f)));
        co_await NextFrame();
    }
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::gemHookVertMove, false);
}

void GemHookMoveToCar::Lower(float part) const {
    hook->SetLocalPosition(_hookOriLocalPos + Vector3(0, hookYOffset * part, 0));
    chain->SetLocalScale({1, Lerp(1, _targetYScale, part), 1});
}

} // namespace game
