#pragma once

#include "game/frame/areas/SimpleTriggerBase.h"

namespace game {

// Lies over the ground from which a thing is needed. While the player is there, one that has sunk, has fallen
// for good or lies out of reach goes back to where it began, or to the place that is named.
class LostThings final : public SimpleTriggerBase {
    COMPONENT(LostThings, SimpleTriggerBase)
public:
    void ResetState() override; // listed behind a thing, it fetches that before the screen is clear

protected:
    void EnterTriggerAct(Collider&) override { m_IsNeeded = true; }
    void ExitTriggerAct(Collider&) override { m_IsNeeded = false; }
    void OnStep() override;

private:
    bool IsLost() const;
    bool IsInUse() const;
    void Flash() const; // where the first one is

    std::vector<Ref<SceneObject>> Things; // are reset together, when the first one is lost
    Ref<Transform> Place;                 // of the first one, when it is of no use where it began
    float Depth = 8; // below this area's place, at which it counts as lost; negative for what has to hang
    bool m_StayInside = false;  // it also counts as lost outside this area's bounds
    bool m_StayOutside = false; // or inside them
    bool m_IsNeeded = false, m_IsFetched = false;
    float m_MissedFor = 0; // s
};

} // namespace game
