// The rarer settings of things to use, all in one room.

#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/script/ScriptMachine.h"
#include "engine/sound/Player.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephEnvEffect.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/areas/HideZone.h"
#include "game/interactives/consoles/CabinDoorInteract.h"
#include "game/interactives/consoles/SwitchConsoles.h"
#include "game/interactives/items/Explodable.h"
#include "game/interactives/items/ItemPools.h"
#include "game/interactives/movables/ExchangeBoxes.h"
#include "game/mechanisms/derricks/Derrick.h"
#include "game/mechanisms/doors/Door.h"
#include "game/mechanisms/elevators/Elevator.h"
#include "game/mechanisms/elevators/HandleSwitch.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "game/mechanisms/switches/ActiveSwitches.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerOnRopes.h"
#include "tests/journey/PlayerWithCube.h"

using namespace game;
using namespace journey;

namespace variant_tests {

// A derrick that merely notes what a rope tells it. bearsHim follows the latest call, so any type
// other than TriggerStr clears it, and IsRotate answers true whatever happens.
class Winch final : public Derrick {
    COMPONENT(Winch, Derrick)
public:
    bool bearsHim = false;
    bool IsRotate() override { return true; }
    void BearingInteract(InteractiveType type, IInteractive::Sender) override {
        bearsHim = type == InteractiveType::TriggerStr;
    }
};
COMPONENT_FIELDS(Winch) {}

// The room shared by these cases. A fixture is built anew for each of them, so nothing that one
// case moves or breaks reaches the next.
struct Variants : Player {
    Variants() : Player("variants", 50) {}

    // The path must exist below the named object, because the child is dereferenced straight away.
    Transform& Part(const char* name, const char* path) const {
        return *Find(name).GetTransform().FindChild(path);
    }
    void PutBox(Vector2 place) { Find("Box").GetTransform().SetPosition(place); }
    // Waits after the jump in place, so that he can settle and doors can react before a check.
    // PutBox does not wait, and its callers do so where they need it.
    void PutRobot(Vector2 place) {
        Robot().m_Motor2D->Teleport(place);
        Wait(0.6f);
    }
    // A door is drawn up by shrinking its leaf, and less than half the height counts as raised.
    bool IsRaised(const char* door) const { return Part(door, "Leaf").LocalScale().y < 0.5f; }
};

TEST_CASE_FIXTURE(Variants,
                  "variants: a crank shelters him and tells a script, and a long bar takes him along") {
    const ScriptMachine& script = Find<ScriptMachine>("Machine");
    const ZephEnvEffect& wind = *Robot().GetBelow<ZephEnvEffect>();
    Operate(*this, "Crank", kUpKey,
            {"it winds", [&] { return script.ActiveState() == "Winding" && wind.IsInShelter(); }});
    CHECK(script.ActiveState() == "Resting");
    CHECK(!wind.IsInShelter());
    Messages::SendTo(Find("Machine"), "MSG_ACTIVATE", false);
    CHECK(script.ActiveState() == "Left");

    TakeHold(*this, "LongBar");
    Hold(kDownKey);
    Wait(0.6f);
    // Between its two ends the handhold travels 2 * 0.24 * sin 25°, about 0.2, and he has to be
    // that far from the part named Left.
    const float swing = 2 * 0.24f * std::sin(25 * kDegToRad);
    CHECK(std::abs(Place().x - Part("LongBar", "Left").Position().x - swing) < 0.02f);
    Release(kDownKey);
    LetGo(*this);

    journey::Press(*this, "NoJumping");
    CHECK(Robot().IsLock(Locked::Jump));
}

TEST_CASE_FIXTURE(Variants,
                  "variants: slider, hatch and hoist are restored as used, and signs show their state") {
    Find<VerticalConsolIndicator>("Slider").RestoreToSavedStatus(1);
    Find<CabinDoorInteract>("Hatch").RestoreToSavedStatus(1);
    HandleSwitch& hoist = Find<HandleSwitch>("PullHoist");
    // Asked before and after the restoring, so that the refusal is known to come from the saved
    // status and not from his place in the room.
    CHECK(hoist.CanInteract(Robot().m_Interact, CharacterActionInfo()));
    hoist.RestoreToSavedStatus(1);
    CHECK_FALSE(hoist.CanInteract(Robot().m_Interact, CharacterActionInfo()));
    // The parts move to their restored places over some frames, so they are measured after half a
    // second.
    Wait(0.5f);
    CHECK(Part("Slider", "Rail/Axis").LocalPosition().y == doctest::Approx(-0.15));
    CHECK(Part("Hatch", "Axle").EulerAngles().z == doctest::Approx(120));
    CHECK(!Part("Hatch", "Lid").Get<Collider>()->Enabled());

    // The checks come before the switching: the first round sees both signs as they were at the
    // start, the second sees what SwitchActive made of them.
    for (const bool isOn : {false, true}) {
        CHECK(Find<SpriteRenderer>("Beacon").GetColour().r == (isOn ? 1 : 0.5f));
        CHECK(Part("Signs", "One/inactive").Object().IsActive() == !isOn);
        for (const char* sign : {"Beacon", "Signs"}) Find<ActiveSwitch>(sign).SwitchActive(true);
    }
}

TEST_CASE_FIXTURE(
    Variants,
    "variants: a door has a reach for each side and waits for a box, and others follow an area or a script") {
    const Door& door = Find<Door>("SidedDoor");
    // At 23 the two doors differ: he is still near enough for FarDoor, but already out of the
    // shorter reach of SidedDoor. At 14 and 26 both are shut.
    const struct {
        float x;
        bool isOpen, isNear;
    } places[] = {{14, false, false}, {17, true, true}, {23, false, true}, {26, false, false}};
    for (const auto& [x, isOpen, isNear] : places) {
        CAPTURE(x);
        PutRobot({x, 0});
        CHECK(door.IsOpen() == isOpen);
        CHECK(IsRaised("FarDoor") == isNear);
    }
    CHECK(IsRaised("ScriptedDoor"));
    // He opens the door first, and the box is put down while it is open. At 14 it was shut without
    // a box, so at 13 it is the box that keeps it open.
    PutRobot({17, 0});
    PutBox({20, 0.62f});
    Wait(0.2f);
    PutRobot({13, 0});
    CHECK(door.IsOpen());
}

TEST_CASE_FIXTURE(
    Variants,
    "variants: he crawls off an edge and against a box, and a cover is blown apart again after each reset") {
    PutRobot({-19, 0});
    CrawlThrough(*this, kLeft);
    Wait(3);
    // He has fallen, stands idle again, and none of the locks from crawling is left.
    CHECK(Place().y < -2.9f);
    CHECK(IsIn(StateType::Idle));
    CHECK(Robot().Locks() == Locked::Null);

    PutBox({-47.62f, 0.62f});
    PutRobot({-41, 0});
    // The box starts at -47.62, so it has to give way by 0.13 while he is still crawling.
    Walk(kLeft, {"he has shoved the box from the mouth", [&] { return XOf("Box") < -47.75f; }});
    CHECK(IsIn(StateType::Crawl));
    Steer(0);

    HideZone& cover = Find<HideZone>("Cover");
    const Explodable& wall = Find<Explodable>("Cover");
    // The second round shows that a reset brings back all that another destruction needs, not just
    // the look of the cover.
    for (int round = 0; round < 2; ++round) {
        cover.Destruction();
        Wait(0.1f);
        CHECK(!Part("Cover", "Roof").Object().IsActive());
        // Held across the reset on purpose: the reference turns empty once the fragment is
        // destroyed, which proves that the reset cleared it away.
        const Ref<SceneObject> fragment = wall.fragments.at(0);
        cover.ResetState();
        Wait(0.1f);
        CHECK(!fragment);
        CHECK(wall.IsActive());
        CHECK(Part("Cover", "Roof").Object().IsActive());
    }
}

TEST_CASE_FIXTURE(Variants,
                  "variants: obstacles send cars back, and a reset puts a hoist at its chosen stop") {
    // Counted before the elevator moves, to have something to compare with. Other sounds may end
    // meanwhile, hence "at most" in the wait below.
    const size_t sounds = sound::Player::Current().VoiceCount();
    Elevator& elevator = Find<Elevator>("Elevator");
    elevator.CallSwitch(1);
    Wait({"it has stopped", [&] { return !elevator.move->IsMoving(); }});
    // It was called to stop 1 but is back at 0, because an obstacle turned it round.
    CHECK(elevator.move->curPointIndex == 0);
    Wait({"its own hum has ended", [&] { return sound::Player::Current().VoiceCount() <= sounds; }}, 5);

    HandleSwitch& hoist = Find<HandleSwitch>("PullHoist");
    hoist.ResetState();
    Wait(0.1f);
    CHECK(hoist.curPointIndex == 1);
    // The hoist gets half a second on its way from stop 1 before the obstacle is reported, so
    // there is a journey to turn back from.
    hoist.MoveToPoint(0);
    Wait(0.5f);
    hoist.OnCollsionOnObtacles();
    Wait(3);
    CHECK(Part("PullHoist", "Car").LocalPosition().y == 3);
}

TEST_CASE_FIXTURE(Variants, "variants: a belt moves a box, and in a calm area a jump takes no speed along") {
    PutBox({53, 0.62f});
    Wait(1);
    // doctest scales the tolerance by the value plus one, so 0.003 * 56 allows about 0.17 to
    // either side.
    CHECK(XOf("Box") == doctest::Approx(55).epsilon(0.003));

    PutRobot({62.5f, 1.05f});
    Messages::SendTo(Find("Ferry"), "MSG_ACTIVATE", true);
    Wait(0.5f);
    const float from = Place().x;
    // Makes sure that the ferry is carrying him before he jumps; from a standstill the check on
    // the jump would prove nothing.
    CHECK(from > 63);
    Jump();
    CHECK(Place().x < from + 0.4f);
}

TEST_CASE_FIXTURE(Variants,
                  "variants: a pooled box falls again, and links that lie on the floor cannot be held") {
    ManagedRecyclingSys& pool = Find<ManagedRecyclingSys>("BoxMaker");
    const Ref<SceneObject> first = pool.Produce();
    for (int more = 0; more < 2; ++more) {
        Wait(2);
        // The first box must have left the scene before more are asked for. When it is active at
        // height 3 afterwards, it has been used again.
        REQUIRE(!first->IsActive());
        pool.Produce();
    }
    CHECK(first->GetTransform().Position().y == 3);
    CHECK(first->IsActive());
    Wait(2);
    CHECK(!first->IsActive());

    const RopeScript& rope = Find<RopeScript>("LongRope");
    // Lowers the rope by 3 and moves it aside by 1 in small steps, so that the links can come to
    // rest on the floor instead of being thrown about.
    for (int step = 0; step < 100; ++step) {
        rope.GetTransform().Translate({0.01f, -0.03f, 0});
        Wait(0.02f);
    }
    CHECK(rope._chainObjects[3]->isInteraction());
    CHECK(!rope._chainObjects.back()->isInteraction());
}

TEST_CASE_FIXTURE(Variants, "variants: a rope tells its carrier of him, and a wall stops his swing") {
    const Winch& winch = Find<Winch>("Machine");
    WalkTo({"WinchRope", 1});
    Grab(*this, "WinchRope");
    CHECK(winch.bearsHim);
    float furthest = Place().x;
    // Looks at every frame, since the furthest point of a swing falls somewhere within the waits.
    AfterFrame = [&](double) { furthest = std::max(furthest, Place().x); };
    for (int swings = 0; swings < 8; ++swings) {
        Steer(swings % 2 == 0 ? kRight : kLeft);
        Wait(1.8f);
    }
    // The callback refers to a local variable and the player outlives it, so it is taken away
    // before the case ends.
    AfterFrame = nullptr;
    // He has to turn back between 0.25 and 0.75 before the middle of the pillar: closer would mean
    // he went into it, further that he never reached it.
    CHECK(std::abs(furthest - XOf("Pillar") + 0.5f) < 0.25f);
    JumpOff(*this, kLeft);
    CHECK(!winch.bearsHim);
}

TEST_CASE_FIXTURE(Variants,
                  "variants: he changes places with a character, and a sliding box shoves him aside") {
    Find<ExchangeAIInteract>("Double").StartInteract(InteractiveType::ExchangeExec, Robot());
    Wait(0.2f);
    // The places are swapped: he is now at 72, where the double was, and the double is at 0.
    CHECK(std::abs(Place().x - 72) < 0.05f);
    CHECK(std::abs(XOf("Double")) < 0.05f);

    PutBox({70.8f, 0.62f});
    // The box starts 1.2 to his left and slides towards him. He must end further right, with more
    // than 0.75 between their middles, so that the two do not overlap.
    Find<RigidBody>("Box").SetVelocity({3.5f, 0});
    Wait(2);
    CHECK(Place().x > 72.02f);
    CHECK(Place().x - XOf("Box") > 0.75f);
}

} // namespace variant_tests
