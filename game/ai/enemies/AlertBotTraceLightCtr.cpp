/*
 * Swaps a bot's resting light for one that shifts and turns with the robot's position. The
 * distance is checked at intervals, while the beam's last angle is applied on each frame.
 */
#include "game/ai/enemies/AlertBotTraceLightCtr.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"

namespace game {

constexpr float kTraceInterval = 0.1f; // s
constexpr float kTraceShift = 0.13f;   // of the light, with the robot at the end of the range
constexpr float kTraceDepth = 1;       // below the bot

COMPONENT_FIELDS(AlertBotTraceLightCtr) {
    FIELD(traceRange, "traceRange");
    FIELD(orignalLight, "orignalLight");
    FIELD(lightTrans, "lightTrans");
    FIELD(beam, "beam");
}

void AlertBotTraceLightCtr::OnFrame() {
    _takedTime += Clock::FrameTime();
    if (_takedTime >= kTraceInterval) Check();
    beam->SetLocalEulerAngles(_localRotate);
}

void AlertBotTraceLightCtr::Check() {
    _takedTime = 0;
    const Ref<ZephrinCharacterController> hero = Robot();
    if (!hero) return;
    const Vector3 way = hero->Position() - GetTransform().Position();
    if (way.Length() > traceRange) return Show(false, 0);
    // Too far below, nothing is switched: the lights and the angle stay as the last check left
    // them.
    if (way.y < -kTraceDepth) return;
    Show(true, way.Length() * kTraceShift / traceRange);
    // With a range of 5, a robot straight ahead gives 180, one 5 to the right 90, and one 5 to the
    // left 270.
    _localRotate.y = way.x * -90 / traceRange + 180;
}

void AlertBotTraceLightCtr::Show(bool isTracing, float shift) {
    orignalLight->SetActive(!isTracing);
    lightTrans->Object().SetActive(isTracing);
    lightTrans->SetLocalPosition(_originalLightLocalPos + Vector3(shift, 0));
}

} // namespace game
