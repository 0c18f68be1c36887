/*
 * Starts a level and gives the window cases short ways to press keys, wait and name the top
 * window, on top of the stepping of TestWorld. Construction returns after the level has begun and
 * the mask has gone, so a case can press keys at once.
 */
#pragma once

#include <string>

#include "engine/input/Feed.h"
#include "engine/loop/TestWorld.h"
#include "engine/ui/Focus.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/levels/flow/StartAt.h"
#include "game/ui/windows/UIManager.h"

namespace game {

// A running level in English, and keys for its windows.
struct Menus : TestWorld {
    explicit Menus(int checkPoint = 100101) {
        StartAt(checkPoint);
        AwaitLevel();
        Util::GlobalData().SetShowLanguage(LanguageType::English);
    }
    void AwaitLevel() {
        RunUntil([] { return Util::GlobalData().HasInGame && !Util::GlobalData().ShowingMask; });
        Step(25);
    }
    void Tap(Key key, int framesAfter = 30) {
        input::Feed(KeyInput{key, true});
        Step();
        input::Feed(KeyInput{key, false});
        Step(framesAfter);
    }
    // isTrue is asked once more after the loop, so it has to bear another call after it has held.
    bool Within(int seconds, const std::function<bool()>& isTrue) {
        for (int frame = 0; frame < 50 * seconds && !isTrue(); ++frame) Step();
        return isTrue();
    }
    static std::string Top() {
        const Ref<UIBase> top = UIManager::Instance().GetTopUI();
        return top ? top->Object().Name() : "";
    }
};

} // namespace game
