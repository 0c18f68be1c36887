/*
 * Moves a kinematic body through a trigger area and compares the acts the area performs with an
 * expected string. Doorway appends one letter for each act, and Passage sets it up in a world of
 * its own together with the body. Walk does the moving, lets physics notice each place, and hands
 * out the letters gathered since the previous call.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/type/Fields.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/areas/ComplexTriggerBase.h"
#include "tests/engine/physics/Things.h"

namespace game {

namespace {

// Writes down what it does: in, left or right.
class Doorway : public ComplexTriggerBase {
    COMPONENT(Doorway, ComplexTriggerBase)
public:
    void Set(bool once, bool sameSide, bool upright) {
        TriggerOnce = once;
        CanSameSide = sameSide;
        IsUpOrDown = upright;
    }
    std::string acts;

protected:
    void EnterAct() override { acts += "i"; }
    void LeftExitAct() override { acts += "l"; }
    void RightExitAct() override { acts += "r"; }
};
COMPONENT_FIELDS(Doorway) {}

// A door of 2 units and the detection of a hero who walks.
struct Passage {
    explicit Passage(const char* tag = "Player", int layer = LayerMgr::Detect()) {
        door.Get<Collider>()->SetTrigger(true);
        hero.Object().SetTag(tag);
        hero.Object().SetLayer(layer);
    }
    std::string Walk(std::initializer_list<Vector2> places) {
        // The body is set down at each place rather than moved between them, so physics sees just
        // the listed places.
        for (const Vector2 place : places) {
            hero.GetTransform().SetPosition(place);
            world.Step(2);
        }
        return std::exchange(door.acts, "");
    }

    // Declared before the door and the hero, because members are built in this order and both are
    // added to a world.
    TestWorld world;
    Doorway& door = AddBox({0, 0}, {2, 2}).Add<Doorway>();
    RigidBody& hero = AddBody({-5, 0}, BodyType::Kinematic);
};

constexpr Vector2 kToLeft{-5, 0}, kToRight{5, 0}, kBelow{0, -5}, kAbove{0, 5}, kInLeft{-1, 0}, kInRight{1, 0},
    kInBelow{0, -1}, kInAbove{0, 1};

} // namespace

TEST_CASE("an area acts by the side on which the player leaves it") {
    Passage passage;
    CHECK(passage.Walk({kInLeft, kInRight, kToRight}) == "ir");
    CHECK(passage.Walk({kInRight, kToRight}) == "i"); // turned back
    CHECK(passage.Walk({{0, 0}, kToLeft}) == "il");   // its centre counts as the right side
    passage.door.Set(false, true, false);
    CHECK(passage.Walk({kInLeft, kToLeft}) == "il");
    // With upright set the height decides, and above takes the part of right.
    passage.door.Set(false, false, true);
    CHECK(passage.Walk({kBelow, kInBelow, kInAbove, kAbove}) == "ir");
}

TEST_CASE("an area that acts once acts again after a reset") {
    Passage passage;
    passage.door.Set(true, true, false);
    // One i for two entries, but an l for both exits: acting once holds back the second entry, not
    // the exits.
    CHECK(passage.Walk({kInLeft, kToLeft, kInLeft, kToLeft}) == "ill");
    CHECK(passage.door.IsTriggered());
    passage.door.ResetState();
    CHECK(passage.Walk({kInLeft, kToRight}) == "ir");
}

TEST_CASE("areas only notice the detection of the player and his vehicle") {
    CHECK(Passage("Player_Vehicle").Walk({kInLeft, kToRight}) == "ir");
    CHECK(Passage("Player", LayerMgr::Player()).Walk({kInLeft, kToRight}) == "");
    CHECK(Passage("").Walk({kInLeft, kToRight}) == "");
}

} // namespace game
