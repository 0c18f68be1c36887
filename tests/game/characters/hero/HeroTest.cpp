/*
 * Checks how the hero walks, changes speed, meets wind, water and crates, and is heard, in a room
 * laid out for these tests. Each test gets a fresh Yard, puts him somewhere or gives input to his
 * brain and data, steps the world and reads the outcome from his parts. The coordinates belong to
 * the room, so moving things there changes what a test means.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/Material.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/sound/Sound.h"
#include "engine/store/Saves.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/hero/Buffs.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephEnvEffect.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/BoxDetection.h"
#include "game/frame/GlobalData.h"
#include "game/frame/resources/ResourceManager.h"
#include "game/frame/saves/SaveMgr.h"

namespace game {
namespace {

using doctest::Approx;
using Util::GroundType;

// The robot of the game with his states held still, led by the test.
struct Yard {
    Yard() {
        hero.Lock(Locked::State, true);
        brain.UseAI(true);
        world.Step(30);
    }
    static ZephrinCharacterController& Spawn() {
        Saves::StayInMemory();
        // Gravity is global and outlives a test: the landing test leaves it at 0. It is set before
        // the hero is made.
        Util::GlobalData().SetGravityPercent(1);
        auto& hero = *Instantiate(*Resources::Load<Template>("Character/Zephrin2D_v3"))
                          .Get<ZephrinCharacterController>();
        CharacterMgr::Instance().Add(1, hero);
        hero.Init();
        return hero;
    }
    void PutAt(Vector2 place) {
        hero.m_Motor2D->ResetDynamicGroundInfo(place);
        world.Step(3);
    }
    bool IsAnythingHeard() {
        std::vector<int16_t> samples(2 * sound::kSampleRate / 50);
        bool heard = false;
        // The first 25 frames are mixed but not judged, so that a sound which was just stopped may
        // die away. The other 50 count, and a sample of 100 or less passes for silence.
        for (int frame = 0; frame < 75; ++frame) {
            world.Step();
            sound::Mix(samples);
            heard |= frame >= 25 && std::ranges::any_of(samples, [](int sample) { return sample > 100; });
        }
        return heard;
    }

    // The order of these members matters: the hero is spawned into the world above him, and the
    // references below reach into him.
    TestWorld world{"rooms/hero_yard"};
    ZephrinCharacterController& hero = Spawn();
    CharacterPlayerBrain& brain = *hero.Get<CharacterPlayerBrain>();
    ZephDetection& senses = *hero.Get<ZephDetection>();
    ZephrinCharacterData& data = *hero._zephrinData;
};

} // namespace

TEST_CASE_FIXTURE(Yard, "the hero walks to a point by himself, and the callback may send him on") {
    std::vector<bool> answers;
    brain.MoveTo({3, 0}, 0.01f, [&](bool arrived) {
        answers.push_back(arrived);
        // This second walk starts inside the callback of the first, so MoveTo must allow being
        // called while it reports an arrival.
        brain.MoveTo({-3, 0}, 0.01f, [&](bool arrivedAgain) { answers.push_back(arrivedAgain); });
    });
    world.RunUntil([&] { return !answers.empty(); });
    CHECK(hero.Position().x == Approx(3).epsilon(0.05));
    world.RunUntil([&] { return hero.Position().x < 1; });
    brain.StopAIMove();
    // The first stop ends the second walk with false. This one finds no walk to end and must not
    // add a third answer.
    brain.StopAIMove();
    CHECK(answers == std::vector{true, false});
}

TEST_CASE_FIXTURE(Yard,
                  "the hero doesn't get up to a point above him by walking, but down to one below crates") {
    bool hasAnswered = false;
    const Vector3 place = hero.Position();
    // The callback ignores its argument, so even an answer of false would fail the check.
    brain.MoveTo({place.x, place.y + 3}, 0.01f, [&](bool) { hasAnswered = true; });
    world.Step(150);
    CHECK(!hasAnswered);
    CHECK(hero.Position().y == Approx(place.y).epsilon(0.05));

    PutAt({-5, 2}); // on crates that cover his next point
    // His x is right already and only the height differs, by 2, so he has to leave the crates to
    // arrive.
    brain.MoveTo({-5, 0}, 0.01f, [&](bool arrived) { hasAnswered = arrived; });
    world.Step(150);
    CHECK(hasAnswered);
}

TEST_CASE_FIXTURE(Yard, "buffs and injury multiply, and the newest jump buff counts while it lasts") {
    hero.isInjured = true;
    data.AddBuff(std::make_shared<SpeedBuff>(1.5f, 0.0f, false));
    data.AddBuff(std::make_shared<JumpForceBuff>(3.0f, 9.0f));
    data.AddBuff(std::make_shared<JumpForceBuff>(5.0f, 0.2f));
    world.Step(2);
    // The speed buff gives 1.5 and the injury the remaining 0.57: 1.5 * 0.57 = 0.855, so he walks
    // at 4.275 instead of 5.
    CHECK(data.WalkSpeed() == Approx(5 * 0.855f));
    CHECK(data.externalJumpFroce == 5);
    // The jump buff of 0.2 seconds runs out in these steps and uncovers the older one of 3. The
    // speed buff was given a duration of 0 and still holds.
    world.Step(20);
    CHECK(data.WalkSpeed() == Approx(5 * 0.855f));
    CHECK(data.externalJumpFroce == 3);
}

TEST_CASE_FIXTURE(Yard, "less gravity asks for a higher drop before a landing shows") {
    const struct {
        float gravity, drop;
        // At full gravity effect 2 begins at a drop of 6, as 5.99 gives only 1. Without gravity
        // even 19 gives no more than 2, while 10 gives 3 at full gravity.
        int effect;
    } landings[] = {{1, 10, 3},   {1, 6, 2},  {1, 5.99f, 1}, {1, 1.99f, 0},
                    {0.5f, 9, 2}, {0, 19, 2}, {0, 3.9f, 0}};
    for (const auto& [gravity, drop, effect] : landings) {
        Util::GlobalData().SetGravityPercent(gravity);
        CHECK(data.GetGroundDisplayConfig(drop).value_or(GroundingConfig()).EffectId == effect);
    }
}

TEST_CASE_FIXTURE(Yard, "an alert zone makes him run in an escape area, also after a death took his buffs") {
    data.SetEscapeAreaInfo(true, 2);
    PutAt({12, 0});
    // Three steps after he enters he still has his plain speed. The factor 2 from the area comes
    // during the next 30 steps: 5 * 2 = 10.
    CHECK(data.WalkSpeed() == 5);
    world.Step(30);
    CHECK(data.WalkSpeed() == 10);

    data.RemoveAllBuffs();
    brain.SetPlayerAlertState(PlayerAlertState::Normal); // the zone holds against that
    world.Step(2);
    // The factor went with the other buffs, so it must be added again to bring him from 5 back to
    // 10.
    brain.AddEscapeSpeedBuff();
    CHECK(data.WalkSpeed() == 10);
}

TEST_CASE_FIXTURE(Yard, "wind pushes him unless it is weak or he is sheltered") {
    ZephEnvEffect& wind = *data.GetEnvEffectRef();
    // Gives the sideways speed that one round of wind adds to a hero at rest. It leaves the wind
    // and clears the input afterwards, so the calls don't affect each other.
    const auto push = [&](float speed, bool left) {
        hero.m_Motor2D->ResetVelocity();
        brain.SetDirAction(false, left);
        wind.SetWindAreaInfo(true, speed, 0, -1);
        wind.Process(1);
        wind.OutWindArea();
        brain.ResetActions();
        return hero.m_Motor2D->Velocity().x;
    };
    CHECK(push(6, false) == -6);
    // A wind of 4 can't move him while he stands, but it carries him when he walks the way it
    // blows, to the left. A wind of 6 needs no such help.
    CHECK(push(4, false) == 0);
    CHECK(push(4, true) == -4);
    PutAt({8, 0});
    CHECK(push(6, false) == 0);
    PutAt({9.25f, 0}); // only his reach is still in it
    CHECK(push(6, false) == 0);
    PutAt({10, 0});
    CHECK(push(6, false) == -6);
}

TEST_CASE_FIXTURE(Yard, "his footsteps end whatever changed while he walked") {
    hero.PlayWalkSound(true, GroundType::Ground);
    hero.PlayWalkSound(true, GroundType::OutdoorGround); // the same recording
    hero.PlayWalkSound(true, GroundType::Grass);
    CHECK(IsAnythingHeard());
    hero.isInjured = true;
    hero.PlayWalkSound(true, GroundType::Grass);
    CHECK(IsAnythingHeard());
    hero.isInjured = false;
    // Neither the ground nor the injury given here matches the sound that is playing, so stopping
    // must go by what was started and not by these values.
    hero.PlayWalkSound(false, GroundType::Sand);
    CHECK(!IsAnythingHeard());
}

TEST_CASE_FIXTURE(Yard, "water kills him, a car is remembered, and a lock takes only his solid collider") {
    hero.SetEnvironment(Environment::Water, true);
    CHECK(hero.IsDie());
    CHECK(data.dieType == DieType::Drowning);
    hero.SetEnvironment(Environment::Car, true);
    CHECK(Util::SaveMgr::Instance().GetInt(Util::SaveMgr::SaveKey::Environment) == int(Environment::Car));

    // The collider for interaction is a separate one and has to stay on, or he could not be
    // noticed while locked.
    hero.Lock(Locked::Collide | Locked::Move, true);
    CHECK(!hero.Get<BoxCollider>()->Enabled());
    CHECK(hero.interactCollider->Enabled());
    hero.LockNoAll();
    CHECK(hero.Get<BoxCollider>()->Enabled());
}

TEST_CASE_FIXTURE(Yard, "a push from outside moves him only while he stands") {
    hero.externalVeclocityFactor = 0.5f;
    hero.AddExternalVelocity({4, 20});
    // The factor of 0.5 halves both parts: {4, 20} becomes {2, 10}.
    CHECK(hero.m_Motor2D->Velocity() == Vector2(2, 10));
    world.Step(10);
    const Vector2 before = hero.m_Motor2D->Velocity();
    // Ten steps after the upward push he is in the air. No step lies between the two readings, so
    // they must be exactly equal.
    hero.AddExternalVelocity({4, 20});
    CHECK(hero.m_Motor2D->Velocity() == before);
}

TEST_CASE_FIXTURE(Yard, "he knows the ground under either foot, and presses once what he lands on") {
    PutAt({4.9f, 0});
    CHECK(senses.RayTestGoundType(1.5f, 0.2f) == GroundType::Grass);
    PutAt({15.1f, 0});
    CHECK(senses.Ground == &world.Find("Lawn").GetTransform());

    int presses = 0;
    // The flag is ignored, so a release with the id 7 would count as well. One message in 60 steps
    // thus also means that he stays on it.
    Messages::Add("MSG_ACTIVATE", Callback<void(int, bool)>([&](int id, bool) { presses += id == 7; }));
    PutAt({-10, 4});
    world.Step(60);
    CHECK(presses == 1);
    CHECK(data.UpMaxHeight == Approx(4).epsilon(0.05));
}

TEST_CASE_FIXTURE(Yard, "at a crate his input tells pushing from pulling, unless walls trap both") {
    hero.m_Motor2D->LookToTheLeft();
    PutAt({-4.25f, 0});
    // The crate is on his left. Walking towards it pushes, walking away pulls only together with
    // Interact, and Interact alone may begin either without doing one.
    const struct {
        CharacterActionInfo input;
        bool push, pull, begins;
    } cases[] = {
        {{.left = true}, true, false, true},
        {{.right = true}, false, false, false},
        {{.right = true, .Interact = true}, false, true, false},
        {{.Interact = true}, false, false, true},
    };
    for (const auto& [input, push, pull, begins] : cases) {
        brain.SetAction(input);
        CHECK(senses.GetPush() == push);
        CHECK(senses.GetPull() == pull);
        CHECK(senses.IsInPullAndPushState() == begins);
    }
    CHECK(senses.IsInPrepareInteractState(true));

    senses.tcPull().Reset();
    CHECK(!senses.IsInPullAndPushState());

    brain.SetAction({.left = true});
    const auto addWall = [](float x) {
        SceneObject& wall = SceneObject::Create("Wall");
        wall.SetLayer(Layers::Number("Walks"));
        wall.GetTransform().SetPosition({x, 0.6f});
        wall.Add<BoxCollider>();
    };
    addWall(-6.01f);
    CHECK(senses.IsInPullAndPushState());
    // The wall beyond the crate rules out pushing but leaves pulling. This one at his back rules
    // out pulling too.
    addWall(-3.5f);
    CHECK(!senses.IsInPullAndPushState());
}

TEST_CASE_FIXTURE(Yard, "a crate knows whether it stands on the ground or on another crate") {
    BoxDetection &lower = world.Find<BoxDetection>("Crate"), &upper = world.Find<BoxDetection>("UpperCrate");
    // Turned on its side, the crate must still look for ground below it in the world and not along
    // its own axes.
    upper.GetTransform().SetEulerAngles({0, 0, 90});
    CHECK((lower.IsGround() && !lower.IsBoxGround));
    CHECK((upper.IsGround() && upper.IsBoxGround));
    CHECK(upper.boxGround == std::vector<Ref<Transform>>{lower.GetTransform()});
}

TEST_CASE_FIXTURE(Yard, "his glow fades by message") {
    const auto glow = [] {
        return Resources::Load<Material>("Character/Zephrin/Steel")->GetColour("_EmissionColor").a;
    };
    const float full = glow();
    Messages::Send("TurnOffEmissionIntepolate");
    // Half the glow is left after 25 steps, so the whole fade takes about 50.
    world.Step(25);
    CHECK(glow() == Approx(full / 2).epsilon(0.01));
    Messages::Send("TurnOffEmissionImmediate");
    world.Step(30);
    CHECK(glow() == 0);
    Messages::Send("TurnOnEmissionIntepolate");
    world.Step(60);
    CHECK(glow() == full);
}

TEST_CASE_FIXTURE(Yard, "leaving the level takes the hero with his model, and nobody arrives afterwards") {
    const Ref<ModelController> model = hero.m_ModelController;
    CharacterMgr& characters = CharacterMgr::Instance();
    ResourceManager::Instance().Init();
    characters.LoadMainCharacter([](Ref<CharacterController>) { FAIL_CHECK("he came"); });
    // The load is still under way here, and the 20 updates below give it time to finish, yet its
    // callback must stay silent. The hero is destroyed, so the references in Yard must not be used
    // after this.
    characters.ClearPlayers();
    for (int frame = 0; frame < 20; ++frame) {
        ResourceManager::Instance().Update();
        world.Step();
    }
    CHECK(!model);
    CHECK(!SceneObject::FindFirst<ZephrinCharacterController>());
}

} // namespace game
