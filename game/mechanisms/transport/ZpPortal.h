#pragma once

#include <map>

#include "game/characters/CharacterController.h"
#include "game/foundation/Singleton.h"
#include "game/interactives/areas/EffectArea.h"

namespace game {

class CharacterPlayerBrain;

// Takes the robot to another portal behind a dark screen. That one leaves him alone until he has left it.
class ZpPortal final : public EffectArea<CharacterController> {
    COMPONENT(ZpPortal, Component)
public:
    int portalId = 0, targetPortalId = 0;

    void StartInteract();

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    Ref<CharacterController> VisitorOf(Collider& other) const override;
    void Enter(CharacterController& character) override;
    void Leave(CharacterController&) override { m_AwaitsTarget = false; }
    Routine DoTransport();
    Routine WaitWhileAlive(float seconds);
    void Release();

    Ref<CharacterController> _character;
    Ref<CharacterPlayerBrain> _playerBrain; // during a transport
    Ref<ZpPortal> m_Target;                 // likewise
    bool m_AwaitsArrival = false, m_AwaitsTarget = false;
    RoutineHandle m_Transport;
};

class ZpPortalManager final : public Singleton<ZpPortalManager> {
public:
    void Register(ZpPortal& portal); // the first of an id counts
    void UnRegister(int portalId);
    Ref<ZpPortal> FindPortal(int portalId) const; // empty after a warning
    bool Has(const ZpPortal& portal) const;
    bool Knows(int portalId) const { return _portalDict.contains(portalId); }

private:
    std::map<int, Ref<ZpPortal>> _portalDict;
};

} // namespace game
