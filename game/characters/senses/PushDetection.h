#pragma once

#include "game/characters/senses/Detection.h"
#include "game/foundation/time/Timer.h"

namespace game {

// The senses of who uses things, and pushes or pulls them: the hero and the mech. Every question casts anew.
class PushDetection : public Detection {
    COMPONENT(PushDetection, Detection)
public:
    Ref<IInteractive> iInteract;     // the movable object in front of him
    CharacterTypes FinType;          // what counts as movable
    bool Push = false, Pull = false; // the last answers of GetPush and GetPull

    void GetModule() override;
    bool IsWall(Vector3 dir) override;
    bool AdsorptionGround() override;

    // Something that he can use is within reach; it becomes his current object.
    virtual bool IsInPrepareInteractState(bool needCheckGround) = 0;
    virtual bool IsInPullAndPushState() = 0;

    // No pull or push begins until these have run out.
    Timer::TimerClock& tcPull() { return Gate(_tcPull); }
    Timer::TimerClock& tcPush() { return Gate(_tcPush); }

    // The object. Without one the answers are empty or false.
    Ref<CharacterController> item() const;
    Ref<Transform> InteractTf() const;
    bool ItemRight() const;
    bool mGround() const; // it stands on the ground
    bool yGround() { return IsGround(); }
    bool SuitablePos() { return FrontInteract() && mGround() && yGround(); }

    // The input.
    Vector3 idir() const { return Vector3::Right * Actions().AxisMove.x; }
    bool myright() const { return Actions().right; }
    bool mylefe() const { return Actions().left; }
    bool mypull() const { return Actions().Interact; }
    bool Standby() const { return !myright() && !mylefe() && !mypull(); }
    bool PushRm() const { return ItemRight() && myright(); }
    bool PushLm() const { return item() && !ItemRight() && mylefe(); }
    bool PullRm() const { return mylefe() && ItemRight(); }
    bool PullLm() const { return myright() && item() && !ItemRight(); }

    // Both together. isPush() and isPull() are true while he stands at the object and does not push or pull.
    bool isPush() { return SuitablePos() && !myright() && !mylefe(); }
    bool isPull() { return isPush() && !mypull(); }
    bool PlanPull() { return isPush() && mypull(); } // he stands at it, ready to pull
    bool GetPush() { return Push = SuitablePos() && (PushRm() || PushLm()); }
    bool GetPull() { return Pull = SuitablePos() && (PullRm() || PullLm()) && mypull(); }
    bool isPushPull() { return GetPull() || GetPush(); }
    bool isHangPull() { return (PullRm() || PullLm()) && !yGround() && mGround(); } // off an edge

    // Walls behind him and beyond the object.
    bool isPullWall() { return GetPull() && IsWall(idir()); }
    bool isPushWall() { return GetPush() && ItemIsWall(idir()); }
    bool isPullOrPushWall() { return GetPull() ? IsWall(idir()) : isPushWall(); }
    bool IsTrapped();  // both
    bool PlanIsWall(); // neither
    bool PlanIsWalld() { return !IsWall(-ToItem()); }

protected:
    bool WantsToMove();
    bool IsNearEnough(IInteractive& found) const; // to take his stance at it

private:
    static Timer::TimerClock& Gate(Timer::ClockHandle& clock);
    Ref<Detection> ItemSenses() const;
    Vector3 ToItem() const { return ItemRight() ? Vector3::Right : Vector3::Left; }
    bool ItemIsWall(Vector3 dir) const;

    Timer::ClockHandle _tcPull, _tcPush;
};

} // namespace game
