/*
 * Plays the logos as a chain of tweens and opens the start screen when the chain ends. Show picks
 * the logos by language and lists the steps; Change makes each fade, reading and writing the value
 * through LogoEntity.
 */
#include "game/frame/start/LogoInitializer.h"

#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/start/LogoEntity.h"
#include "game/ui/start/BeginUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

constexpr float kHoldTime = 0.5f;   // s between two changes
constexpr float kFirstExtra = 1.0f; // s more for the first logo to come

COMPONENT_FIELDS(LogoInitializer) {
    FIELD(ComLogo_en, "ComLogo_en");
    FIELD(ComLogo_cn, "ComLogo_cn");
    FIELD(SecondLogo, "SecondLogo");
    FIELD(ShowTime, "ShowTime");
}

Tween LogoInitializer::Change(const Ref<LogoEntity>& logo, float to, float seconds) const {
    // Both functions hold the reference by value, since they run after Change has returned.
    return Tween::Value(
        logo.As<Referable>(), [logo] { return logo->GetValue(); }, [logo](float v) { logo->SetValue(v); }, to,
        seconds);
}

void LogoInitializer::Show() {
    const LanguageType language = Util::GlobalData().ShowLanguage();
    const bool isChinese =
        language == LanguageType::ChineseSimplified || language == LanguageType::ChineseTraditional;
    const Ref<LogoEntity>& first = isChinese ? ComLogo_cn : ComLogo_en;

    // With a ShowTime of 1 the first logo takes 2 s to come, stays for 0.5 s and takes 1 s to go:
    // 3.5 s.
    std::vector<Tween> steps{Change(first, 0, ShowTime + kFirstExtra), Tween::Hold(kHoldTime),
                             Change(first, 1, ShowTime)};
    // Adds 0.5 + 1 + 0.5 + 1 s to that, so 6.5 s in all.
    if (isChinese)
        steps.insert(steps.end(), {Tween::Hold(kHoldTime), Change(SecondLogo, 0, ShowTime),
                                   Tween::Hold(kHoldTime), Change(SecondLogo, 1, ShowTime)});
    Tween::Sequence(steps).OnEnd([] { UIManager::Instance().LoadUI<BeginUI>(); });
}

} // namespace game
