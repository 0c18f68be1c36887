/*
 * Reads texts and their typography from the table of the current language and applies them. Cell
 * is the one way into that table; the functions above it turn its strings into text, size or
 * spacing. Fonts are chosen by the language's genre, and SetTexts spreads one id over the texts of
 * a control.
 */
#include "game/frame/texts/LocalizedTexts.h"

#include "engine/picture/text/TextMesh.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/GlobalData.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/texts/LocalizationText.h"

namespace game {

using namespace Util;

// Without a loaded table the answer is "-1", which callers get as a text and the size and spacing
// checks turn down as a number.
static std::string Cell(int id, std::string_view column) {
    const auto& reader = GlobalData().CurLanReader;
    return reader ? reader->getstringById(std::to_string(id), column) : "-1";
}

std::string LocalizedText(int id) { return Cell(id, NameOf(GlobalData().ShowLanguage())); }

void SetLocalizedSize(TextMesh& text, int id, bool highLight) {
    // A cell of "36" sets size 36; "-1" is not above 0, so the text keeps its size.
    const int size = MathTool::toInt(StringTool::toFloat(Cell(id, highLight ? "HFontSize" : "FontSize")));
    if (size > 0) text.SetSize(float(size));
}
void SetLocalizedSpacing(TextMesh& text, int id) {
    const float spacing = StringTool::toFloat(Cell(id, "LineSpacing"));
    if (spacing > 0) text.SetLineSpacing(spacing);
}

// Every genre but Cyrillic and Orient ends at the Latin font.
static Ref<Font> FontOf(LanGenre genre) {
    const LoConfig& fonts = GlobalConfig::Load()->LO_CONFIG;
    switch (genre) {
        case LanGenre::Cyrillic:
            return fonts.CyrillicFont;
        case LanGenre::Orient:
            return fonts.OrientFont;
        default:
            return fonts.LatinFont;
    }
}
Ref<Font> ExtendTool::GetFont() { return FontOf(GlobalData().CurLanGenre); }
Ref<Font> ExtendTool::GetFont(LanguageType t) { return FontOf(GenreOf(t)); }

static void SetTexts(const Component& control, int id, const std::vector<std::string>& extra) {
    const auto texts = control.GetAllBelow<LocalizationText>();
    // Texts beyond the end of the list get an empty addition, which also removes one left from an
    // earlier call. With three texts and one addition, the first shows it and the other two show
    // the plain text.
    for (size_t i = 0; i < texts.size(); ++i) texts[i]->SetData(id, i < extra.size() ? extra[i] : "");
}
void ExtendTool::SetText(Button& _btn, int _txtId) { SetTexts(_btn, _txtId, {}); }
void ExtendTool::SetText(Toggle& _btn, int _txtId, const std::vector<std::string>& _extra) {
    SetTexts(_btn, _txtId, _extra);
}

} // namespace game
