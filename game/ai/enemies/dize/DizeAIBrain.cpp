/*
 * Runs what the Dize sees, shows and holds. DetectEnemy arms the lookout, and OnFrame waits until
 * the player is in sight and then starts Examine. Each frame of the exam either blends the lights
 * further or, once sight is lost, goes back to the lookout through EndExam. An exam that lasts its
 * full time sets the Spotted state and leaves _isStarted false. CallOff ends all of this and, like
 * OnDisabled, empties the grip.
 */
#include "game/ai/enemies/dize/DizeAIBrain.h"

#include "engine/animation/Animator.h"
#include "engine/animation/SpriteMeshInstance.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/ai/AIUtil.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ScanTool.h"
#include "game/ai/ZephAIConfig.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/Ragdoll.h"
#include "game/skills/attacks/Captive.h"
#include "game/vehicles/mecha/MechaModelController.h"

namespace game {

COMPONENT_FIELDS(DizeAIBrain) {
    FIELD(lights, "lights");
    FIELD(spriteMeshLights, "spriteMeshLights");
    FIELD(spriteLights, "spriteLights");
    FIELD(beam, "beam");
    FIELD(zephExpression, "zephExpression");
    FIELD(scanLight, "scanLight");
    FIELD(politModel, "politModel");
    FIELD(politAnimator, "politAnimator");
    CALL(CatchZephrinModel);
    CALL(DropPlayer);
}

void DizeAIBrain::CallOff() {
    ZephAIBrain::CallOff();
    // EndExam resets the lights but also sets _isStarted, so the flag is cleared after it; the
    // other way round the brain would go on looking out after it was called off.
    if (!m_Exam.IsDone()) EndExam();
    m_Exam.Stop();
    _isStarted = false;
    m_PolitSlide.Stop();
    EmptyGrip();
}

void DizeAIBrain::OnDisabled() {
    ZephAIBrain::OnDisabled();
    EmptyGrip();
}

// Looking

void DizeAIBrain::DetectEnemy(bool isStart) {
    _isStarted = isStart;
    SetPolitExpresstion(ExpressionId::Idle);
}

bool DizeAIBrain::DoScan(const Ref<SceneObject>& target) const {
    return target && Util::ScanTool::DoScan(*target, scanLight->GetTransform(), *Enemy().aiConfig);
}

bool DizeAIBrain::SeesPlayer() const {
    const Ref<ZephrinCharacterController> hero = Robot();
    return hero && DoScan(hero->Object());
}

void DizeAIBrain::OnFrame() {
    if (!_isStarted || !SeesPlayer()) return;
    // Cleared before the exam begins, so that OnFrame rests while it runs. EndExam sets it again
    // when he gets out of sight.
    _isStarted = false;
    // DetectEnemy(true) can arm the lookout during an exam; the IsDone test then keeps the running
    // one instead of starting it over.
    if (m_Exam.IsDone()) m_Exam = StartRoutine(Examine(Enemy().GetExamTime()));
}

Routine DizeAIBrain::Examine(float examTime) {
    // With an examTime of 2 and frames of 0.5 s the share goes 0.25, 0.5, 0.75, 1, and the state
    // changes one frame after the last of them. With an examTime of 0 the loop is skipped and he
    // is spotted without a wait.
    for (float time = 0; time < examTime;) {
        if (!SeesPlayer()) co_return EndExam();
        time += Clock::FrameTime();
        SetPolitExpresstion(ExpressionId::Alerted);
        ShowSuspicion(time / examTime);
        co_await NextFrame();
    }
    Enemy().SetAIState(AIState::Spotted);
    SetPolitExpresstion(ExpressionId::Angry);
}

void DizeAIBrain::EndExam() {
    _isStarted = true;
    // The state may already be Spotted when the exam breaks off; the lights then go to the full
    // spotted colour instead of back to the normal one.
    ShowSuspicion(Enemy().GetAIState() == AIState::Spotted ? 1 : 0);
}

void DizeAIBrain::ShowSuspicion(float share) {
    using enum AIUtil::AiLight;
    const Colour colour = Lerp(AIUtil::GetLightColor(Normarl), AIUtil::GetLightColor(Spotted), share);
    SetLightColor(colour);
    SetScanLightColor(colour);
}

// Lights

void DizeAIBrain::SetLightColor(Colour colour) {
    // Unset entries in lights are skipped, while each entry of the mesh and sprite lists has to be
    // set.
    for (const Ref<Light2D>& light : lights)
        if (light) light->SetColour(colour);
    for (const Ref<SpriteMeshInstance>& mesh : spriteMeshLights) mesh->SetColour(colour);
    for (const Ref<SpriteRenderer>& sprite : spriteLights) sprite->SetColour(colour);
    if (beam) beam->SetColour(colour);
}

void DizeAIBrain::EnableLight(bool isOn) {
    for (const Ref<Light2D>& light : lights)
        if (light) light->SetEnabled(isOn);
    // The meshes are switched by colour and stay enabled. Switching them on paints them white,
    // over whatever SetLightColor gave them before.
    for (const Ref<SpriteMeshInstance>& mesh : spriteMeshLights)
        mesh->SetColour(isOn ? Colour::White : Colour::Black);
    if (beam) beam->SetEnabled(isOn);
}

void DizeAIBrain::EnablePolitLight(bool isOn) {
    for (const Ref<SpriteRenderer>& sprite : spriteLights) sprite->SetEnabled(isOn);
}

void DizeAIBrain::SetScanLightColor(Colour colour) { scanLight->SetColour(colour); }
void DizeAIBrain::EnableScanLight(bool isEnable) { scanLight->SetEnabled(isEnable); }

// The pilot

void DizeAIBrain::SetPolitExpresstion(ExpressionId id) {
    if (zephExpression) zephExpression->SetExpression(id);
}

void DizeAIBrain::SetPolitAnimatorState(int stateId) { politAnimator->SetInt("StateId", stateId); }
void DizeAIBrain::HidePolit() { PilotSlide::Hide(*politModel); }

void DizeAIBrain::ShowPolit(float showTime, Callback<void()> callback) {
    m_PolitSlide.Show(*this, *politModel, showTime, std::move(callback));
}

// Its grip

Ref<Transform> DizeAIBrain::HoldPos() const {
    // Null without a character or with a model of another kind. EmptyGrip leaves early on that,
    // while CatchZephrinModel needs a real hold point.
    const auto model = m_Character ? Character().m_ModelController.As<MechaModelController>() : nullptr;
    return model ? model->HoldPos : nullptr;
}

void DizeAIBrain::CatchZephrinModel() { Captive::HangCopy(Character(), *HoldPos()); }

void DizeAIBrain::DropPlayer() {
    if (const Ref<ZephrinCharacterController> hero = Robot()) Captive::HandOver(*hero);
}

void DizeAIBrain::EmptyGrip() {
    if (!HoldPos()) return;
    if (const auto hero = Captive::In(HoldPos())) Captive::LetGo(*hero);
    for (const Ref<Ragdoll>& copy : HoldPos()->GetAllBelow<Ragdoll>()) Destroy(copy->Object());
}

} // namespace game
