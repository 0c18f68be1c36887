/*
 * Declares the hero's own pull-and-push state: the overrides fill in what the base class leaves to
 * each character, and the other methods help them.
 */
#pragma once

#include "game/states/use/PullAndPushState.h"

namespace game {

class ZephDetection;
enum class ExpressionId;

class ZephPullAndPushState final : public PullAndPushState {
    COMPONENT(ZephPullAndPushState, PullAndPushState)
public:
    void StartState() override;
    void EndState() override;

private:
    void BeginToStepUp() override;
    PullAndPushType StateReady() override;
    PullAndPushType StateExecute() override;
    PullAndPushType StateOver() override;
    void LetGo() const override;
    Vector3 PlaceAfterwards() const override;
    bool MayStay() const override;

    PullAndPushType StandReady() const;
    // Schedules itself again until m_StepsUp is used up, so BeginToStepUp has to set that first.
    void StepUp();
    void ShowEffort(bool isMoving) const;
    ZephDetection& HeroSenses() const;

    int m_StepsUp = 0; // that are left
};

} // namespace game
