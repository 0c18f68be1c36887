/*
 * Checks that texts, fonts and pictures follow the language. Speak changes the language in
 * GlobalData and sends a message, on which the components in the "localized" world renew what
 * their TextMesh, UiImage or SpriteRenderer shows. The cases speak before their first step; after
 * that step a change can be read at once, without another frame.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "game/frame/GlobalData.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/texts/LocalizationGlyph.h"
#include "game/frame/texts/LocalizationImage.h"
#include "game/frame/texts/LocalizationSprite.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/frame/texts/LocalizedTexts.h"

namespace game {

using namespace Util;

// The language is set before the message goes out, because the message itself does not say which
// one it is.
static void Speak(LanguageType language) {
    GlobalData().SetShowLanguage(language);
    Messages::Send("MSG_LANGUAGE_CHANGE");
}

TEST_CASE("a language brings its script, its texts and its fonts") {
    TestWorld world("localized");
    const auto& fonts = GlobalConfig::Load()->LO_CONFIG;
    TextMesh& text = world.Find<TextMesh>("Text");
    struct Case {
        LanguageType language;
        LanGenre genre;
        const char* yes;
        Ref<Font> font;
    };
    // English and Turkish share script and font, so between these two just the text differs.
    for (const auto& [language, genre, yes, font] :
         {Case{LanguageType::English, LanGenre::Latin, "Yes", fonts.LatinFont},
          Case{LanguageType::Turkish, LanGenre::Latin, "Evet", fonts.LatinFont},
          Case{LanguageType::Korean, LanGenre::Orient, "예", fonts.OrientFont},
          Case{LanguageType::Russian, LanGenre::Cyrillic, "Да", fonts.CyrillicFont}}) {
        CAPTURE(yes);
        Speak(language);
        world.Step();
        CHECK(GlobalData().CurLanGenre == genre);
        CHECK(text.Text() == yes);
        CHECK(text.GetFont() == font);
        CHECK(ExtendTool::GetFont(language) == font);
    }
}

TEST_CASE("a text can be followed by something, and a missing one keeps its size") {
    TestWorld world("localized");
    Speak(LanguageType::English);
    world.Step();
    LocalizationText& shown = world.Find<LocalizationText>("Text");
    TextMesh& text = world.Find<TextMesh>("Text");

    // The addition is kept apart from the content: GetContent leaves it out, and it still follows
    // when the next SetData names another text.
    shown.SetData(10102, " (2)");
    CHECK(text.Text() == "No (2)");
    CHECK(shown.GetContent() == "No");
    const float size = text.Size();
    shown.SetData(1);
    CHECK(text.Text() == "-1 (2)");
    CHECK(text.Size() == size);
    CHECK(text.LineSpacing() > 0);

    // A new death does not renew the text by itself. It goes on showing 0 until the language
    // message makes it read the count again.
    Statistics::StatisticsManager::Instance().AddDieNum();
    CHECK(world.Find<TextMesh>("Deaths").Text() == "Yes0");
    Speak(LanguageType::German);
    CHECK(world.Find<TextMesh>("Deaths").Text() == "Ja1");

    // Additions are dealt out by position: the first label gets the "!", and the second, for which
    // there is none, shows the bare text.
    ExtendTool::SetText(world.Find<Toggle>("Toggle"), 10101, {"!"});
    CHECK(world.Find<TextMesh>("First").Text() == "Ja!");
    CHECK(world.Find<TextMesh>("Second").Text() == "Ja");
}

TEST_CASE("a text is typed once, in half a second") {
    TestWorld world("localized");
    Speak(LanguageType::English);
    world.Step();
    TextMesh& text = world.Find<TextMesh>("Typed"); // "Continue"
    CHECK(text.VisibleCharacters() == 0);
    // A frame lasts 0.02 s, so 13 of them make 0.26 s of the half second, and 8 letters * 0.52
    // gives 4 whole ones.
    world.Step(10 + 13); // 0.2 s, and a little more than half of the rest
    CHECK(text.VisibleCharacters() == 4);
    world.Step(13);
    CHECK(text.VisibleCharacters() == -1);
    // Another language puts in a new text but does not start the typing again.
    Speak(LanguageType::French);
    CHECK(text.VisibleCharacters() < 0); // all
}

TEST_CASE("texts of a series come one after the other") {
    TestWorld world("localized");
    Speak(LanguageType::English);
    const TextMesh& text = world.Find<TextMesh>("Series");
    std::vector<std::string> shown;
    for (int frame = 0; frame < 15; ++frame) {
        world.Step();
        // A text is noted when it differs from the last one, so the list holds the order and not
        // how long each stayed. A series that began again within these frames would add a fourth
        // entry.
        if (shown.empty() || shown.back() != text.Text()) shown.push_back(text.Text());
    }
    CHECK(shown == std::vector<std::string>{"Continue", "Yes", "No"});
}

TEST_CASE("pictures follow the language, and stay when it has none") {
    TestWorld world("localized");
    UiImage& image = world.Find<UiImage>("Sign");
    SpriteRenderer& sprite = world.Find<SpriteRenderer>("Poster");
    // Works for both kinds of picture, and gives an empty name as long as none is set.
    const auto nameOf = [](const auto& shown) { return shown.GetSprite() ? shown.GetSprite()->Path() : ""; };

    Speak(LanguageType::French);
    world.Step();
    CHECK(nameOf(image) == "Sprites/Localization/UI/Sign/en");
    CHECK(nameOf(sprite) == "Sprites/Localization/SP/en/Sprite_en#7");
    Speak(LanguageType::ChineseTraditional);
    CHECK(nameOf(image) == "Sprites/Localization/UI/Sign/cn");
    CHECK(image.GetTransform().LocalScale().x == 3); // 2, and half as much for Chinese
    // Japanese leaves the last picture, cn, in place, but the scale returns to 2. Picture and size
    // are thus settled separately.
    Speak(LanguageType::Japanese);
    CHECK(nameOf(image) == "Sprites/Localization/UI/Sign/cn");
    CHECK(image.GetTransform().LocalScale().x == 2);
}

} // namespace game
