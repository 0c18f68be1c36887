#pragma once

#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/Cooldown.h"
#include "game/puzzles/trigram/BaguaPieces.h"

namespace game::Puzzle {

class BaguaPuzzleController;

// One of the small puzzles that the trigram panel shows after each other.
class BaguaPuzzlePhase : public Component {
    COMPONENT(BaguaPuzzlePhase, Component)
public:
    Ref<BaguaPuzzleController> controller;

    virtual void ChangeIKPos(float, float) {}
    virtual void Tap(Vector2) {} // a finger or the mouse, by its pixel
    virtual bool Check() { return false; }
    void Show(); // from here to Hide it hears the HUD's arrows
    void Hide();

protected:
    void OnStart() override { Rest(); }
    void Rest() { _timerClock.Start(m_RestTime); }
    virtual bool TakesInput() const { return _timerClock.IsOver() && !_isSuccess; }
    bool Judge(bool isRight); // a wrong one sends failEvent; a right one finishes a moment later
    virtual void Finish();

    Util::SendFSmEvent successEvent, failEvent;
    float m_RestTime = 0.5f; // s between two inputs
    float sensibility = 0.1f;

private:
    void Operate(int operationId);

    Ref<SceneObject> viewObject;
    Cooldown _timerClock;
    bool _isSuccess = false;
};

// A column of lines that have to be set to a pattern.
class BaguaUnitsPhase : public BaguaPuzzlePhase {
    COMPONENT(BaguaUnitsPhase, BaguaPuzzlePhase)
public:
    std::vector<Ref<BaguaUnit>> bUnits;

    bool Check() override;
    void Tap(Vector2 pixel) override; // chooses a line, and flips the chosen one

protected:
    void OnStart() override;
    BaguaUnit& Selected() const { return *bUnits.at(size_t(_selectedIndex)); }
    virtual void SelectNext(int step);

private:
    int _selectedIndex = 0;
};

// Its lines count from the top.
class BaguaPuzzlePhase_1 final : public BaguaUnitsPhase {
    COMPONENT(BaguaPuzzlePhase_1, BaguaUnitsPhase)
public:
    BaguaPuzzlePhase_1() {
        m_RestTime = 0.2f;
        sensibility = 0.7f;
    }
    void ChangeIKPos(float x, float y) override;
};

// Three rings, which turn in pairs.
class BaguaPuzzlePhase_2 final : public BaguaPuzzlePhase {
    COMPONENT(BaguaPuzzlePhase_2, BaguaPuzzlePhase)
public:
    std::vector<Ref<BaguaCircle>> circles;

    void ChangeIKPos(float x, float y) override;
    bool Check() override;
    bool IsRotating() const { return _isRotating; }

protected:
    void OnStart() override;
    bool TakesInput() const override { return BaguaPuzzlePhase::TakesInput() && !_isRotating; }

private:
    BaguaCircle& OfPair(int which) const;
    void SelectByPattern(bool isSelect);
    void Rotate(bool isForward);

    int _selectPatternIndex = 0;
    bool _isRotating = false;
};

// Its lines count from the bottom, and sound.
class BaguaPuzzlePhase_3 final : public BaguaUnitsPhase {
    COMPONENT(BaguaPuzzlePhase_3, BaguaUnitsPhase)
public:
    void ChangeIKPos(float x, float y) override;

private:
    void SelectNext(int step) override;
    void Finish() override;
};

// The closing view. It never hands over: among the phases it holds the player until he leaves.
class BaguaPuzzlePhase_4 final : public BaguaPuzzlePhase {
    COMPONENT(BaguaPuzzlePhase_4, BaguaPuzzlePhase)
public:
    bool Check() override;
};

} // namespace game::Puzzle
