/*
 * Shows the current colour filter through a volume on the camera and fades it by writing blended
 * values into that volume's own copy of a profile. One fade runs at a time, shared by room filters
 * and death, and its remaining time is kept so that it can be interrupted and resumed. Death
 * either takes over the camera's volume, with the room's look stored for the revival, or gets a
 * second volume when the first is off. TakeVolume must come before anything can be shown, and
 * ForgetVolumes ends the use of that camera.
 */
#include "game/frame/camera/GlobalFilters.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/resource/Resources.h"
#include "engine/type/Enum.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/GlobalData.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/tables/DataTables.h"

namespace game {

using Util::GlobalData;

namespace {

constexpr float kDeathPriority = 200; // above everything that rooms place
constexpr float kDeathTime = 1;       // s

// Empty after a report.
Ref<VolumeProfile> ProfileOf(Util::GlobalFilter type) {
    const std::string path = "Volumes/" + CSV::DRFilters::getline(int(type))->Name;
    const Ref<VolumeProfile> profile = Resources::Load<VolumeProfile>(path);
    if (!profile)
        Log::Once(LogKind::Error,
                  "DRFilters, row " + std::to_string(int(type)) + ": there is no profile " + path);
    return profile;
}

// Parameters are matched by index, so all three settings must be of one type. Each step begins
// again from the start value, so steps do not add up: 0.2 to 0.6 at t 0.5 gives 0.4. Equal
// parameters are left as shown already has them.
void Blend(const EffectSettings& from, const EffectSettings& to, float t, EffectSettings& shown) {
    for (size_t i = 0; i < shown.Parameters().size(); ++i) {
        const ParameterBase &start = *from.Parameters()[i], &end = *to.Parameters()[i];
        if (start.HasValueOf(end)) continue;
        ParameterBase& value = *shown.Parameters()[i];
        value.CopyFrom(t < 1 ? start : end);
        if (t < 1) value.BlendTo(end, t);
        value.overridden = true;
    }
}

void Blend(const VolumeProfile& from, const VolumeProfile& to, float t, const VolumeProfile& shown) {
    for (const auto& settings : shown.Settings()) {
        const EffectSettings* start = from.Find(settings->DynamicType());
        const EffectSettings* end = to.Find(settings->DynamicType());
        // An effect that either end lacks is not blended and stays as it is in the shown profile.
        if (start && end) Blend(*start, *end, t, *settings);
    }
}

} // namespace

void GlobalFilters::TakeVolume() {
    PpVolume = _cameraObj->GetBelow<Volume>(true);
    if (PpVolume) PpVolume->SetEnabled(GlobalData().CurQuality != GraphicQuality::Low);
}

void GlobalFilters::ForgetVolumes() {
    StopFading();
    PpVolume = AdVolume = nullptr;
    m_Interrupted = {};
    storedParams = nullptr;
}

void GlobalFilters::InitGlobalFilter() {
    if (!IsOn()) return;
    const Profile profile = ProfileOf(curType);
    if (!profile) return;
    // Comes after the profile check, so a missing profile leaves a running fade alone. A fade left
    // running here would go on counting down for a profile that is no longer shown.
    StopFading();
    PpVolume->SetProfile(VolumeProfile::Copy(*profile));
}

void GlobalFilters::QualityChange() {
    if (!PpVolume) return;
    PpVolume->SetEnabled(GlobalData().CurQuality != GraphicQuality::Low);
    if (PpVolume->Enabled())
        InitGlobalFilter();
    else
        PpVolume->SetProfile(nullptr);
}

// Fading

void GlobalFilters::StopFading() {
    filterDispose.Cancel();
    m_Fading = {};
}

// Takes the fade by value because StopFading clears m_Fading. A volume without a profile gets the
// goal at once, as there is nothing to blend from.
void GlobalFilters::Fade(Volume& volume, Fading fading, Callback<void()> finishAct) {
    StopFading();
    if (!volume.Profile()) volume.SetProfile(VolumeProfile::Copy(*fading.to));
    // A second copy is needed, since the steps write into the volume's profile and would otherwise
    // change their own starting point.
    fading.from = VolumeProfile::Copy(*volume.Profile());
    m_Fading = fading;
    const auto step = [this, fading, shown = volume.Profile()](float t) {
        Blend(*fading.from, *fading.to, t, *shown);
        // Counts down from the captured full time: of 2 s, 1.5 are left at t 0.25. At the end it
        // is 0, which tells TempStopFilterChange that nothing is left to interrupt.
        m_Fading.restTime = fading.restTime * std::max(0.0f, 1 - t);
    };
    filterDispose = Util::ExtendTool::DoLerp(_cameraObj, fading.restTime, step, std::move(finishAct));
}

void GlobalFilters::LerpToFilter(GlobalFilter type, float time, Callback<void()> finishAct, bool forceDead) {
    const bool dies = type == GlobalFilter::Dead, isDead = curType == GlobalFilter::Dead;
    if (forceDead && GlobalData().CurQuality == GraphicQuality::Low) return;
    const Profile profile = ProfileOf(type);
    if (!profile) return;
    // With the volume off, curType never becomes Dead here, so it still names the room's filter
    // after the revival. The finish callback is not called on this way.
    if (!IsOn()) return dies ? SetAddtionVolume() : void(curType = type);

    if (dies && !forceDead) GlobalData().ShowingMask = true;
    if (dies && isDead) return; // what the revival shows is known already
    // A room entered during death must not show through, so only the stored look changes.
    if (isDead && !forceDead) return ShowAfterDeath(type, profile);
    // Stores a copy of what is visible now, before the fade to death writes over it; a fade under
    // way is stored as far as it has come.
    if (dies)
        ShowAfterDeath(curType,
                       PpVolume->Profile() ? Profile(VolumeProfile::Copy(*PpVolume->Profile())) : profile);

    PpVolume->SetPriority(dies ? kDeathPriority : 0);
    curType = type;
    Fade(*PpVolume, {type, {}, profile, time}, std::move(finishAct));
}

void GlobalFilters::TempStopFilterChange() {
    if (!IsOn() || curType == GlobalFilter::Dead || !(m_Fading.restTime > 0)) return;
    // During a way back m_Interrupted still holds the real goal; overwriting it would make the
    // halfway picture the goal.
    if (m_Fading.isWayBack) return; // its goal is not the fade's
    m_Interrupted = m_Fading;
    m_Interrupted.from = VolumeProfile::Copy(*PpVolume->Profile());
}

// Runs two fades in a row: to the remembered picture in the given time, then to the old goal in
// the time that was left. Interrupted at a quarter of 2 s, the second takes 1.5 s. During death
// the goal is only stored for the revival, and the callback does not come.
void GlobalFilters::RestoreTempFilter(float time, Callback<void()> finishAct) {
    if (!IsOn() || !m_Interrupted.from) return;
    if (curType == GlobalFilter::Dead) return ShowAfterDeath(m_Interrupted.type, m_Interrupted.to);
    curType = m_Interrupted.type;
    const auto end = [this, finishAct = std::move(finishAct)] {
        // Cleared before the callback, so an interruption made inside it is not wiped out.
        m_Interrupted = {};
        finishAct();
    };
    const auto goOn = [this, end] { Fade(*PpVolume, m_Interrupted, end); };
    Fade(*PpVolume, {m_Interrupted.type, {}, m_Interrupted.from, time, true}, goOn);
}

// Death

void GlobalFilters::ShowAfterDeath(GlobalFilter type, Profile profile) {
    storedType = type;
    storedParams = std::move(profile);
}

void GlobalFilters::SetAddtionVolume() {
    if (AdVolume || !_cameraObj) return;
    // Both profiles are loaded before the volume is added, so a missing one leaves no half-made
    // volume. The clear one serves as the start of the blend.
    const Profile clear = ProfileOf(GlobalFilter::Clear), death = ProfileOf(GlobalFilter::Dead);
    if (!clear || !death) return;
    AdVolume = _cameraObj->Add<Volume>();
    AdVolume->SetPriority(kDeathPriority);
    AdVolume->SetProfile(VolumeProfile::Copy(*clear));
    Fade(*AdVolume, {GlobalFilter::Dead, {}, death, kDeathTime}, {});
}

void GlobalFilters::InstantRestoreGlobalFilter() {
    if (AdVolume) Destroy(*AdVolume);
    AdVolume = nullptr;
    if (PpVolume) PpVolume->SetPriority(0);
    // Death on the extra volume ends above, because curType kept the room's filter. If the volume
    // is off by now, only the type is restored and QualityChange shows it later.
    if (curType != GlobalFilter::Dead) return;
    StopFading();
    curType = storedType;
    if (IsOn() && storedParams) PpVolume->SetProfile(VolumeProfile::Copy(*storedParams));
}

} // namespace game
