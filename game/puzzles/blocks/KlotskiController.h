/*
 * Declares the component that joins the common course of a puzzle to the hand that moves the
 * blocks. The engine's hooks drive the base class: creation listens, the start begins the
 * cooldown, and a reset aborts play.
 */
#pragma once

#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/puzzles/PuzzlePlay.h"
#include "game/puzzles/blocks/KlotskiHand.h"

namespace engine {
class Animator;
}

namespace game::Puzzle {

// The sliding blocks as a screen behind a door.
class KlotskiController final : public Component, public PuzzlePlay, public IResetable {
    COMPONENT(KlotskiController, Component)
public:
    // Changes of play are 2 s apart; input and skills are locked meanwhile.
    KlotskiController() : PuzzlePlay(2, kUsualLocks) {}

    const Ref<KlotskiBox>& Selected() const { return m_Hand.Box(); }
    void ResetState() override { Abort(); }

protected:
    void OnCreated() override { Listen(*this); }
    void OnStart() override;
    void OnFrame() override;
    // Otherwise the robot would stay locked if this goes during play.
    void OnDestroyed() override { GiveBack(); }

private:
    void OnPlay(bool isActive) override;
    Ref<SceneObject> Controls(GameUI& hud) const override;
    void ActiveAnim(bool isActive);
    void FinishAction();

    Ref<KlotskiMap> map;
    Util::SendFSmEvent successFsmEvent;
    Ref<SceneObject> arrow, triggerSprite;
    Ref<Animator> doorAnim;

    KlotskiHand m_Hand;
    // A member, so that the end of play can cancel it.
    PendingCall m_Arrow;
};

} // namespace game::Puzzle
