/*
 * Runs handles with two positions, from the grip to the message at the far end. Flip changes
 * isSwitch at once and sets isMove, m_Travel carries the handle there, and Arrive tells the
 * targets. Over ends a use: it frees the hands and bars the console for a rest. The bar calls Over
 * on each arrival, while the slider stays in his hands and can be flipped back. OnLateFrame keeps
 * the hands on the handle while m_Travel plays.
 */
#include "game/interactives/consoles/SwitchConsoles.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kFlipPause = 1; // s from an arrival to the next flip
constexpr float kSwitchHandSpeed = 6;
constexpr float kBarRestTime = 0.3f, kBarFlipPush = 0.1f;
constexpr float kBarSettleRate = 16, kBarSettlePrecision = 1;
constexpr float kSliderTime = 0.2f, kSliderRestTime = 1, kSliderShortRestTime = 0.2f; // s

COMPONENT_FIELDS(SwitchConsole) {
    FIELD(isActivate, "isActivate");
    FIELD(isSwitch, "isSwitch");
    FIELD(isOnce, "isOnce");
    FIELD(send, "send");
    FIELD(light_A, "light_A");
    FIELD(light_B, "light_B");
}

void SwitchConsole::GetModule() {
    // ResetState returns to these two, so they have to be saved before anything changes them.
    baseisActivate = isActivate;
    baseisSwitch = isSwitch;
}

void SwitchConsole::ResetState() {
    HandleConsole::ResetState();
    m_Travel.Kill();
    isOver = isMove = false;
    isActivate = baseisActivate;
    isSwitch = baseisSwitch;
    SetLiht();
}

// After the handle has moved in this frame, so that his hands do not lag behind it.
void SwitchConsole::OnLateFrame() {
    if (isIkSwitch && m_User && m_Travel.IsPlaying()) IKSync();
}

void SwitchConsole::IkSwitch(bool on) {
    isIkSwitch = on;
    if (on) return m_User.Lock(kHeld);
    m_User.Unlock(kHeld);
    m_User.Relax();
}

void SwitchConsole::HoldHandle(Vector3 lookedAt) const {
    const float lean = m_Handle->Position().x - m_Axis->Position().x;
    lookedAt.y += isRPos ? lean : -lean;
    m_User.Face(!isRPos);
    m_User.LookAt(lookedAt, 1);
    m_User.Reach(m_Handle->Position(), kSwitchHandSpeed);
}

void SwitchConsole::Flip() {
    isMove = true;
    // The position changes before the handle moves, because Rotation and Slide take their goal
    // from it.
    isSwitch = !isSwitch;
}

void SwitchConsole::Arrive() {
    // isMove outlasts the arrival by this pause, so a stick that is still pushed can't flip the
    // handle straight back.
    Later(kFlipPause, [this] { isMove = false; });
    if (isOnce) isOver = true;
    SetLiht();
    send.Send_ACTIVATE(isSwitch);
}

void SwitchConsole::Over(float restTime) {
    isActivateClick = isActivate = false;
    IkSwitch(false);
    SetLiht();
    // The timer of an earlier use would otherwise end this rest too soon.
    if (NoInteractTp) Timer::Instance().Remove(NoInteractTp);
    NoInteractTp = Later(restTime, [this] {
        // Read when the rest ends, not when he lets go. One that works once stays barred if it is
        // on by then, and can be chosen again if it is off.
        isActivate = !(isSwitch && isOnce);
        SetLiht();
    });
}

// The bar

COMPONENT_FIELDS(BarConsoleIndicator) {
    FIELD(EventActivate, "EventActivate");
    FIELD(ResetOnInactiviate, "ResetOnInactiviate");
    FIELD(dontSendMsgReset, "dontSendMsgReset");
    FIELD(affectedByWind, "affectedByWind");
    FIELD(isFollow, "isFollow");
    FIELD(isMecha, "isMecha");
    FIELD(rotateDuration, "rotateDuration");
    FIELD(StrAngle, "StrAngle");
    FIELD(EndAngle, "EndAngle");
    FIELD(RestBarSwitch, "RestBarSwitch");
    CALL(BrOnClick);
}

void BarConsoleIndicator::InitModule(CharacterController& character) {
    isActivateEvent = true;
    SwitchConsole::InitModule(character);
}

void BarConsoleIndicator::GetModule() {
    SwitchConsole::GetModule();
    baseEventActivate = EventActivate;
    Settle();
}

bool BarConsoleIndicator::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) {
    const bool isMech = asker && asker->Character().m_Type == CharacterType::Mecha;
    // An empty asker counts as not being the mech.
    return isActivate && EventActivate && (isMecha || !isMech);
}

void BarConsoleIndicator::OnEventActivate(bool isACTIVATE) {
    EventActivate = isACTIVATE;
    SetLiht();
    if (!isACTIVATE && ResetOnInactiviate) ResetState();
}

void BarConsoleIndicator::ResetState() {
    // This goes before the base's ResetState, which sets the lamp, and the lamp depends on
    // EventActivate.
    EventActivate = baseEventActivate;
    SwitchConsole::ResetState();
    // A settling still under way would go on turning the axis after it has been set.
    m_Settling.Cancel();
    m_Axis->SetRotation(Rotation());
    if (!dontSendMsgReset) send.Send_ACTIVATE(isSwitch);
}

bool BarConsoleIndicator::StandsRight(const CharacterController& character) const {
    return isFollow ? isSwitch : SwitchConsole::StandsRight(character);
}

void BarConsoleIndicator::TakeHold() {
    m_User.Show(AnimaStateId::Idel_Rs);
    m_User.Stop();
    m_User.PutAt(StandPoint());
    if (!affectedByWind) m_User.Shelter();
    // Measured once he has been put at his place. IKSync keeps this distance while the bar swings.
    zephOffect = m_Handle->Position().x - m_User->Position().x;
    m_User.Lock(Locked::Jump);
    // During a swing the tween turns the axis, and settling would turn it as well.
    if (!m_Travel.IsPlaying()) Settle();
}

void BarConsoleIndicator::LetGo() {
    // IKSync may have moved him along with the grip, so his motor is set to where he is now.
    m_User.Teleport(m_User->Position());
    IkSwitch(false);
}

void BarConsoleIndicator::SetUserActionInfo(const CharacterActionInfo& info) {
    if (!m_User) return;
    if (MayRelease() && (m_User.HasLetGoOfButton() || info.up || info.down || info.jumpAction))
        return Over(kBarRestTime);
    if (!MayFlip()) return;
    IkSwitch(true);
    IKSync();
    // A bar that is on wants a push up, one that is off a push down, as SteeredBy tells. A push of
    // 0.1 or less does nothing.
    if (isSwitch ? info.AxisMove.y > kBarFlipPush : info.AxisMove.y < -kBarFlipPush) Swing();
}

void BarConsoleIndicator::IKSync() {
    if (!isFollow) return HoldHandle(m_Axis->Position());
    Vector3 place = m_User->Position();
    m_User.Reach(m_Handle->Position(), kSwitchHandSpeed);
    m_User.Face(place.x <= GetTransform().Position().x);
    // With the grip at 5 and an offset of 0.4 he is put at 4.6. Only x follows; his height stays.
    place.x = m_Handle->Position().x - zephOffect;
    m_User.PutAt(place);
}

void BarConsoleIndicator::Swing() {
    // Rotation below has to see the new position, or the bar would swing to where it already is.
    Flip();
    m_Settling.Cancel();
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::stickConsole);
    const auto arrive = [this] {
        // The targets hear first, then the partners. Over comes last and lets go of him.
        Arrive();
        InformRestBarSwitch();
        Over(kBarRestTime);
    };
    m_Travel = Tween::Rotate(*m_Axis, Rotation(), rotateDuration).OnEnd({*this, arrive});
}

void BarConsoleIndicator::BrOnClick() {
    isSwitch = !isSwitch;
    Settle();
    send.Send_ACTIVATE(isSwitch);
    InformRestBarSwitch();
}

void BarConsoleIndicator::InformRestBarSwitch() {
    for (const Ref<BarConsoleIndicator>& partner : RestBarSwitch)
        if (partner) partner->OnInformRestBarSwitch(isSwitch);
}

void BarConsoleIndicator::OnInformRestBarSwitch(bool isOn) {
    // A bar that works once counts as unused again after a partner's message, and when the partner
    // went off it can be chosen again too.
    if (std::exchange(isOver, false) && !isOn) isActivate = true;
    // The position is taken over without a message to targets or partners, so bars that name each
    // other don't call back and forth.
    isSwitch = isOn;
    Settle();
}

Quaternion BarConsoleIndicator::Rotation() const {
    return Quaternion::AngleAxis(isSwitch ? EndAngle : StrAngle, Vector3::Forward);
}

void BarConsoleIndicator::Settle() {
    m_Settling.Cancel();
    m_Settling =
        Util::ExtendTool::SmoothRotate(*m_Axis, Rotation(), kBarSettleRate, {}, kBarSettlePrecision, false);
    SetLiht();
}

// The slider

COMPONENT_FIELDS(VerticalConsolIndicator) { FIELD(dis, "dis"); }

void VerticalConsolIndicator::GetModule() {
    // The base saves the starting values first, since ResetState reads them back.
    SwitchConsole::GetModule();
    ResetState();
}

void VerticalConsolIndicator::ResetState() {
    SwitchConsole::ResetState();
    // The base has restored isSwitch by now, which decides the end to slide to.
    Slide();
}

void VerticalConsolIndicator::RestoreToSavedStatus(int) {
    CancelLater();
    // A slider that works once comes back used and can't be chosen; any other can be flipped
    // again.
    isActivate = !isOnce;
    isSwitch = true;
    if (isOnce) isOver = true;
    SetLiht();
    Slide();
    // The targets hear it at once and don't wait for the slide to end.
    send.Send_ACTIVATE(true);
}

void VerticalConsolIndicator::TakeHold() {
    m_User.Show(AnimaStateId::Idel_Rs);
    m_User.Stop();
    m_User.Teleport(StandPoint());
    IkSwitch(true);
    IKSync();
    Later(0.1f, [this] { // by then he stands there and has turned
        // He may have let go within that time.
        if (isIkSwitch && m_User) IKSync();
    });
}

void VerticalConsolIndicator::LetGo() {
    IkSwitch(false);
    m_User.Teleport(StandPoint());
}

void VerticalConsolIndicator::SetUserActionInfo(const CharacterActionInfo& info) {
    if (!m_User) return;
    const bool walksOff = info.left || info.right;
    // Walking off gives the short rest of 0.2 s, but a slider that was just flipped rests for 1 s
    // in any case.
    if (MayRelease() && (!m_User.HoldsButton() || info.jumpAction || walksOff))
        return Over(walksOff && !IsFlipping() ? kSliderShortRestTime : kSliderRestTime);
    if (!MayFlip() || !(isSwitch ? info.up : info.down)) return;
    Flip();
    DelayRelease();
    const auto arrive = [this] {
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::elevatorStick);
        Arrive();
    };
    Slide().OnEnd({*this, arrive});
}

void VerticalConsolIndicator::IKSync() { HoldHandle(m_Handle->Position()); }

Tween VerticalConsolIndicator::Slide() {
    m_Travel.Kill();
    // On is the lower end: with a dis of 0.28 it goes from 0.28 to -0.28. The tween is handed back
    // so that a flip can add its arrival, which a reset or a restore leaves out.
    return m_Travel = Tween::MoveLocal(*m_Axis, {0, isSwitch ? -dis : dis, 0}, kSliderTime);
}

} // namespace game
