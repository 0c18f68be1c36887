/*
 * Puts a screen effect on the camera and fades it in or out. Start gets the effect from the
 * camera, then launches FadeMaterials and, where a target is given, FadeRainbow; both go on after
 * it has returned. Derived classes steer this by overriding IsLeftOut, FadeTargets and
 * RainbowTarget. The script actions at the end differ in just those overrides and in the fields
 * that feed them.
 */
#include "game/effects/screen/ScreenEffectFade.h"

#include "engine/picture/scenery/PlasmaRainbow.h"
#include "engine/script/ActionFields.h"
#include "engine/script/ScriptAction.h"
#include "game/effects/ScreenEffectItem.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/settings/SettingTypes.h"

namespace game {

using Util::ExtendTool::DoLerp;

constexpr const char* kSpriteFade = "_SpriteFade";

bool ScreenEffectFade::IsLeftOut() const {
    const bool isGlitch = Eff == Util::ScreenEffect::NormalGlitch || Eff == Util::ScreenEffect::Glitch;
    return isGlitch && Util::GlobalData().CurQuality == GraphicQuality::Low;
}

// A new effect fades from nothing, one that was there from where it is.
static void FadeMaterials(ScreenEffectItem& effect, bool isNew, const std::vector<float>& targets,
                          float time) {
    // Targets and materials pair up by index, and the shorter list decides: two targets on three
    // materials leave the third alone, and an empty list fades nothing.
    for (size_t i = 0; i < std::min(targets.size(), effect.CurMats.size()); ++i) {
        const Ref<Material> material = effect.CurMats[i];
        if (isNew) material->SetFloat(kSpriteFade, 0);
        // The start value is read once, after the reset above, so it is 0 for a new effect. For
        // one that stands at 0.2 and goes to 1, the value halfway is 0.6.
        DoLerp(effect, time, [material, from = material->GetFloat(kSpriteFade), to = targets[i]](float t) {
            material->SetFloat(kSpriteFade, Lerp(from, to, t));
        });
    }
}

static void FadeRainbow(ScreenEffectItem& effect, bool isNew, float to, float time) {
    const Ref<PlasmaRainbow> rainbow = effect.GetBelow<PlasmaRainbow>();
    // An effect need not have a rainbow; a target for one is then ignored.
    if (!rainbow) return;
    if (isNew) rainbow->SetAlpha(0);
    DoLerp(rainbow, time,
           [rainbow, from = rainbow->Alpha(), to](float t) { rainbow->SetAlpha(Lerp(from, to, t)); });
}

bool ScreenEffectFade::Start() const {
    GameCameraManager& camera = GameCameraManager::Instance();
    if (!camera.HasLoadMainCamera()) return false;
    // Comes before the quality check, so a glitch that is left out on low quality still shakes the
    // camera.
    if (ShakeCamera) camera.Shake(0);
    if (IsLeftOut()) return false;
    const auto [effect, existed] = camera.SetScreenEffect(Eff, true);
    // Must come before the fade, which goes over CurMats and would do nothing with an empty list.
    if (effect->CurMats.empty()) effect->DoInit();
    FadeMaterials(*effect, !existed, FadeTargets(), ToTime);
    if (const std::optional<float> alpha = RainbowTarget()) FadeRainbow(*effect, !existed, *alpha, ToTime);
    // The empty step makes this a plain timer that lasts as long as the fades and then removes the
    // effect. The last callback copies the type instead of keeping "this", because the zone or
    // action may be gone by then.
    if (DestroyAtEnd)
        DoLerp(
            effect, ToTime, [](float) {},
            [type = Eff] { GameCameraManager::Instance().SetScreenEffect(type, false); });
    return true;
}

// The script actions. All finish at once, while the fade runs.

namespace {

class SetScreenEffectAct : public ScriptAction, public ScreenEffectFade {
    SCRIPT_ACTION(SetScreenEffectAct, ScriptAction)
    void OnEnter() override {
        Finish();
        // The result is dropped: the script goes on even if the effect is not shown.
        Start();
    }
};
SCRIPT_ACTION_FIELDS(SetScreenEffectAct) { DescribeFade(type); }

// Runs on low quality too, where its parent leaves the glitches out.
class SetScreenMultiEffectAct final : public SetScreenEffectAct {
    SCRIPT_ACTION(SetScreenMultiEffectAct, SetScreenEffectAct)
    bool IsLeftOut() const override { return false; }
};
SCRIPT_ACTION_FIELDS(SetScreenMultiEffectAct) {}

class SetGlitchEffectAct : public SetScreenEffectAct {
    SCRIPT_ACTION(SetGlitchEffectAct, SetScreenEffectAct)
    std::vector<float> FadeTargets() const override { return ToFade; }

    std::vector<float> ToFade;
};
SCRIPT_ACTION_FIELDS(SetGlitchEffectAct) { FIELD(ToFade, "ToFade"); }

// Fades the materials like its parent and the rainbow as well. It gives a target even if content
// sets none, and ToAlpha is then 0, so the rainbow fades out.
class SetBreachEffectAct final : public SetGlitchEffectAct {
    SCRIPT_ACTION(SetBreachEffectAct, SetGlitchEffectAct)
    std::optional<float> RainbowTarget() const override { return ToAlpha; }

    float ToAlpha = 0;
};
SCRIPT_ACTION_FIELDS(SetBreachEffectAct) { FIELD(ToAlpha, "ToAlpha"); }

// The braces make a list with one value, not a list of that length, so just the first material is
// faded.
class SetNomalGlitchEffectAct : public SetScreenEffectAct {
    SCRIPT_ACTION(SetNomalGlitchEffectAct, SetScreenEffectAct)
    std::vector<float> FadeTargets() const override { return {ToFade}; }

    float ToFade = 0;
};
SCRIPT_ACTION_FIELDS(SetNomalGlitchEffectAct) { FIELD(ToFade, "ToFade"); }

class SetGlassEffectAct final : public SetNomalGlitchEffectAct {
    SCRIPT_ACTION(SetGlassEffectAct, SetNomalGlitchEffectAct)
};
SCRIPT_ACTION_FIELDS(SetGlassEffectAct) {}

} // namespace
} // namespace game
