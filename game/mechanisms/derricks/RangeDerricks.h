#pragma once

#include "game/mechanisms/derricks/Derrick.h"

namespace game {

// The base of derricks that move their own object within a range. A command of any size sets a speed.
class RangeDerrick : public Derrick {
    COMPONENT(RangeDerrick, Derrick)
public:
    float progress = 0; // how far it has come

    using Derrick::Change;
    void Change(float v, int) override { _curSpeed = m_Speed * v; }
    bool IsRotate() override { return Range().x < progress && progress < Range().y; }

protected:
    virtual Vector2 Range() const { return {from, to}; }
    virtual void MoveBy(float way); // turns it
    void OnFrame() override;

    float m_Speed = 1; // of the progress, a second
    float from = 0, to = 0;
    float _curSpeed = 0;
};

// Turns so many degrees to either side.
class DerrickRotate final : public RangeDerrick {
    COMPONENT(DerrickRotate, RangeDerrick)
protected:
    Vector2 Range() const override { return {-angleRange, angleRange}; }

private:
    float angleRange = 1;
};

// Turns between two angles.
class DerrickRangeRotate final : public RangeDerrick {
    COMPONENT(DerrickRangeRotate, RangeDerrick)
public:
    void ResetState() override;
};

// Rises between two local heights.
class DerrickElevator final : public RangeDerrick {
    COMPONENT(DerrickElevator, RangeDerrick)
public:
    void ResetState() override;

protected:
    void OnStart() override { progress = from; }
    void MoveBy(float way) override;
};

// Slides between two local places, one step with each command. What is turned beyond an end has to be turned
// back.
class DerrickHook final : public RangeDerrick {
    COMPONENT(DerrickHook, RangeDerrick)
public:
    using Derrick::Change;
    void Change(float v, int accurateValue) override;

protected:
    Vector2 Range() const override { return {0, 1}; }

private:
    Vector3 initLocalPos, endLocalPos;
};

} // namespace game
