/*
 * Replaces tags such as "<text=12>" in a string by the localized text with that number; a number
 * that can't be read counts as 0.
 */
#include "game/ui/credits/CreditsLanguage.h"

#include "engine/base/Text.h"
#include "game/frame/texts/LocalizedTexts.h"

namespace game {

std::string WithTexts(std::string words) {
    constexpr std::string_view kTag = "<text=";
    for (size_t at; (at = words.find(kTag)) != words.npos;) {
        const size_t end = words.find('>', at), id = at + kTag.size();
        // The search starts from the front again, so tags inside an inserted text are replaced
        // too.
        words.replace(at, end - at + 1, LocalizedText(ParseInt(words.substr(id, end - id)).value_or(0)));
    }
    return words;
}

} // namespace game
