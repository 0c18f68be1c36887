#pragma once

#include "game/characters/CharacterController.h"
#include "game/characters/model/ExpressionController.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/areas/EffectArea.h"

namespace game {

// In it the robot is hidden from enemies, and moves as he likes.
class PlayerHideZone final : public EffectArea<CharacterController> {
    COMPONENT(PlayerHideZone, Component)
private:
    Ref<CharacterController> VisitorOf(Collider& other) const override;
    void Enter(CharacterController&) override;
    void Leave(CharacterController&) override;
};

// A flower bed that hides him once the boss has landed while he is in it, and is his death when the boss
// tears it up.
class HideBossZone final : public EffectArea<CharacterController>, public IResetable {
    COMPONENT(HideBossZone, Component)
public:
    void ResetState() override;

protected:
    void OnStart() override;

private:
    Ref<CharacterController> VisitorOf(Collider& other) const override;
    void Enter(CharacterController& character) override;
    void Leave(CharacterController& character) override;

    void OnBossGrounding();
    void DestructMsgHandle();
    void Hide();
    void ShowFear();
    void Kill();

    ExpressionId expressionId = ExpressionId::Fear_S;
    float playExpressionDelayTime = 7; // s after the landing

    Ref<CharacterController> _character; // who is inside
    bool _bossIsGounded = false;
    bool _isUnabled = false; // it is torn up
    PendingCall m_Fear, m_Kill;
};

} // namespace game
