#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

// The root of a room. It comes to stand against the neighbour that is there already.
class Scenes final : public Component {
    COMPONENT(Scenes, Component)
public:
    int id = 0; // of DRScene
    int preId = 0;
    Vector3 preOffset; // from the previous room's root to this one
    int nextId = 0;
    Vector3 nextOffset; // from the next room's root to this one

    // Once in the room's life, at the first "MSG_SCENE_INIT": restores its saved steps and spawns what lives
    // in it.
    void SceneInit();

protected:
    void OnCreated() override;

private:
    bool m_inited = false;
};

} // namespace game
