/*
 * Runs the sliding blocks as a puzzle: input goes to the hand while play is on, and the map's
 * onOver leads to FinishAction. OnPlay takes or returns HUD, robot and camera, and moves the door
 * with them. A solved board takes another way out, through a timer that ends in GiveBack.
 */
#include "game/puzzles/blocks/KlotskiController.h"

#include "engine/animation/Animator.h"
#include "engine/camera/Cinematic.h"
#include "engine/type/Fields.h"
#include "game/frame/store/SdkManager.h"
#include "game/interactives/areas/EventTriggers.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/blocks/KlotskiBox.h"
#include "game/puzzles/blocks/KlotskiMap.h"
#include "game/ui/hud/GameUI.h"

namespace game::Puzzle {

constexpr float kArrowDelay = 0.2f, kBlocksFinishTime = 9; // s
constexpr int kBlocksAchievement = 1008;

COMPONENT_FIELDS(KlotskiController) {
    PUZZLE_PLAY_FIELDS();
    FIELD(map, "map");
    FIELD(successFsmEvent, "successFsmEvent");
    FIELD(arrow, "arrow");
    FIELD(doorAnim, "doorAnim");
    FIELD(triggerSprite, "triggerSprite");
    CALL(ResetState);
}

void KlotskiController::OnStart() {
    Begin(*this, false);
    m_Hand.Begin(map);
    map->onOver.Add(Bind<&KlotskiController::FinishAction>(*this));
    arrow->SetActive(false);
}

void KlotskiController::OnFrame() {
    if (!TakesInput()) return;
    // Keys and stick rest during a drag, since they would move the same box.
    if (!m_Hand.IsDragging()) {
        if (m_Hand.SelectByButton()) PlaySound(*m_Hand.Box(), PuzzleAudioType::puzzle4Switch);
        m_Hand.Step(Stick(InputAxisType::Move));
    }
    m_Hand.Drag();
    QuitOnInteract();
}

void KlotskiController::OnPlay(bool isActive) {
    ShowHud(isActive);
    // The door moves only if a robot is held or has just been let go.
    if (HoldRobot(isActive)) ActiveAnim(isActive);
    if (!isActive) m_Hand.LetGo();
}

void KlotskiController::ActiveAnim(bool isActive) {
    doorAnim->Play(isActive ? "Klotski_OpenDoor" : "Klotski_CloseDoor");
    if (isActive) return m_Arrow.Start(kArrowDelay, {*this, [this] { arrow->SetActive(true); }});
    // Without this, quitting within 0.2 s would still bring up the arrow.
    m_Arrow.Cancel();
    arrow->SetActive(false);
}

void KlotskiController::FinishAction() {
    // The map may report the finish again, as boxes test it whenever their cells change.
    if (IsSolved()) return;
    Solve();
    FilmNextTarget();
    HideControls();
    SdkManager::Instance().UnlockAchievement(kBlocksAchievement);
    successFsmEvent.Send_Fsm();
    SpendConsole();
    if (triggerSprite) triggerSprite->SetActive(false);
    // Solve does not call OnPlay, so robot and camera stay held for these 9 s. A reset before that
    // cancels the call through GiveBack.
    m_Later.Start(kBlocksFinishTime, {*this, [this] { GiveBack(); }});
}

Ref<SceneObject> KlotskiController::Controls(GameUI& hud) const { return hud.nPuzzleUI; }

} // namespace game::Puzzle
