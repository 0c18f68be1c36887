#pragma once

#include "game/foundation/time/PendingCall.h"
#include "game/vehicles/VehiclesController.h"

namespace game {

class MechaInteract;

// The walking machine that lifts and pushes heavy things. A level has one, which belongs to no room.
class MechaController : public VehiclesController {
    COMPONENT(MechaController, VehiclesController)
public:
    static inline Ref<MechaController> ins; // may be empty

    static Ref<MechaController> Ins(); // that one, else one of a loaded room, else a new one
    static bool isExist() { return bool(ins); }
    static void GameDestroy();

    bool isLeftPress = false, isRightPress = false; // hammers touch it
    Ref<MechaInteract> interact;

    void Init() override;
    void UpdateBehaviour(float dt) override;
    bool IsDie() const override { return Data && Data->IsDies; }
    void Die(DieType dieType) override;
    void Drive(bool isActivate, Ref<CharacterController> character) override;

    void SetInitPos(Vector3 position) { StandOnGround(position); }
    void Park(Vector3 position, bool facesRight); // awake, empty and with empty hands
    void InRopeAstrict();                         // the cable of its load holds it back

    const Ref<CharacterController>& Rider() const { return m_Rider; } // also while he gets in and out
    void Unseat(); // he is seen again, and his ride is over

protected:
    void ModuleAddInit() override;
    void StartModule() override;
    void LoseRider() override;

private:
    void RaiseShape() const;
    void Seat(CharacterController& rider);
    void SetRiderDown();
    void HideRider(bool hide) const;
    void ShowWhatWorks() const;
    void SoundAfterJet();

    Ref<Transform> SteerPos, InteractsPos; // where he sits, and where he is put down
    Ref<SceneObject> m_Pilot;              // is seen and listens in his place meanwhile
    Ref<CharacterController> m_Rider;
    PendingCall m_SettingDown;
    bool m_HasJetted = false; // since it last stood
};

} // namespace game
