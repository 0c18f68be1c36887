#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

enum class Ways;
class KeyCaption;

// Tells which keys belong to what the interact button offers: the one that stands below it, and directions.
class UseKeys final : public Component {
    COMPONENT(UseKeys, Component)
public:
    void Show(Ways ways, bool putsDown);

protected:
    void OnFrame() override;

private:
    Ref<KeyCaption> Key;
    std::vector<Ref<SceneObject>> Directions; // up, down, left, right
    Ways m_Ways{};
    bool m_PutsDown = false;
};

} // namespace game
