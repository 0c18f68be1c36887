#pragma once

#include "engine/object/Callback.h"
#include "engine/picture/effects/Volume.h"
#include "engine/run/Stream.h"
#include "game/frame/camera/CameraTypes.h"

namespace game {

// The colours of the picture: a volume on the camera shows the room's filter and fades from one to the next.
// While the robot is dead, its filter lies over all others. On low quality the volume is off: filters are
// only remembered, and death gets a volume of its own.
class GlobalFilters {
public:
    using GlobalFilter = Util::GlobalFilter;

    GlobalFilter curType = GlobalFilter::None;

    void InitGlobalFilter(); // shows the current one at once
    void QualityChange();

    // Fades to a filter; for a room's one during death, the revival shows it. "forceDead" changes it even
    // then. A filter without a profile is reported and changes nothing.
    void LerpToFilter(GlobalFilter type, float time, Callback<void()> finishAct = {}, bool forceDead = false);
    void InstantRestoreGlobalFilter(); // ends death

    // For who interrupts a fade: remembers it, goes back to where it was in "time", and then ends it in the
    // time that it had left. Without an interrupted one nothing happens, and "finishAct" does not come.
    void TempStopFilterChange();
    void RestoreTempFilter(float time, Callback<void()> finishAct = {});

protected:
    void TakeVolume();    // of the camera
    void ForgetVolumes(); // before the camera ends
    Ref<Volume> PpVolume; // the camera's
    Ref<SceneObject> _cameraObj;

private:
    using Profile = Ref<VolumeProfile>; // loaded ones are never written to
    struct Fading {
        GlobalFilter type = GlobalFilter::None;
        Profile from, to;
        float restTime = 0;     // s
        bool isWayBack = false; // to where one was interrupted
    };

    bool IsOn() const { return PpVolume && PpVolume->Enabled(); }
    void Fade(Volume& volume, Fading fading, Callback<void()> finishAct);
    void StopFading();
    void ShowAfterDeath(GlobalFilter type, Profile profile);
    void SetAddtionVolume();

    Ref<Volume> AdVolume;            // shows death while the camera's one is off
    Fading m_Fading;                 // the present one, or the last
    Fading m_Interrupted;            // "from" is where it was
    SubscriptionGroup filterDispose; // ends it
    GlobalFilter storedType = GlobalFilter::None;
    Profile storedParams; // what the revival shows
};

} // namespace game
