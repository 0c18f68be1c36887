/*
 * Measures laid out text by its lines, characters and size, and checks that letters have glyphs
 * and stay visible when painted. Widths are multiples of a measured word or letter where they can
 * be, so that the cases don't hang on the exact shapes of the font. One test paints to the screen
 * and reads its pixels; the others need only the layout or the text component.
 */
#include "engine/picture/text/TextLayout.h"

#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/loop/TestWorld.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/Image.h"
#include "engine/picture/text/Font.h"
#include "engine/picture/text/TextMesh.h"

using namespace engine;

TEST_CASE("texts break where they may") {
    TestWorld world;
    TextStyle style;
    style.size = 20;
    const float word = TextLayout("Words", style).Size().x;
    CHECK(word > 30);

    struct Case {
        const char* text;
        float width;
        int lines, characters;
    };
    // A width of 0 sets no limit. Characters include blanks and line ends, also where a line
    // breaks, but not tags: "Words\n\nWords" has 5 + 2 + 5 = 12, and the coloured "Red big" has 7.
    const Case cases[] = {
        {"", 0, 0, 0},
        {"Words and Words", 0, 1, 15},
        {"Words Words Words", word * 1.5f, 3, 17},
        {"Words\n\nWords", 0, 3, 12},
        {"WordsWordsWords", word * 1.2f, 3, 15}, // a long word is cut
        {"小机器人走过房间", 20 * 4.1f, 2, 8},   // no blanks needed
        {"<color=#ff0000>Red</color> <size=40>big</size>", 0, 1, 7},
        {"a < b <c>", 0, 1, 9}, // no tags
    };
    for (const Case& c : cases) {
        CAPTURE(c.text);
        style.width = c.width;
        const TextLayout layout(c.text, style);
        CHECK(layout.LineCount() == c.lines);
        CHECK(layout.CharacterCount() == c.characters);
        if (c.width > 0) CHECK(layout.Size().x <= c.width);
    }
    // The last case left the width at 0, so this letter is measured without a limit.
    const float letter = TextLayout("机", style).Size().x;
    style.width = letter * 3.1f;
    // Three letters would fit, but the fourth sign may not begin a line. The third has to go down
    // with it, which gives two lines of two letters, less than 2.5 wide; a plain break would leave
    // three in the first.
    for (const char* text : {"小机器。", "ランプー", "ランプょ"}) { // the last begins no line
        CAPTURE(text);
        const TextLayout layout(text, style);
        CHECK(layout.LineCount() == 2);
        CHECK(layout.Size().x < letter * 2.5f);
    }
}

TEST_CASE("every language's letters have a glyph") {
    TestWorld world;
    // The loop also meets the zero that ends the literal, which is no letter.
    for (char32_t letter : U"éßŁğИя漢汉あ한")
        if (letter) CHECK(Font::Default()->HasGlyph(letter));
}

TEST_CASE("a small letter's thin stroke is seen wherever it stands") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    constexpr int kPlaces = 16, kRoom = 12, kHeight = 40;
    Application::SetSize(kPlaces * kRoom, kHeight, false);
    TextStyle style;
    style.size = 9;
    style.colour = Colour::White;
    const TextLayout stroke("l", style);
    picture::SetCanvasPainter([&](const Camera* shown, Painter& painter) {
        // The painter is also handed cameras; the strokes are painted only in the call that has
        // none.
        for (int i = 0; i < kPlaces && !shown; ++i) {
            // Each place shifts the stroke by another sixteenth of a pixel: the ninth begins at
            // 96.5. So the stroke is tried at every such offset to the pixel grid.
            const float x = float(i * kRoom) + float(i) / kPlaces;
            stroke.Paint(painter, Matrix4::Trs({x, kHeight - 10, 0}, {}, {1, 1, 1}));
        }
    });
    world.Step();
    const Image screen = Screen::Picture();
    for (int i = 0; i < kPlaces; ++i) {
        float brightest = 0;
        for (int x = 0; x < kRoom; ++x)
            for (int y = 0; y < kHeight; ++y) brightest = std::max(brightest, screen.Get(i * kRoom + x, y).r);
        CHECK(brightest > 0.2f);
    }
}

TEST_CASE("a text knows its characters and size at once") {
    TestWorld world;
    TextMesh& text = SceneObject::Create("Text").Add<TextMesh>();
    text.SetText("<size=50>Two</size>\nlines");
    // No step has run since the text was set, so the count and the bounds must be worked out when
    // asked for.
    CHECK(text.CharacterCount() == 9);
    const float height = text.WorldBounds().Size().y;
    CHECK(height > 0.5f);
    text.SetLineSpacing(2);
    CHECK(text.WorldBounds().Size().y > height);
    text.SetSize(0);
    // Size 0 leaves no height, even for the word whose tag asks for 50.
    CHECK(text.WorldBounds().Size().y == 0);
}
