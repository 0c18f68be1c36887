/*
 * Follows the way from the first logos to the title and on towards the level. Start saves a
 * language and loads the menu scene; from there the tests wait for windows by name, measure how
 * long that takes and look at the texts, scenes and state they find. The title counts as reached
 * only when its window is open and the mask has gone, which ToTitle waits for.
 */
#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/input/Feed.h"
#include "engine/loop/TestWorld.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/resource/SceneLoader.h"
#include "engine/run/Clock.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

namespace {

struct Start : TestWorld {
    // Both settings have to be saved before the scene loads, because what comes first, such as the
    // logos, already depends on the language.
    explicit Start(LanguageType language = LanguageType::English) {
        SaveMgr& saves = SaveMgr::Instance();
        saves.SaveData(SettingBtnType::Language, int(language), DataDefine::SavePath_Setting);
        saves.SaveData(SaveMgr::SaveKey::DpadSet, true, DataDefine::SavePath_Setting);
        SceneLoader::Load("Start");
        RunUntil([] { return bool(UIManager::UIRoot); });
    }
    float SecondsUntilOpen(const char* window) {
        const auto isOpen = [&] { return bool(UIManager::Instance().GetUI(window)); };
        // The steps that the wait took are turned into game time, so the result doesn't depend on
        // the speed of the machine.
        return float(RunUntil(isOpen)) * Clock::kStepTime;
    }
    void ToTitle() {
        SecondsUntilOpen("EnterUI");
        RunUntil([] { return !GlobalData().ShowingMask; });
        Step(2);
    }
    void Tap(Key key) {
        input::Feed(KeyInput{key, true});
        Step(2);
        input::Feed(KeyInput{key, false});
        Step();
    }
};

} // namespace

TEST_CASE("logos and notices lead to the title in their time, and Chinese players see more of them") {
    struct Case {
        LanguageType language;
        float logos, notices; // s
    };
    // The notices are timed from the moment BeginUI opens. Traditional Chinese has 3 s more of
    // logos than English, and Simplified Chinese has 3 s more of notices on top.
    const Case cases[] = {{LanguageType::English, 3.5f, 5.25f},
                          {LanguageType::ChineseTraditional, 6.5f, 5.25f},
                          {LanguageType::ChineseSimplified, 6.5f, 8.25f}};
    for (const Case& c : cases) {
        CAPTURE(int(c.language));
        Start world(c.language);
        // The tolerance grows with the value: doctest allows 0.03 * (1 + 3.5), about 0.14 s, for
        // the English logos.
        CHECK(world.SecondsUntilOpen("BeginUI") == doctest::Approx(c.logos).epsilon(0.03));
        CHECK(world.SecondsUntilOpen("EnterUI") == doctest::Approx(c.notices).epsilon(0.03));
    }
}

TEST_CASE("a new player reads the language of his device, where the game has it") {
    // Only the first language of a list counts: nl:fr gives English, although French is there. For
    // zh the country decides between the two scripts.
    const std::pair<const char*, LanguageType> cases[] = {{"fr_CH.UTF-8", LanguageType::French},
                                                          {"zh_TW", LanguageType::ChineseTraditional},
                                                          {"zh_CN", LanguageType::ChineseSimplified},
                                                          {"nl:fr", LanguageType::English},
                                                          {"nl", LanguageType::English}};
    for (const auto& [device, expected] : cases) {
        CAPTURE(device);
        setenv("LANGUAGE", device, 1);
        const Start world(LanguageType(1000)); // none is saved
        CHECK(GlobalData().ShowLanguage() == expected);
    }
    unsetenv("LANGUAGE");
}

TEST_CASE("the title takes the jump key once it can be seen, and once only") {
    Start world;
    world.SecondsUntilOpen("EnterUI");
    CHECK(GlobalData().ShowingMask);
    world.Tap(Key::Space); // too early
    world.RunUntil([] { return !GlobalData().ShowingMask; });
    world.Step(2);
    CHECK(SceneLoader::Loaded().size() == 2); // the menu and its backdrop
    CHECK(!GlobalData().ShowingMask);

    world.Tap(Key::Space);
    CHECK(GlobalData().ShowingMask); // on the way into the level
}

TEST_CASE("the title names the button of what he plays with") {
    // Both orders matter: a pad used before the title opens has to be known to the prompt when it
    // appears, and one used later has to change it while it is shown.
    for (const bool hasPadFromTheStart : {true, false}) {
        Start world;
        const auto usePad = [&] {
            input::Feed(PadPlugInput{1, true, {}});
            world.Step(2);
            input::Feed(PadInput{1, PadElement::Left, 1});
            world.Step(2);
        };
        const auto prompt = [] {
            const Transform& window = UIManager::Instance().GetUI("EnterUI")->GetTransform();
            return window.FindChild("EnterPanel/Prompt/Text")->Get<TextMesh>()->Text();
        };
        if (hasPadFromTheStart) usePad();
        world.ToTitle();
        if (!hasPadFromTheStart) {
            CHECK(prompt() == "Press Enter or touch the screen to begin");
            usePad();
        }
        CHECK(prompt() == "To begin, press A");
        world.Tap(Key::LeftArrow);
        CHECK(prompt() == "Press Enter or touch the screen to begin");
    }
}

TEST_CASE("Escape leaves the game at the title") {
    Start world;
    // Before the title is there, Escape must not quit.
    world.Tap(Key::Escape);
    CHECK(!Application::IsQuitting());
    world.ToTitle();
    UIManager::Instance().LoadUI("KeyboardUI");
    world.Step();
    world.Tap(Key::Escape); // closes only this window
    CHECK(!UIManager::Instance().GetUI("KeyboardUI"));
    CHECK(!Application::IsQuitting());
    world.Tap(Key::Escape);
    CHECK(Application::IsQuitting());
}

} // namespace game
