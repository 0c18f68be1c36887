/*
 * Places an item of a room and hands it from checkpoint to checkpoint as the player advances. Init
 * builds a map from checkpoint to position, picks the entry that fits the current checkpoint and
 * joins that checkpoint's managed objects. Each later MSG_NEW_CHECK_POINT moves the item on if the
 * map has the new checkpoint. Once the map is filled, LastChkpId is one of its keys, which the
 * lookups with at() rely on.
 */
#include "game/levels/checkpoints/SaveItem.h"

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/interactives/movables/BoxInteractive.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"

namespace game {

COMPONENT_FIELDS(SaveItem) {
    FIELD(CheckPointIds, "CheckPointIds");
    FIELD(StepId, "StepId");
    FIELD(ItemType, "ItemType");
    FIELD(ItemId, "ItemId");
    FIELD(ResetPos, "ResetPos");
    FIELD(RestoreType, "RestoreType");
    FIELD(EndPos, "EndPos");
}

void SaveItem::Init(const ItemInfo& info, bool ckpManage) {
    Object().SetName(info.Name());
    CheckPointIds = info.CkpIds;
    StepId = info.StepId;
    ItemType = info.ItemType;
    ResetPos = info.ResetPos;
    RestoreType = info.RestoreType;
    EndPos = info.EndPos;

    m_Holder = GetTransform().Parent();
    AllPos.clear();
    // Pairs the two lists up to the shorter one. Without ckpManage the map stays empty, and the
    // item takes its plain position and listens to no messages.
    for (size_t i = 0; ckpManage && i < std::min(CheckPointIds.size(), ResetPos.size()); ++i)
        AllPos[CheckPointIds[i]] = ResetPos[i];
    if (AllPos.empty()) return GetTransform().SetLocalPosition(info.Pos);

    // Finds the last key not above the current checkpoint. With keys 11, 13 and 15, checkpoint 14
    // gives 13, and checkpoint 10, before them all, gives 11.
    const auto ahead = AllPos.upper_bound(Util::GlobalData().CurCheckPoint);
    LastChkpId = (ahead == AllPos.begin() ? ahead : std::prev(ahead))->first;
    JoinCheckPoint();
    GetTransform().SetLocalPosition(AllPos.at(LastChkpId));
    TellBoxItsPlace();
    RegisterEvents();
}

// An item whose blueprint was at hand is there before the checkpoints of its room have made themselves known.
void SaveItem::OnStart() {
    if (!AllPos.empty()) JoinCheckPoint();
}

void SaveItem::RegisterEvents() {
    Messages::Add("MSG_NEW_CHECK_POINT", Bind<&SaveItem::NewCheckpoint>(*this));
}

void SaveItem::NewCheckpoint() {
    const int current = Util::GlobalData().CurCheckPoint;
    if (!AllPos.contains(current))
        return Log::Note("动态物体管理队列中不包含: " + std::to_string(current) + " 这个检查点，不予执行");
    if (current == LastChkpId) return Log::Note("检查点相等，不予执行");

    // The old checkpoint must let go before LastChkpId changes, as it is looked up by that id.
    if (const Ref<CheckPoint> last = LevelManager::Instance().GetCheckPoint(LastChkpId))
        last->RemoveObjectFromManage(Object());
    LastChkpId = current;
    Log::Note("把动态物体管理移动到新检查点: " + std::to_string(current));
    JoinCheckPoint();
    TellBoxItsPlace();
}

void SaveItem::JoinCheckPoint() {
    if (const Ref<CheckPoint> own = LevelManager::Instance().GetCheckPoint(LastChkpId))
        own->AddObjectIntoManage(Object());
}

void SaveItem::TellBoxItsPlace() {
    if (const Ref<BoxInteractive> box = Get<BoxInteractive>())
        box->SetParAndPos(m_Holder, AllPos.at(LastChkpId));
}

} // namespace game
