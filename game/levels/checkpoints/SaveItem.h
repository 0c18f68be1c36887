#pragma once

#include <map>

#include "engine/object/Transform.h"
#include "game/frame/configs/ItemInfo.h"

namespace game {

// Marks an item of a room's table. It belongs to the last of its checkpoints that was reached: that one
// resets it, and a box then goes to the place that it has for that checkpoint.
class SaveItem : public Component {
    COMPONENT(SaveItem, Component)
public:
    std::vector<int> CheckPointIds; // ascending
    int StepId = 0;
    Util::SaveItemType ItemType = Util::SaveItemType::NormalBox;
    int ItemId = 0;                // 0 means 1
    std::vector<Vector3> ResetPos; // local, one for each checkpoint
    Util::ItemRestoreType RestoreType = Util::ItemRestoreType::Destroy;
    Vector3 EndPos;
    int LastChkpId = 0; // the one that it belongs to

    virtual void Init(const ItemInfo& info, bool ckpManage); // names and places it
    void RegisterEvents();
    void NewCheckpoint();

protected:
    void OnStart() override;

private:
    void JoinCheckPoint();
    void TellBoxItsPlace();

    std::map<int, Vector3> AllPos; // empty while it follows no checkpoints
    Ref<Transform> m_Holder; // what those places count from, also while the item rides on something else
};

} // namespace game
