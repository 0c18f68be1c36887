#pragma once

#include "game/characters/senses/Detection.h"
#include "game/foundation/time/Timer.h"

namespace game {

class ExchangeSkill;
class MagneticSkill;

// The hero's senses: whether he may use what is in front of him, and whether he pushes or pulls it. Every
// question casts anew.
class ZephDetection : public Detection {
    COMPONENT(ZephDetection, Detection)
public:
    Ref<IInteractive> iInteract;     // the movable object in front of him
    CharacterTypes FinType;          // what counts as movable
    bool Push = false, Pull = false; // the last answers of GetPush and GetPull

    void GetModule() override;
    bool IsWall(Vector3 dir) override;
    bool IsGround() override;
    bool FrontInteract() override;
    bool AdsorptionGround() override;
    void SyncPos(); // puts him onto the ground below

    // They also show and hide the buttons on the screen.
    bool IsInPrepareInteractState(bool needCheckGround);
    bool IsInPullAndPushState();
    void UpdateInteractUI(bool isShow, InteractiveType iType);
    void UpdateBoxInteractUI(bool isShow);

    // No pull or push begins until these have run out.
    Timer::TimerClock& tcPull() { return Gate(_tcPull); }
    Timer::TimerClock& tcPush() { return Gate(_tcPush); }

    // His arms; empty while he has none.
    Ref<MagneticSkill> Magnetic() const;
    Ref<ExchangeSkill> Exchange() const;
    bool skill1() const; // the magnet is at work
    bool skill2() const; // the exchange is
    bool isSkill() const { return skill1() || skill2(); }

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

    // Both together.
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

private:
    static Timer::TimerClock& Gate(Timer::ClockHandle& clock);
    bool WantsToMove();
    Ref<Detection> ItemSenses() const;
    bool IsBusy() const { return IsLock(Locked::Interact) || isSkill(); }
    bool Prompt(IInteractive& found);
    Vector3 ToItem() const { return ItemRight() ? Vector3::Right : Vector3::Left; }
    bool ItemIsWall(Vector3 dir) const;

    Timer::ClockHandle _tcPull, _tcPush;
};

} // namespace game
