#pragma once

#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/Cooldown.h"
#include "game/foundation/time/PendingCall.h"
#include "game/mechanisms/derricks/Derrick.h"

namespace game::InteractiveModle {
class PushSwitchInteract;
}

namespace game::Puzzle {

class EnergyTubeDot;
class EnergyTubePanel;
class EnergyTubePuzzleMgr;

// Three panels of tubes, through which an orb has to be steered. The one with the orb cannot be cycled.
class EnergyTube final : public Derrick, public IRestoreBase {
    COMPONENT(EnergyTube, Derrick)
public:
    std::vector<Ref<EnergyTubePanel>> Panel; // from the left: those below it
    Ref<EnergyTubePanel> curPanel;           // the selected one
    Ref<EnergyTubeDot> dot;

    void init() override;
    using Derrick::Change;
    void Change(float, float) override {}
    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;

    void OnEventActivate(bool on);
    void OnTubeOperMsg(int i, bool isUp); // cycles that panel if it is selected, else selects it
    void OnTubeSelectMsg(int step);
    void OnTubeChangeMsg(bool isUp); // the selected one
    void ReachEndPoint();
    void NodeShowLight();

    bool Shows(int pieceId) const;
    Vector2 OrbStick() const; // zero while the orb has to wait

protected:
    void OnFrame() override;

private:
    bool TakesInput() const;
    bool KeysSteerOrb() const;
    void Choose(int panel);
    void StopNextFrame();

    Ref<EnergyTubePuzzleMgr> mgr;
    Ref<InteractiveModle::PushSwitchInteract> push;
    float selectCd = 1, switchCd = 1; // s
    float StickThreshold = 0;
    Util::SendFSmEvent send; // hears "MSG_ACTIVATE" when it is solved

    Cooldown tc, tc2; // of cycling, of selecting
    PendingCall m_Lighting, m_Waking;
    bool isActivate = false;
    bool isReachEndPoint = true; // not solved yet
};

} // namespace game::Puzzle
