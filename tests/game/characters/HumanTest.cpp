/*
 * Plays the human character and compares what her body does with the animation state that she
 * shows. Robot() gives her object here, so the journey helpers for steering, walking and waiting
 * work on her as they do on the robot. Each case starts a journey of its own. Some steer by keys,
 * others switch her state or command her brain directly.
 */
#include <doctest/doctest.h>

#include "engine/animation/Animator.h"
#include "engine/physics/BoxCollider.h"
#include "game/characters/human/HumanPlayerBrain.h"
#include "game/characters/human/HumanPlayerController.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "tests/journey/PlayerAtConsoles.h"

using namespace game;

namespace {

struct AsHuman : journey::Player {
    AsHuman() : Player(700501, 50) {}
    HumanPlayerController& Her() const { return *Robot().Get<HumanPlayerController>(); }
    // Taken from the animator's own parameter, so a state that never reaches the animator fails
    // the checks.
    AnimaStateId Shown() const { return AnimaStateId(Robot().Get<Animator>()->GetInt("StateId")); }
    // Moves only the transform; she may still have to fall or settle, so callers wait before they
    // judge her.
    void Put(Vector3 place) const { Robot().GetTransform().SetPosition(place); }
};

} // namespace

TEST_CASE("the human: runs indoors, walks outside, and shows the slope by the way that she faces") {
    const struct {
        Vector3 from;
        int steering;
        float speed;
        // The speed is 4 at the first place and 1.6 at the others. The last two rows share one
        // spot and differ only in steering, so the slope state has to follow her facing, also once
        // she stands still.
        AnimaStateId moving, standing;
    } cases[] = {{{20, 0}, -1, -4, AnimaStateId::Run, AnimaStateId::Idle},
                 {{41, -0.8f}, 1, 1.6f, AnimaStateId::Walk, AnimaStateId::Idle},
                 {{48, 0.1f}, 1, 1.6f, AnimaStateId::MoveOnSlope_Up, AnimaStateId::IdleOnSlope_Up},
                 {{48, 0.1f}, -1, -1.6f, AnimaStateId::MoveOnSlope_Down, AnimaStateId::IdleOnSlope_Down}};
    AsHuman player;
    for (const auto& [from, steering, speed, moving, standing] : cases) {
        CAPTURE(int(moving));
        player.Put(from);
        player.Wait(1);
        player.Steer(steering);
        player.Wait(1);
        // The tolerance is about 0.2 * (1 + 4) = 1 for the run and 0.52 for the walk, so neither
        // can pass for the other.
        CHECK(player.Velocity().x == doctest::Approx(speed).epsilon(0.2));
        CHECK(player.Shown() == moving);
        player.Steer(0);
        player.Wait(1);
        CHECK(player.Shown() == standing);
        CHECK(std::abs(player.Velocity().x) < 0.01f);
    }
}

TEST_CASE("the human: a long drop and a jump end in their landings") {
    AsHuman player;
    player.Put({16, 7});
    player.Wait({"she lands", [&] { return player.IsIn(StateType::Grounding); }});
    CHECK(player.Shown() == AnimaStateId::Ground_1);
    // The first landing has to be over before she jumps, or the next wait for Grounding could be
    // met by it.
    player.Wait(1.3f);
    player.Her().m_StateManager->SwitchState(StateType::Jump);
    player.Wait(0.3f);
    CHECK(!player.IsOnGround());
    player.Wait({"she lands", [&] { return player.IsIn(StateType::Grounding); }});
    CHECK(player.Shown() == AnimaStateId::Ground);
}

TEST_CASE("the human: strokes the robot's head from the same side, wherever she comes from") {
    AsHuman player;
    for (const float side : {-1.2f, 0.f, 1.2f}) {
        CAPTURE(side);
        player.Put({player.XOf("Zephrin") + side, 0});
        player.Wait(0.5f);
        player.Tap(journey::kUseKey);
        player.Wait({"she strokes him", [&] { return player.Shown() == AnimaStateId::Stroke; }}, 3);
        // The tolerance is 0.15 * (1 + 0.72), about 0.26. A start at -1.2 is 0.48 off, so even
        // there she has to step into place before she strokes him.
        CHECK(player.Place().x - player.XOf("Zephrin") == doctest::Approx(-0.72f).epsilon(0.15));
        CHECK(player.Her().IsFaceRight());
        // Lets the stroke end before she is put down at the next side.
        player.Wait(2.5f);
    }
}

TEST_CASE("the human: is the player's again when the robot goes while she strokes him") {
    AsHuman player;
    player.WalkTo({"Zephrin", -1});
    player.Tap(journey::kUseKey);
    player.Wait(1);
    Destroy(player.Find("Zephrin"));
    // The walk is itself the check: she could not get to 14 if the stroke still held her.
    player.WalkTo(14);
}

TEST_CASE("the human: what stands in the way of her scripted walk does not end it") {
    AsHuman player;
    SceneObject& wall = SceneObject::Create("Wall");
    wall.SetLayer(Layers::Number("Walks"));
    // Two units ahead, halfway to the target that is four away.
    wall.GetTransform().SetPosition(Vector3(player.Place()) + Vector3(2, 1));
    wall.Add<BoxCollider>();
    auto& brain = *player.Robot().Get<HumanPlayerBrain>();
    const Vector2 target = player.Place() + Vector2(4, 0);
    bool hasArrived = false;
    brain.UseAI(true);
    // The flag takes the value that the callback brings, so it stays false if the walk does not
    // end and also if it ends without arrival.
    brain.MoveTo(target, 0.05f, [&](bool arrived) { hasArrived = arrived; });
    player.Wait(5);
    CHECK(hasArrived);
    CHECK(Distance(player.Place(), target) < 0.3f);
    CHECK(std::abs(player.Velocity().x) < 0.01f);
}

TEST_CASE("the human: left standing she looks up now and then, but only outside") {
    AsHuman player;
    const auto looksUp = [&] { return player.Shown() == AnimaStateId::Idle_1; };
    // Looked at after each frame, so a single short glance in the 26 s is caught. It has to be
    // taken off before she goes outside, where the glance is wanted.
    player.AfterFrame = [&](double) { player.Expect(!looksUp(), "indoors she keeps still"); };
    player.Wait(26);
    player.AfterFrame = nullptr;
    player.Put({42, -0.8f});
    player.Wait({"she looks up", looksUp}, 26);
    // The glance must pass by itself within this time, and then come back.
    player.Wait(1.9f);
    CHECK_FALSE(looksUp());
    player.Wait({"she looks up again", looksUp}, 20);
}
