#pragma once

#include "engine/run/Tween.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/Cooldown.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/core/InteractiveItem.h"

namespace game {

class MechaController;
class RopeNode;
class SocketInteract;

// The end of a cable, which the mech carries, throws and plugs in. A cable that is too short tears it away.
class PlugInteract final : public InteractiveItem {
    COMPONENT(PlugInteract, InteractiveItem)
public:
    enum class Sate { Standby, Picked, Sync, Throw, Swing, Crumble }; // Sync: carried; Swing: under strain

    Sate sate = Sate::Standby;
    bool isPutIn = false;

    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    Vector3 InteractPos(const Ref<Interact>& asker, Sender sender) override;
    void StartInteract(InteractiveType request, Sender sender) override;

protected:
    void OnStep() override;

private:
    void Pickup(Sender holder);
    void Take(Sender holder);
    void GoToHand(Sender holder);
    void PutDown();
    void Toss(Sender thrower);
    void PutIn(Sender socketCharacter);
    void GoToCable();
    void FreeNode();
    void SetColliders(bool enabled);

    void Fly();
    void DrawCable();
    void TearOut();

    Ref<RopeNode> plug; // the cable's last node
    Vector2 dir{1, 1};  // of a throw
    float speed = 10;
    float errorRole = 1; // so much the cable may be stretched
    float errorm = 1;    // so far its end may lag behind, squared

    Ref<MechaController> mecha; // who holds it, or did
    Ref<SocketInteract> socket;
    Cooldown tcd;              // of the strain
    int m_ThrowSteps = 0;      // left
    bool m_LeavesMech = false; // thrown, it touches nothing until it is clear of all vehicles
    PendingCall m_Settle;
    Tween m_GoesIn; // from the hand to the socket
};

// Tells script machines when a plug goes in and comes out.
class SocketInteract final : public InteractiveItem {
    COMPONENT(SocketInteract, InteractiveItem)
public:
    Ref<PlugInteract> plug; // inside
    Ref<Transform> pos;     // where it sits

    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    bool CanInteract(InteractiveType question, Sender sender) override;
    void StartInteract(InteractiveType request, Sender sender) override;
    void Release(); // its plug has come out

private:
    Util::SendFSmEvent sendPutIn, sendTake;
};

} // namespace game
