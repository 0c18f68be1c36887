#pragma once

#include <limits>
#include <memory>

#include "game/characters/CharacterBrain.h"
#include "game/characters/states/ScenarioType.h"
#include "game/foundation/time/Cooldown.h"

namespace game {

class BuffBase;
enum class ExpressionId;
namespace Util {
struct BagData;
}

enum class PlayerAlertState { Normal, Alert };

// The player's input; in scripted stretches it walks the hero to a point by itself.
class CharacterPlayerBrain : public CharacterBrain {
    COMPONENT(CharacterPlayerBrain, CharacterBrain)
public:
    double lastPressJumpTime = std::numeric_limits<double>::lowest(); // Clock::RealTime
    PlayerAlertState AlertState = PlayerAlertState::Normal;

    bool IsAI() const override { return _isAI; }
    void UpdateInput(float dt) override;
    void TeleportTo(Vector3 position) override; // also away from what he drives or holds

    Vector2 GetAxis(InputAxisType axisType) override;
    Vector2 GetAxisRaw(InputAxisType axisType) override;
    Vector2 GetInputSecondary() override;
    bool GetButton(InputBtnType btnType) override;
    bool GetButtonDown(InputBtnType btnType) override;
    bool GetButtonUp(InputBtnType btnType) override;
    bool IsJumpAction(); // on a rope the press is no jump of the ordinary kind

    virtual void UseAI(bool use); // the player's input counts no longer, or again
    // Under UseAI it walks sideways until it is this near. A second call drops the first callback.
    void MoveTo(Vector2 target, float distSqr, CharacterController::Done callback);
    void StopAIMove();
    void LookAt(bool isRight);
    void PlayScenarioAnima(ScenarioType scenarioType, const Util::BagData& data, ExpressionId expId,
                           Callback<void()> callback);

    // Alerted and in an escape area, the hero runs.
    void SetPlayerAlertState(PlayerAlertState state);
    void AddEscapeSpeedBuff();
    void RemoveEscapeSpeedBuff();

protected:
    void AIUpdate(); // a step of the walk, if it is on one
    bool IsOnAWalk() const { return _startNav; }

private:
    void ReadInput();
    void EndNavigation(bool arrived);
    bool IsBlocked(float way);
    void JumpAhead();

    bool _isAI = false;
    std::weak_ptr<BuffBase> _escapeSpeedBuff; // the data keeps it, until a death takes all buffs
    bool _startNav = false;
    Vector2 _target;
    float _distSqr = 0;
    CharacterController::Done _callback;
    float m_WayLeft = 0; // when it last got further
    Cooldown m_Patience;
};

} // namespace game
