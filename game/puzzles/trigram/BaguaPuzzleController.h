#pragma once

#include "game/foundation/callbacks/SendEvent.h"
#include "game/mechanisms/derricks/Derrick.h"
#include "game/puzzles/PuzzlePlay.h"

namespace game::Puzzle {

class BaguaPuzzlePhase;

// The trigram panel: leads through its phases. The panel's clips tell it when one can be shown.
class BaguaPuzzleController final : public Derrick, public PuzzlePlay {
    COMPONENT(BaguaPuzzleController, Derrick)
public:
    BaguaPuzzleController() : PuzzlePlay(2, kUsualLocks) {}

    void ChangeIKPos(float x, float y) override;
    void ChangePhase(); // the current one is solved
    void Check();       // in the last phase: tells of success
    void ResetState() override { Abort(); }

    BaguaPuzzlePhase& Phase() const;
    bool IsPhaseShown() const { return _startAnimationFinished && !_isInTransition; }

    void OnStartAnimation();
    void StartAnimationFinishHandle() { _startAnimationFinished = true; }
    void OnTransitionFinish();

protected:
    void OnCreated() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDestroyed() override { GiveBack(); }

private:
    void OnPlay(bool isActive) override;
    Ref<SceneObject> Controls(GameUI& hud) const override;
    bool IsLastPhase() const { return curPhaseIndex + 1 == int(phases.size()); }
    void Finish();

    bool isAutoStart = false;
    Util::SendFSmEvent successFsmEvent, activeEvent; // the second at the first opening
    std::vector<Ref<BaguaPuzzlePhase>> phases;
    int curPhaseIndex = 0;
    bool _isInTransition = false, _hasSendEvent = false, _startAnimationFinished = false;
};

} // namespace game::Puzzle
