/*
 * Turns the flags of a script action into calls on the interface, the level and the global data.
 * They are tested one after another in a single pass when the action is entered, so one action can
 * combine several. The action is over in that same call, whatever it has set going.
 */
#include "engine/script/ActionFields.h"
#include "engine/script/ScriptAction.h"
#include "game/frame/GlobalData.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/windows/UIManager.h"

namespace game {
namespace {

// Lets a room's script drive the interface: does all that its flags ask, in their order.
class UiCommonAction final : public ScriptAction {
    SCRIPT_ACTION(UiCommonAction, ScriptAction)
public:
    void OnEnter() override {
        UIManager& ui = UIManager::Instance();
        if (ShowMask) ui.ShowMask(true);
        // The flags of a pair do not exclude each other: with both set, both calls are made and
        // the hiding one comes last.
        if (HideMask) ui.ShowMask(false);
        if (LockGameUI) ui.LockGameUI(true);
        if (UnlockGameUI) ui.LockGameUI(false);
        if (ShowGameUI) ui.ShowGameUI(true);
        if (HideGameUI) ui.ShowGameUI(false);
        if (ShowTouchUI) ui.ShowTouchUI(true);
        if (HideTouchUI) ui.ShowTouchUI(false);
        if (EndScene) LevelManager::Instance().QuitLevel(false);
        if (MenuScene) LevelManager::Instance().QuitLevel(true);
        if (IsEnd) Util::GlobalData().IsEndGame = true;
        // ShowMask was given no callback, so the script goes on without waiting for the fade to
        // end.
        Finish();
    }

private:
    // These share their names with methods of UIManager, which is why the calls above go through
    // "ui".
    bool ShowMask = false, HideMask = false;
    bool LockGameUI = false, UnlockGameUI = false, ShowGameUI = false, HideGameUI = false;
    bool ShowTouchUI = false, HideTouchUI = false;
    bool EndScene = false, MenuScene = false; // the level is left for it
    bool IsEnd = false;                       // the game can no longer be paused
};
SCRIPT_ACTION_FIELDS(UiCommonAction) {
    FIELD(ShowMask, "ShowMask");
    FIELD(HideMask, "HideMask");
    FIELD(LockGameUI, "LockGameUI");
    FIELD(UnlockGameUI, "UnlockGameUI");
    FIELD(ShowGameUI, "ShowGameUI");
    FIELD(HideGameUI, "HideGameUI");
    FIELD(ShowTouchUI, "ShowTouchUI");
    FIELD(HideTouchUI, "HideTouchUI");
    FIELD(EndScene, "EndScene");
    FIELD(MenuScene, "MenuScene");
    FIELD(IsEnd, "IsEnd");
}

} // namespace
} // namespace game
