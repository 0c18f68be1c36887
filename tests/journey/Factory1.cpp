/*
 * Plays the first hall of the factory from 300101 to 300201: belts, a line of carriers, slabs and
 * a pod. Much of it moves by itself, so the walkthroughs wait for a part, or for his own x, to
 * come to a place before the next step. AwaitAt does this for parts of one type, RockUntilFree
 * steers by the pod's spin, and ThrowSwitch takes the cable's first child as the sign that it is
 * live.
 */
#include "engine/physics/RigidBody.h"
#include "game/characters/states/StateType.h"
#include "game/mechanisms/factory/PhysicalPlatform.h"
#include "game/mechanisms/factory/PlatformConveyor.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

namespace factory_1 {

void ThrowSwitch(Player& player, const char* name, const char* cable) {
    SceneObject& live = player.Find(cable).GetTransform().Child(0).Object();
    Operate(player, name, kDownKey, {"its cable is live", [&] { return live.IsActive(); }});
}

// Until one of them comes to this x, above this height.
template <class T>
void AwaitAt(Player& player, float x, float lowest) {
    // Takes parts that are close in x, within 0.1, and not too far down. With lowest at -2 a part
    // 1.9 below him counts, and one 2.1 below doesn't.
    const auto isThere = [&](const Ref<T>& part) {
        const Vector3 place = part->GetTransform().Position();
        return std::abs(place.x - player.XOf(x)) < 0.1f && place.y > player.Place().y + lowest;
    };
    player.Wait({"one comes by", [&] { return std::ranges::any_of(SceneObject::FindAll<T>(), isThere); }});
}

void RockUntilFree(Player& player) {
    const RigidBody& pod = player.Find<RigidBody>("Pod");
    player.Do("he rocks the pod", [&] {
        // Steers by the sign of the pod's spin; 0 counts as kRight, so a pod at rest gets a first
        // push.
        player.Steer(pod.AngularVelocity() < 0 ? kLeft : kRight);
        return !player.IsIn(game::StateType::PlayerInBirthCabin);
    });
    player.Steer(0);
    player.Wait({"he is up again", [&] { return player.IsIn(game::StateType::Idle); }});
}

} // namespace factory_1

using namespace factory_1;

WALKTHROUGH(300101, "over two belts, and a third brings the crate down") {
    player.Walk(kRight, Until(10));
    player.Steer(0);
    player.Wait(Until("the belt has carried him", [&] { return player.Place().x > player.XOf(16); }), 6);
    player.WalkTo(27.8);
    ThrowSwitch(player, "BeltSwitch", "BeltCable");
    player.Wait(6);
    Push(player, "Crate", Until(35.3));
    ClimbOnto(player, "Crate");
    player.JumpTo(37, kTwice);
    player.Reach(300102);
}

WALKTHROUGH(300102, "he rides with the dolls, and gets off before the saw") {
    player.WalkTo(43.5);
    AwaitAt<game::PlatformConveyorComp>(player, 45.5, -3.3f);
    // The second wait is stricter: the carrier must be no more than 0.05 below him, about level
    // for stepping on.
    AwaitAt<game::PlatformConveyorComp>(player, 45.5, -0.05f);
    player.WalkTo(45.5);
    player.Wait(Until("he is over the melt", [&] { return player.Place().x > player.XOf(55); }));
    player.Picture("dolls");
    player.Wait(Until("he is across", [&] { return player.Place().x > player.XOf(62.7); }));
    player.JumpTo(65.6);
    player.Reach(300103);
}

WALKTHROUGH(300103, "a slab that doesn't burn takes him into the machine, and a pod out of it") {
    player.WalkTo(72);
    PullTo(player, "Lamp");
    DropTo(player, 76);
    ThrowSwitch(player, "PourSwitch", "PourCable");
    player.WalkTo(82);
    player.WalkTo(85.8);
    player.Wait(4);
    AwaitAt<game::PhysicalPlatform>(player, 85.6, -2);
    player.JumpTo(87.4);
    player.Wait(Until("he is at the machine", [&] { return player.Place().x > player.XOf(103); }));
    player.Wait({"he is in the pod", [&] { return player.IsIn(game::StateType::PlayerInBirthCabin); }});
    player.Wait(4);
    player.Wait(Until("the pod has come", [&] { return player.Place().x > player.XOf(138.9); }));
    // Checked before and after the rocking, so that the cracks must come from it.
    player.Expect(!player.Find("Cracks").IsActive(), "the pod is whole");
    RockUntilFree(player);
    player.Expect(player.Find("Cracks").IsActive(), "the pod is broken");
    player.Steer(kLeft); // as who still rocks it
    player.Wait(1.5f);
    player.Reach(300104);
}

WALKTHROUGH(300104, "on through the lower hall") { player.Reach(300201); }

TEST_CASE("journey: the crate that was pushed back off the quay lies on its belt again") {
    for (const bool isOnTheCarrier : {false, true}) {
        CAPTURE(isOnTheCarrier);
        Player player(300101, 30);
        Transform& crate = player.Find("Crate").GetTransform();
        // Read before the crate is moved, as the height it has to come back to.
        const float belt = crate.Position().y;
        crate.SetPosition({player.XOf(-12.7), 0});
        // A kinematic body isn't pulled down by gravity, so the crate stays up as if something
        // bore it.
        if (isOnTheCarrier) crate.Get<RigidBody>()->SetType(BodyType::Kinematic); // its cabin's roof bears it
        player.Wait({"it is back", [&] { return crate.Position().y > belt - 0.1f; }}, 3);
        // The full walkthrough proves that the returned crate can still be pushed into place.
        Walk300101(player);
    }
}
