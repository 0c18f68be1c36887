#pragma once

#include <string>
#include <vector>

#include "engine/object/Ref.h"
#include "game/foundation/Names.h"

namespace engine {
class Button;
class Font;
class TextMesh;
class Toggle;
} // namespace engine

namespace game {

enum class LanguageType;

// The text with this id in the player's language; "-1" when there is none.
std::string LocalizedText(int id);
// Gives a text the size and the spacing that the tables have for this id; what they lack stays.
void SetLocalizedSize(TextMesh& text, int id, bool highLight);
void SetLocalizedSpacing(TextMesh& text, int id);

namespace Util::ExtendTool {

Ref<Font> GetFont(); // for the player's language
Ref<Font> GetFont(LanguageType t);

// All localized texts on and below the control show it.
void SetText(Button& _btn, int _txtId);
// Here the first one gets the first addition behind its text, and so on.
void SetText(Toggle& _btn, int _txtId, const std::vector<std::string>& _extra = {});

} // namespace Util::ExtendTool
} // namespace game
