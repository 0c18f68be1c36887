/*
 * Shows a text by id, or a given string, in the font of the current language. For an id, SetData
 * leads through the base class to LocalizeProcess, which sets text, size and font and may then
 * start typing. Typing is a routine that raises the number of visible characters, so a new text
 * first stops it and makes all characters visible again.
 */
#include "game/frame/texts/LocalizationGlyph.h"

#include <algorithm>

#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/texts/LocalizedTexts.h"

namespace game {

static constexpr int kAll = -1; // visible characters

COMPONENT_FIELDS(LocalizationGlyph) {
    FIELD(ShowTypingEffect, "ShowTypingEffect");
    FIELD(ForceLineHeight, "ForceLineHeight");
    FIELD(HighLight, "HighLight");
}

void LocalizationGlyph::OnStart() {
    Localization::OnStart();
    _showedTypingEffect = false;
}
// Typing ends with it, and would leave half a text.
void LocalizationGlyph::OnDisabled() {
    if (comp) comp->SetVisibleCharacters(kAll);
}

void LocalizationGlyph::SetData(int newId) {
    // Runs on a language change too, since LanguageChange calls SetData.
    _highLight = HighLight;
    Localization::SetData(newId);
}
void LocalizationGlyph::SetData(const std::string& txt) {
    if (!IsCompExist()) return;
    _typingCo.Stop();
    comp->SetText(txt);
    comp->SetVisibleCharacters(kAll);
    SetFont();
}

void LocalizationGlyph::LocalizeProcess() {
    _typingCo.Stop();
    comp->SetText(LocalizedText(id));
    comp->SetVisibleCharacters(kAll);
    SetLocalizedSize(*comp, id, _highLight);
    if (!ForceLineHeight) SetLocalizedSpacing(*comp, id);
    SetFont();
    if (ShowTypingEffect && !_showedTypingEffect && IsActive()) _typingCo = StartRoutine(TypingEffect());
}

Routine LocalizationGlyph::TypingEffect() {
    constexpr float kDelay = 0.2f, kTime = 0.5f; // s, whatever the text's length
    comp->SetVisibleCharacters(0);
    co_await Seconds(kDelay);
    const int count = comp->CharacterCount();
    const double start = Clock::GameTime();
    for (int shown = 0; shown < count;) {
        co_await NextFrame();
        // Follows elapsed time, not frames: of 40 characters 20 show after 0.25 s. A late frame at
        // 0.8 s would give 64, which min cuts to 40 and so ends the loop.
        shown = std::min(count, int(float(count) * float(Clock::GameTime() - start) / kTime));
        comp->SetVisibleCharacters(shown);
    }
    comp->SetVisibleCharacters(kAll);
    // Set only at the end, so typing that was cut short begins again with the next text by id.
    _showedTypingEffect = true;
}

void LocalizationGlyph::SetFont() {
    const auto& languages = Util::GlobalConfig::Load()->GetAllLanInfo();
    const auto language = languages.find(Util::GlobalData().ShowLanguage());
    // A language without an entry leaves the font as it is.
    if (language != languages.end()) SetFont(language->second.GlyphFont);
}
void LocalizationGlyph::SetFont(const Ref<Font>& font) {
    if (IsCompExist() && comp->GetFont() != font) comp->SetFont(font);
}
void LocalizationGlyph::SetFontSize(float size) {
    if (IsCompExist()) comp->SetSize(size);
}

} // namespace game
