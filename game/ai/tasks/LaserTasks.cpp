// Tasks that fire a laser. They succeed at once; a shot takes a second more than its time before and after.
#include "game/ai/LocationPointManager.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/items/DestructableObj.h"
#include "game/levels/flow/LevelManager.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/ShootSkill.h"

namespace game {

// Not by way of the controller: the robot's copy has the robot's.
static ShootSkill& LaserOf(const TreeTask& task) {
    return *OwnerOf<SkillManager>(task).FinAbility<ShootSkill>(SkillType::Shoot);
}

// At the robot, or at a location point.
class ShootAction final : public EnemyTask {
    TREE_TASK(ShootAction, EnemyTask)
    bool isPointTag = false;
    int pointId = 0;
    float durationTime = 1;
    bool isDestroyObject = false; // as the beam comes, wherever the object is
    int DestroyObjectId = 0;
    PendingCall tp;

    void Start() override {
        ShootSkill& laser = LaserOf(*this);
        laser.Shoot(isPointTag ? LocationPointManager::Instance().FindTargetById(pointId) : FindCharacter(),
                    durationTime);
        if (!isDestroyObject) return;
        tp.Start(ShootSkill::kChargeTime, {laser, [laser = Ref(laser), id = DestroyObjectId] {
                                               if (laser->IsBusy()) Break(id); // else a reset came between
                                           }});
    }
    static void Break(int id) {
        if (const auto object = LevelManager::Instance().GetDestructableObj(id)) object->Destruct();
    }
};
TASK_SETTINGS(ShootAction, isPointTag, pointId, durationTime, isDestroyObject, DestroyObjectId)

class ShootFixationAction final : public AITask {
    TREE_TASK(ShootFixationAction, AITask)
    float Angle = 0, durationTime = 1, dis = 0;
    bool isTriggerDestroy = false;
    int DestroyId = 0;

    void Start() override {
        LaserOf(*this).ShootFixation(Angle, durationTime, dis, isTriggerDestroy, DestroyId);
    }
};
TASK_SETTINGS(ShootFixationAction, Angle, durationTime, dis, isTriggerDestroy, DestroyId)

} // namespace game
