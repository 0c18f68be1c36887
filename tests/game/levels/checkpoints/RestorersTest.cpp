/*
 * Plays small test levels with a simulated player and checks which state things take when progress
 * is already in the save. The solved room and the timeline follow one path: an entry is written,
 * the object is woken or told to restore, and the outcome is read from named scene objects or from
 * the player's current checkpoint. The save path matters, since the timeline's entry lies in the
 * temporary save and those of steps and machines in the furthest progress.
 */
#include "game/levels/checkpoints/Restorers.h"

#include <doctest/doctest.h>

#include "engine/animation/Timeline.h"
#include "engine/message/Messages.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/checkpoints/CharacterInitPosComp.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/streaming/Scenes.h"
#include "tests/journey/PlayerAtConsoles.h"

namespace game {

using journey::Player;
using Util::SaveMgr;

TEST_CASE("a saved timeline plays its last tenth, and opens a checkpoint that he stands in") {
    Player player("levels/restorers");
    CheckPoint& closed = player.Find<CheckPoint>("100102");
    // Only this event enables the checkpoint, so its becoming current proves that the timeline has
    // run to the point where it tells others.
    Util::ExtendTool::AddActivateEvent(closed, [&](bool) { closed.DoEnable(); });
    const Timeline& film = player.Find<Timeline>("Film");
    SceneSelfRestorer& restorer = player.Find<SceneSelfRestorer>("Room");
    player.WalkTo("100102");
    // Nothing is saved yet, so this call must leave the film unbuilt and the checkpoint closed,
    // although he already stands in it.
    restorer.DoRestore();
    player.Wait(1);
    CHECK(!film.IsBuilt());
    CHECK(player.CheckPoint() == 100101);

    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::SelfSaved, 7, true, Util::DataDefine::SavePath_Temp);
    restorer.DoRestore();
    player.Wait({"it plays", [&] { return film.IsBuilt(); }}, 1);
    // The film enters at 9 with a tenth left, so the 1.1 seconds below carry it just past its end.
    CHECK(film.Time() == doctest::Approx(9).epsilon(0.01));
    player.Wait(1.1f);
    CHECK(player.CheckPoint() == 100102);

    restorer.DoRestore(); // not listed for this checkpoint
    player.Wait(0.7f);
    CHECK(!film.IsBuilt());
}

TEST_CASE("a room that was left solved is solved when he comes back, and can be solved again after a death") {
    Player player("levels/solved");
    // The entry has to exist before the machine is switched on, or the machine would start as
    // unsolved.
    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::InhibitionMachine, 0, true,
                                 Util::DataDefine::SavePath_MaxProgress);
    player.Find("Machine").SetActive(true);
    player.Wait(0.1f);
    const auto isOn = [&](const std::string& thing) {
        return player.Find("/Room/" + thing + "/Told/On").ActiveSelf();
    };
    for (const char* thing : {"Toggle", "Slider", "PushSwitch", "Machine", "Plate", "Hoist"}) {
        INFO(std::string(thing));
        CHECK(isOn(thing));
    }
    CHECK(player.Find("/Room/CarPlate/Lamp").IsActive());
    CHECK(!isOn("CarPlate"));                 // its crane would load the car a second time
    CHECK(player.Find("Running").IsActive()); // without starting up anew
    journey::Operate(player, "Slider", journey::kUpKey, {"it is off again", [&] { return !isOn("Slider"); }});
    player.Find("Crate").GetTransform().SetPosition({-7.5f, 4}); // what it hung from moves on without it
    player.WalkTo(-3.5);
    player.JumpTo(-5, journey::kTwice);
    CHECK(player.Place().y > 1);

    player.MayDie();
    player.Robot().Die(DieType::Tumble);
    player.AwaitRevival();
    CHECK(player.Find("Load").GetTransform().Position().y == 4);
    int pushes = 0;
    // Listening starts after the revival, so a push from his first life can't be counted.
    Messages::AddTo(player.Find("/Room/PushSwitch/Told"), "MSG_ACTIVATE",
                    Callback<void(bool)>([&](bool) { ++pushes; }));
    player.Walk(journey::kRight, {"it is pushed again", [&] { return pushes == 1; }});
}

TEST_CASE("during the drive, the room before it is restored to its first step only") {
    Player player("levels/restorers");
    Scenes& room = player.Find<Scenes>("Room");
    room.id = 40050;
    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::Step, room.id, 3, Util::DataDefine::SavePath_MaxProgress);
    // The saved step is 3 both times. With 40060 as the current scene the restorer reports 1, with
    // 40070 the full 3.
    for (const auto& [current, step] : {std::pair{40060, 1}, {40070, 3}}) {
        Util::GlobalData().CurScene = current;
        CHECK(room.Get<SceneStepRestorer>()->GetLastSavedStep() == step);
    }
}

TEST_CASE("a character begins at its mark, and is put back there") {
    Player player("levels/restorers");
    CharacterInitPosComp& guard = player.Find<CharacterInitPosComp>("Guard");
    CHECK(guard.GetTransform().Position().x == doctest::Approx(player.XOf("Post")));
    // Moving the mark shows that the reset reads its present place and not the one where the guard
    // began.
    player.Find("Post").GetTransform().SetPosition({-9, 0, 0});
    guard.ResetState();
    player.Wait(0.2f);
    CHECK(guard.GetTransform().Position().x == doctest::Approx(-9));
}

} // namespace game
