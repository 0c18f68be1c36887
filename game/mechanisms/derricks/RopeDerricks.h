#pragma once

#include "engine/sound/SoundEvent.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/mechanisms/derricks/Derrick.h"

namespace game {

class CraneRope;
class HangContainer;

// The base of derricks that work crane ropes, which are their children.
class WinchDerrick : public Derrick {
    COMPONENT(WinchDerrick, Derrick)
public:
    using Derrick::Change;
    void BearingInteract(InteractiveType type, IInteractive::Sender sender) override;

protected:
    virtual void Drive(DerrickState drive, int strength) = 0;
    void Rig(CraneRope& rope, float length, float shortest);
    static void Wind(CraneRope& rope, DerrickState drive); // L pays out, R winds up
    static bool CanWind(const CraneRope& rope, DerrickState drive);

    float MaxLength = 12, LLength = 10; // in full, and at the start

private:
    float LengthenSpeed = 0.1f; // of the spacing, a second
    float Density = 0.3f;       // the spacing at full length
};

// A crank lowers and raises a container.
class DerrickSingle final : public WinchDerrick, public IRestoreBase {
    COMPONENT(DerrickSingle, WinchDerrick)
public:
    void init() override;
    using Derrick::Change;
    void Change(float v, int accurateValue) override;
    bool IsRotate() override;
    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;

protected:
    void Drive(DerrickState drive, int strength) override;
    void OnDisabled() override { SetLoadSound(false); }

private:
    void SetLoadSound(bool on);

    Ref<CraneRope> Rope;
    float MiniLength = 1;
    int SoundThreshold = 5;    // the least strength of a turn that is heard
    Ref<SceneObject> SoundPos; // unset: its own object
    Ref<HangContainer> hangContainer;
    bool isPlay = false;
};

// A crank pays out one rope while it winds up the other. L lengthens the left one.
class DerrickRope final : public WinchDerrick {
    COMPONENT(DerrickRope, WinchDerrick)
public:
    void init() override;
    using Derrick::Change;
    void Change(float v, int accurateValue) override;
    bool IsRotate() override;
    void ResetState() override;

protected:
    void Drive(DerrickState drive, int strength) override;
    void OnDisabled() override { SetCableSound(false); }

private:
    void SetCableSound(bool on);

    Ref<CraneRope> RopeL, RopeR;
    int SoundThreshold = 5; // stronger turns are heard
    bool isCraneCableMove = false;
};

// Who hangs on its rope draws it out, and lifts a door.
class DerrickDoor final : public WinchDerrick, public IRestoreBase {
    COMPONENT(DerrickDoor, WinchDerrick)
public:
    void init() override;
    void BearingInteract(InteractiveType type, IInteractive::Sender sender) override;
    bool IsRotate() override;
    void ResetState() override;
    void RestoreToSavedStatus(int) override {}

protected:
    void Drive(DerrickState drive, int strength) override;
    void OnStep() override;
    void OnDisabled() override { SetDoorSound(false); }

private:
    void MoveDoor();
    void SetDoorSound(bool on);

    Ref<CraneRope> Rope;
    float MiniLength = 0;
    Ref<Transform> door, door_UpPos, door_DowPos;
    float door_UpSpeed = 1, door_DowPSpeed = 1; // units a second
    Util::SendFSmEvent playerIn, playerOut, RopeState;
    SoundEvent doorMoveSound, doorStopSound;
    bool isPlayer = false; // somebody hangs on the rope
};

} // namespace game
