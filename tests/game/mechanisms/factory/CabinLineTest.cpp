/*
 * Lets the factory's machines run and checks what they turn out, what happens to the robot in them
 * and that a death sets them back. The first two cases use the full room before the machine, where
 * he arrives on a slab or is put straight into a pod; the others watch hooks, producers and a
 * conveyor. What comes off a line is found by searching the scene for its type, because the
 * objects are made or reused while the room runs.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/sound/SoundListener.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/items/PlayerBirthCabin.h"
#include "game/interactives/movables/HugeBoxInteractive.h"
#include "game/interactives/powered/DamageZeph.h"
#include "game/mechanisms/factory/HookConveyor.h"
#include "game/mechanisms/factory/PhysicalPlatform.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/Player.h"

using namespace game;

namespace cabin_line_tests {

using journey::Player;

constexpr int kBeforeTheMachine = 300103;

// True while the listener on his own model is the default one. In the machine another takes over,
// which makes this a sign of whether he is inside it.
bool HearsHimself(Player& player) {
    return player.Robot().m_ModelController->Get<SoundListener>()->Default();
}

// Waits for a slab within 0.1 of the gantry's x, as the slabs keep moving, and drops him from 1
// above it. The search is repeated on each test of the condition, so the slab is found afresh at
// each call.
void DropOntoSlab(Player& player) {
    Ref<PhysicalPlatform> slab;
    player.Wait({"a slab has left the gantry", [&] {
                     for (const Ref<PhysicalPlatform>& each : SceneObject::FindAll<PhysicalPlatform>())
                         if (std::abs(each->GetTransform().Position().x - player.XOf(90)) < 0.1f) slab = each;
                     return bool(slab);
                 }});
    player.Robot().m_Motor2D->Teleport(slab->GetTransform().Position() + Vector3(0.5f, 1));
}

TEST_CASE("box maker: a burning slab kills, and after a death in the machine all works again") {
    Player player(kBeforeTheMachine);
    DropOntoSlab(player);
    player.MayDie();
    player.Wait({"he burns", [&] { return player.Robot().IsDie(); }}, 1);
    player.AwaitRevival();

    // Before this message a slab burns him within a second; 8 s after it he can ride one into the
    // machine.
    Messages::SendTo(player.Find("Pour"), "MSG_ACTIVATE", true);
    player.Wait(8);
    DropOntoSlab(player);
    // Waiting for the change of listener makes sure that he is in the machine when he is killed.
    player.Wait({"the head hears for him", [&] { return !HearsHimself(player); }});
    player.MayDie();
    player.Robot().Die(DieType::Press);
    player.AwaitRevival();
    CHECK(HearsHimself(player));

    DropOntoSlab(player);
    const BirthCabinSlot& slot = player.Find<BirthCabinSlot>("Slot");
    // The slot may be empty, so the cabin is tested before it is asked whether it is his.
    player.Wait({"his cabin comes", [&] { return slot.birthCabin && slot.birthCabin->IsPlayerCabin; }});
    CHECK(std::abs(player.Place().x - slot.birthCabin->GetTransform().Position().x) < 3);
    player.Wait(3);
    CHECK(HearsHimself(player));
    CHECK(player.IsIn(StateType::PlayerInBirthCabin));
}

TEST_CASE("pod: only rocking frees him, and a death takes him out") {
    Player player(kBeforeTheMachine);
    // Puts him into the pod directly, without the way through the box maker.
    player.Find<PlayerBirthCabin>("Ride").PutPlayerIn(0);
    player.Wait(10);
    const Transform& hud = UIManager::Instance().GetUI<GameUI>()->GetTransform();
    const SceneObject& buttons = hud.FindChild("buttons")->Object();
    CHECK_FALSE(buttons.IsActive()); // none of them would work
    const float from = player.Place().x;
    player.Steer(journey::kRight);
    player.Wait(0.5f);
    CHECK(player.Place().x > from + 0.1f); // at once, and to the side of the key
    // With this he has steered to one side for 4 s in all, and he is still inside: pushing one way
    // is not rocking.
    player.Wait(3.5f);
    player.Steer(0);
    CHECK(player.IsIn(StateType::PlayerInBirthCabin));
    player.MayDie();
    player.Robot().Die(DieType::Press);
    player.AwaitRevival();
    // A robot still attached to the pod would be carried along with it after his revival.
    CHECK_FALSE(player.Robot().GetTransform().Parent());
    CHECK(buttons.IsActive());
    player.WalkTo(70);
}

TEST_CASE(
    "hooks: they carry each cabin from the slot to the lower belt, also those that the pool gives again") {
    Player player("tryout/works/hooks");
    // A region at the beginning of the lower belt; a cabin found in it has come down from the
    // hooks.
    const auto onLowerBelt = [] {
        return std::ranges::any_of(SceneObject::FindAll<PhysicalBirthCabin>(), [](const auto& cabin) {
            const Vector3 place = cabin->GetTransform().Position();
            return place.x > 8 && place.x < 10 && place.y < 2;
        });
    };
    for (int cabin = 0; cabin < 8; ++cabin) {
        player.Wait({"a cabin comes", onLowerBelt}, 15);
        // Gives the cabin time to leave the region, so that the next wait does not count the same
        // one again.
        player.Wait(2);
    }
    // Eight cabins have passed, but fewer exist, so the pool must have given some of them a second
    // time.
    CHECK(SceneObject::FindAll<PhysicalBirthCabin>(true).size() < 8);
}

TEST_CASE("dolls: producers break some, and a death brings all back as they began") {
    Player player("tryout/works/producers");
    const auto broken = [] {
        return std::ranges::count_if(SceneObject::FindAll<DamageZeph>(),
                                     [](const Ref<DamageZeph>& doll) { return doll->isDismember; });
    };
    // Each message makes the producer work once, so the counts below can be followed step by step.
    const auto produce = [&] { Messages::SendTo(player.Find("Maker"), "MSG_ACTIVATE", false); };
    produce();
    CHECK(broken() == 1);
    player.WalkTo(9);
    produce();
    CHECK(broken() == 2);
    CHECK(SceneObject::FindAll<DamageZeph>().back()->GetTransform().Position().x == 6);

    player.MayDie();
    player.Robot().Die(DieType::Press);
    player.AwaitRevival();
    produce();
    // After the death one production gives the same count of broken dolls as the very first one
    // did.
    CHECK(SceneObject::FindAll<DamageZeph>().size() == 5);
    CHECK(broken() == 1);
}

TEST_CASE("dolls: they ride a conveyor as smoothly as it is shown") {
    Player player(300101, 60); // every sixth picture has no step
    const Ref<DamageZeph> doll = SceneObject::FindAll<DamageZeph>().at(0);
    float place = 0, way = 0;
    int moves = 0;
    player.AfterFrame = [&](double) {
        const float x = doll->GetTransform().Position().x;
        // Two exchanges in one: place takes the new x, way takes the distance since the last
        // frame, and last gets the distance before that. From 1.00 to 1.05 with an earlier way of
        // 0.05, both are 0.05.
        const float last = std::exchange(way, x - std::exchange(place, x));
        // There is nothing to compare with at the start, and a way of more than 1 is a leap, not a
        // ride.
        if (last == 0 || std::abs(last) > 1) return;
        CHECK(std::abs(way - last) < 0.03f); // a step is 0.05
        ++moves;
    };
    player.Wait(1);
    // Proves that the check above was really reached in about half of the second's 60 frames.
    CHECK(moves > 30);
}

TEST_CASE("producers: a gate drops a box for each enemy that passes, and marks the second") {
    Player player("tryout/works/producers");
    std::vector<bool> marks;
    // The obstacle is there to be ignored: four pass, but only the three tagged AI bring a box.
    for (const char* tag : {"AI", "Obstacle", "AI", "AI"}) {
        SceneObject& passer = SceneObject::Create("Passer");
        passer.SetTag(tag);
        passer.GetTransform().SetPosition({player.XOf("Gate"), 5});
        // A kinematic body does not fall, so the passer stays in the gate at the height where it
        // was put.
        passer.Add<RigidBody>().SetType(BodyType::Kinematic);
        passer.Add<BoxCollider>().SetTrigger(true);
        player.Wait(0.1f);
    }
    for (const auto& box : SceneObject::FindAll<HugeBoxInteractive>()) marks.push_back(box->vibrationOnReset);
    // The obstacle does not count towards the second either; otherwise the mark would be on
    // another box.
    CHECK(marks == std::vector{false, true, false});
}

} // namespace cabin_line_tests
