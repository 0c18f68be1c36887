/*
 * Tries out push switches and inhibition machines by letting a Player walk, push and wait in a
 * scene, and then reading the parts of the machines. The first two cases are about the bond
 * between him and a switch, and how it is undone. The third follows a machine's state through
 * SaveMgr into objects made later, which stand for the rooms to come.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/resource/ObjectReader.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/characters/interact/SkillType.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/interactives/powered/PushSwitchInteract.h"
#include "game/levels/lights/InhibitionMachineUtil.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;
using doctest::Approx;

// The path must lead to an existing child, as the result is used without a test.
static SceneObject& PartOf(SceneObject& whole, std::string_view path) {
    return whole.GetTransform().FindChild(path)->Object();
}

TEST_CASE("machines: a push switch sends at each push, slides back, and lets go when he pulls away") {
    Player player("tryout/machines");
    int pushes = 0;
    Messages::AddTo(player.Find("Signal"), "MSG_ACTIVATE", Callback<void(bool)>([&](bool) { ++pushes; }));
    const Transform& handle = PartOf(player.Find("Switch"), "Track/Handle").GetTransform();
    for (const int count : {1, 2}) {
        player.Walk(kLeft, {"it sends", [&] { return pushes == count; }});
        player.Wait(1);
        // He keeps pushing for another second with the handle at its end, and still nothing more
        // is sent.
        CHECK(pushes == count);
        CHECK(handle.LocalPosition().x == 0);
        // Without steering the handle slides back to 0.35 while he holds on, so the second round
        // needs no new grip.
        player.Steer(0);
        player.Wait(1);
        CHECK(handle.LocalPosition().x == Approx(0.35f));
        CHECK(player.IsIn(StateType::PullAndPush));
    }
    player.WalkTo(0.0);
    player.Find<InteractiveModle::PushSwitchInteract>("Switch").End();
    player.Wait(0.2f);
    CHECK(player.Place().x > -1); // he is not fetched back
    // The bond has ended, so walking left once more moves no handle, and the count stays at 2.
    player.Walk(kLeft, Until(-6.4));
    player.Wait(1);
    CHECK(pushes == 2);
}

TEST_CASE("machines: who aims as he pushes a switch, or is shocked at it, can walk away") {
    // Each round has a Player of its own: in one he holds the key for aiming while he pushes, in
    // the other the shocks are switched on.
    for (const bool aims : {true, false}) {
        CAPTURE(aims);
        Player player("taken_drivers");
        player.Robot().SetZephCom(SkillType::Magnetic, true);
        Instantiate(*Resources::Load<Template>("Blueprints/Machines/PushSwitch"), Vector3::Zero);
        player.Robot().m_Motor2D->Teleport({-1.05f, 0, 0}); // before he touches it
        if (aims) player.Hold(Key::J);
        player.Wait(0.1f);
        player.Steer(kRight);
        player.Wait(1);
        player.Find("Shocks").SetActive(!aims);
        player.Wait(1);
        player.Release(Key::J);
        // Reaching -3 shows that he came free, and the check after it that no lock was left
        // behind.
        player.Walk(kLeft, Until(-3));
        CHECK(player.Robot().Locks() == Locked::Null);
    }
}

TEST_CASE("machines: one is switched on for good, and the lights of later rooms show it") {
    Player player("tryout/machines");
    player.Walk(kRight, {"it runs", [&] { return PartOf(player.Find("Machine"), "Running").IsActive(); }});
    player.WalkTo(0.0);
    // Writes one sign per lamp, a star where the colour is fully opaque. "...*." therefore means
    // that Lamp3 alone is lit.
    const auto lampsOf = [](SceneObject& machine) {
        std::string lamps;
        for (const char* lamp : {"Lamp0", "Lamp1", "Lamp2", "Lamp3", "Lamp4"})
            lamps += PartOf(machine, lamp).Get<SpriteRenderer>()->GetColour().a == 1 ? '*' : '.';
        return lamps;
    };
    // Makes a fresh copy and gives it 0.2 s to take up what is saved. A copy made earlier would
    // not show what a room finds on entering.
    const auto arrive = [&](const std::string& blueprint) -> SceneObject& {
        SceneObject& made =
            Instantiate(*Resources::Load<Template>("Blueprints/Machines/" + blueprint), Vector3(15, 0));
        player.Wait(0.2f);
        return made;
    };
    CHECK(lampsOf(player.Find("Machine")) == "...*.");
    CHECK(lampsOf(arrive("InhibitionMachine")) == "...*.");
    // Number 3 is already on from the walk above, so these four complete the five. Both lights are
    // checked before each saving and must stay dark until the last one is in.
    for (const int machine : {4, 2, 1, 0}) {
        CHECK(!PartOf(arrive("HubLight"), "On").IsActive());
        CHECK(!PartOf(arrive("MachineLight"), "On").IsActive());
        Util::SaveMgr::Instance().SaveData(Util::SaveMgr::SaveKey::InhibitionMachine, machine, true,
                                           Util::DataDefine::SavePath_MaxProgress);
    }
    CHECK(PartOf(arrive("HubLight"), "On").IsActive());
    CHECK(PartOf(arrive("MachineLight"), "On").IsActive());
    SceneObject& first = arrive("InhibitionMachine");
    CHECK(lampsOf(first) == "*****");
    // Nobody has used this copy, so its refusal comes from the saved state.
    CHECK(!first.Get<InhibitionMachineController>()->CanInteract(nullptr, CharacterActionInfo()));
}
