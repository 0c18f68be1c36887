/*
 * Turns a hatch on its axle while its user holds up, and lets it fall shut if he stops too early.
 * SetUserActionInfo drives the use: Strain adds up the pull time until GiveWay sets IsOpen, starts
 * the swing and leads to the delayed EndImp. Letting go of the button before that ends in OnOver,
 * which drops the hatch and frees him. ShowClose and ShowOpen put it straight into either resting
 * state, after SetAtRest has stopped whatever was still under way.
 */
#include "game/interactives/consoles/CabinDoorInteract.h"

#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/ModelController.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kHatchRetryTime = 0.5f, kHatchSwingTime = 0.5f, kHatchSettleTime = 0.1f; // s
constexpr float kHatchLetGoTime = 0.45f, kHatchCloseDelay = 0.2f;
constexpr int kHatchSettleAngle = 10;

static Quaternion HatchAt(int degrees) { return Quaternion::AngleAxis(float(degrees), Vector3::Forward); }

COMPONENT_FIELDS(CabinDoorInteract) {
    FIELD(Axle, "Axle");
    FIELD(m_tagPos, "m_tagPos");
    FIELD(ikPoint, "ikPoint");
    FIELD(lid, "lid");
    FIELD(isFacingRight, "isFacingRight");
    FIELD(m_pullTime, "m_pullTime");
    FIELD(dizePullTime, "dizePullTime");
    FIELD(rotateSpeed, "rotateSpeed");
    FIELD(EndAngle, "EndAngle");
    CALL(ShowClose);
    CALL(ShowOpen);
}

void CabinDoorInteract::OnStart() { cd.Start(kHatchRetryTime); }

// The use

void CabinDoorInteract::TakeHold() {
    state = InteractiveObjState::InAction;
    m_User.Face(isFacingRight);
    m_User.Lock(Locked::Rotate | Locked::Move);
    m_User.Stop();
    m_User.Teleport(m_tagPos->Position());
    m_User.Show(AnimaStateId::CabinDoor);
    Util::AudioTool::Instance().PostSound(Object(), Util::CharacterAudioType::zephHatchCatch);
}

void CabinDoorInteract::SetUserActionInfo(const CharacterActionInfo& info) {
    if (!m_User) return;
    if (!info.Interact) {
        PlayHatchArriveSound();
        PlayHatchMoveSound(false);
        if (IsOpen) return;
        cd.Start(kHatchRetryTime);
        return OnOver();
    }
    if (IsOpen) return;
    if (m_User->m_Type != CharacterType::Mecha) m_User.Reach(ikPoint->Position());
    info.up ? Strain() : EaseOff();
}

void CabinDoorInteract::Strain() {
    const float dt = m_User->StepTime();
    PlayHatchMoveSound(true);
    curPullTime += dt;
    m_User.Show(AnimaStateId::CabinDoorPulling);
    ShowFace(ExpressionId::Hard);
    // Under strain the hatch moves only a little: at 5 degrees a second, the default 2 s raise it
    // by 10 degrees and 0.6 s by 3. GiveWay does the rest.
    Axle->Rotate({0, 0, rotateSpeed * dt});
    _isPullingUp = true;
    if (curPullTime >= PullTime()) GiveWay();
}

void CabinDoorInteract::EaseOff() {
    // It is heard landing here only if it was more than half way to giving way. This must be asked
    // before Drop sets the time to zero.
    if (curPullTime > PullTime() / 2) PlayHatchArriveSound();
    m_User.Show(AnimaStateId::CabinDoor);
    Drop();
}

void CabinDoorInteract::GiveWay() {
    IsOpen = true;
    const auto settle = [this] {
        PlayHatchArriveSound();
        m_Swing = Tween::RotateLocal(*Axle, HatchAt(EndAngle), kHatchSettleTime)
                      .OnEnd({*this, [this] { PlayHatchMoveSound(false); }});
    };
    // The swing stops 10 degrees short and then settles, whichever way it opens: 179 gives 169
    // first, and -90 gives -80.
    const int nearlyOpen = EndAngle > 0 ? EndAngle - kHatchSettleAngle : EndAngle + kHatchSettleAngle;
    m_Swing = Tween::RotateLocal(*Axle, HatchAt(nearlyOpen), kHatchSwingTime).OnEnd({*this, settle});
    OnActionOver();
}

void CabinDoorInteract::OnActionOver() {
    Util::AudioTool::Instance().PostSound(Object(), Util::CharacterAudioType::zephHatchCatch, false);
    curPullTime = 0;
    m_User.SetHands(false);
    ShowFace(ExpressionId::Idle);
    m_User.Show(AnimaStateId::CabinDoorEnd);
    Later(kHatchLetGoTime, [this] { EndImp(); });
}

void CabinDoorInteract::EndImp() {
    lid->SetEnabled(false);
    // TakeHold locked only Rotate and Move; Unlock gives back no more than was taken, so the wider
    // kHeld does no harm. If he has already left, nothing is unlocked.
    m_User.Unlock(kHeld);
    state = InteractiveObjState::Finished;
}

// Also when he dies or is pushed off in the middle of a pull.
void CabinDoorInteract::OnOver() {
    // Drop resets his face and so needs m_User; it must come before Leave. An open hatch keeps its
    // angle.
    if (!IsOpen) Drop();
    m_User.Leave();
    state = InteractiveObjState::Coerce;
}

void CabinDoorInteract::Drop() {
    curPullTime = 0;
    Axle->SetLocalRotation({});
    PlayHatchMoveSound(false);
    ShowFace(ExpressionId::Idle);
}

float CabinDoorInteract::PullTime() const {
    return m_User->m_Type == CharacterType::Zephrin ? m_pullTime : dizePullTime;
}

void CabinDoorInteract::ShowFace(ExpressionId expression) const {
    const Ref<ModelController> model = m_User->m_ModelController;
    if (model && model->expressionCtr) model->expressionCtr->SetExpression(expression);
}

// Checkpoints

void CabinDoorInteract::ShowClose() {
    SetAtRest(false);
    // Scheduled after SetAtRest, whose CancelLater would otherwise remove this call too.
    Later(kHatchCloseDelay, [this] { Axle->SetLocalRotation({}); });
}

void CabinDoorInteract::ShowOpen() {
    SetAtRest(true);
    Axle->SetLocalRotation(HatchAt(EndAngle));
}

void CabinDoorInteract::SetAtRest(bool isOpen) {
    CancelLater();
    // A swing still running would go on turning the axle away from the resting angle.
    m_Swing.Kill();
    PlayHatchMoveSound(false);
    _isPullingUp = false;
    curPullTime = 0;
    IsOpen = isOpen;
    lid->SetEnabled(!isOpen);
    state = isOpen ? InteractiveObjState::Finished : InteractiveObjState::Null;
}

// Sounds

void CabinDoorInteract::PlayHatchMoveSound(bool on) {
    // Strain asks for the sound in each step; the exchange lets only the first request and the
    // first stop through.
    if (std::exchange(_isPlayingMoveSound, on) != on)
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::hatchMove, on);
}

void CabinDoorInteract::PlayHatchArriveSound() {
    if (std::exchange(_isPullingUp, false))
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::hatchArrive);
}

} // namespace game
