/*
 * Plays a plug and its power cable in one yard room, with a mech as the hand that carries the
 * plug. The lamp /Lamp/On shows whether the socket is live, and iHoldObject whether the hand is
 * full. The mech is boarded first, and the plug picked up before it can be plugged in, set down or
 * thrown.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "game/characters/CharacterData.h"
#include "game/interactives/powered/Plug.h"
#include "tests/journey/PlayerInMech.h"
#include "tests/journey/PlayerWithPlug.h"

using namespace game;
using namespace journey;

TEST_CASE("plug: the mech plugs it in, takes it out and throws it, and a cable that is drawn in unplugs it") {
    // Each rate gets a fresh Player, so the whole story must come out the same with long frames
    // and with short ones.
    for (const int rate : {30, 60}) {
        Player player("tryout/yard/plug", rate);
        const auto isLive = [&] { return player.Find("/Lamp/On").IsActive(); };
        BoardMech(player);
        PickUpPlug(player, "Plug");
        PlugIn(player, "Socket");
        player.Wait({"the lamp is on", isLive}, 1);
        CHECK(!Mech().Data->iHoldObject);

        Unplug(player, "Socket");
        player.Wait({"the lamp is off", [&] { return !isLive(); }}, 1);
        DriveTo(player, 13);
        Throw(player);
        player.Wait(2);
        // It is thrown from 13 and has to land more than 4 to the left.
        CHECK(player.XOf("Plug") < 9);

        PickUpPlug(player, "Plug");
        PlugIn(player, "Socket");
        player.Wait({"the lamp is on", isLive}, 1);
        Messages::SendTo(player.Find("/PowerCable/Cable"), "MSG_ACTIVATE", true);
        player.Wait({"it is pulled out", [&] { return !isLive(); }}, 5);
        player.Wait(3);
        CHECK(player.XOf("Plug") < 13.5f);
    }
}

TEST_CASE("plug: a press near the socket plugs it in, and further off lets go of it") {
    Player player("tryout/yard/plug");
    BoardMech(player);
    for (const float distance : {1.0f, 2.6f, 4.0f, 6.0f}) {
        PickUpPlug(player, "Plug");
        // Distances count back from 16: he stops at 15, 13.4, 12 and 10, and only the last leaves
        // the lamp dark.
        DriveTo(player, 16 - distance);
        SetDown(player);
        player.Wait(1);
        CHECK(player.Find("/Lamp/On").IsActive() == (distance < 5));
        // At 6 the plug already lies free. Otherwise it is taken out and laid down at 8, too far
        // to go in again, so the next round can pick it up.
        if (distance > 5) continue;
        Unplug(player, "Socket");
        DriveTo(player, 8);
        SetDown(player);
    }
}

TEST_CASE("plug: before an empty socket the pilot of an empty-handed mech can get out") {
    Player player("tryout/yard/plug");
    BoardMech(player);
    DriveTo(player, 14.5);
    LeaveMech(player);
}

TEST_CASE("plug: the end of the cable tears it away, and so does the end of its room") {
    Player player("tryout/yard/plug");
    const auto isEmptyHanded = [] { return !Mech().Data->iHoldObject; };
    BoardMech(player);
    PickUpPlug(player, "Plug");
    player.Walk(kLeft, {"it is torn away", isEmptyHanded});
    player.Steer(0);
    CHECK(12 - Mech().Position().x > 6);
    CHECK(12 - Mech().Position().x < 10);
    player.Wait(2);

    PickUpPlug(player, "Plug");
    // The reference is taken before the cable is destroyed, since it has to turn empty when the
    // plug goes too.
    const Ref<SceneObject> plug = player.Find("Plug");
    Destroy(player.Find("PowerCable"));
    player.Wait(0.2f);
    CHECK(!plug);
    CHECK(isEmptyHanded());
    DriveTo(player, 10);
}
