/*
 * Looks for a target in a cone of light for a limited time, and controls the lights that show it.
 * Scan starts the search and Updata looks until OnSight or the time limit ends it. The plain skill
 * reports a sighting at once; TypeCScanSkill first runs Examine, then shows the outcome in Finish
 * before it answers. _isInScan covers just the search, so an examination is no longer subject to
 * the duration.
 */
#include "game/skills/scans/ScanSkill.h"

#include "engine/picture/lights/Light2D.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIUtil.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ScanTool.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

constexpr float kVerdictTime = 1; // s for which the end of an examination is shown

COMPONENT_FIELDS(ScanSkill) {
    FIELD(weaponRange, "weaponRange");
    FIELD(weaponAngle, "weaponAngle");
    FIELD(scanLight1, "scanLight1");
    FIELD(beam, "beam");
    FIELD(lights, "lights");
    FIELD(detectLayer, "detectLayer");
    FIELD(obstacleLayer, "obstacleLayer");
}

void ScanSkill::InitSkill() {
    EnemySkill::InitSkill();
    // Stops a pending opening, whose callback would otherwise still come after the reset.
    m_Opening.Stop();
    if (scanLight1) scanLight1->SetActive(false);
    for (const Ref<Light2D>& light : lights) light->SetEnabled(false);
}

// The scan

void ScanSkill::Scan(Vector3, Ref<SceneObject> target, float duration, Done callback) {
    Abandon();
    if (!Accept(std::move(callback), target)) return;
    const auto enemy = m_Character.As<CharacterAIController>();
    // Taken once, at the start: a later change of the AI state does not alter which examination
    // time applies.
    _isAlerted = enemy && enemy->GetAIState() == AIState::Alerted;
    _scanDuration = duration;
    _scanStartTime = Clock::GameTime();
    _isInScan = true;
}

void ScanSkill::Updata(float) {
    WatchTarget();
    if (!_isInScan) return;
    // Looks before it checks the clock, so a target seen on the last update still counts. A scan
    // of 2 s begun at 10 fails at the first update after 12.
    if (DoScan(Target())) return OnSight();
    if (_scanDuration >= 0 && Clock::GameTime() - _scanStartTime > _scanDuration) Answer(false);
}

void ScanSkill::Stop() { _isInScan ? Abandon() : Mute(); }

bool ScanSkill::DoScan(const SceneObject& scanTarget) const {
    // The first light serves as the eye, so without lights nothing is seen.
    if (lights.empty()) return false;
    const Transform& eye = lights.front()->GetTransform();
    return Util::ScanTool::DoScan(scanTarget, eye.Position(), eye.Up(), weaponRange, weaponAngle, detectLayer,
                                  obstacleLayer);
}

// The lights

void ScanSkill::OpenLight(Colour lightColor, float openingTime, Callback<void()> callback) {
    if (openingTime == 0) return;
    SetLightColor(lightColor);
    if (beam) beam->Object().SetActive(true);
    // A second opening replaces the first, whose callback then never comes. Colouring does not
    // switch the lights on; that takes SetLight2DEnable.
    m_Opening.Stop();
    m_Opening = StartRoutine(Open(openingTime, std::move(callback)));
}

Routine ScanSkill::Open(float openingTime, Callback<void()> callback) {
    co_await Seconds(openingTime);
    callback();
}

void ScanSkill::SetLightColor(Colour lightColor) {
    for (const Ref<Light2D>& light : lights) light->SetColour(lightColor);
}

void ScanSkill::SetLight2DEnable(bool isEnble, int lightIndex) {
    if (lightIndex >= 0 && lightIndex < int(lights.size())) lights[lightIndex]->SetEnabled(isEnble);
}

void ScanSkill::CloseScanLight() {
    if (beam) beam->Object().SetActive(false);
}

void ScanSkill::SetViewSortingLayer(const std::string& layerName) {
    if (beam) beam->SetSortingLayer(SortingLayers::Number(layerName));
}

// The scan that examines

COMPONENT_FIELDS(TypeCScanSkill) {
    FIELD(normalExamTime, "normalExamTime");
    FIELD(alertExamTime, "alertExamTime");
}

void TypeCScanSkill::OnSight() {
    // Cleared first, or the next Updata would see the target again and start a second examination.
    _isInScan = false;
    Perform(Examine(_isAlerted ? alertExamTime : normalExamTime));
}

Routine TypeCScanSkill::Examine(float examTime) {
    const Colour normal = AIUtil::GetLightColor(AIUtil::AiLight::Normarl);
    const Colour spotted = AIUtil::GetLightColor(AIUtil::AiLight::Spotted);
    float time = 0;
    // HasTarget must come before Target(), as the target may vanish between frames. With an
    // examTime of 0 the loop is skipped, which also avoids the division by zero, and the result is
    // a success at once.
    while (time < examTime && HasTarget() && DoScan(Target())) {
        time += Clock::FrameTime();
        // After 1 s of a 2 s examination the colour is halfway.
        SetLightColor(Lerp(normal, spotted, time / examTime));
        co_await EndOfFrame();
    }
    const bool isSuccess = time >= examTime;
    // Sets the exact end colour, as the last frame seldom lands on examTime, and takes back the
    // tint after a failure.
    SetLightColor(isSuccess ? spotted : normal);
    co_await Finish(isSuccess);
}

Routine TypeCScanSkill::Finish(bool isSuccess) {
    Hold(Locked::State);
    Animat().SetAnimatorState(Motor().IsFacingRight() ? AnimaStateId::ScanSuccessR
                                                      : AnimaStateId::ScanSuccessL);
    co_await Seconds(kVerdictTime);
    const auto enemy = m_Character.As<CharacterAIController>();
    // Comes before the answer, so that the callback already finds the enemy Spotted.
    if (isSuccess && enemy) enemy->SetAIState(AIState::Spotted);
    Answer(isSuccess);
}

} // namespace game
