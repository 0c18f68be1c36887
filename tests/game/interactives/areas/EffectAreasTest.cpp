/*
 * Brings effect areas to the robot, a box, a doll, a ragdoll and a car, and checks what they do to
 * them. Lab starts the room and moves an area by name: Put sets it down and waits, PutAway takes
 * it far up again. Within a test the steps share one room, so the waits, unlocks and resets
 * between them keep one effect from showing up in the check of another.
 */
#include <doctest/doctest.h>

#include "engine/physics/RigidBody.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/ai/AIBlackBoard.h"
#include "game/characters/CharacterData.h"
#include "game/characters/items/ItemController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/areas/EffectAreas.h"
#include "game/interactives/areas/Water2DInteractive.h"
#include "game/interactives/powered/DamageZeph.h"
#include "game/vehicles/car/CarAreas.h"
#include "tests/journey/PlayerInCar.h"

using namespace game;
using namespace journey;
using doctest::Approx;

namespace effect_area_tests {

// The room's areas lie out of the way, and are brought to what they are to act on.
struct Lab : Player {
    Lab() : Player("effect_areas") {}
    // The wait belongs to the move: it gives physics time to notice the touch or the parting
    // before the caller checks.
    void Put(const char* area, Vector3 place, float seconds = 0.1f) {
        Find(area).GetTransform().SetPosition(place);
        Wait(seconds);
    }
    void PutAway(const char* area) { Put(area, {0, 100}); }
};

TEST_CASE("effect areas: each does its one thing to the robot, and undoes it if it is meant to") {
    Lab lab;
    CharacterController& robot = lab.Robot();
    const struct {
        const char* area;
        std::function<bool()> isAffected;
        // Tells whether the effect is still there right after the area has gone, not whether it
        // stays for good: Spark is active then, but no longer after the loop.
        bool lasts;
    } cases[] = {
        {"Shock", [&] { return robot.isShock && robot.IsLock(Locked::Skill); }, false},
        {"Paralysis", [&] { return lab.IsIn(StateType::ParalysisCrawl); }, false},
        {"Escape", [&] { return robot.Data->IsInEscapeArea() && robot.Data->EscapeSpeedFactor == 1.5f; },
         false},
        {"Effect", [&] { return lab.Find("Spark").IsActive(); }, true},
        {"Fall", [&] { return robot.IsLock(Locked::Input) && robot.m_Motor2D->isCrawling; }, true},
        {"Lock", [&] { return robot.IsLock(Locked::Interact); }, true},
    };
    for (const auto& [area, isAffected, lasts] : cases) {
        INFO(std::string(area));
        CHECK(!isAffected());
        lab.Put(area, robot.Position());
        CHECK(isAffected());
        lab.PutAway(area);
        CHECK(isAffected() == lasts);
        // Gives effects that outlast their area, such as the input lock of Fall, time to run out
        // before the next row.
        lab.Wait(4);
    }
    CHECK(!lab.Find("Spark").IsActive());
    // The interact lock of the last row is what remains; the skill and input locks of earlier rows
    // have to be gone.
    CHECK(robot.Locks() == (Locked::Null | Locked::Interact));

    lab.Put("Fall", robot.Position());
    CHECK(!robot.IsLock(Locked::Input)); // once only
    lab.PutAway("Fall");
    lab.Find<IResetable>("Fall").ResetState();
    lab.Put("Fall", robot.Position());
    CHECK(robot.IsLock(Locked::Input));
    // The area still lies on him, so here the reset itself has to lift the lock.
    lab.Find<IResetable>("Fall").ResetState();
    CHECK(!robot.IsLock(Locked::Input));
    lab.Wait(3);

    lab.Put("Shock", robot.Position());
    // Shock has not been taken away, so UnShock has to lift the lock while both lie on him.
    lab.Put("UnShock", robot.Position());
    CHECK(!robot.IsLock(Locked::Skill));
}

TEST_CASE("effect areas: deadly ones kill in their way, but not him who is hidden") {
    Lab lab;
    AIBlackBoard::IsPlayerHidden = true;
    lab.Put("Blades", {});
    // The blades leave before Clear ends his hiding, or they could kill him after all.
    lab.PutAway("Blades");
    AIBlackBoard::Clear();
    lab.MayDie();
    CHECK(!lab.Robot().IsDie());
    for (const auto& [area, death] : {std::pair("Blades", DieType::Dismember),
                                      {"Iron", DieType::Burning},
                                      {"Water", DieType::Drowning}}) {
        lab.Put(area, {0, 1});
        lab.PutAway(area);
        CHECK(lab.Robot().Data->dieType == death);
        lab.AwaitRevival();
    }
    // Read after the last revival, so the force has to outlast it.
    CHECK(lab.Robot().Data->DieForce == Vector2(3, 1));
}

TEST_CASE("effect areas: what they do to things") {
    Lab lab;
    auto& box = lab.Find<ItemController>("Box");
    auto& pool = lab.Find<Water2DInteractive>("Pool");
    lab.Put("Pool", {6, 1}, 1);
    CHECK(box.IsEnvironment(Environment::Water));
    CHECK(pool.CurY == Approx(0.5f));
    CHECK(lab.XOf("Smoke(Clone)") == Approx(6).epsilon(0.01));
    lab.PutAway("Pool");
    CHECK(pool.curVolume == -1);

    lab.Put("Blades", box.Position());
    CHECK(box.IsLock(Locked::Move));
    lab.PutAway("Blades");
    // Unlocked by hand, so that the steps below start with a box that can move.
    box.Lock(Locked::Move, false);
    lab.Put("Iron", {6, 1});
    CHECK(static_cast<ItemCharacterData&>(*box.Data).isBurning);

    box.Object().SetTag("Walks");
    lab.Put("Block", box.Position());
    CHECK(lab.Find<BlockDetectArea>("Block").hasBlock);
    lab.PutAway("Block");
    CHECK(!lab.Find<BlockDetectArea>("Block").hasBlock);

    box.Object().SetTag("AI");
    lab.Put("Attack", box.Position());
    CHECK(lab.Find("Attack").Layer() == LayerMgr::Box());
    lab.Find<IResetable>("Attack").ResetState();
    CHECK(lab.Find("Attack").Layer() == LayerMgr::SceneObject());

    // A Ref tells whether its object still exists. The plain reference box must not be used once
    // the Bin has destroyed it.
    const Ref<ItemController> doomed = box;
    lab.Put("Bin", box.Position());
    CHECK(!doomed);

    lab.Put("Throw", {0, 2});
    lab.Hold(Key::Space);
    lab.Wait({"he is thrown higher than he jumps", [&] { return lab.Place().y > 2; }}, 2);
}

TEST_CASE("effect areas: what they do to a doll, a ragdoll and a parked car") {
    Lab lab;
    CHECK(lab.Find("Brook").IsActive());
    lab.Put("Blades", {-6, 0.5f});
    CHECK(lab.Find<DamageZeph>("Doll").isDismember);
    lab.Put("Chute", {-20, 40});
    CHECK(lab.Find<RigidBody>("Limp").Velocity() == Vector2(2, 0));

    Instantiate(*Resources::Load<Template>("Blueprints/Car/Parked"), {14, 0});
    // The car gets two seconds to settle, because its resting height is the base for the check
    // after the lift.
    lab.Wait(2);
    const Vector3 parked = TheCar().Position();
    lab.Put("Garage", parked);
    CHECK(lab.Find<CarDetectArea>("Garage").hasBlock);
    // The area goes up by 1 and the car has to come along, from y to y + 1.
    lab.Put("Garage", parked + Vector3::Up);
    CHECK(TheCar().Position().y == Approx(parked.y + 1).epsilon(0.02));
    // Switching the area off has to clear hasBlock although the car has not left it.
    lab.Find("Garage").SetActive(false);
    CHECK(!lab.Find<CarDetectArea>("Garage").hasBlock);
}

} // namespace effect_area_tests
