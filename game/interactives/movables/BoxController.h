#pragma once

#include "game/characters/items/ItemController.h"
#include "game/frame/resources/ReuseableObjectPool.h"

namespace game {

// The character of a box.
class BoxController : public ItemController, public IReuseable {
    COMPONENT(BoxController, ItemController)
public:
    using ItemController::Lock;
    void Lock(Locked locked, bool set) override;                     // Move takes its body out of the world
    void SetEnvironment(Environment environment, bool set) override; // in water it sinks slowly

    void OnEnterPool() override { ResetState(); }
    void OnOutPool() override { Lock(Locked::Move, false); }
    void OnCleanPool() override {}

protected:
    void GetComs() override;

private:
    float basedrag = 0, baseangularDrag = 0;
};

} // namespace game
