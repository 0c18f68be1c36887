#pragma once

#include <optional>

#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/consoles/Console.h"

namespace game {

class Derrick;

// A crank for the robot. Up and down turn it; a game pad's stick goes round like the crank instead.
class RotateIndicatorInteract final : public HeldConsole {
    COMPONENT(RotateIndicatorInteract, HeldConsole)
public:
    RotateIndicatorInteract() { isActivate = true; }

    float v = 0; // what the machine heard last

    using HeldConsole::CanInteract;
    bool CanInteract(InteractiveType question, Sender sender) override;
    void StartTrigger(InteractiveType contact, Sender sender) override;
    void StartInteract(InteractiveType request, Sender sender) override;
    void SetUserActionInfo(const CharacterActionInfo& info) override;
    void ResetState() override;
    Ways SteeredBy() override;

    void OnActivate(bool activate) { isActivate = activate; }
    void OnActivates() { isActivate = true; }
    void Send(float cv, int aV);

protected:
    void OnStart() override;
    void OnStep() override;
    void TakeHold() override;
    void LetGo() override;

private:
    struct Push { // of a game pad's stick or cross, from rest on
        Vector2 way;
        bool isCross = false;
    };

    void Hold() const;
    bool IsCross(Vector2 stick);
    bool Steady();
    void UpdateKeyboardInput(Vector2 stick);
    void UpdateJoystickInput(Vector2 stick);
    bool Drive(float direction, int strength); // false when the machine does not move
    void Strain(bool shakes);
    void Halt();
    void FallSilent();
    void SendFsm(float value);
    void PlayZephSpinConsoleSound(bool on);

    Ref<Derrick> m_derrick; // unset: the nearest one above
    Ref<Transform> m_Axis2;
    std::vector<Ref<Transform>> m_Axiss;     // the z of their scale is their speed
    float RotateSpeed = 3, RotateSpeed2 = 3; // degrees a second; the machine's replaces the first
    bool affectedByWind = true;
    Util::SendFSmEvent RSend, LSend, StopSend;
    float MoveOffect = 0.3f; // between him and the grip
    float seeOffect = 0.2f;  // he looks this far below it

    bool baseisActivate = true;
    std::optional<Quaternion> baseR; // known from the first frame on
    std::optional<int> SendState;    // the direction last told
    bool isSpinConsoleSound = false, m_IsShaken = false;
    Push m_Push;
    std::optional<Vector2> _preInput; // of the game pad, while its stick is deflected
    float _targetAngle = 0;           // degrees still to turn
};

} // namespace game
