// How the ball catches the robot, carries him and lets him go.
#include "engine/run/Routine.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/enemies/BallAIController.h"
#include "game/ai/enemies/BallAIModelController.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/attacks/Captive.h"

namespace game {

void BallAIController::MoveArms(Routine motion) {
    m_Arms.Stop();
    m_Arms = StartRoutine(std::move(motion));
}

void BallAIController::ActiveArm() {
    if (!m_Caught && m_Arms.IsDone()) MoveArms(RaiseArms());
}

Routine BallAIController::RaiseArms() {
    PlayAnimation(AnimaStateId::ActiveArm);
    co_await Seconds(1.2f);
    PlayAnimation(AnimaStateId::ArmIdle);
}

// The catch

void BallAIController::CatchPlayer(Call callback) {
    needHover = false;
    _hoverBackTime = 0;
    LetGo();
    MoveArms(Catch(std::move(callback)));
}

Routine BallAIController::Catch(Call callback) {
    PlayAnimation(AnimaStateId::ActiveArm);
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballCatch);
    co_await Seconds(1);
    PlayAnimation(AnimaStateId::ArmCatch); // its clip calls OnCatch
    co_await Seconds(3);
    if (m_Caught) m_Caught->m_Animators()->SetAnimatorState(AnimaStateId::BeCatchedIdle);
    co_await Seconds(1);
    PlayAnimation(AnimaStateId::ArmPickIdle);
    m_Arms = {}; // the callback may drop him
    callback();
}

void BallAIController::OnCatch() {
    PlayAnimation(AnimaStateId::ArmPick);
    const Ref<ZephrinCharacterController> hero = Robot();
    if (!hero || hero->IsHelpless()) return;
    Captive::Wrest(*hero);
    m_Caught = hero;
    m_CaughtScale = hero->GetTransform().LocalScale();
    hero->m_StateManager->SwitchState(StateType::Catched); // any other would go on choosing his animation
    hero->Lock(Locked::Physics, true);
    hero->m_Animators()->SetAnimatorState(AnimaStateId::BeCatched);
    hero->m_CharacterGraphics()->enableRoll = true;
    hero->SetParent(_aiModel->hook->GetTransform());
}

// The drop

void BallAIController::DropPlayer() {
    Unhook();
    if (m_Caught) m_Caught->m_Animators()->SetAnimatorState(AnimaStateId::BeDropped);
    MoveArms(Drop());
}

Routine BallAIController::Drop() {
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballRelease);
    co_await Seconds(1);
    PlayAnimation(AnimaStateId::ArmPickEnd);
    co_await Seconds(2);
    m_Arms = {};
    LetGo(); // he gets up
}

// Once: who has been dropped may hold on to something else by now.
void BallAIController::Unhook() {
    if (!m_Caught || m_Caught->GetTransform().Parent() != _aiModel->hook->GetTransform()) return;
    CharacterController& hero = *m_Caught;
    if (const Ref<CharacterGraphics> graphics = hero.m_CharacterGraphics()) graphics->enableRoll = false;
    ZephAIBrain::DoLock(hero, false);
    hero.SetParent(nullptr);
    hero.GetTransform().SetLocalScale(m_CaughtScale);
    hero.m_Motor2D->Teleport(hero.Position());
    hero.m_Motor2D->ResetGroundedState(); // the ground that he was taken from may have moved on
    hero.m_Motor2D->ResetHighFalling();
}

// However the catch ends, he is his own again; one who has died meanwhile stays dead.
void BallAIController::LetGo() {
    m_Arms.Stop();
    if (m_Caught && !m_Caught->Object().IsDestroyed()) {
        Unhook();
        StateManager& states = *m_Caught->m_StateManager;
        const bool isSeized = bool(m_Caught->GetTransform().Parent()); // by another enemy
        if (states.IsIn(StateType::Catched) && !isSeized) states.SwitchState(StateType::Idle);
    }
    m_Caught = nullptr;
}

} // namespace game
