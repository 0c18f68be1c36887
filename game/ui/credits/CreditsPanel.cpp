/*
 * Shows the credits as one long text that the second stick scrolls. SetContent loads the file,
 * font and size that fit the language; it runs at the first Init and again at each message that
 * the language has changed. Gaining the focus starts the text from the top.
 */
#include "game/ui/credits/CreditsPanel.h"

#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/resource/TextAsset.h"
#include "engine/type/Fields.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/texts/LocalizationGlyph.h"
#include "game/ui/credits/CreditsLanguage.h"
#include "game/ui/lists/Scrolling.h"

namespace game {

COMPONENT_FIELDS(CreditsPanel) {
    FIELD(cnFontSize, "cnFontSize");
    FIELD(enFontSize, "enFontSize");
    FIELD(ScrollSpd, "ScrollSpd");
    FIELD(JoyStickThreshold, "JoyStickThreshold");
    FIELD(Scroll, "Scroll");
    FIELD(Content, "Content");
}

void CreditsPanel::Init() {
    // The text is loaded once; later changes of language come by message.
    if (Inited) return;
    UIPanel::Init();
    SetContent();
}

void CreditsPanel::RegisterAllMessages() {
    Messages::Add("MSG_LANGUAGE_CHANGE", Bind<&CreditsPanel::SetContent>(*this));
}
void CreditsPanel::UnregisterAllMessages() {
    // Builds the same binding as at the registration, so that this listener is the one removed.
    Messages::Remove("MSG_LANGUAGE_CHANGE", Bind<&CreditsPanel::SetContent>(*this));
}

void CreditsPanel::SetContent() {
    const LanguageType language = CreditsLanguage();
    const std::string file = !ShowsChinese()                               ? "en"
                             : language == LanguageType::ChineseSimplified ? "cns"
                                                                           : "cnt";
    Content->SetData(Resources::Load<TextAsset>("GameDocs/Credits/" + file)->Text());
    // Uses the language of the credits, not the one of the game: where the text falls back to
    // English, the font does too.
    Content->SetFont(GameSystemManager::Instance().GetAllLanInfo().at(language).GlyphFont);
    Content->SetFontSize(ShowsChinese() ? cnFontSize : enFontSize);
    // A new text has another length, so the old position would point to an unrelated place.
    ScrollToTop(*Scroll);
}

void CreditsPanel::GainFocus() {
    UIPanel::GainFocus();
    ScrollToTop(*Scroll);
}

void CreditsPanel::UpdateBehavior() { ScrollByStick(*Scroll, SecondStickY(), JoyStickThreshold, ScrollSpd); }

} // namespace game
