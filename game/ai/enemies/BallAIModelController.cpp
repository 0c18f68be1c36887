/*
 * Shows and hides the ball by switching its parts and by sweeping a height through the material of
 * a dissolve effect. Disappear and Appear run the Dissolve routine, whose handle m_Dissolve lets a
 * later request stop an earlier one; the immediate variants set the end state directly.
 * ShowBrokenAppreance swaps the body for a wreck, which SettleWreck sends to the back after a
 * delay. Mend stops both routines, restores the wreck's sorting and leaves the ball whole with its
 * lights on.
 */
#include "game/ai/enemies/BallAIModelController.h"

#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"

namespace game {

constexpr float kDissolveReach = 2;   // above and below its middle
constexpr float kWreckSettleTime = 2; // s
constexpr int kWreckOrder = 100;

COMPONENT_FIELDS(BallAIModelController) {
    FIELD(eye, "eye");
    FIELD(hook, "hook");
    FIELD(spriteLights, "spriteLights");
    FIELD(scanLight, "scanLight");
    FIELD(body, "body");
    FIELD(whiteSprite, "whiteSprite");
    FIELD(redSprite, "redSprite");
    FIELD(outLine, "outLine");
    FIELD(insideLine, "insideLine");
    FIELD(disappearEffect, "disappearEffect");
    FIELD(beHitedEffect, "beHitedEffect");
    FIELD(brokenAppearance, "brokenAppearance");
    FIELD(brokenEffect, "brokenEffect");
    FIELD(prewarningEffect, "prewarningEffect");
    FIELD(explodeEffect, "explodeEffect");
}

// The hook may have left the ball, and would stay behind.
void BallAIModelController::OnDestroyed() {
    if (hook) Destroy(*hook);
}

// The dissolve sprite has two looks, red for Spotted and white for any other state, while the
// lights and the scan light take the colour that AIUtil gives for the state.
void BallAIModelController::SetLightColor(AIUtil::AiLight lightState) {
    disappearEffect->Get<SpriteRenderer>()->SetSprite(lightState == AIUtil::AiLight::Spotted ? redSprite
                                                                                             : whiteSprite);
    const Colour colour = AIUtil::GetLightColor(lightState);
    for (const Ref<SpriteRenderer>& light : spriteLights) light->SetColour(colour);
    scanLight->SetColour(colour);
}

void BallAIModelController::SetLightsEnable(bool isEnable) {
    for (const Ref<SpriteRenderer>& light : spriteLights) light->SetEnabled(isEnable);
}

void BallAIModelController::ShowWhole(bool show) const {
    body->SetActive(show);
    ShowArms(show);
}

void BallAIModelController::ShowArms(bool show) const {
    outLine->SetActive(show);
    insideLine->SetActive(show);
}

// Coming and going

void BallAIModelController::Disappear(Callback<void()> callback) {
    ShowWhole(false);
    m_Dissolve.Stop();
    m_Dissolve = StartRoutine(Dissolve(false, std::move(callback)));
}

void BallAIModelController::Appear(Callback<void()> callback) {
    m_Dissolve.Stop();
    m_Dissolve = StartRoutine(Dissolve(true, std::move(callback)));
}

// Ends where a finished Dissolve(false) ends: body and arms hidden, the effect still active at its
// lowest height.
void BallAIModelController::ImmediatelyDisappear() {
    m_Dissolve.Stop();
    ShowWhole(false);
    disappearEffect->SetActive(true);
    SetDissolveHeight(GetTransform().Position().y - kDissolveReach);
}

// Leaves m_Dissolve alone, because Dissolve itself finishes through here; Mend stops the routine
// beforehand.
void BallAIModelController::ImmediatelyAppear() {
    ShowWhole(true);
    disappearEffect->SetActive(false);
}

// The height is read once, so the sweep doesn't follow a ball that moves. With y = 10, appearing
// sweeps from 8 up to 12 and disappearing from 12 down to 8. Frames of 0.3 s give t = 0.3, 0.6,
// 0.9 and then 1, clamped so that the last height is exact.
Routine BallAIModelController::Dissolve(bool appears, Callback<void()> callback) {
    const float y = GetTransform().Position().y, reach = appears ? kDissolveReach : -kDissolveReach;
    disappearEffect->SetActive(true);
    for (float t = 0; t < 1;) {
        t = std::min(t + Clock::FrameTime(), 1.0f);
        SetDissolveHeight(Lerp(y - reach, y + reach, t));
        co_await NextFrame();
    }
    if (appears) ImmediatelyAppear();
    m_Dissolve = {}; // the callback may begin the next one
    callback();
}

void BallAIModelController::SetDissolveHeight(float y) const {
    disappearEffect->Get<SpriteRenderer>()->OwnMaterial().SetFloat("_StartY", y);
}

// Its end

void BallAIModelController::ShowBrokenAppreance() {
    // A dissolve left running would go on moving its effect and, if it was an appearance, bring
    // the body back over the wreck.
    m_Dissolve.Stop();
    disappearEffect->SetActive(false);
    body->SetActive(false);
    for (const Ref<SceneObject>& part : {brokenAppearance, beHitedEffect, brokenEffect})
        part->SetActive(true);
    m_Settling.Stop();
    m_Settling = StartRoutine(SettleWreck());
}

Routine BallAIModelController::SettleWreck() {
    co_await Seconds(kWreckSettleTime);
    SpriteRenderer& wreck = *brokenAppearance->Get<SpriteRenderer>();
    // Saved once only: a second wreck may already be at the back, and saving again would lose the
    // original layer and order.
    if (!m_WreckSorting) m_WreckSorting = {wreck.SortingLayer(), wreck.SortingOrder()};
    wreck.SetSortingLayer(SortingLayers::Number("InteractBack"));
    wreck.SetSortingOrder(kWreckOrder);
    HideArms();
}

void BallAIModelController::SetPreWarningEffectFade(float f) {
    prewarningEffect->Get<SpriteRenderer>()->OwnMaterial().SetFloat("_AnimatedBurn_Fade", f);
}

// The wreck itself, brokenAppearance, stays visible.
void BallAIModelController::HideBody() {
    body->SetActive(false);
    brokenEffect->SetActive(false);
}

void BallAIModelController::Mend() {
    m_Dissolve.Stop();
    // Otherwise a wreck less than two seconds old would still settle after the mending and hide
    // the arms again.
    m_Settling.Stop();
    for (const Ref<SceneObject>& part :
         {brokenAppearance, beHitedEffect, brokenEffect, prewarningEffect, explodeEffect})
        part->SetActive(false);
    // Empty as long as no wreck has settled, and then there is nothing to restore.
    if (m_WreckSorting) {
        SpriteRenderer& wreck = *brokenAppearance->Get<SpriteRenderer>();
        wreck.SetSortingLayer(m_WreckSorting->first);
        wreck.SetSortingOrder(m_WreckSorting->second);
    }
    ImmediatelyAppear();
    SetLightsEnable(true);
    SetLightColor(AIUtil::AiLight::Normarl);
}

COMPONENT_FIELDS(BallAiHook) {}

void BallAiHook::OnStart() {
    GetTransform().SetParent(nullptr);
    KeepAcrossScenes(Object()); // else the room's unloading would take the robot along
}

} // namespace game
