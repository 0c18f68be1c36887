#pragma once

#include "engine/run/Tween.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/consoles/Console.h"

namespace game {

// An elevator's lever: each stroke up or down sends it one floor that way.
class VerticalIndicatorInteract final : public HeldConsole {
    COMPONENT(VerticalIndicatorInteract, HeldConsole)
public:
    using FloorTest = Callback<bool(float)>; // the answer to "MSG_IS_DRAG": is there a floor so many away?

    Util::SendEvent send;

    void InitModule(CharacterController& character) override;
    void OnEventActivate(bool isACTIVATE) override;
    void StartTrigger(InteractiveType contact, Sender sender) override;
    void SetUserActionInfo(const CharacterActionInfo& info) override;
    void ResetState() override;
    void Send(Vector2 cv);

protected:
    void OnStart() override;
    void TakeHold() override;
    void LetGo() override;

private:
    void AskElevator();
    void Stroke(float direction);
    Tween MoveHandle(Tween& move, float height); // in place of that move
    void HandleOffOver();

    Ref<Transform> m_Activatelight, m_NoActivatelight;
    float cd = 1; // s from one stroke to the next

    FloorTest IsDrag; // without one every stroke is allowed
    Cooldown tc;
    Tween move1, move2, move3; // back after a release, the stroke, back after it
};

} // namespace game
