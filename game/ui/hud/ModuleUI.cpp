/*
 * Opens the windows about the robot's arms and ends the pause that belongs to them. DoInit records
 * in m_openFromUI who opened the window, and Uninit relies on it to choose between resuming play
 * and leaving the game held, so DoInit has to come first.
 */
#include "game/ui/hud/ModuleUI.h"

#include "engine/animation/Animator.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/GameSystemManager.h"
#include "game/ui/controls/CtrlUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

constexpr const char *kBothArms = "ModuleUI in - all", *kMagneticArm = "ModuleUI in - mag",
                     *kExchangeArm = "ModuleUI in - swap";

COMPONENT_FIELDS(ModuleUI) {
    FIELD(sel, "sel");
    FIELD(anim, "anim");
}
COMPONENT_FIELDS(ArmUI) {}
COMPONENT_FIELDS(MagUI) {}
COMPONENT_FIELDS(SwapUI) {}

// The device has locked the HUD.
static void ReturnToPlay() {
    UIManager::Instance().LockGameUI(false);
    GameSystemManager::Instance().PauseGame(false, true, true);
}

void ModuleUI::DoInit(bool openFromUI, bool isMag) {
    m_openFromUI = openFromUI;
    if (!openFromUI) {
        GameSystemManager::Instance().PauseGame(true, true, true);
        // The device shows just the arm it gives, and sel is not selected on this path.
        return anim->Play(isMag ? kMagneticArm : kExchangeArm);
    }
    Focus::Select(sel);
    const Ref<CharacterController> robot = Robot();
    // Without a robot, or without the exchange arm, the magnetic arm is shown alone.
    anim->Play(robot && robot->IsZephCom(SkillType::Exchange) ? kBothArms : kMagneticArm);
}

void ModuleUI::Uninit() {
    UIBase::Uninit();
    if (!m_openFromUI) ReturnToPlay();
}

void ArmUI::DoInit(bool openFromUI) {
    m_openFromUI = openFromUI;
    if (!openFromUI) GameSystemManager::Instance().PauseGame(true, true, false);
}

void ArmUI::Uninit() {
    UIBase::Uninit();
    // Opened from the settings, the window hands back to them and does not resume play.
    if (!m_openFromUI) return ReturnToPlay();
    if (const Ref<CtrlUI> settings = UIManager::Instance().GetUI<CtrlUI>()) settings->Show(true);
}

} // namespace game
