#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/levels/flow/LevelTriggers.h"

namespace game {

// Blends filter and light like the border of a chapter, but anywhere, and may tint the background.
class ChangeFilterAndLight final : public CrossChapterTrigger {
    COMPONENT(ChangeFilterAndLight, CrossChapterTrigger)
protected:
    void EnterTriggerAct(Collider&) override {
        BlendFilterAndLight();
        if (SetSpecPic) Messages::Send("MSG_SET_PIC_GROUP", LerpTime, ToChapterIndex, PicGroupCkpId);
    }

private:
    bool SetSpecPic = false;
    int PicGroupCkpId = 0;
};

COMPONENT_FIELDS(ChangeFilterAndLight) {
    FIELD(SetSpecPic, "SetSpecPic");
    FIELD(PicGroupCkpId, "PicGroupCkpId");
}

} // namespace game
