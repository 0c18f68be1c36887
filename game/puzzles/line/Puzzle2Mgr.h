#pragma once

#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/puzzles/PuzzlePlay.h"

namespace game::Puzzle {

class Puzzle2Light;
class Puzzle2LightBad;
class Puzzle2LightEnd;
class Puzzle2Line;

// The light line: it has to be wound round pegs so that it passes all good lights and no bad one.
class Puzzle2Mgr final : public Component, public PuzzlePlay, public IResetable {
    COMPONENT(Puzzle2Mgr, Component)
public:
    Puzzle2Mgr() : PuzzlePlay(1.5f, Locked::Input) {}

    bool IsAllLigthOn(); // the win test; it puts the head onto the end light
    bool IsOnBadLight() const;
    Vector2 ScreenStick();
    void ResetState() override { Abort(); }

protected:
    void OnCreated() override { Listen(*this); }
    void OnStart() override;
    void OnFrame() override;
    void OnDestroyed() override { GiveBack(); }

private:
    void OnPlay(bool isActive) override;
    void OnActivateWhenSolved(bool isActive) override { ShowHud(isActive); }
    Ref<SceneObject> Controls(GameUI& hud) const override;
    void Finish();

    Ref<Puzzle2Line> puzzleLine;
    std::vector<Ref<Puzzle2Light>> lights;
    std::vector<Ref<Puzzle2LightBad>> badLights;
    Ref<Puzzle2LightEnd> endLight;
    Util::SendFSmEvent successFsmEvent;
    bool autoActivate = false;
};

} // namespace game::Puzzle
