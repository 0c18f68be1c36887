#include <doctest/doctest.h>

#include <set>

#include "engine/animation/SpriteMeshInstance.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Enum.h"
#include "game/characters/hero/ZephrinEnemyController.h"
#include "game/characters/model/ArmAppearanceCtrF.h"
#include "game/characters/model/PlayerModelController.h"
#include "game/characters/model/Ragdoll.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "tests/journey/Player.h"

namespace game {

using journey::Player;

namespace {

struct Puppets : Player {
    Puppets() : Player("tryout/puppets", 50) {}
    ZephrinEnemyController& Puppet(const char* name) { return Find<ZephrinEnemyController>(name); }
    // In good order means idle, without locks, with its model shown and no ragdoll left in the
    // world. The 0.2 s are all the time that a revived copy gets to reach this.
    void CheckWell(ZephrinEnemyController& copy) {
        Wait(0.2f);
        CHECK(copy.m_StateManager->IsIn(StateType::Idle));
        CHECK(copy.Locks() == Locked::Null);
        CHECK(copy.m_ModelController->model->IsActive());
        CHECK(!SceneObject::FindFirst<Ragdoll>());
    }
};

} // namespace

TEST_CASE("puppets walk round a frame, follow a mark, slip down a gentle ramp and land hard") {
    Puppets room;
    std::set<int> quarters;
    bool hasLandedHard = false;
    // 250 waits of 0.02 s make 5 s. The landing and the climber's quarters are passing states, so
    // they are gathered frame by frame.
    for (int step = 0; step < 250; ++step) {
        room.Wait(0.02f);
        const CharacterMotor2D& climber = *room.Puppet("Climber").m_Motor2D;
        // Rounding gives quarters from -2 to 2. Adding 4 and taking the rest by 4 turns -1 into 3,
        // and both -2 and 2, the two names for upside down, into 2.
        quarters.insert((std::lround(SignedAngle(Vector2::Up, climber.Up()) / 90) + 4) % 4);
        // The climber has to stay near the frame; one that loses its hold and falls off ends the
        // test at once.
        REQUIRE(Distance(Vector2(climber.Position()), Vector2(-6, 3.6f)) < 2.3f);
        hasLandedHard |= room.Puppet("Lander").m_Animators()->CurStateId() == AnimaStateId::Ground;
    }
    CHECK(quarters.size() == 4);
    CHECK(hasLandedHard);
    CHECK(std::abs(room.Puppet("Follower").Position().x - room.XOf("Mark")) <= 1);
    CHECK(room.Puppet("Slider").Position().x < 5.3f);
}

TEST_CASE("a model that turns by yaw comes round to where it walks, and stretches in a jump") {
    Puppets room;
    const CharacterController& turner = room.Puppet("Turner");
    const Transform& model = turner.m_ModelController->GetTransform();
    float tallest = 1;
    for (int turns = 0; turns < 4; ++turns) {
        const bool wasRight = turner.m_Motor2D->IsFacingRight();
        room.Wait({"it turns", [&] { return turner.m_Motor2D->IsFacingRight() != wasRight; }}, 2);
        // The height is sampled only in the moment of a turn, so one of the four turns has to
        // happen while the model is stretched.
        tallest = std::max(tallest, model.LocalScale().y);
        room.Wait(0.8f);
        room.Picture("turned");
        // Halfway through a turn by yaw this x is near 0; it reaches 1 or -1 only when the model
        // has come round fully.
        CHECK(model.Right().x == doctest::Approx(wasRight ? -1 : 1).epsilon(0.01));
    }
    // This is 1.0825 with a tolerance of about 0.02, so a model that kept its height of 1 would
    // fail.
    CHECK(tallest == doctest::Approx(1 + 0.15 * 5.5 / 10).epsilon(0.01));
}

TEST_CASE("the copy dies where it stands, and is whole again whenever it is revived") {
    Puppets room;
    room.Wait(3);
    ZephrinEnemyController& copy = room.Puppet("Lander");
    using enum DieType;
    for (const DieType kind : {Tumble, ElectricShock, Seize, Press, Drowning, Punctured, Burning, Ultrasonic})
        for (const float lying : {0.0f, 0.3f, 2.5f}) {
            CAPTURE(NameOf(kind));
            CAPTURE(lying);
            copy.Die(kind);
            // A death that leaves no pieces skips this check. Where there are some, they must lie
            // at -2, where the copy stood and where it is revived each time.
            if (const Ref<Ragdoll> pieces = SceneObject::FindFirst<Ragdoll>())
                CHECK(pieces->GetTransform().Position().x == doctest::Approx(-2));
            room.Wait(lying);
            CHECK(copy.m_StateManager->IsIn(StateType::Die));
            copy.Revive({-2, 0});
            room.CheckWell(copy);
        }

    INFO("killed high in the air, the way back is no fall");
    copy.m_Motor2D->Teleport({-2, 20});
    copy.m_Motor2D->ResetGroundedState();
    room.Wait(0.1f);
    copy.Die(Seize);
    room.Wait(0.1f);
    // The copy is moved down from about 20 at once. If that way counted as a fall, it would be
    // landing and not idle when CheckWell looks.
    copy.Revive({-2, 0});
    room.CheckWell(copy);

    INFO("it takes its pieces along when it goes");
    copy.Die(Press);
    // From here on copy refers to a destroyed object and may not be used; only the world is asked.
    Destroy(copy.Object());
    room.Wait(0.1f);
    CHECK(!SceneObject::FindFirst<Ragdoll>());
}

TEST_CASE("on ice the robot slips on, and behind it he stops as before") {
    Player player("tryout/areas");
    // Walks right until x, lets go and returns how far he got beyond x within 2 s.
    const auto brakingWayFrom = [&](float x) {
        player.Walk(journey::kRight, journey::Until(x));
        player.Steer(0);
        player.Wait(2);
        return player.Place().x - x;
    };
    const float plain = brakingWayFrom(1.5f);
    CHECK(brakingWayFrom(6) > 4 * plain);
    CHECK(brakingWayFrom(15) == doctest::Approx(plain).epsilon(0.1));

    player.Walk(journey::kLeft, journey::Until("Ice"));
    // He has walked to the ice first, so it goes while he is there, and his braking must still
    // become that of plain ground again.
    Destroy(player.Find("Ice"));
    CHECK(brakingWayFrom(12) == doctest::Approx(plain).epsilon(0.1));
}

TEST_CASE("an item falls by its own body, and shares pushes with who stands on it") {
    Player player("tryout/areas");
    const CharacterController& item = player.Find<CharacterController>("Item");
    player.Wait({"it has landed", [&] { return item.m_Motor2D->isWalksGrounded; }}, 3);
    player.WalkTo({"Item", 1.2f});
    player.JumpTo("Item", journey::kTwice);
    player.Wait(0.2f);
    // On the item the robot's factor is 0.75. Once he is 2 away it is 1 again, while the item then
    // has 0.5.
    CHECK(player.Robot().externalVeclocityFactor == 0.75f);
    player.WalkTo({"Item", 2});
    CHECK(player.Robot().externalVeclocityFactor == 1);
    CHECK(item.externalVeclocityFactor == 0.5f);

    player.WalkTo({"Item", 1.2f});
    player.JumpTo("Item", journey::kTwice);
    player.Wait(0.2f);
    // The item goes from under his feet, so he gets no chance to step off, and his factor has to
    // return to 1 all the same. The reference item is dead after this.
    Destroy(item.Object());
    player.Wait(0.1f);
    CHECK(player.Robot().externalVeclocityFactor == 1);
}

TEST_CASE("a stand-in takes on the robot's arms, and the robot's lights can be switched") {
    Player player("tryout/areas");
    const SpriteMeshInstance& arm = player.Find<SpriteMeshInstance>("StandIn");
    const auto plain = arm.GetSpriteMesh();
    player.Robot().SetZephCom(SkillType::Magnetic, true);
    player.Wait(0.1f);
    CHECK(arm.GetSpriteMesh() != plain);
    ArmAppearanceCtrF& arms = player.Find<ArmAppearanceCtrF>("StandIn");
    arms.ActivateArm();
    arms.ActivateExArm();
    const auto model = player.Robot().m_ModelController.As<PlayerModelController>();
    model->SetLightColor({1, 0, 0, 1});
    player.Wait(0.5f);
    player.Picture("red light");
    const std::vector<Ref<SpriteRenderer>> parts = model->GetAllBelow<SpriteRenderer>();
    const auto isEye = [](const Ref<SpriteRenderer>& part) { return part->Object().Name() == "Eye"; };
    // Has to hold before the next line, which dereferences the search result without asking
    // whether it is the end.
    REQUIRE(std::ranges::any_of(parts, isEye));
    const SpriteRenderer& eye = **std::ranges::find_if(parts, isEye);
    CHECK(eye.GetColour().g == 0); // no face paints over it
    arms.InActivateArm();
    arms.InActivateExArm();
    CHECK(arm.GetSpriteMesh() == plain);
    model->EnableLight(false);
    player.Wait(0.5f);
    CHECK(!eye.Enabled());
}

} // namespace game
