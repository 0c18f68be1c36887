#pragma once

#include "engine/base/Colour.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/Cooldown.h"
#include "game/mechanisms/derricks/Derrick.h"
#include "game/puzzles/cubes/Puzzle1Mgr.h"

namespace engine {
class SpriteRenderer;
class Template;
} // namespace engine

namespace game {
class InteractiveOjbEventTrigger;
}

namespace game::Puzzle {

class PuzzleOneController;

// Lays out the rotating cubes as its only children, keeps the selection and plays the finish.
class Puzzle1View final : public Derrick {
    COMPONENT(Puzzle1View, Derrick)
public:
    bool isEnd = false; // the finish has begun: the cubes keep their look

    using Derrick::Change;
    void Change(float x, float y) override;
    void ChangeIKPos(float x, float y) override; // moves the selection
    void UpdateInput(float dt);
    void RotateCube(); // the selected one
    void SelectCube(int x, int y, bool isSelected, bool playSound);
    void SwitchNodesActive(bool active) { m_mgr->SwitchNodeActive(active); }
    bool IsSuccess() const { return _isSuccess; }
    const Ref<Puzzle1Node>& Selected() const { return _selectedNode; }

protected:
    void OnCreated() override;
    void OnStart() override { Init(); }

private:
    void Init();
    void MoveSelection(int x, int y);
    void TurnTappedCube();
    void FinishAction();
    Routine PlayFinish();
    Routine FadeLights(float from, float to);

    Ref<Template> Node;
    float nodeSize = 1;
    Util::SendFSmEvent successFsmEvent;
    std::vector<Ref<SpriteRenderer>> endSprites;
    Colour endSpriteColor;
    Ref<PuzzleOneController> puzzleController;
    int finishEffectTimes = 2;
    float finishEffectSpeed = 1; // alpha a second
    float finishEffectAlpha = 0.2f;
    Ref<InteractiveOjbEventTrigger> trigger;
    Ref<SceneObject> triggerSprite;
    float _inputUpdateInterval = 0; // s between two taps

    std::shared_ptr<Puzzle1Mgr> m_mgr;
    int m_totalNodeNum = 0;
    int _selectX = 0, _selectY = 0;
    Ref<Puzzle1Node> _selectedNode;
    Cooldown _timerClock;
    float _inputTimeCount = 0;
    bool _isSuccess = false;
};

} // namespace game::Puzzle
