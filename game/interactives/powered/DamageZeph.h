#pragma once

#include "game/frame/resources/ReuseableObjectPool.h"
#include "game/interactives/core/InteractiveItem.h"

namespace game {

class Ragdoll;

// A lifeless copy of the robot that rides conveyors and can fall apart. Nobody can use it.
class DamageZeph final : public InteractiveItem, public IReuseable {
    COMPONENT(DamageZeph, InteractiveItem)
public:
    bool isDismember = false;    // set in content, it is broken from the start and after each reset
    bool isExchangeLock = false; // it follows no conveyor

    void Dismember(Vector2 direction);

    void GetModule() override;
    void ResetState() override;
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }

    void OnEnterPool() override;
    void OnOutPool() override {}
    void OnCleanPool() override {}

protected:
    void OnFrame() override;

private:
    void OnPlayerDie(bool isDead);
    void FindConveyor();

    Ref<Transform> model; // the intact body
    bool baseisDismember = false;
    Ref<Ragdoll> ragdoll;
    Ref<Transform> ground; // the conveyor's segment, where it is shown
    Vector2 xpos;          // from its place to the segment's
};

} // namespace game
