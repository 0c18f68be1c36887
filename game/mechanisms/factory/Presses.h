#pragma once

#include "engine/base/Layers.h"
#include "engine/object/Component.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/Names.h"

// The machines that crush.
namespace game {

// Slides from x1 to x2 and back, and rests at both.
class HammerCtr final : public Component {
    COMPONENT(HammerCtr, Component)
public:
    void StarMove();
    void UpdateHammer(float dt); // nothing before it is started
    void ResetState();           // for one frame: it keeps its beat

private:
    void SetX(float x) const;

    float originalX = 0, x1 = 0, x2 = 0;   // local
    float moveSpeed1 = 10, moveSpeed2 = 5; // towards x2, and back
    float waitTime = 2;                    // s
    float _moveTime1 = 0, _moveTime2 = 0, _waitingTime = 0;
    float _progress = 0; // 0 at x1, 1 at x2; beyond them while it rests
    int _factor = 1;
};

class HammersController final : public Component, public IResetable {
    COMPONENT(HammersController, Component)
public:
    void ResetState() override;

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    std::vector<Ref<HammerCtr>> hammers;
    bool autoStart = true;
};

// The face of a hammer. A mech between a left and a right one loses its pilot.
class HammerPress final : public Component {
    COMPONENT(HammerPress, Component)
protected:
    void OnTriggerEnter(Collider& other) override { Touch(other, true); }
    void OnTriggerExit(Collider& other) override { Touch(other, false); }

private:
    void Touch(Collider& other, bool touches) const;

    bool isLeft = false;
};

// The face of a press: deadly on its way down.
class PressMachineHammer final : public Component {
    COMPONENT(PressMachineHammer, Component)
public:
    bool isDown = false;

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    LayerMask detectMask;
};

class PressMachine final : public Component {
    COMPONENT(PressMachine, Component)
public:
    enum class InternalState { Wait, TopWait, Down, BottomWait, Up };

    InternalState State() const { return _state; }

protected:
    void OnFrame() override;
    void OnStep() override;

private:
    void WaitFor(float seconds, InternalState next);
    void MoveTo(Vector3 place, float step, InternalState next);

    Ref<PressMachineHammer> hammer;
    Vector3 topPos, bottomPos;                                     // the hammer's, local
    float startDelayTime = 1, topWaitTime = 2, bottomWaitTime = 1; // s
    float downSpeed = 10, upSpeed = 5;                             // units a frame
    float _takeTime = 0;
    InternalState _state = InternalState::Wait;
    bool m_HasStruck = false; // physics has seen the hammer at the bottom
};

} // namespace game
