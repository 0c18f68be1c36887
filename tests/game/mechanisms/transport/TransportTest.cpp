/*
 * Sends a player through portals and aboard the air train, then checks where he ends up, whether
 * he has control again and what state the mechanism is in. Cases start from their own Player,
 * built from a room name or a level number, so the coordinates in a case belong to that place.
 * Steps are driven by conditions where the moment matters and by plain seconds where things merely
 * have to settle. Several cases reach past the controls, by message, teleport or destruction, to
 * strike in the middle of a journey.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/script/ScriptMachine.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/CharacterData.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"
#include "game/levels/flow/LevelManager.h"
#include "game/mechanisms/platforms/MovePlatformSpeedMotor.h"
#include "game/mechanisms/transport/AirTrain.h"
#include "game/mechanisms/transport/ZpPortal.h"
#include "game/skills/attacks/ShootSkill.h"
#include "tests/journey/PlayerAtPortals.h"
#include "tests/journey/Walkthrough.h"

using namespace game;
using namespace journey;
using doctest::Approx;

// One sign is enough: an input lock, an AI in place of his own input, or the mask. A negated call
// therefore demands that all three are gone, which catches a release that forgets one of them.
static bool IsHeld(Player& player) {
    return player.Robot().IsLock(Locked::Input) || player.Robot().m_Input->IsAI() ||
           Util::GlobalData().ShowingMask;
}

TEST_CASE("portals: two that name each other send him back only when he has left and come again") {
    Player player("tryout/portals");
    GoThrough(player, "BlueIn");
    // He stands in the target portal all this time. If arriving counted as entering, he would be
    // back near 4 before the check. The tolerance is relative: 0.01 * (1 + 10) allows about 0.11
    // around -10.
    player.Wait(4);
    CHECK(player.Place().x == Approx(-10).epsilon(0.01));
    player.WalkTo(-8);
    GoThrough(player, "BlueOut");
    CHECK(player.Place().x == Approx(4).epsilon(0.02));
}

TEST_CASE("portals: he is let go whatever happens on the way") {
    const std::pair<const char*, std::function<void(Player&)>> mishaps[] = {
        {"the portal goes", [](Player& player) { Destroy(player.Find("BlueIn")); }},
        {"its target goes", [](Player& player) { Destroy(player.Find("BlueOut")); }},
        {"he dies", [](Player& player) { player.MayDie(), player.Robot().Die(DieType::Punctured); }},
    };
    for (const auto& [name, happen] : mishaps) {
        INFO(std::string(name));
        Player player("tryout/portals");
        // Stops at the first sign of being held, so that the mishap strikes while the journey is
        // under way.
        player.Walk(kRight, {"it takes him", [&] { return IsHeld(player); }});
        player.Steer(0);
        happen(player);
        player.Wait(1.5f);
        player.Wait({"he is free", [&] { return !IsHeld(player) && !player.Robot().IsDie(); }}, 10);
        // The far portal is near -10, so a place right of -1 shows that the broken journey did not
        // carry him there.
        CHECK(player.Place().x > -1);
    }
}

TEST_CASE("portals: who pushes a box into one travels without it") {
    Player player("tryout/portals");
    const float in = player.XOf("BlueIn"), out = player.XOf("BlueOut");
    // The box lands two units before the portal, in his path, so walking right pushes it in ahead
    // of him.
    Instantiate(*Resources::Load<Template>("Blueprints/NormalBox_1"), Vector3(in - 2, 0.62f));
    player.Walk(kRight, {"the screen goes dark", [] { return Util::GlobalData().ShowingMask; }});
    player.Wait({"it is bright again", [] { return !Util::GlobalData().ShowingMask; }});
    CHECK(player.Place().x == Approx(out).epsilon(0.05));
}

TEST_CASE("portals: a double of an id counts for nothing, and one without a target holds nobody") {
    Player player("tryout/portals");
    player.ExpectInLog("already has portal 2");
    SceneObject& twin = Instantiate(player.Find("BlueOut"));
    player.Wait(0.1f);
    // Removing the twin must not take the entry of the real portal 2 with it, since both carry the
    // same id.
    Destroy(twin);
    player.Wait(0.1f);
    CHECK(ZpPortalManager::Instance().FindPortal(2));

    player.ExpectInLog("Not found Portal 9");
    player.Find<ZpPortal>("BlueIn").targetPortalId = 9;
    // The way to 7 leads through BlueIn, near 4. Getting there at all already shows that the
    // portal did not stop him.
    player.WalkTo(7);
    CHECK(!IsHeld(player));
}

TEST_CASE("portals: one whose target comes later takes him who still stands in it") {
    Player player("tryout/portals");
    SceneObject& target = player.Find("BlueOut");
    Destroy(target);
    player.Wait(0.1f);
    player.ExpectInLog("Not found Portal 2");
    player.WalkTo("BlueIn");
    player.Wait(1);
    CHECK(!IsHeld(player));
    // He has not moved since the failed attempt, so the journey has to begin without a fresh entry
    // into BlueIn.
    SceneObject& late = SceneObject::Create("Late");
    late.GetTransform().SetPosition({-10, 0});
    late.Add<ZpPortal>().portalId = 2;
    player.Wait({"he is there", [&] { return player.Place().x < -9; }}, 3);
}

TEST_CASE("air train: when he has stayed behind it comes back, and the air boss begins anew") {
    Player player(500202);
    const auto& motor = player.Find<MovePlatformSpeedMotor>("Train");
    // Measured from the train's own starting point: 0 is home, and the return has to end on
    // exactly that value.
    const auto way = [&] { return motor.GetTransform().LocalPosition().x; };
    player.WalkTo(53.5);
    player.Wait({"it is under way", [&] { return way() > 2; }});
    player.Robot().m_Motor2D->Teleport(Vector2(player.XOf(50), player.Place().y + 2));
    player.Wait(0.5f);
    CHECK(!Util::GlobalData().IsCamFixed);
    player.Wait({"it is back", [&] { return way() == 0; }}, 20);
    // The whole walkthrough is played with the same player and level, so anything left over from
    // the abandoned ride would get in its way.
    AllWalkthroughs().at(500202)(player);
}

TEST_CASE("air train: it breaks once, drives on, explodes, and is whole after a death, twice over") {
    Player player(500202);
    auto& motor = player.Find<MovePlatformSpeedMotor>("Train");
    // Both references are taken once and used in both rounds, so a revival has to restore these
    // same objects instead of putting new ones in their place.
    const auto& cabin = player.Find("Train").GetTransform().FindChild("Car/Looks/Cabin")->Object();
    for (int round = 0; round < 2; ++round) {
        player.WalkTo(53.5);
        player.Wait({"it sets off", [&] { return motor.IsMoving(); }});
        Messages::Send("MSG_BREAK_TRAIN");
        CHECK(!cabin.IsActive());
        CHECK(!motor.IsMoving());
        player.Wait(2);
        // This one must not stop the train again: 3.1 seconds after the first message it has to be
        // moving.
        Messages::Send("MSG_BREAK_TRAIN");
        player.Wait(1.1f);
        CHECK(motor.IsMoving());

        player.MayDie();
        LevelManager::Instance().GetDestructableObj(5002)->Destruct();
        CHECK(player.Robot().Data->dieType == DieType::Dismember);
        CHECK(!motor.IsMoving());
        player.AwaitRevival();
        CHECK(cabin.IsActive());
        CHECK(!motor.IsBroken);
    }
}

TEST_CASE("air train: one that begins as a wreck comes back as a wreck") {
    Player player("wrecked_train");
    const Transform& looks = *player.Find("Train").GetTransform().FindChild("Car/Looks");
    for (int round = 0; round < 2; ++round) {
        CHECK(!looks.FindChild("Cabin")->Object().IsActive());
        CHECK(looks.FindChild("Wreck")->Object().IsActive());
        LevelManager::Instance().GetDestructableObj(1)->Destruct();
        CHECK(!looks.FindChild("Wreck")->Object().IsActive());
        player.Wait(0.5f);
        // The reset has to reach the signal's script even while its object is switched off. The
        // looks after a reset are checked at the top of the next round.
        player.Find("Signal").SetActive(false);
        player.Find<AirTrain>("Train").ResetState();
        CHECK(player.Find<ScriptMachine>("Signal").ActiveState() == "Reset");
    }
}

TEST_CASE("air train: one that a lever starts from outside waits for him, and leaves when he boards") {
    Player player(500202);
    auto& train = player.Find<MovePlatformSpeedMotor>("Train");
    player.Find("Train").GetTransform().FindChild("Start")->Object().SetActive(false); // the lever's part
    Messages::SendTo(train, "MSG_ACTIVATE", true);
    player.Wait(2);
    player.WalkTo(53.5);
    player.Wait({"it leaves", [&] { return train.IsMoving(); }}, 3);
}

TEST_CASE("air train: who stands still on it is shot, and the air boss begins anew") {
    Player player(500202);
    player.WalkTo(57);
    player.MayDie();
    player.Wait({"he is shot", [&] { return player.Robot().IsDie(); }}, 20);
    player.AwaitRevival();
    // Gives a shot or a ride left over from before his death time to show itself.
    player.Wait(5);
    CHECK(!player.Find<ShootSkill>("AI_50020").IsBusy());
    CHECK(!player.Find<MovePlatformSpeedMotor>("Train").IsMoving());
}
