#pragma once

#include "engine/object/Component.h"
#include "game/foundation/IResetable.h"
#include "game/frame/configs/AIInfo.h"

namespace game {

class AIComponent;

// Something of a room that acts on one enemy, and that a checkpoint resets. It does nothing once the enemy is
// gone.
class AIRoomPart : public Component, public IResetable {
    COMPONENT(AIRoomPart, Component)
protected:
    AIRoomPart() = default;

    bool HasEnemy() const;
    void BelongTo(int checkPointId); // 0: to none
    void OnStart() override { Join(); }

    Ref<AIComponent> aiComp;
    int aiIndex = 0;
    bool noReset = false;
    int resetCkpId = 0;

private:
    void Join();

    int m_CheckPointId = 0;
};

// Puts its enemy here, and perhaps starts it.
class AIStatePoint final : public AIRoomPart {
    COMPONENT(AIStatePoint, AIRoomPart)
public:
    void Init(const AIStatePointInfo& info, AIComponent& ai, bool cpManage);
    AIStatePointInfo Info() const;
    void ResetState() override;

private:
    bool autoStart = false, isReset = false;
    StateType baseStateType{}; // Idle
};

// When the player comes in, it starts a tree of its enemy, or destroys the enemy. Once, until a reset.
class AIEventTrigger final : public AIRoomPart {
    COMPONENT(AIEventTrigger, AIRoomPart)
public:
    void Init(const AITriggerInfo& info, AIComponent& ai, bool cpManage);
    AITriggerInfo Info() const;
    void ResetState() override;
    void OnCheckPointReset(int id);

protected:
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void Fire();

    bool isStop = false;
    bool _hasTriggered = false;
};

} // namespace game
