/*
 * Plays an interface sound at the UI root, or nothing without a root.
 */
#include "game/ui/UiSound.h"

#include "game/frame/audio/AudioTool.h"
#include "game/ui/UIManager.h"

namespace game {

void PlayUiSound(Util::UiAudioType sound) {
    if (UIManager::UIRoot) Util::AudioTool::Instance().PostSound(UIManager::UIRoot->Object(), sound);
}

} // namespace game
