#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

// Marks a step of a room as completed for good, when its checkpoint is reached or its machine is finished.
class SaveBase : public Component {
    COMPONENT(SaveBase, Component)
public:
    virtual void DoSave(); // saved steps only rise

    int Id = 0;           // the step
    int CrossSceneId = 0; // its room; 0: the current one
    int sceneAreaId = 0;  // from 1: an area of the room that counts steps of its own
    int areaStep = 0;
};

} // namespace game
