// The Dize's attacks on a robot who is doing something else than standing on firm ground.
#include <doctest/doctest.h>

#include "engine/base/Layers.h"
#include "engine/physics/BoxCollider.h"
#include "engine/run/Clock.h"
#include "game/ai/AIComponent.h"
#include "game/ai/CharacterAIController.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/skills/attacks/ChainedHead.h"
#include "game/skills/attacks/HookSkill.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerOnRopes.h"
#include "tests/journey/PlayerOutdoors.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/PlayerWithCube.h"

using namespace game;
using namespace journey;

namespace {

// The stinger and the hook send out a flying ChainedHead that can be waited for; the blow is
// struck at close quarters.
enum Weapon { kStinger, kHook, kBlow };

// A level with a Dize and a robot. A yard serves one attack: put the robot in place, call
// AttackFrom, then CheckHeDiesAndComesBack. The tests build a new one for the next weapon, so no
// answer or lock carries over.
struct BusyYard : Player {
    BusyYard() : Player("busy_yard", 50) {}

    // The resets come after the teleport, so that the motor does not judge the new place by the
    // ground and the fall of the old one.
    void PutRobotAt(Vector3 place) {
        Robot().m_Motor2D->Teleport(place);
        Robot().m_Motor2D->ResetGroundedState();
        Robot().m_Motor2D->ResetHighFalling();
    }
    // Sets the Dize down idle, gives it a moment, makes it Spotted and then calls the skill
    // directly, so the attack does not wait for the AI to choose it. The death is allowed
    // beforehand because a hit kills.
    void AttackFrom(Vector3 place, Weapon weapon) {
        dize.m_aiComp->SetAIState(place, StateType::Idle, 0, false);
        Wait(0.1f);
        dize.SetAIState(AIState::Spotted);
        MayDie();
        const auto hear = [this](bool hasHit) { answer = hasHit; };
        dize.GetBelow<HookSkill>()->ActiveHook({}, 100);
        if (weapon == kStinger) dize.ShootStinger(Robot().Object(), hear);
        if (weapon == kHook) dize.LaunchHook(Robot().Object(), true, hear);
        if (weapon == kBlow) dize.CloseAttack(Robot().Get<ZephrinCharacterController>(), hear);
    }
    void FallInItsFlight() {
        // Works for stinger and hook alike, since it looks for a ChainedHead in flight anywhere in
        // the scene. The fall is forced by a state switch and so strikes between launch and hit.
        Wait({"it flies", [] {
                  return std::ranges::any_of(SceneObject::FindAll<ChainedHead>(),
                                             [](const auto& head) { return head->IsFlying(); });
              }});
        Robot().m_StateManager->SwitchState(StateType::FallDown);
    }
    // Follows one attack to its end: death, revival, then a look at whatever the attack or the
    // pastime could have left behind.
    void CheckHeDiesAndComesBack() {
        float farthest = 0;
        Do(
            "he is killed",
            [&] {
                // Overwritten while he is caught, so the last distance before the death remains.
                // It stays 0 for one who is not seen caught, and the check below then passes.
                if (IsIn(StateType::Catched)) farthest = Distance(Place(), Vector2(dize.Position()));
                // An empty answer does not equal false, so waiting goes on until he dies or the
                // skill reports a miss. A miss then fails at the REQUIRE at once instead of using
                // up the 300.
                return Robot().IsDie() || answer == false;
            },
            300); // time is slow while he aims
        REQUIRE(Robot().IsDie());
        CHECK(farthest < 5); // he was reeled in
        // A pastime may have left a key down or a direction steered; he would take it up again on
        // his return and spoil the checks.
        for (const Key key : {kUseKey, kMagnetKey, Key::Space}) Release(key);
        Steer(0);
        AwaitRevival();
        MayDie(false);
        Wait(1);
        CHECK(answer == true);
        CHECK(std::abs(Place().x) < 0.1f);
        // Aiming slows time, and a rope, a hook or moving ground may carry him, so locks, time
        // scale and parent are looked at separately.
        CHECK(Robot().Locks() == Locked::Null);
        CHECK(Clock::TimeScale() == 1);
        CHECK_FALSE(Robot().GetTransform().Parent());
        WalkTo(-1);
        Jump();
    }

    // Found after the base constructor has run, so the level is there by then.
    CharacterAIController& dize = Find<CharacterAIController>("Dize");
    // Empty until the skill answers, then true for a hit and false for a miss.
    std::optional<bool> answer;
};

struct Pastime {
    std::string name;
    float side; // of him, on which the Dize stands
    bool isOnFoot;
    // Must return with him still busy, as the attack follows directly and the Dize's place is
    // reckoned from where he then is.
    std::function<void(BusyYard&)> begin;
};

const std::vector<Pastime> kPastimes = {
    {"aiming", 6, true, [](BusyYard& yard) { yard.WalkTo(2), AimAt(yard, kMagnetKey, "Magnet"); }},
    {"on a lamp", 6, false, [](BusyYard& yard) { yard.WalkTo(2), PullTo(yard, "Magnet"); }},
    {"at a console", -6, true, [](BusyYard& yard) { TakeHold(yard, "Switch"); }},
    {"with a cube", 6, true, [](BusyYard& yard) { Take(yard, "Cube"); }},
    {"on a rope", 6, false, [](BusyYard& yard) { yard.WalkTo(-1.5), Grab(yard, "Rope"); }},
    {"pushing a box", 3.2f, true,
     [](BusyYard& yard) {
         yard.PutRobotAt({-6, 0.05f, 0});
         // He ends near -7.5, so a side of 3.2 puts the Dize near -4.3, behind his back.
         yard.Walk(kLeft, Until(-7.5));
     }},
    {"on a zipline", -6, false,
     [](BusyYard& yard) {
         yard.PutRobotAt({-6.3f, 4.6f, 0});
         yard.Wait({"he hangs", [&] { return yard.IsIn(StateType::ZipLine); }}, 2);
     }},
};

} // namespace

TEST_CASE("dize: it takes the robot from whatever he does, and he comes back free of it") {
    for (const Pastime& pastime : kPastimes)
        for (const Weapon weapon : {kStinger, kHook, kBlow}) {
            // Three of the seven pastimes are off the ground, which leaves 18 attacks.
            if (weapon == kBlow && !pastime.isOnFoot) continue;
            INFO(pastime.name, ", weapon ", int(weapon));
            BusyYard yard;
            pastime.begin(yard);
            yard.AttackFrom({yard.Place().x + pastime.side, 0.01f, 0}, weapon);
            yard.CheckHeDiesAndComesBack();
        }
}

TEST_CASE("dize: its attacks hit on ground that moves") {
    for (const Weapon weapon : {kStinger, kHook, kBlow})
        for (const float side : {-7.0f, 7.0f}) {
            INFO("weapon ", int(weapon), " from ", side);
            BusyYard yard;
            const Vector3 deck = yard.Find("Barge").GetTransform().FindChild("Deck")->Position();
            yard.PutRobotAt(deck + Vector3(0, 0.1f, 0));
            yard.AttackFrom(deck + Vector3(side, 0.02f, 0), weapon);
            yard.Wait(0.5f);
            // Without this the test could pass with the Dize beside the barge and prove nothing
            // about moving ground.
            REQUIRE(yard.dize.m_Motor2D->IsOnDynamicGround());
            yard.CheckHeDiesAndComesBack();
        }
}

TEST_CASE("dize: who is down when stinger or hook strikes is not dragged, but dies when it is back") {
    for (const Weapon weapon : {kStinger, kHook}) {
        INFO("weapon ", int(weapon));
        BusyYard yard;
        yard.AttackFrom({6, 0.01f, 0}, weapon);
        yard.FallInItsFlight();
        yard.Wait({"he is dead", [&] { return yard.Robot().IsDie(); }}, 4);
        CHECK(yard.Robot().Data->dieType == DieType::Seize);
        // He is dead already, so its wait ends at once and the checks of his return remain.
        yard.CheckHeDiesAndComesBack();
    }
}

TEST_CASE("dize: who is down behind a hostile copy lives when the stinger strikes that") {
    BusyYard yard;
    SceneObject& copy = SceneObject::Create("Copy"); // what the stinger feels of one
    copy.SetTag("Player");
    copy.SetLayer(Layers::Number("LightLine"));
    // Between the robot and the Dize at 6, so the stinger meets the copy first.
    copy.GetTransform().SetPosition({3, 1, 0});
    copy.GetTransform().SetLocalScale({1, 4, 1});
    copy.Add<BoxCollider>().SetTrigger(true);
    yard.AttackFrom({6, 0.01f, 0}, kStinger);
    yard.FallInItsFlight();
    yard.Wait({"it answers", [&] { return yard.answer.has_value(); }}, 6);
    // AttackFrom has allowed a death, so it takes this line to notice one.
    CHECK(!yard.Robot().IsDie());
}
