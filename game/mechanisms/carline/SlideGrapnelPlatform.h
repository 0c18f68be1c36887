#pragma once

#include "engine/run/Routine.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/core/InteractiveComponent.h"

namespace engine {
class Animator;
class HingeJoint;
class LineRenderer;
} // namespace engine

namespace game {

// Shuttles on a rail, and lowers its hook at "MSG_ACTIVATE". A crystal that it catches goes into the car.
class SlideGrapnelPlatform final : public InteractiveComponent, public IRestoreBase {
    COMPONENT(SlideGrapnelPlatform, InteractiveComponent)
public:
    enum class State {
        Move,
        CaptureDow,    // lowers the hook
        Capture,       // hauls the crystal up
        CaptureWait,   // after a catch
        UncaptureWait, // after a miss
        CaptureUp,     // hauls the empty hook up
        MoveToCar,
        MoveToCarY,
        MoveToCarYUp,
        RemoveGemWait,
        AdjustX, // lines up with a crystal that is near
        Null,    // done
    };

    SlideGrapnelPlatform() { isActivateEvent = true; }

    State state = State::Move;

    void OnEventActivate(bool) override { isActivate |= state == State::Move; }
    void RestoreToSavedStatus(int lastStep) override;

protected:
    void OnStart() override;
    void OnStep() override;
    void OnLateFrame() override;

private:
    void Shuttle();
    void LineUp();
    void Fish();
    void HaulEmpty();
    void GoToCar();
    void Deliver();
    void Retire();
    void WaitFor(State next);
    bool Winch(float length, float slack); // true when it is there
    bool Travel(float x, float slack);     // likewise
    void OnHJTriggrt(Collider& other);
    Routine AdjustLocalX(Ref<Transform> trans);

    Ref<LineRenderer> line;
    Ref<Transform> Lpos, Rpos, hookTrans;
    Ref<HingeJoint> hj;  // the y of its connected anchor is the line's length
    Ref<HingeJoint> ghj; // optional; switched off at the start
    Ref<Animator> hookAnimator;
    Ref<SceneObject> crystal; // has to be named "Crystle"
    float selfXOffset = -2;   // from the car
    float crystalOffset = 0.8f;
    float movespeed = 1, extendspeed = 1;      // units a second
    float MaxLen = 8, CarLen = 5, MiniLen = 2; // of the line: fishing, over the car, hauled up
    Util::SendFSmEvent send, hookEvent;        // it has delivered; it has caught
    Vector3 restorePos{-10.68f, 0, 0};

    Ref<Transform> curtag;
    float _waitTime = 0; // s
    bool _catched = false, isActivate = false;
    bool m_Waits = false; // for the car, over its plate
};

} // namespace game
