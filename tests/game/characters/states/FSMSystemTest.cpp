/*
 * Runs the sub-state machine through allowed, repeated and refused transitions, with states that
 * append each entering and leaving to one shared string. The order of calls can so be read off as
 * text, and an empty string proves that nothing was entered or left.
 */
#include "game/characters/states/FSMSystem.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"

using namespace game;

namespace {

struct TellingSubState final : FSMState {
    std::string& story;

    TellingSubState(FSMSystem& system, StateID id, std::string& story) : FSMState(system, id), story(story) {}
    void DoBeforeEntering() override { story += "+" + NameOf(ID()); }
    void DoBeforeLeaving() override { story += "-" + NameOf(ID()); }
    void Reason() override {}
    void Act() override {}
};

} // namespace

TEST_CASE("a sub-state machine follows its table, and reports what is not in it") {
    TestWorld world;
    FSMSystem machine;
    std::string story;
    const auto standing = std::make_shared<TellingSubState>(machine, StateID::HoldDefault, story);
    const auto walking = std::make_shared<TellingSubState>(machine, StateID::HoldWalk, story);
    standing->AddTransition(Transition::HoldDefaultToWalkTrans, StateID::HoldWalk);
    // A transition back to the same state counts as a full one: it is left and entered again.
    walking->AddTransition(Transition::HoldDefaultToWalkTrans, StateID::HoldWalk);
    walking->AddTransition(Transition::HoldWalkToJumpTrans, StateID::HoldJump);
    machine.AddState(standing);
    machine.AddState(walking);
    // The first state added is current at once, without a call to DoBeforeEntering, as the empty
    // story below confirms.
    CHECK(machine.CurrentState() == standing);

    world.ExpectError("Impossible to add state HoldWalk because state has already been added");
    machine.AddState(std::make_shared<TellingSubState>(machine, StateID::HoldWalk, story));
    world.ExpectError("already has transition HoldDefaultToWalkTransImpossible");
    // The refused target does not replace the first one: the same transition still leads to
    // HoldWalk below.
    standing->AddTransition(Transition::HoldDefaultToWalkTrans, StateID::HoldJump);
    world.ExpectError("State HoldDefault does not have a target state  for transition HoldWalkToJumpTrans");
    machine.PerformTransition(Transition::HoldWalkToJumpTrans);
    CHECK(story == "");

    machine.PerformTransition(Transition::HoldDefaultToWalkTrans);
    machine.PerformTransition(Transition::HoldDefaultToWalkTrans);
    machine.PerformTransition(Transition::HoldWalkToJumpTrans); // leads to a sub-state that was never added
    CHECK(story == "-HoldDefault+HoldWalk-HoldWalk+HoldWalk");
    // With no state to enter, only the ID moves on; the state object stays and is not told to
    // leave.
    CHECK(machine.CurrentStateID() == StateID::HoldJump);
    CHECK(machine.CurrentState() == walking);
}
