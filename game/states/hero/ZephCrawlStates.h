#pragma once

#include "game/characters/states/FSMSystem.h"
#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephFootState.h"

namespace game {

// On all fours he is slow, and can neither turn nor jump.
class ZephLowState : public ZephFootState {
    COMPONENT(ZephLowState, ZephFootState)
public:
    using ZephFootState::ZephFootState;

    float crawlSpeedFactor = 0.3f;
    Ref<AnimationTransferEvents> animationEvents;

    void StateUpdate(float dt) override;

protected:
    // For this visit. The clips' event of that name posts the sound.
    void GoDown(const std::string& event, Util::CharacterAudioType sound);
    void Post(Util::CharacterAudioType sound) const;

    std::unique_ptr<FSMSystem> _fsm;
    float m_Elapsed = 0; // s; the sub-states that time themselves reset it
};

// In a hiding place, for as long as his motor's isCrawling is set.
class ZephCrawlState final : public ZephLowState {
    COMPONENT(ZephCrawlState, ZephLowState)
public:
    ZephCrawlState() : ZephLowState(StateType::Crawl) {}

    static inline bool toIdle = false; // in the next crawl he lies already

    float enterSpeed = 3, exitSpeed = 3;
    Vector2 airExitSpeed{5, 2};

    void StartState() override;
    void EndState() override;

private:
    void MakeFSM();
    void SetShape(Vector2 body, float reach) const;
    void TakeControl(Vector2 push);

    void StartEntry();
    void ReasonEntering();
    void Enter();
    void EndEntry();
    void ReasonLying();
    void ReasonMoving();
    void Move();
    void StartExit();
    void Exit();
    void StartAirExit();
    void AirExit();
    void GetUpAfter(float seconds);

    Vector2 m_Push; // into the place or out of it
    bool m_HasPushed = false, m_ExitsForward = false;
};

// Injured, he drags himself to the right until somebody switches his state.
class ZephParalysisCrawlState final : public ZephLowState {
    COMPONENT(ZephParalysisCrawlState, ZephLowState)
public:
    ZephParalysisCrawlState() : ZephLowState(StateType::ParalysisCrawl) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    void MakeFSM();
    void LockLeft(bool lock) const;
    void Lie();
    void Twitch();

    float m_TwitchTime = 0; // s after he has lain down
};

} // namespace game
