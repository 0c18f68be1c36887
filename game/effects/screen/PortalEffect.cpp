/*
 * Plays the way into and out of a portal by ramping five parameters of one volume, with a white
 * screen in between. Show and End each start a routine: Prepare finds or adds the effects and sets
 * their starting values, then the ramps are launched with waits between them. Ramp does not wait
 * for its own end, so the waits alone decide how far the ramps overlap.
 */
#include "game/effects/screen/PortalEffect.h"

#include "engine/picture/effects/BuiltInEffects.h"
#include "engine/picture/effects/Volume.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/levels/flow/LevelManager.h"

namespace game {

constexpr float kPortalStepTime = 0.5f; // s from one step to the next, and of the white screen's fade
constexpr float kPortalLens = 30, kPortalBlur = 5;

COMPONENT_FIELDS(PortalEffect) {
    FIELD(LerpTime, "LerpTime");
    FIELD(m_Volume, "Volume");
    CALL(Show);
    CALL(End);
}

void PortalEffect::Show() { StartRoutine(Enter()); }
void PortalEffect::End() { StartRoutine(Leave()); }

// A level that is left between the two ends must not leave the screen white.
void PortalEffect::OnDestroyed() {
    if (m_IsWhite && LevelManager::Instance().IsLeaving()) Whiten(false);
}

template <class Settings>
PortalEffect::Knob PortalEffect::Find(FloatParameter Settings::*parameter, float full, float start) {
    VolumeProfile& profile = *m_Volume->Profile();
    // An effect that the profile lacks is added and switched on. The starting value is set in
    // either case, so a second passage does not begin with what the first one left.
    if (!profile.Find<Settings>()) profile.Add<Settings>().enabled.Override(true);
    Settings& settings = *profile.Find<Settings>();
    (settings.*parameter).Override(start);
    return {settings, &(settings.*parameter), full};
}

void PortalEffect::Prepare(bool enter) {
    if (!m_Volume->Profile()) m_Volume->SetProfile(VolumeProfile::Make());
    const float start = enter ? 0 : 1;
    len = Find(&LensDistortion::intensity, kPortalLens, start * kPortalLens);
    chr = Find(&ChromaticAberration::intensity, 1, start);
    cs = Find(&ColorSplit::offset, 1, start);
    blu = Find(&Blur::amount, kPortalBlur, start);
    rad = Find(&RadialBlur::amount, 1, start);
}

void PortalEffect::Ramp(const Knob& knob, bool up) {
    Util::ExtendTool::DoLerp(*this, LerpTime, [knob, up](float t) {
        // The knob is copied, so a later Prepare does not disturb a running ramp. Its settings are
        // checked at each step because the parameter points into them and must not be used once
        // they are gone.
        if (knob.settings) knob.parameter->Interp(up ? 0 : knob.full, up ? knob.full : 0, t);
    });
}

void PortalEffect::Whiten(bool show) {
    m_IsWhite = show;
    GameCameraManager::Instance().WhiteScreen(show, kPortalStepTime);
}

Routine PortalEffect::Enter() {
    Prepare(true);
    for (const Knob& knob : {len, chr, cs}) Ramp(knob, true);
    co_await Seconds(kPortalStepTime);
    Ramp(rad, true);
    co_await Seconds(LerpTime);
    Ramp(blu, true);
    co_await Seconds(kPortalStepTime);
    Whiten(true);
}

// With a LerpTime of 1, the blur starts to fall at 0.5 s, the radial blur at 1 s and the other
// three at 2 s.
Routine PortalEffect::Leave() {
    Prepare(false);
    Whiten(false);
    co_await Seconds(kPortalStepTime);
    Ramp(blu, false);
    co_await Seconds(kPortalStepTime);
    Ramp(rad, false);
    co_await Seconds(LerpTime);
    for (const Knob& knob : {len, chr, cs}) Ramp(knob, false);
}

} // namespace game
