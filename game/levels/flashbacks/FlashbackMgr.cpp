/*
 * Runs a flashback from its first white flash to the return of play. Show hides the game's
 * interface and flashes; at full white ShowPanel creates the panel, which calls Flash again when
 * its pictures are over, and that white calls EndShow. m_IsRunning spans the whole run, while
 * Showing covers only the time that the panel exists. Abort can cut in at any point of it.
 */
#include "game/levels/flashbacks/FlashbackMgr.h"

#include "engine/picture/Camera.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/levels/flashbacks/FlashbackPanel.h"
#include "game/skills/SkillManager.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::AudioTool;
using Util::ObjectAudioType;

constexpr float kHudDelay = 0.5f; // s

TREE_TASK_FIELDS(FlashbackAction) { FIELD(id, "id"); }

Ref<Camera> FlashbackMgr::GetCam() const { return Panel ? Panel->cam : nullptr; }

void FlashbackMgr::Show(int id) {
    // The flashing test comes first, so a refused call during a flash leaves m_IsRunning
    // untouched.
    if (IsFlashing() || std::exchange(m_IsRunning, true)) return;
    ID = id;
    // An arm at work would slow the pictures down, or pull him elsewhere unseen.
    if (const Ref<CharacterController> player = Player(); player && player->m_skill)
        player->m_skill->PutArmsAway();
    AudioTool::Instance().PostSound(AudioTool::Root(), ObjectAudioType::flashbackPre);
    UIManager::Instance().ShowGameUI(false);
    UIManager::Instance().LockGameUI(true); // the end of a pause would show it
    AudioTool::Instance().PostEventByName(AudioTool::Root(), "Pause_Flashback");
    Flash(LerpTime, [this] { ShowPanel(); });
}

// A flash counts from here until its fade back has ended. It is a counter because a new flash may
// begin before the last one has faded.
void FlashbackMgr::Flash(float seconds, Callback<void()> atWhite) {
    ++m_Flashes;
    AudioTool::Instance().PostSound(AudioTool::Root(), ObjectAudioType::flashbackInOut);
    GameCameraManager::Instance().WhiteScreen(true, seconds, [this, atWhite] {
        GameCameraManager::Instance().WhiteScreen(false, LerpTime, [this] { --m_Flashes; });
        // After an Abort the screen still clears, but the callback is dropped, so no panel appears
        // or is removed twice.
        if (m_IsRunning) atWhite();
    });
}

void FlashbackMgr::ShowPanel() {
    GameCameraManager::Instance().SwitchVolumeActive(false);
    Panel = Instantiate(*Resources::Load<Template>("UI/FlashbackPanel")).Get<FlashbackPanel>();
    Panel->Show(ID, [this] { EndShow(); });
    Showing = true;
}

void FlashbackMgr::RemovePanel() {
    Showing = m_IsRunning = false;
    UIManager::Instance().LockGameUI(false);
    // The panel may not exist yet if the abort came during the first flash. Emptying the reference
    // first makes GetCam return nothing from then on.
    if (Panel) Destroy(std::exchange(Panel, nullptr)->Object());
    GameCameraManager::Instance().SwitchVolumeActive(true);
}

void FlashbackMgr::EndShow() {
    RemovePanel();
    Timer::Instance().Add(kHudDelay, [] { UIManager::Instance().ShowGameUI(true); });
}

// Does not bring the interface back, unlike EndShow. The sounds are ended here because the panel
// no longer gets to its own EndEffect.
void FlashbackMgr::Abort() {
    if (!m_IsRunning) return;
    RemovePanel();
    FlashbackPanel::EndSounds();
}

} // namespace game
