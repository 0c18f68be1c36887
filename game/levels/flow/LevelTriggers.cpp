/*
 * Two triggers that act when something enters them: one notes in the saves that the opening has
 * been played, the other announces a new chapter and starts the blends of filter and light. Each
 * blend reports its end through a callback, which sets the flag that the lerping queries read.
 */
#include "game/levels/flow/LevelTriggers.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/saves/SaveMgr.h"

namespace game {

COMPONENT_FIELDS(NewPlayerTrigger) {}

void NewPlayerTrigger::EnterTriggerAct(Collider&) {
    Util::SaveMgr& saves = Util::SaveMgr::Instance();
    if (!saves.Played()) saves.SaveBool(Util::SaveMgr::SaveKey::Played, true);
}

COMPONENT_FIELDS(CrossChapterTrigger) {
    FIELD(ToChapterIndex, "ToChapterIndex");
    FIELD(LerpTime, "LerpTime");
    FIELD(ChangeFilter, "ChangeFilter");
    FIELD(ToFilter, "ToFilter");
    FIELD(ChangeLight, "ChangeLight");
    FIELD(ToLight, "ToLight");
}

void CrossChapterTrigger::EnterTriggerAct(Collider&) {
    // The chapter is the checkpoint's number without its last five digits: 300102 / 100000 gives
    // 3. Within the chapter already reached, nothing is sent or blended.
    if (ToChapterIndex == Util::GlobalData().CurCheckPoint / 100000) return;
    Messages::Send("MSG_CROSS_CHAPTER", LerpTime, ToChapterIndex);
    BlendFilterAndLight();
}

void CrossChapterTrigger::BlendFilterAndLight() {
    if (ChangeFilter)
        GameCameraManager::Instance().LerpToFilter(ToFilter, LerpTime,
                                                   Bind<&CrossChapterTrigger::SetFilterLerpComplete>(*this));
    if (ChangeLight)
        BaseLightController::Instance().SetLights(int(ToLight), LerpTime,
                                                  Bind<&CrossChapterTrigger::SetLightLerpComplete>(*this));
}

// With the flags cleared, a blend that is switched on counts as unfinished again until its next
// callback.
void CrossChapterTrigger::ResetState() {
    SimpleTriggerBase::ResetState();
    _filterLerpComplete = _LightLerpComplete = false;
}

} // namespace game
