// Areas and volumes that change the whole picture. Only content knows them.

#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/picture/effects/BuiltInEffects.h"
#include "engine/picture/effects/Volume.h"
#include "game/effects/screen/ScreenEffectFade.h"
#include "game/effects/screen/ShaderEffects.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/GlobalData.h"
#include "game/frame/areas/SimpleTriggerBase.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/settings/SettingTypes.h"

namespace game {
namespace {

// Effects that lie over the picture

class SetScreenEffectTrigger : public SimpleTriggerBase, public ScreenEffectFade {
    COMPONENT(SetScreenEffectTrigger, SimpleTriggerBase)
protected:
    // Set for this class and for those derived from it, as long as they do not replace OnStart.
    void OnStart() override { TriggerOnce = true; }
    void EnterTriggerAct(Collider&) override {
        // Start runs whatever DirectDestroy says, since it stands first. The effect is removed at
        // once only if it was really shown; one that was left out has nothing to remove.
        if (Start() && DirectDestroy) GameCameraManager::Instance().SetScreenEffect(Eff, false);
    }

private:
    bool DirectDestroy = false;
};
COMPONENT_FIELDS(SetScreenEffectTrigger) {
    DescribeFade(type);
    FIELD(DirectDestroy, "DirectDestroy");
}

// Gives a single target, so the fade reaches the first material and no other.
class SetNomalGlitchEffectTrigger final : public SetScreenEffectTrigger {
    COMPONENT(SetNomalGlitchEffectTrigger, SetScreenEffectTrigger)
    std::vector<float> FadeTargets() const override { return {ToFade}; }

    float ToFade = 0;
};
COMPONENT_FIELDS(SetNomalGlitchEffectTrigger) { FIELD(ToFade, "ToFade"); }

// Adds no targets, so "_SpriteFade" is left as the effect's materials have it.
class SetWaterEffectTrigger final : public SetScreenEffectTrigger {
    COMPONENT(SetWaterEffectTrigger, SetScreenEffectTrigger)
};
COMPONENT_FIELDS(SetWaterEffectTrigger) {}

// Fades of one parameter, in a volume that several zones can share, else in one on the zone's own object

class SetQuickVolumeTrigger : public SimpleTriggerBase {
    // A derived zone names one parameter and its goal in EnterTriggerAct, and Fade does the rest:
    // it finds or adds the effect in the profile, switches it on and moves the value.
    COMPONENT(SetQuickVolumeTrigger, SimpleTriggerBase)
protected:
    SetQuickVolumeTrigger() = default; // content picks derived ones
    void OnStart() override { TriggerOnce = true; }

    template <class Settings>
    void Fade(FloatParameter Settings::*parameter, float to) {
        if (ShakeCamera) GameCameraManager::Instance().Shake(0);
        const Ref<VolumeProfile> profile = Profile();
        // An added effect starts at 0. One that is there already, perhaps from another zone on the
        // same volume, goes on from its present value: if one zone has blurred to 4 and the next
        // asks for 1, the second fade runs from 4 to 1.
        if (!profile->Find<Settings>()) (profile->Add<Settings>().*parameter).Override(0);
        Settings& effect = *profile->Find<Settings>();
        effect.enabled.Override(true);
        FloatParameter& value = effect.*parameter;
        // "from" is copied once, because each step overwrites the value it was read from.
        const auto step = [&value, from = value.value, to](float t) { value.Interp(from, to, t); };
        // Holds the profile itself and a copy of the flag, so removing the effect does not depend
        // on the zone still being there.
        const auto end = [profile, removes = DestroyAtEnd] {
            if (removes) profile->Remove<Settings>();
        };
        Util::ExtendTool::DoLerp(effect, ToTime, step,
                                 end); // it ends with the effect, and so "value" is safe
    }

private:
    VolumeProfile& Profile() {
        // Fills the field on first use, and takes a volume that is already on the object before
        // adding one.
        if (!volume) volume = Object().GetOrAdd<Volume>();
        // Without this check a shared volume would lose its profile, and the effects in it, each
        // time a zone was entered.
        if (!volume->Profile()) volume->SetProfile(VolumeProfile::Make());
        return *volume->Profile();
    }

    float ToTime = 0; // s
    bool DestroyAtEnd = false, ShakeCamera = false;
    Ref<Volume> volume;
};
COMPONENT_FIELDS(SetQuickVolumeTrigger) {
    FIELD(ToTime, "ToTime");
    FIELD(DestroyAtEnd, "DestroyAtEnd");
    FIELD(ShakeCamera, "ShakeCamera");
    FIELD(volume, "volume");
}

class SetBlurTrigger final : public SetQuickVolumeTrigger {
    COMPONENT(SetBlurTrigger, SetQuickVolumeTrigger)
    void EnterTriggerAct(Collider&) override { Fade(&Blur::amount, ToAmount); }

    // With the default of 0 the zone clears a blur that another one has put into a shared volume.
    float ToAmount = 0;
};
COMPONENT_FIELDS(SetBlurTrigger) { FIELD(ToAmount, "ToAmount"); }

class SetFX_Glitch1EffectTrigger final : public SetQuickVolumeTrigger {
    COMPONENT(SetFX_Glitch1EffectTrigger, SetQuickVolumeTrigger)
    void EnterTriggerAct(Collider&) override { Fade(&FX_Glitch1Effect::Glitch, ToGlitch); }

    float ToGlitch = 0;
};
COMPONENT_FIELDS(SetFX_Glitch1EffectTrigger) { FIELD(ToGlitch, "ToGlitch"); }

class SetNewGlitch4EffectTrigger final : public SetQuickVolumeTrigger {
    COMPONENT(SetNewGlitch4EffectTrigger, SetQuickVolumeTrigger)
    void EnterTriggerAct(Collider&) override { Fade(&NewGlitch4Effect::Fade, ToFade); }

    float ToFade = 0;
};
COMPONENT_FIELDS(SetNewGlitch4EffectTrigger) { FIELD(ToFade, "ToFade"); }

// Whole profiles

class SetGlobalPostProcessingProfile final : public Component {
    COMPONENT(SetGlobalPostProcessingProfile, Component)
protected:
    // The camera gets a copy: its filters fade by writing into what it has.
    void OnTriggerEnter(Collider& other) override {
        const Ref<SceneObject> camera = GameCameraManager::Instance().MainCam();
        if (!camera || other.Object().Tag() != "Player") return;
        // The volume is looked up on the camera's first child, so that child must keep its place
        // and its volume.
        const Ref<Volume> volume = camera->GetTransform().Child(0).Get<Volume>();
        // Compares with the copy, not with Profile, which is never handed to the camera. Entering
        // again while the copy is in use keeps it, with all that was written into it; once another
        // zone has set its own, a fresh copy is made.
        if (m_Copy && volume->Profile() == m_Copy) return; // a room's filter may lie in it by now
        // Without a Profile the camera's volume is given none, and m_Copy stays null, so the check
        // above does not stop the next entry.
        m_Copy = Profile ? Ref(VolumeProfile::Copy(*Profile)) : nullptr;
        volume->SetProfile(m_Copy);
    }

private:
    Ref<VolumeProfile> Profile, m_Copy;
};
COMPONENT_FIELDS(SetGlobalPostProcessingProfile) { FIELD(Profile, "Profile"); }

// Switches the volume on its object off on low quality, and while a document is read.
class QualityVolume final : public Component {
    COMPONENT(QualityVolume, Component)
protected:
    void OnCreated() override {
        Messages::Add("MSG_QUALITY_CHANGE", Bind<&QualityVolume::QualityChange>(*this));
        // The message brings the flag itself: false while the document is open, true when it is
        // closed.
        Messages::Add("MSG_DOCUMENT", Bind<&QualityVolume::SwitchVolumeActive>(*this));
    }
    // Applies the present quality at once, without waiting for a first message.
    void OnStart() override { QualityChange(); }

private:
    void QualityChange() { SwitchVolumeActive(true); }
    void SwitchVolumeActive(bool active) {
        // The quality is read anew on each call, so closing a document on low quality does not
        // switch the volume on.
        Get<Volume>()->SetEnabled(active && Util::GlobalData().CurQuality != GraphicQuality::Low);
    }
};
COMPONENT_FIELDS(QualityVolume) {}

} // namespace
} // namespace game
