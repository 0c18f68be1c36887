#pragma once

#include <string>
#include <vector>

#include "engine/object/SceneObject.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"

namespace game {

// Notes when its object is reset or restored.
class Witness final : public Component, public IResetable, public IRestoreBase {
    COMPONENT(Witness, Component)
public:
    static std::vector<std::string>& Heard(); // by all, in this run
    static std::string Story();               // that in one line; it is then forgotten

    void ResetState() override;
    void RestoreToSavedStatus(int _lastStep) override;

private:
    bool m_Fails = false;
};

} // namespace game
