#pragma once

#include "game/frame/areas/SimpleTriggerBase.h"
#include "game/frame/camera/CameraTypes.h"
#include "game/frame/configs/LightConfig.h"

namespace game {

// Behind the opening: who has come through here doesn't see it again.
class NewPlayerTrigger final : public SimpleTriggerBase {
    COMPONENT(NewPlayerTrigger, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider&) override;
};

// Blends filter and light into those of the next chapter, and sends "MSG_CROSS_CHAPTER" with the time and the
// chapter.
class CrossChapterTrigger : public SimpleTriggerBase {
    COMPONENT(CrossChapterTrigger, SimpleTriggerBase)
public:
    Util::GlobalFilter ToFilter = Util::GlobalFilter::None;
    Util::ChapLight ToLight = Util::ChapLight::Warehouse_101;

    void ResetState() override;

    // For the zones of rooms, which cut into a blend. True before it has begun, too.
    virtual bool IsFilterLerping() const { return ChangeFilter && !_filterLerpComplete; }
    virtual bool IsLightLerping() const { return ChangeLight && !_LightLerpComplete; }
    virtual void SetFilterLerpComplete() { _filterLerpComplete = true; }
    virtual void SetLightLerpComplete() { _LightLerpComplete = true; }

protected:
    void EnterTriggerAct(Collider&) override;
    void BlendFilterAndLight();

    int ToChapterIndex = 0;
    float LerpTime = 1; // s
    bool ChangeFilter = false;
    bool ChangeLight = false;

private:
    bool _filterLerpComplete = false, _LightLerpComplete = false;
};

} // namespace game
