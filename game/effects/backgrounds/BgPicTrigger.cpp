#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "game/effects/backgrounds/OutdoorBgController.h"
#include "game/effects/backgrounds/OutdoorBgManager.h"
#include "game/interactives/areas/ComplexTriggerBase.h"

namespace game {

// Between indoors and outdoors: the background's pictures are drawn only on the side where they can be seen.
class BgPicTrigger final : public ComplexTriggerBase {
    COMPONENT(BgPicTrigger, ComplexTriggerBase)
protected:
    void LeftExitAct() override {
        ComplexTriggerBase::LeftExitAct();
        ShowPictures(!RightExitOpen);
    }
    void RightExitAct() override {
        ComplexTriggerBase::RightExitAct();
        ShowPictures(RightExitOpen);
    }

private:
    static void ShowPictures(bool show) {
        if (const Ref<OutdoorBgController> background = OutdoorBgManager::Instance().GetbgControllers())
            background->BasePic->Object().SetActive(show);
    }

    bool RightExitOpen = false;
};

COMPONENT_FIELDS(BgPicTrigger) { FIELD(RightExitOpen, "RightExitOpen"); }

} // namespace game
