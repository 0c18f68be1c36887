/*
 * Plays a queue of texts on one glyph. After the base's own start a routine waits ShowTime, puts
 * in the next id from RestID with a sound, and ends after the last one.
 */
#include "game/frame/texts/LocalizationGlyphOrder.h"

#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

COMPONENT_FIELDS(LocalizationGlyphOrder) {
    FIELD(RestID, "RestID");
    FIELD(ShowTime, "ShowTime");
}

void LocalizationGlyphOrder::OnStart() {
    LocalizationGlyph::OnStart();
    if (!RestID.empty()) StartRoutine(ShowInOrder());
}

Routine LocalizationGlyphOrder::ShowInOrder() {
    for (size_t index = 0; index < RestID.size(); ++index) {
        co_await Seconds(ShowTime);
        // Cleared before SetData, so that the next text may be typed as the first one was.
        _showedTypingEffect = false;
        ID = RestID[index];
        SetData(ID);
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::screenText);
    }
}

} // namespace game
