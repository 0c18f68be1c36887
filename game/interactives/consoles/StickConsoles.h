#pragma once

#include "engine/run/Tween.h"
#include "game/interactives/consoles/Console.h"

namespace game {

class Derrick;

// Passes the player's stick on to a machine. Its handle tilts in one of four directions.
class CrossIndicatorInteract : public HeldConsole {
    COMPONENT(CrossIndicatorInteract, HeldConsole)
public:
    Vector2 v; // what the machine heard last

    void InitModule(CharacterController& character) override;
    void OnEventActivate(bool isACTIVATE) override;
    void SetUserActionInfo(const CharacterActionInfo& info) override;
    void ResetState() override;
    Ways SteeredBy() override { return m_Ways; }
    void Send(Vector2 cv);

protected:
    void OnStart() override;
    void LetGo() override;
    virtual bool IsSideways(Vector2 stick) const; // he then walks along with the handle
    virtual void Centre() { MoveOver(); }
    virtual void Tilt(Vector2 stick);
    Tween MoveHandle(Tween& move, Vector2 to, float seconds); // in place of that move

    Tween move1, move2, move3; // back after a release, the tilt, the centring

private:
    void MoveOver();
    void Hold(Vector2 stick) const;

    Ref<Derrick> m_derrick; // unset: the nearest one above
    Ref<Transform> ActivateDot, NoActivateDot;
    float cd = 1;            // s from one tilt to the next
    float OffectPos = 0.3f;  // between him and the handle
    Ways m_Ways = Ways::All; // that its machine knows

    Ref<Transform> m_NewHandle; // where the handle is going
    Cooldown tc;
};

// The same with a handle that leans freely.
class StickIndicatorInteract final : public CrossIndicatorInteract {
    COMPONENT(StickIndicatorInteract, CrossIndicatorInteract)
protected:
    bool IsSideways(Vector2 stick) const override { return stick.x != 0 && stick.y == 0; }
    void Centre() override;
    void Tilt(Vector2 stick) override;

private:
    float axisScale = 0.3f; // how far it leans
};

} // namespace game
