/*
 * Plays the opening notices as one sequence of tweens and then leads to the menu. Init hides the
 * groups and queues their fades; the end of that sequence starts a last fade, whose end calls
 * GoToMenuScene.
 */
#include "game/ui/start/BeginUI.h"

#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/windows/Fade.h"
#include "game/ui/windows/UIManager.h"

namespace game {

constexpr float kFadeTime = 1;

COMPONENT_FIELDS(BeginUI) {
    FIELD(Logos, "Logos");
    FIELD(Age, "Age");
    FIELD(Hardware, "Hardware");
}

void BeginUI::Init() {
    UIBase::Init();
    for (const Ref<UiGroup>& group : {Logos, Age, Hardware}) group->SetAlpha(0);

    std::vector<Tween> steps{Tween::Hold(1)};
    // The age notice adds 1 + 1 + 1 s, so the sequence takes 7 s with it and 4 s without.
    if (Util::GlobalData().ShowLanguage() == LanguageType::ChineseSimplified)
        steps.insert(steps.end(), {Fade(Age, 1, kFadeTime), Tween::Hold(1), Fade(Age, 0, kFadeTime)});
    steps.insert(steps.end(), {Fade(Hardware, 1, kFadeTime), Tween::Hold(0.5f), Fade(Logos, 1, kFadeTime),
                               Tween::Hold(0.5f)});
    Tween::Sequence(steps).OnEnd(
        {Ref<Referable>(*this), [this] {
             // Both fades run together; only one carries the callback, so the scene changes once.
             Fade(Logos, 0, kFadeTime);
             Fade(Hardware, 0, kFadeTime).OnEnd(Bind<&BeginUI::GoToMenuScene>(*this));
         }});
}

void BeginUI::GoToMenuScene() {
    Close(5);
    UIManager::Instance().ShowMask(true, [] { LevelManager::Instance().GoToMenuScene(); });
}

} // namespace game
