#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// A click beside all controls, or the end of a window, leaves nothing selected: the next key or pad button
// brings back what was selected last.
class ReselectLastSelectedOnInput final : public Component {
    COMPONENT(ReselectLastSelectedOnInput, Component)
public:
    static inline Ref<ReselectLastSelectedOnInput> instance; // the newest one

protected:
    void OnCreated() override { instance = *this; }
    void OnFrame() override;

private:
    Ref<SceneObject> lastSelectedObject;
};

} // namespace game
