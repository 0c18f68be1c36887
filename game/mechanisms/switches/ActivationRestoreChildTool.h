#pragma once

#include "game/interactives/areas/EventRelays.h"

namespace game {

// Swaps one set of objects for another. A reset puts all below it back as it was at the start.
class ActivationRestoreChildTool final : public Component, public IResetable, public IRestoreBase {
    COMPONENT(ActivationRestoreChildTool, Component)
public:
    std::vector<Ref<SceneObject>> Activations, ReActivations; // are switched on, and off

    void Activation();
    void ResetState() override;
    void RestoreToSavedStatus(int) override {}

protected:
    void OnStart() override;

private:
    std::vector<RestoreChildInfo> list;
};

} // namespace game
