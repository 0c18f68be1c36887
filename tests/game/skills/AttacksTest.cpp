// One table over the attacks of all enemies. A new attack adds its row.
#include <doctest/doctest.h>

#include <algorithm>

#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/AIComponent.h"
#include "game/ai/AIScenePoints.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/enemies/BossLandAIController.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/ChainedHead.h"
#include "game/skills/attacks/HookSkill.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;

namespace {

// Declared ahead because Attack holds functions that take a Duel, while Duel in turn refers to an
// Attack.
struct Duel;

// One row of the table. The cases read everything they need from here, so phases must not be
// empty: each moment is interrupted in turn, and the last one tells how long to wait for an attack
// that gives no answer.
struct Attack {
    std::string name;
    const char* room;  // the robot stands at 0, with room to his left
    const char* enemy; // to his right
    std::function<void(Duel&)> begin;
    std::vector<std::function<void(Duel&)>> escapes; // each from the beginning on
    std::vector<float> phases;                       // s after the beginning: one moment in each
    // Tells whether the attack reports hit or miss through a callback. Where it is false, the
    // cases skip the checks on answers and judge by the state of robot and enemy.
    bool answers = true;
};

// Sets one robot against one enemy and notes how the enemy was at rest, so that every later check
// can compare with that state.
struct Duel : Player {
    explicit Duel(const Attack& attack, int framesPerSecond = 50)
        : Player(attack.room, framesPerSecond),
          attack(attack),
          enemy(Find<CharacterAIController>(attack.enemy)) {
        // Ties the enemy to the current checkpoint and gives it a state point at its starting
        // place, with the state it rests in. The members home and restingState are already set
        // when this body runs.
        enemy->m_aiComp->ckpId = CheckPoint();
        Instantiate(*Resources::Load<Template>("Templates/AIStatePoint"))
            .Get<AIStatePoint>()
            ->Init({.Pos = home, .BaseStateType = restingState}, *enemy->m_aiComp, true);
    }

    ZephrinCharacterController& Hero() { return *Robot().Get<ZephrinCharacterController>(); }
    // Every call adds an entry, so the list shows a missing or a double answer as well as a wrong
    // one. The callback keeps a pointer to this duel and must not be called after its end.
    CharacterController::Done Answer() {
        return [this](bool hasHit) { answers.push_back(hasHit); };
    }

    // The answers are cleared first, because a refusal can arrive while begin is still running.
    // The enemy is then woken, unfrozen and made aware of the robot before it is told to attack.
    void Begin() {
        answers.clear();
        enemy->m_aiComp->SetActive(true);
        enemy->m_aiComp->LockPhysics(false);
        enemy->SetAIState(AIState::Spotted);
        attack.begin(*this);
    }
    void RunUpTo(float moment) {
        MayDie();
        Begin();
        Wait(moment);
    }
    // Without an answer to wait for, it lets the last phase pass and adds two seconds: the punch,
    // with 1.1 as its last moment, gets 3.1 s. Otherwise it waits for the first answer, for 15 s
    // at most.
    void AwaitEnd() {
        if (!attack.answers) return Wait(attack.phases.back() + 2);
        Wait(Until("the attack is answered", [&] { return !answers.empty(); }), 15);
    }
    void ResetCheckPoint() { // with the robot as he is
        LevelManager::Instance().CurrentCheckPoint->ResetPreObjectsState();
        LevelManager::Instance().CurrentCheckPoint->ResetObjectsState();
    }
    // Waits for a dead robot to be revived first, then sets him slightly above the floor and gives
    // him half a second to settle.
    void PutRobotBack() {
        if (Robot().IsDie()) AwaitRevival();
        Robot().m_Motor2D->Teleport({0, 0.05f, 0});
        Wait(0.5f);
    }

    // Being caught can leave him hanging on a part of the enemy, so parent and scale are checked
    // in any case. Locks and attackability are left out while he is dead.
    void CheckRobotIsFree() {
        CHECK_FALSE(Robot().GetTransform().Parent());
        CHECK(Robot().GetTransform().LocalScale() == Vector3::One);
        if (Robot().IsDie()) return;
        CHECK(Robot().Locks() == Locked::Null);
        CHECK(Robot().beAttackable());
    }
    void CheckEnemyRests() {
        CHECK(enemy->m_StateManager->IsIn(restingState));
        // Physics is added on both sides, so a difference in that one lock is ignored and any
        // other one is found.
        CHECK((enemy->Locks() | Locked::Physics) ==
              (restingLocks | Locked::Physics)); // frozen until its start
        for (const Ref<EnemySkill>& skill : enemy->GetAllBelow<EnemySkill>()) CHECK_FALSE(skill->IsBusy());
        // Besides having stopped, each head must be attached to its own parent again, since a
        // flying one can be anywhere in the scene.
        for (const Ref<ChainedHead>& head : heads) {
            CHECK_FALSE(head->IsFlying());
            CHECK(head->GetTransform().Parent() == head->parentTrans);
        }
    }

    const Attack& attack;
    // The order of the members matters: the ones below are initialised from enemy, so it has to be
    // declared before them.
    const Ref<CharacterAIController> enemy;
    const Vector3 home = enemy->Position();
    const StateType restingState = enemy->m_StateManager->CurType();
    const Locked restingLocks = enemy->Locks();
    // Gathered once at the start, so a head stays known here even when an attack has taken it off
    // the enemy. An enemy without a model controller gets an empty list.
    const std::vector<Ref<ChainedHead>> heads = enemy->m_ModelController
                                                    ? enemy->m_ModelController->GetAllBelow<ChainedHead>(true)
                                                    : std::vector<Ref<ChainedHead>>();
    std::vector<bool> answers;
};

void RunAway(Duel& duel) {
    duel.Wait(0.25f); // until he sees it coming
    duel.WalkTo(-6);
}
void RunUpToIt(Duel& duel) { duel.WalkTo(duel.home.x - 2); }
// The flag is static and shared by all duels, so it has to be put back. He is hidden from 0.8 to
// 0.9 s after the beginning.
void Hide(Duel& duel) {
    duel.Wait(0.8f);
    AIBlackBoard::IsPlayerHidden = true;
    duel.Wait(0.1f);
    AIBlackBoard::IsPlayerHidden = false;
}
void JumpTheBlow(Duel& duel) {
    duel.Wait(0.95f);
    duel.Jump();
}

void RaiseAndLaunchHook(Duel& duel) {
    duel.enemy->GetBelow<HookSkill>()->ActiveHook({}, 100);
    duel.enemy->LaunchHook(duel.Robot().Object(), true, duel.Answer());
}

// Fits only the rows whose enemy is a land boss, because the result of the cast is dereferenced
// directly.
BossLandAIController& LandBoss(Duel& duel) { return *duel.enemy.As<BossLandAIController>(); }
// There is no call for this attack itself: the feet are armed, and the boss is then sent to x = 0,
// where the robot stands.
void StampTowardsHim(Duel& duel) {
    LandBoss(duel).enableFootAttack = true;
    duel.enemy->MoveTo({0, 0}, 3, 0.1f, {});
}
// The beam is ended by hand after the robot has got away, and so is the searchlight in the next
// function.
void OutlastTheBeam(Duel& duel) {
    RunAway(duel);
    LandBoss(duel).StopShooting();
}
void SlipUnderTheLight(Duel& duel) {
    RunUpToIt(duel);
    duel.Wait(4);
    duel.enemy->StopScan();
}

// Each row runs through every case below. The list of escapes may be empty, as for the puncture,
// and the case about dodging then has nothing to do for it.
const std::vector<Attack> kAttacks = {
    {"land boss's punch",
     "boss_yard",
     "Enemy",
     [](Duel& duel) { LandBoss(duel).RightPunch(); },
     {RunAway},
     {0.5f, 1.1f},
     false},
    {"land boss's catch",
     "boss_yard",
     "Enemy",
     [](Duel& duel) { LandBoss(duel).RightCatch(); },
     {RunAway},
     {0.5f, 1.5f},
     false},
    {"land boss's feet", "boss_yard", "Enemy", StampTowardsHim, {RunAway}, {0.5f}, false},
    {"land boss's searchlight",
     "boss_yard",
     "Enemy",
     [](Duel& duel) { LandBoss(duel).StartScan(20, 65, 1, 1, 0.3f, 1, {}); },
     {SlipUnderTheLight},
     {0.1f, 0.6f, 1.6f, 2.2f},
     false},
    {"land boss's sweeping laser",
     "boss_yard",
     "Enemy",
     [](Duel& duel) { LandBoss(duel).RotateShoot(80, 38, 1, 0, false, {}); },
     {RunAway},
     {0.5f, 1.3f, 2.4f},
     false},
    {"land boss's fixed laser",
     "boss_yard",
     "Enemy",
     [](Duel& duel) { LandBoss(duel).FixShoot(51, false); },
     {OutlastTheBeam},
     {0.5f, 1},
     false},
    {"stinger",
     "dize_yard",
     "Dize",
     [](Duel& duel) { duel.enemy->ShootStinger(duel.Robot().Object(), duel.Answer()); },
     {RunAway, RunUpToIt, Hide},
     {0.5f, 1.14f, 1.36f, 2}},
    {"hook", "dize_yard", "Dize", RaiseAndLaunchHook, {RunAway, RunUpToIt}, {0.6f, 1.3f, 1.7f, 2.5f}},
    {"close attack",
     "dize_yard",
     "Dize",
     [](Duel& duel) { duel.enemy->CloseAttack(duel.Hero(), duel.Answer()); },
     {RunAway, JumpTheBlow},
     {0.6f, 1.6f, 2.2f, 2.8f}},
    {"puncture", // of one who is down
     "dize_yard",
     "Dize",
     [](Duel& duel) { duel.Hero().FallDown(), duel.enemy->PunctureAttack(duel.Hero(), duel.Answer()); },
     {},
     {0.2f, 0.8f}},
    {"roar",
     "roar_yard",
     "Enemy",
     [](Duel& duel) { duel.enemy->UseUltrasonicWeapon(duel.Robot().Object(), false, duel.Answer()); },
     {RunAway},
     {0.5f, 1.14f, 1.44f}},
    {"laser", // from above
     "air_boss_yard",
     "Enemy",
     [](Duel& duel) { duel.enemy->ShootFixation(180, 0.5f, 7, false, 0); },
     {RunAway},
     {0.5f, 1.2f, 2},
     false},
};

} // namespace

// Runs at 30 and 60 frames per second, beside the 50 of the other cases, so a hit may not depend
// on the length of a frame.
TEST_CASE("attacks: each kills a robot who stands still, and refuses a second request meanwhile") {
    for (const Attack& attack : kAttacks)
        for (const int framesPerSecond : {30, 60}) {
            INFO(attack.name, " at ", framesPerSecond);
            Duel duel(attack, framesPerSecond);
            duel.MayDie();
            duel.Begin();
            if (attack.answers) {
                attack.begin(duel);
                // The second request must be refused at once, while the first is still open, so
                // exactly one false is expected. The exchange also empties the list, which leaves
                // the first attack's true as the sole entry at the end.
                CHECK(std::exchange(duel.answers, {}) == std::vector{false});
            }
            duel.Wait(Until("he is dead", [&] { return duel.Robot().IsDie(); }), 15);
            duel.CheckRobotIsFree();
            duel.AwaitRevival();
            duel.CheckRobotIsFree();
            if (attack.answers) CHECK(duel.answers == std::vector{true});
        }
}

// One duel serves all escapes of an attack. Enemy and robot therefore have to be back at rest
// after each, or the next escape would start from a wrong state.
TEST_CASE("attacks: each misses a robot who dodges or hides") {
    for (const Attack& attack : kAttacks) {
        Duel duel(attack);
        for (size_t i = 0; i < attack.escapes.size(); ++i) {
            INFO(attack.name, ", escape ", i);
            duel.Begin();
            attack.escapes[i](duel);
            duel.AwaitEnd();
            if (attack.answers) CHECK(duel.answers == std::vector{false});
            duel.CheckRobotIsFree();
            duel.CheckEnemyRests();
            duel.PutRobotBack();
        }
    }
}

// The checks follow the reset with no frame between them, so the reset itself must free the robot
// and bring back the enemy and its heads.
TEST_CASE("attacks: a reset in any phase leaves the enemy at rest and the robot free") {
    for (const Attack& attack : kAttacks) {
        Duel duel(attack);
        for (const float moment : attack.phases) {
            INFO(attack.name, " after ", moment);
            duel.RunUpTo(moment);
            duel.ResetCheckPoint();
            duel.CheckRobotIsFree();
            duel.CheckEnemyRests();
            // A robot who was already dead may remain so, but one who is alive must survive the
            // next two seconds. A blow that still lands after the reset is caught this way.
            duel.MayDie(duel.Robot().IsDie());
            duel.Wait(2);
            // An attack that is cut off must report a miss, and just once, even after the further
            // two seconds.
            if (attack.answers) CHECK(duel.answers == std::vector{false});
            duel.PutRobotBack();
        }
    }
}

// The robot dies by another cause while the attack runs. After the revival he may not die again,
// and the enemy must be back at its starting place.
TEST_CASE("attacks: who dies of something else in any phase comes back free, to an enemy at rest") {
    for (const Attack& attack : kAttacks) {
        Duel duel(attack);
        for (const float moment : attack.phases) {
            INFO(attack.name, " after ", moment);
            duel.RunUpTo(moment);
            duel.Robot().Die(DieType::Tumble);
            duel.AwaitRevival();
            duel.MayDie(false);
            duel.Wait(1);
            duel.CheckRobotIsFree();
            duel.CheckEnemyRests();
            CHECK(duel.enemy->Position().x == doctest::Approx(duel.home.x));
            CHECK(std::abs(duel.Place().x) < 0.1f);
            // Counts the answers without looking at the value, since at some moments the attack
            // may have hit before he died.
            if (attack.answers) CHECK(duel.answers.size() == 1);
        }
    }
}

TEST_CASE("attacks: a pause holds each of them, and a quit from it leaves nothing") {
    for (const Attack& attack : kAttacks)
        for (const float moment : attack.phases) {
            INFO(attack.name, " after ", moment);
            Duel duel(attack);
            duel.RunUpTo(moment);
            duel.Tap(Key::Escape);
            // Time standing still is the sign that the pause was granted. Then two more seconds
            // may not change whether he can be attacked; if it was refused, he must be beyond
            // attack already.
            if (Clock::TimeScale() == 0) { // who is caught or dead gets no pause
                const bool wasAttackable = duel.Hero().beAttackable();
                duel.Wait(2);
                CHECK(duel.Hero().beAttackable() == wasAttackable);
            } else {
                CHECK_FALSE(duel.Hero().beAttackable());
            }
            LevelManager::Instance().QuitLevel(true);
            duel.World().RunUntil([] { return !LevelManager::Instance().IsLeaving(); });
            // Heads are searched for on their own, as one in flight is not necessarily below the
            // enemy and could stay behind when that is removed.
            CHECK_FALSE(SceneObject::FindFirst<ChainedHead>());
            CHECK_FALSE(SceneObject::FindFirst<CharacterController>());
        }
}

// Destroys the enemy in the middle of its attack. A robot who was attached to it must survive as
// an object of his own, unparented and at normal scale.
TEST_CASE("attacks: an enemy that goes in any phase takes nothing of the robot along") {
    for (const Attack& attack : kAttacks)
        for (const float moment : attack.phases) {
            INFO(attack.name, " after ", moment);
            Duel duel(attack);
            duel.RunUpTo(moment);
            Destroy(duel.enemy->Object());
            duel.Wait(0.1f);
            duel.CheckRobotIsFree();
            // The heads noted at the start must be gone too, including those that were away from
            // the enemy when it was destroyed.
            CHECK(std::ranges::none_of(duel.heads, [](const Ref<ChainedHead>& head) { return bool(head); }));
            if (attack.answers) CHECK(duel.answers == std::vector{false});
        }
}
