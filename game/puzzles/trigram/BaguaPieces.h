/*
 * Declares the lines and rings of the trigram panel, each with a current value, a target and a
 * selected look. The phases own the rules and the timing: they call Select and the changing
 * methods, then combine the Check results of their pieces.
 */
#pragma once

#include "engine/base/Colour.h"
#include "engine/run/Tween.h"
#include "game/foundation/Names.h"

namespace engine {
class SpriteRenderer;
}

namespace game::Puzzle {

// A line of a trigram: whole or broken.
class BaguaUnit final : public Component {
    COMPONENT(BaguaUnit, Component)
public:
    void Select(bool isSelect);
    bool IsSelected() const { return _isSelected; }
    // Takes a screen position and changes nothing; the phase decides what a hit means.
    bool IsAt(Vector2 pixel) const;
    void Change();
    bool Check() const { return curVal == targetVal; }

protected:
    void OnStart() override;

private:
    void ChangeDisplay();

    Colour unSelectedColor, selectedColor = Colour::Green;
    // True shows trueDisplay, false shows falseDisplay.
    bool curVal = false, targetVal = false;
    Ref<SceneObject> trueDisplay, falseDisplay, selectBg;
    std::vector<Ref<SpriteRenderer>> sprites;
    bool _isSelected = false;
};

// A ring with eight positions.
class BaguaCircle final : public Component {
    COMPONENT(BaguaCircle, Component)
public:
    static constexpr int kPositions = 8;

    // Both run from 0 to 7. Only the current one is wrapped, so a target outside that range could
    // not be met.
    int curRotateIndex = 0, targetIndex = 0;

    // The callback runs when the turn ends; Check already counts the new position before that.
    void Forward(Callback<void()> callback = {}) { Turn(1, std::move(callback)); } // clockwise
    void Backward(Callback<void()> callback = {}) { Turn(-1, std::move(callback)); }
    bool Check() const { return curRotateIndex == targetIndex; }
    void Select(bool s);
    bool IsSelected() const { return isSelect; }

private:
    void Turn(int steps, Callback<void()> callback);
    void ShowHightlight(bool show);

    Ref<SceneObject> bg; // holds the highlights
    Colour unselectColor, selectColor;
    std::vector<Ref<SpriteRenderer>> sprites;
    float highLightTimer = 0; // s of their fade
    bool isSelect = false;
    // The fades of the latest change, held so that the next change can kill them.
    std::vector<Tween> m_Fades;
};

} // namespace game::Puzzle
