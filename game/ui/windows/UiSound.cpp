/*
 * Plays interface sounds from the root's object; while there is no root, the sound is dropped.
 */
#include "game/ui/windows/UiSound.h"

#include "game/frame/audio/AudioTool.h"
#include "game/ui/windows/UIManager.h"

namespace game {

void PlayUiSound(Util::UiAudioType sound) {
    if (UIManager::UIRoot) Util::AudioTool::Instance().PostSound(UIManager::UIRoot->Object(), sound);
}

} // namespace game
