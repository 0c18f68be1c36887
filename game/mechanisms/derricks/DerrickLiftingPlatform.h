#pragma once

#include <memory>

#include "game/foundation/IRestoreBase.h"
#include "game/mechanisms/derricks/Derrick.h"

namespace engine {
class LineRenderer;
}

namespace game {

struct TimerProc;

// A platform on two cables, which a crank raises (L) and lowers (R). It stops short of the ground.
class DerrickLiftingPlatform final : public Derrick, public IRestoreBase {
    COMPONENT(DerrickLiftingPlatform, Derrick)
public:
    float CurLength = 10;              // of the platform below the derrick
    bool ishangerPlatformMove = false; // it is turned strongly

    void init() override;
    using Derrick::Change;
    void Change(float v, int accurateValue) override;
    void BearingInteract(InteractiveType type, IInteractive::Sender sender) override;
    void ResetState() override { PutAt(baseLength); }
    void RestoreToSavedStatus(int) override { PutAt(MaxLength); }

private:
    void Drive(DerrickState drive, int strength);
    bool CanTravel() const;
    void Travel();
    void PutAt(float depth);
    void UpdataLine() const;
    void AxleRotate(const Ref<Transform>& axle, float angle);

    float LengthenSpeed = 0.1f; // units a second
    float MaxLength = 12;
    int SoundThreshold = 5;
    Ref<LineRenderer> L, R;
    Ref<Transform> LEndPos, REndPos;
    Ref<Transform> Terrace; // the platform, a child
    Ref<Transform> Axle, Axle2;

    float baseLength = 10;
    Vector3 baseRotateAxle, baseRotateAxle2;
    std::shared_ptr<TimerProc> tp; // eases the axle that turned last
};

} // namespace game
