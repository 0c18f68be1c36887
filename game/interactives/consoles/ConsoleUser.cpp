/*
 * Moves, poses and locks a character for a console, and records what has to be given back. Lock
 * and Shelter note what they took; Leave undoes just that, relaxes hands and head, and empties the
 * record. The methods that move him or read his button need a character to be there, while Unlock,
 * Leave and those for his limbs also accept an empty record.
 */
#include "game/interactives/consoles/ConsoleUser.h"

#include "engine/run/Clock.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/ZephEnvEffect.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

static Ref<ZephEnvEffect> WindOn(const CharacterController& character) {
    if (!character.m_AbilityManager) return {};
    return character.m_AbilityManager->Find(AbilityType::EnviromentEffect).As<ZephEnvEffect>();
}

void ConsoleUser::Lock(Locked locks) {
    SetFlags(m_Locks, locks, true);
    m_Character->Lock(locks, true);
}

void ConsoleUser::Unlock(Locked locks) {
    // Only locks taken through this record are given back. With Rotate and Move held, a request
    // for Rotate, Move and Jump frees the first two and leaves a Jump lock set by others.
    const Locked taken = Locked(int(locks) & int(m_Locks));
    SetFlags(m_Locks, taken, false);
    if (m_Character && taken != Locked{}) m_Character->Lock(taken, false);
}

void ConsoleUser::Shelter() {
    const Ref<ZephEnvEffect> wind = WindOn(*m_Character);
    // A shelter he is already in belongs to something else. It is not noted, so Leave will not end
    // it.
    if (!wind || wind->IsInShelter()) return;
    wind->EnterShelter();
    m_IsSheltered = true;
}

void ConsoleUser::Leave() {
    if (m_Character) {
        Unlock(m_Locks);
        Relax();
        if (const Ref<ZephEnvEffect> wind = WindOn(*m_Character); wind && m_IsSheltered) wind->LeaveShelter();
    }
    *this = ConsoleUser();
}

// His body

void ConsoleUser::Stop() const { m_Character->m_Motor2D->ResetVelocity(); }
void ConsoleUser::Face(bool right) const { m_Character->m_Motor2D->Look(right); }
void ConsoleUser::Teleport(Vector3 place) const { m_Character->m_Motor2D->Teleport(place); }

void ConsoleUser::PutAt(Vector3 place) const {
    m_Character->GetTransform().SetPosition(place);
    Teleport(place);
}

void ConsoleUser::Glide(Vector3 place, float rate) const {
    // The share is taken of what is left of the way, so he slows down as he comes near: at a rate
    // of 5 and a step of 0.02 s, one unit shrinks to 0.9, then 0.81.
    PutAt(Lerp(m_Character->Position(), place, Clock::StepTime() * rate));
}

void ConsoleUser::Show(AnimaStateId animation) const {
    if (const Ref<SpriteAnimators> animators = m_Character->m_Animators())
        animators->SetAnimatorState(animation);
}

// His hands and his head

Ref<IKManager> ConsoleUser::Limbs() const {
    // Null for an empty record or a character without a model, so each caller tests the result.
    return m_Character && m_Character->m_ModelController ? m_Character->m_ModelController->m_ikMgr : nullptr;
}

void ConsoleUser::SetHands(bool on) const {
    const Ref<IKManager> limbs = Limbs();
    if (!limbs || !m_Character->m_Motor2D) return;
    for (const IKType hand : {IKType::Left, IKType::Right}) limbs->SetIkAct(hand, on);
}

void ConsoleUser::Reach(Vector3 place, float speed) const {
    // The hands have to be active for the target set below to show.
    SetHands(true);
    if (const Ref<IKManager> limbs = Limbs())
        for (const IKType hand : {IKType::Left, IKType::Right}) limbs->SetIkPos(hand, place, speed);
}

void ConsoleUser::LookAt(Vector3 place, float weight) const {
    if (const Ref<IKManager> limbs = Limbs()) limbs->HeadSee(place, true, weight);
}

void ConsoleUser::Relax() const {
    SetHands(false);
    if (const Ref<IKManager> limbs = Limbs()) limbs->HeadSee({}, false);
}

bool ConsoleUser::HasLetGoOfButton() const {
    return m_Character->m_Input->GetButtonUp(InputBtnType::Interact);
}
bool ConsoleUser::HoldsButton() const { return m_Character->m_Input->GetButton(InputBtnType::Interact); }

} // namespace game
