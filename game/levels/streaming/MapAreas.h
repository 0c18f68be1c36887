#pragma once

#include "engine/base/Rect.h"
#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

// A rectangle around its object that acts when the game's camera comes into it. It rests in developer mode,
// and while a level is entered or left.
class MapArea : public Component {
    COMPONENT(MapArea, Component)
protected:
    virtual void OnCameraEnter() {}
    virtual bool IsBusy() const { return false; } // it then acts as soon as it is free

    void OnFrame() override;

private:
    Rect rect; // only its size counts
    bool _isIn = false;
};

// Loads rooms, one after another, and then has them initialise.
class MapLoader final : public MapArea {
    COMPONENT(MapLoader, MapArea)
protected:
    void OnCameraEnter() override;
    bool IsBusy() const override { return !m_Loading.IsDone(); }

private:
    std::vector<int> sceneIds;
    RoutineHandle m_Loading;
};

class MapUnloader final : public MapArea {
    COMPONENT(MapUnloader, MapArea)
protected:
    void OnCameraEnter() override;
    bool IsBusy() const override;

private:
    int sceneId = 0;
};

} // namespace game
