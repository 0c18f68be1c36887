/*
 * Plays the credits, the credits panel of the menu and the end screen inside the Menus world,
 * which offers the name of the top window, key taps and waits with a limit. The cases set the
 * language or show a window, let time pass, and then check which window is on top and what its
 * texts say. The language and the message that announces its change are shared by the whole game,
 * so a text is read after both have been set.
 */
#include <doctest/doctest.h>
#include <set>

#include "engine/message/Messages.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/ui/UiGroup.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/credits/EndUI.h"
#include "tests/game/ui/Menus.h"

namespace game {

using Util::GlobalData;

TEST_CASE("the credits lead back to the title, and can be skipped from the second time on") {
    Menus world;
    // The number of different page titles to expect. The body runs once for each subcase, with a
    // new world, so a change to 4 does not carry over.
    size_t pages = 3;
    SUBCASE("in English, also for a French player") { GlobalData().SetShowLanguage(LanguageType::French); }
    SUBCASE("in Chinese, with a page more") {
        GlobalData().SetShowLanguage(LanguageType::ChineseTraditional);
        pages = 4;
    }
    // Leaves for the credits, lets them run, then presses Escape. The same steps are used twice,
    // so the different outcome is due to the credits having been seen once.
    const auto toCredits = [&] {
        LevelManager::Instance().QuitLevel(false);
        REQUIRE(world.Within(10, [&] { return world.Top() == "CreditsUI"; }));
        world.Step(500);
        world.Tap(Key::Escape, 50);
    };
    toCredits();
    REQUIRE(world.Top() == "CreditsUI");
    const Ref<TextMesh> title = world.Find("PicShow").GetBelow<TextMesh>();
    std::set<std::string> titles;
    CHECK(world.Within(120, [&] {
        // The wait looks many times at each page, and the set keeps a title once. The text is
        // tested first because it can be gone with its window when the title screen returns.
        if (title) titles.insert(title->Text());
        return world.Top() == "EnterUI";
    }));
    CHECK(titles.size() == pages);
    CHECK(titles.contains(pages == 3 ? "<color=#FFB454><size=56>E</size>ngine</color>"
                                     : "<color=#FFB454><size=44>引</size>擎</color>"));

    REQUIRE(world.Within(30, [] { return !GlobalData().ShowingMask; }));
    world.Step(50);
    // Enters a level again, so that the second trip starts from play like a real one.
    world.Tap(Key::Return);
    world.AwaitLevel();
    toCredits();
    CHECK(world.Top() != "CreditsUI");
    CHECK(world.Within(30, [&] { return world.Top() == "EnterUI" && !GlobalData().ShowingMask; }));
}

TEST_CASE("the menu's credits have each line of those at the end: in Chinese, or in English for all others") {
    Menus world;
    world.Tap(Key::Escape);
    // Fetched once, before the loop: the same text has to be filled anew for each language.
    const TextMesh& menu = *world.Find("CreditsPanel").GetBelow<TextMesh>();
    const std::pair<LanguageType, const char*> columns[] = {{LanguageType::English, "EN"},
                                                            {LanguageType::ChineseSimplified, "CNS"},
                                                            {LanguageType::ChineseTraditional, "CNT"},
                                                            {LanguageType::French, "EN"}};
    for (const auto& [language, column] : columns) {
        CAPTURE(int(language));
        GlobalData().SetShowLanguage(language);
        // Sent after the language is set, so that whoever refills its text on this message reads
        // the new one.
        Messages::Send("MSG_LANGUAGE_CHANGE");
        for (const auto& [id, row] : CSV::DRCredits::Instance().Datadic()) {
            const std::string words(row[column]);
            // A cell of "-1" stands for no words in that column and is passed over; other cells
            // must appear somewhere in the menu's text.
            CHECK_MESSAGE((words == "-1" || menu.Text().find(words) != std::string::npos), words);
        }
    }
}

TEST_CASE("the end screen takes no key while it fades in, and then one leads to the title") {
    Menus world;
    UIManager::Instance().LoadUI<EndUI>()->Show(EndUiType::C1);
    // The first kind of ending goes away without a key; the second, below, waits for one.
    world.Step(250);
    CHECK(world.Top() == "");

    UIManager::Instance().LoadUI<EndUI>()->Show(EndUiType::C2);
    world.Step(100);
    input::Feed(PadPlugInput{1, true, {}});
    world.Step(2);
    // Being plugged in is followed by a real push, so that the pad is what was used last and the
    // prompt speaks of a button.
    input::Feed(PadInput{1, PadElement::Left, 1});
    world.Step(2);
    const Transform& window = UIManager::Instance().GetUI("EndUI")->GetTransform();
    CHECK(window.FindChild("Fade/Text")->Get<TextMesh>()->Text() == "Press any button");
    // This press comes during the fade and must be lost, not kept for later: 300 steps on, the
    // window is still there and nothing is leaving.
    world.Tap(Key::Escape, 300);
    CHECK(world.Top() == "EndUI");
    CHECK(!LevelManager::Instance().IsLeaving());
    world.Tap(Key::Escape);
    CHECK(world.Within(30, [&] { return world.Top() == "EnterUI" && !GlobalData().ShowingMask; }));
}

} // namespace game
