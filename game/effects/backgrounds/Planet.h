#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class OutdoorBgController;

// Hangs in the sky of the newest outdoor background and shows how time passes in the story. DRPlanetPos has
// its place for each time index; an index without one changes nothing.
class Planet final : public Component {
    COMPONENT(Planet, Component)
public:
    static Planet& Ins(); // made from "Templates/Planet" when there is none

    // Glides and fades to a later time, at so many units a second. Index 2 is always shown at once.
    void SetTimeIndexToBg(int timeIndex, float Alpha, float changeSpeed);
    void SetTimeIndexToBgPos(int timeIndex, float Alpha); // any time, at once

    void SwitchBg(Ref<OutdoorBgController> bg);
    void BreakAwayFrom(); // so that it outlives the background

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void FindBackground();
    void Place(int timeIndex, float alpha);

    std::vector<Ref<SpriteRenderer>> planet;
    Ref<OutdoorBgController> _bg;
    int _curTimeIndex = 0;
    Vector3 _planetTargetPos;
    float _planetTargetAlpha = 0, _plantMoveSpeed = 0;
    bool _plantMove = false;
};

} // namespace game
