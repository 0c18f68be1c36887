/*
 * Small helpers that pass the puzzles' questions about sticks and pause, and their sounds, to the
 * shared managers.
 */
#include "game/puzzles/PuzzleTools.h"

#include "engine/input/Touches.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/audio/AudioTool.h"

namespace game::Puzzle {

Vector2 Stick(InputAxisType axis) {
    return Touches::All().empty() ? InputMgr::Instance().GetAxis(axis) : Vector2();
}

Vector2 RawStick(InputAxisType axis) {
    return Touches::All().empty() ? InputMgr::Instance().GetAxisRaw(axis) : Vector2();
}

bool IsPaused() { return GameSystemManager::Instance().IsPause; }

// isPlay = false is posted too; a block ends its sliding sound that way.
void PlaySound(const Component& where, PuzzleAudioType sound, bool isPlay) {
    Util::AudioTool::Instance().PostSound(where.Object(), sound, isPlay);
}

} // namespace game::Puzzle
