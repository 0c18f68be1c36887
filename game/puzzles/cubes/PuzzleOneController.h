/*
 * Ties play at the cubes to the life of a component: it listens from creation, may begin at start,
 * and a reset aborts it. The base calls back through OnPlay and Controls, which stay private here.
 */
#pragma once

#include "game/foundation/IResetable.h"
#include "game/puzzles/PuzzlePlay.h"

namespace game {
class CrossIndicatorInteract;
}

namespace game::Puzzle {

class Puzzle1View;

// Begins and ends play at the rotating cubes.
class PuzzleOneController final : public Component, public PuzzlePlay, public IResetable {
    COMPONENT(PuzzleOneController, Component)
public:
    PuzzleOneController() : PuzzlePlay(0, kUsualLocks) {}

    void Finish();
    using PuzzlePlay::SpendConsole;
    void ResetState() override { Abort(); }

protected:
    void OnCreated() override { Listen(*this); }
    void OnStart() override { Begin(*this, isAutoStart); }
    void OnFrame() override;
    // Destruction can come in the middle of play, so what play has taken is given back here.
    void OnDestroyed() override { GiveBack(); }

private:
    void OnPlay(bool isActive) override;
    Ref<SceneObject> Controls(GameUI& hud) const override;

    bool isAutoStart = false;
    std::vector<Ref<CrossIndicatorInteract>> crossIndicators; // on while in play
    Ref<Puzzle1View> view;
};

} // namespace game::Puzzle
