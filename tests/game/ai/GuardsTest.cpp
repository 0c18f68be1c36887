// The enemies of the try-out rooms, as a player meets them.
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/script/BehaviourTree.h"
#include "engine/sound/SoundListener.h"
#include "game/ai/AIComponent.h"
#include "game/ai/CharacterAIController.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerAtBoxes.h"

using namespace game;
using namespace journey;

namespace {

// A player in a loaded room together with one enemy of it. The base is built first, so the search
// for the guard by name finds the room already there; the reference is bound once for the whole
// test.
struct Guarded : Player {
    explicit Guarded(const char* room, const char* name = "Guard")
        : Player(room, 50), guard(Find<CharacterAIController>(name)) {}

    // The number of the state picks the text, so the table must keep the order of the enum and
    // grow with it. The condition keeps a pointer to this object and must not outlive it.
    Until Thinks(AIState state) const {
        constexpr const char* kTells[] = {"it is calm", "it is alerted", "it has spotted him"};
        return {kTells[int(state)], [this, state] { return guard.GetAIState() == state; }};
    }
    // It asks for the present state, so it also holds when the guard was in that state before the
    // wait began.
    Until Enters(StateType state) const {
        return {"it is in the state", [this, state] { return guard.m_StateManager->IsIn(state); }};
    }

    CharacterAIController& guard;
};

} // namespace

TEST_CASE(
    "guards: one with a search light hears a box fall, spots who stays in it, and goes back when he hides") {
    Guarded player("tryout/searchlight");
    // A height below 0.7 is the sign that the box has gone over the edge and not merely been moved
    // along.
    Push(player, "Box", {"it falls", [&] { return player.Find("Box").GetTransform().Position().y < 0.7f; }});
    player.Wait(player.Thinks(AIState::Alerted), 1);
    player.Wait(player.Thinks(AIState::Idle), 8);
    // With the offset he stands beside the cover and not in it, so the light can find him; the
    // walk without an offset further down hides him.
    player.WalkTo({"Cover", 4});
    player.Wait(player.Thinks(AIState::Spotted), 30);
    player.WalkTo("Cover");
    player.Wait(player.Thinks(AIState::Idle), 15);
    player.Wait(player.Enters(StateType::DizeJump), 20); // it is on its round again
}

TEST_CASE("guards: whatever one does when it spots him, it leaves that and comes") {
    Guarded player("tryout/searchlight");
    // doctest runs the whole case once for each subcase, with a new room each time. What follows
    // the subcases therefore runs after the jump in one run and after the listening in the other.
    SUBCASE("it jumps") { player.Wait(player.Enters(StateType::DizeJump), 10); }
    SUBCASE("it listens") {
        // The alert is set directly, without a box, which brings the guard into its listening
        // scene.
        player.guard.m_aiComp->SetBoxAlertedStatus(true, 1);
        player.Wait(player.Enters(StateType::Scenario), 3);
    }
    // The message has to meet the guard in the middle of its jump or its listening, not at the
    // very start.
    player.Wait(0.3f);
    const Vector3 place = player.guard.Position();
    // The message carries the guard's own id, so that it can be told which enemy is meant.
    Messages::Send("MSG_AI_PLAYERSPOTTED", player.guard.m_aiComp->aiId, true);
    player.Wait(0.1f);
    // A tenth of a second after the message it may have moved by less than 1, so a sudden shift to
    // another place would fail here.
    CHECK(Distance(player.guard.Position(), place) < 1); // it falls from there
    player.Wait(player.Enters(StateType::Move), 1);
}

TEST_CASE(
    "guards: a flyer leaves its perch when he comes near, swoops on him unless he hides, and goes dark "
    "again") {
    Guarded player("tryout/flyer", "Raven");
    // The light is read from whether the beam's object is active: off on the perch, on in flight,
    // off again at the end. The same object is watched throughout.
    const SceneObject& beam = player.guard.m_ModelController->GetBelow<LightBeam>(true)->Object();
    player.WalkTo("Cover");
    CHECK(!beam.IsActive());
    player.WalkTo({"Cover", 4});
    player.Wait(player.Enters(StateType::Fly), 2);
    CHECK(beam.IsActive());
    player.WalkTo("Cover");
    // The limit is long because the flyer must first give him up and fly home. The last check then
    // makes sure that it went dark near its perch at (19, 2.8) and not somewhere on the way.
    player.Wait({"it is dark again", [&] { return !beam.IsActive(); }}, 30);
    player.Picture("dark");
    CHECK(Distance(player.guard.Position(), {19, 2.8f}) < 0.5f);
}

TEST_CASE("guards: one with a hook carries him out, and spears him when he comes back") {
    Guarded player("tryout/bouncer", "Bouncer");
    Instantiate(*Resources::Load<Template>("Blueprints/Ropes/Zipline"), {0, 4.2f}); // he passes it, leaning
    // This comes before the rounds because the second one ends with his death.
    player.MayDie();
    // The first round goes through to the end: he is caught, thrown out, gets up and stands left
    // of -7. The second stops as soon as he is caught, because this time death follows instead of
    // a fall outside.
    for (const bool isBack : {false, true}) {
        player.WalkTo("Cover");
        player.WalkTo({"Cover", 1.5f});
        player.Wait({"it has him", [&] { return player.IsIn(StateType::Catched); }}, 40);
        if (isBack) break;
        player.Wait({"he lies outside", [&] { return player.IsIn(StateType::FallDown); }}, 10);
        player.Wait({"he may go", [&] { return player.IsIn(StateType::Idle); }}, 3);
        player.Wait(0.5f);
        CHECK(player.Place().x < -7);
    }
    player.Wait({"he is dead", [&] { return player.Robot().IsDie(); }}, 8);
    player.AwaitRevival();
    // After the revival he must be able to walk again, so nothing of the hold may be left on him.
    player.WalkTo("Cover");
}

TEST_CASE("guards: one who carries him out lets him down at a shut door, and up when it is killed there") {
    Guarded player("tryout/bouncer", "Bouncer");
    player.WalkTo({"Cover", 1.5f});
    // The shutter is set at -4 after he has walked in. It bars the way on which the bouncer
    // otherwise carries him beyond -7, so he has to be let down inside.
    Instantiate(*Resources::Load<Template>("Blueprints/Shutter"), {-4, 0});
    player.Wait({"it has him", [&] { return player.IsIn(StateType::Catched); }}, 40);
    player.Wait({"he lies there", [&] { return player.IsIn(StateType::FallDown); }}, 20);
    // The guard dies while he lies there. He must still come to Idle within a second, so getting
    // up may not depend on the guard being alive.
    player.guard.Die(DieType::Collide);
    player.Wait({"he may go", [&] { return player.IsIn(StateType::Idle); }}, 1);
}

TEST_CASE("guards: the ball's scene gives back the screen, the ears and the arms, also after a death in it") {
    Guarded player("tryout/jailer", "Ball_AI_941");
    player.MayDie();
    const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>();
    // The cast to a reference throws if the robot is of another class, so a wrong hero ends the
    // test here.
    const auto& hero = dynamic_cast<ZephrinCharacterController&>(player.Robot());
    // The ears count as his when the first listening place is less than 1.5 from him; during the
    // scene they are elsewhere.
    const auto hearsHim = [&] { return Distance(SoundListener::Places().at(0), player.Place()) < 1.5f; };
    // The death comes first, so the second round also shows that the scene can begin anew after a
    // revival and then run to its end.
    for (const bool dies : {true, false}) {
        player.Walk(kRight, {"the scene begins", [&] { return !hud->beShowing(); }});
        player.Steer(0);
        player.Wait(0.2f);
        CHECK(!hearsHim());
        if (dies) {
            player.Robot().Die(DieType::Tumble);
            player.AwaitRevival();
        }
        player.Wait({"he can see again", [&] { return hud->beShowing(); }}, 5);
        CHECK(hearsHim());
        // A scene cut short by death leaves no shock (dies is true, false is expected); one played
        // to the end leaves it on, and the wait after the loop sees it wear off.
        CHECK(hero.isShock == !dies);
    }
    player.Wait({"the shock is over", [&] { return !hero.isShock; }}, 8);
}

TEST_CASE("guards: whom a bot looks for gets away through a hatch, or a marksman strikes him") {
    Player player("tryout/manhunt", 50);
    const CharacterController& runaway = *CharacterMgr::Instance().Find(952);
    SUBCASE("he runs") {
        player.Wait({"he is down the hatch", [&] { return runaway.Position().y < -1; }}, 20);
    }
    SUBCASE("he is within reach") {
        // His tree is switched off first, or it would go on steering him towards the hatch after
        // he has been put at 8.
        runaway.GetBelow<BehaviourTree>()->SetEnabled(false);
        runaway.m_Motor2D->Teleport({8, 0});
        Messages::Send("MSG_AI_ALERTED", 953, true);
        player.Wait({"he is struck", [&] { return runaway.m_StateManager->IsIn(StateType::Die); }}, 12);
    }
}

TEST_CASE("guards: a mech carries its load over, puts it down and fetches it back") {
    Player player("tryout/porter", 50);
    const Transform& load = player.Find("Load").GetTransform();
    // The load must be within 1 of the place and below 1 in height, so one still carried over the
    // spot does not count. The number x is copied because the condition lives on after this
    // function has returned.
    const auto lies = [&](float x) {
        return Until("it lies there",
                     [&load, x] { return std::abs(load.Position().x - x) < 1 && load.Position().y < 1; });
    };
    player.Wait(lies(12), 20);
    // The two places are 12 apart, so this can come true only after the load has been fetched
    // back.
    player.Wait(lies(0), 20);
}
