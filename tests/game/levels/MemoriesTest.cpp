/*
 * Follows documents and flashbacks from finding them to the end screen. Some cases walk a robot
 * through the memories room, others drive the menus alone through Menus. The managers and the
 * clock are shared, so the checks look at what one leaves to another: a stopped clock, a held key,
 * a white screen or a menu that should not have opened.
 */
#include <doctest/doctest.h>

#include "engine/picture/Camera.h"
#include "engine/run/Clock.h"
#include "engine/sound/Player.h"
#include "engine/ui/Button.h"
#include "engine/ui/UiGroup.h"
#include "game/characters/interact/SkillType.h"
#include "game/frame/GameSystemManager.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/credits/EndUI.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/documents/DocumentPop.h"
#include "game/ui/start/SubMenuUI.h"
#include "tests/game/ui/Menus.h"
#include "tests/journey/Player.h"

namespace game {

TEST_CASE("the robot reads a document, remembers, and comes to the end screen") {
    using journey::Until;
    journey::Player player("tryout/memories");
    DocumentMgr& documents = DocumentMgr::Instance();
    player.WalkTo({"Letter", -0.4f});
    // The second reading must not count the letter twice, so the number stays 1/1. Each round
    // closes the document with another key.
    for (int reading = 0; reading < 2; ++reading) {
        player.Tap(Key::E);
        player.Wait(Until("it is open", [&] { return documents.Showing; }), 5);
        CHECK(documents.GetDocNum(DocumentType::Sir) == "1/1");
        CHECK(Clock::TimeScale() == 0);
        player.Tap(reading == 0 ? Key::Escape : Key::E); // the key that opened it closes it too
        player.Wait(2);
        // The Escape that closes the document must not open the pause menu as well, nor may E open
        // the letter again.
        CHECK(Menus::Top() == "");
    }
    CHECK(Util::SaveMgr::Instance().GetData(Util::SaveMgr::SaveKey::Document, 120011, false,
                                            "MaxProgress.sav"));
    player.Walk(journey::kRight, Until("he remembers", [] { return FlashbackMgr::Instance().Showing; }));
    player.Wait(Until("it is over", [] { return !FlashbackMgr::Instance().Showing; }));
    player.Walk(journey::kLeft, Until("the end", [] { return bool(UIManager::Instance().GetUI<EndUI>()); }));
}

TEST_CASE("who pauses or aims as a memory begins stands still while it plays") {
    journey::Player player("tryout/memories");
    // doctest runs the case once for each SUBCASE, from the top and in a new room, and what
    // follows them is shared by both.
    SUBCASE("he pauses") {
        player.Walk(journey::kRight, journey::Until({"Workshop", -0.9f}));
        // The first press pauses and the second goes on, right before the place where the memory
        // begins.
        for (int press = 0; press < 2; ++press) {
            player.Tap(Key::Escape);
            player.Wait(0.5f);
        }
    }
    SUBCASE("he aims") {
        player.Robot().SetZephCom(SkillType::Magnetic, true);
        player.WalkTo({"Workshop", -1.3f});
        player.Hold(Key::J);
        player.Wait(0.5f);
        player.Walk(journey::kRight,
                    journey::Until("it begins", [] { return FlashbackMgr::Instance().IsFlashing(); }));
        player.Wait(0.1f);
        // Aiming slows the time, and the memory has to set it back to 1 although the key has not
        // been let go.
        CHECK(Clock::TimeScale() == 1);
        player.Release(Key::J);
    }
    player.Walk(journey::kRight,
                journey::Until("he remembers", [] { return FlashbackMgr::Instance().Showing; }));
    const Vector2 place = player.Place();
    player.Wait(2); // with the key held
    CHECK(player.Place() == place);
    player.Robot().SetZephCom(SkillType::Magnetic, true);
    player.Hold(Key::J);
    player.Wait(journey::Until("it is over", [] { return !FlashbackMgr::Instance().Showing; }));
    player.Wait(1.5f);
    CHECK_FALSE(FlashbackMgr::Instance().IsFlashing()); // slow motion would keep it white
}

TEST_CASE("a try-out room's own document can be read, and is none of those to be found") {
    journey::Player player("tryout/memories");
    DocumentMgr& documents = DocumentMgr::Instance();
    player.WalkTo({"Sample", 0.4f});
    player.Tap(Key::E);
    player.Wait(journey::Until("it is open", [&] { return documents.Showing; }), 5);
    // The document opens like any other, but the count of found ones stays at 0.
    CHECK(documents.GetDocNum(DocumentType::Misc) == "0/1");
}

TEST_CASE("a flashback takes the time of its rows, refuses a second one, and ends with the level") {
    Menus world;
    FlashbackMgr& flashbacks = FlashbackMgr::Instance();
    const size_t cameras = Camera::AllActive().size();
    flashbacks.Show(1);
    world.Tap(Key::Escape); // no menu behind the white
    // If this call were not refused, there would be a second camera more, or the pictures would
    // begin anew.
    flashbacks.Show(2);
    world.Step(370);
    CHECK(Camera::AllActive().size() == cameras + 1);
    CHECK(world.Find("Pic1").Get<UiGroup>()->Alpha() == 0);
    CHECK(world.Find("Pic2").Get<UiGroup>()->Alpha() == 1);
    // The end is caught between two checks: 835 steps after the refused call it still shows, and
    // 20 steps later it is over.
    world.Step(465); // two flashes, three pictures of 4.5 s and two fades make 17.5 s
    CHECK(flashbacks.Showing);
    world.Step(20);
    CHECK(!flashbacks.Showing);

    world.Step(60);
    flashbacks.Show(2);
    // The level is entered while the flashback runs. It has to stop, and also take its white
    // screen away, which would otherwise cover the new level.
    LevelManager::Instance().EnterLevel(false);
    world.Step(200);
    CHECK(!flashbacks.Showing);
    CHECK(!flashbacks.IsFlashing());
    CHECK(world.Find("WhiteScreen").Get<UiGroup>()->Alpha() == 0);
}

TEST_CASE("the list of documents opens the found ones, and Escape goes back one step") {
    Menus world;
    DocumentMgr::Instance().AcquireDoc(120021);
    world.Step(30);
    // Counted after the 30 steps, so that the notice's own coming does not pass for the sound of
    // its button.
    const size_t sounds = sound::Player::Current().VoiceCount();
    world.Tap(Key::Return, 0); // on its button
    CHECK(sound::Player::Current().VoiceCount() == sounds + 1);
    UIManager::Instance().LoadUI<SubMenuUI>();
    world.Step(30);
    // Each pair is a key and the window that must be on top after it. The second Return stays
    // within DocumentUI, and one Escape still leads back to SubMenuUI. Later, from DocumentScreen,
    // it takes two, one for each window.
    const std::pair<Key, const char*> steps[] = {{Key::Return, "DocumentUI"}, {Key::Return, "DocumentUI"},
                                                 {Key::Escape, "SubMenuUI"},  {Key::DownArrow, "SubMenuUI"},
                                                 {Key::Return, "DocumentUI"}, {Key::Return, "DocumentScreen"},
                                                 {Key::Escape, "DocumentUI"}, {Key::Escape, "SubMenuUI"}};
    for (const auto& [key, window] : steps) {
        world.Tap(key);
        CHECK(world.Top() == window);
    }
    int closings = 0;
    UIManager::Instance().LoadUI<DocumentPop>()->Show(120021, [&] { ++closings; });
    world.Step();
    world.Tap(Key::Escape);
    // The callback has to run once for one closing, neither left out nor repeated.
    CHECK(closings == 1);
}

} // namespace game
