#pragma once

#include "engine/run/Tween.h"
#include "game/puzzles/cubes/Puzzle1Mgr.h"

namespace engine {
class SpriteRenderer;
}

namespace game::Puzzle {

// Shows one cube of the board, and turns it.
class Puzzle1Node final : public Component {
    COMPONENT(Puzzle1Node, Component)
public:
    void Init(std::shared_ptr<Puzzle1Mgr> mgr, int index);
    const Puzzle1Data& Data() const { return m_mgr->cubeData[m_Index]; }

    void RotateCube(); // nothing while it turns
    bool IsTurning() const { return m_tween.IsPlaying(); }
    void CancelTurn();
    void SwitchConnectStatus(bool active);       // not active: dark, with or without power
    void EnableBtn(bool enable, bool playSound); // shows it as selected
    void SetLightAlpha(float a);

private:
    int Shape() const;
    void InitRotate();
    void OnRotateFinished();

    std::shared_ptr<Puzzle1Mgr> m_mgr;
    int m_Index = 0;
    Ref<Transform> m_content, m_active, m_inactive, _highlight;
    Ref<SpriteRenderer> _lightRenderer;
    Tween m_tween;
    bool _enabled = false;
};

} // namespace game::Puzzle
