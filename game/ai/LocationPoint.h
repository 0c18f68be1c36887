#pragma once

#include "engine/object/Component.h"
#include "game/frame/configs/AIInfo.h"

namespace game {

// A place that trees name by its id. It is known from its start on.
class LocationPoint final : public Component {
    COMPONENT(LocationPoint, Component)
public:
    int targetAiId = 0;
    int pointIndex = 0;
    int pointId = 0; // the index, plus the AI's id times 100 for an enemy and times 10 for the player
    Util::AIGenre aiGenre = Util::AIGenre::Enemy;

    void Init(const AIScenePointInfo& point);
    AIScenePointInfo Info() const; // with an id made of its index

protected:
    void OnStart() override;
    void OnDestroyed() override;
};

} // namespace game
