/*
 * Shows the exchange arm's aim and then plays the exchange itself. While he aims, SetPos moves the
 * markers and starts delayed updates of the line; stop() hides the aim and, with a target,
 * launches the ball. From there the sequence drives itself through timers: MoveOver, SucceedEff,
 * CloseAllEff. It reports back to the skill twice, when the ball arrives and when everything is
 * hidden again, and the skill waits for both reports. strPos1, the arm's place at the last marker
 * update, is where the ball and its lightning begin.
 */
#include "game/skills/effects/ExchangeEff.h"

#include "engine/animation/Animator.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/effects/colours/SetColorEffects.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/skills/effects/EffectLines.h"
#include "game/skills/exchange/ExchangeSkill.h"

namespace game {

constexpr float kAimGroupDelay = 0.1f, kArmMarkerDelay = 0.3f, kExchangeLineDelay = 0.3f; // real s
constexpr float kWhirlTime = 0.3f, kFlashTime = 0.05f;                                    // real s
constexpr float kBallFlightTime = 0.01f;                                                  // s
constexpr Vector3 kRobotsMiddle{0, 0.6f, 0};
// Indexed by the status as a number, so the order here must follow that of the enum, as in
// StatusColour().
constexpr const char* kMarkerStates[] = {"ExcArm_Eff", "ExcArm_Eff", "ExcArm_Eff_Fade",
                                         "ExcArm_Eff_Select"}; // by status

COMPONENT_FIELDS(ExchangeEff) {
    FIELD(Select, "Select");
    FIELD(Select_Ui, "Select_Ui");
    FIELD(Select_A, "Select_A");
    FIELD(Select_B, "Select_B");
    FIELD(Select_Lin, "Select_Lin");
    FIELD(Exchange, "Exchange");
    FIELD(Exchange_A, "Exchange_A");
    FIELD(Exchange_AOver, "Exchange_AOver");
    FIELD(Exchange_B, "Exchange_B");
    FIELD(Exchange_BOver, "Exchange_BOver");
    FIELD(Exchange_Move, "Exchange_Move");
    FIELD(Exchange_Move_Qiu, "Exchange_Move_Qiu");
    FIELD(Exchange_Move_Lin, "Exchange_Move_Lin");
}

void ExchangeEff::Init(Selects& selects) {
    SkillEff::Init(selects);
    skill = selects.GetSkill().As<ExchangeSkill>();
}

void ExchangeEff::OnStart() {
    if (Exchange)
        for (const Ref<Component>& part : std::vector<Ref<Component>>{Exchange_A, Exchange_AOver, Exchange_B,
                                                                      Exchange_BOver, Exchange_Move})
            Show(part, false);
    if (Select_Ui) Select_UiAnim = Select_Ui->Get<Animator>();
    // Begins as a child of this object; Launch() takes it out and CloseAllEff() puts it back.
    ExchangeEffhang = SceneObject::Create("ExchangeEffhang", &Object()).GetTransform();
}

void ExchangeEff::OnDestroyed() {
    if (ExchangeEffhang) Destroy(ExchangeEffhang->Object()); // in a sequence it is no child
}

// Aiming

void ExchangeEff::start(Selects& selects) {
    PlaceMarkers(selects.SelectsPos());
    // Also removes timers left from an earlier use, which would otherwise show the group or the
    // arm's marker too early in this one.
    HideAim();
    skill->ShowArm = false;
    Show(Select_A, false);
    Show(Select_B, false);
    Select_Lin->ResetTrail();
    stp = InRealTime(kAimGroupDelay, [this] {
        Show(Select, true);
        skill->ShowArm = true;
    });
    stp2 = InRealTime(kArmMarkerDelay, [this] {
        // Placed again because the arm may have moved in the 0.3 s since start().
        Place(Select_B, _selects->ArmPos());
        Show(Select_B, true);
    });
}

void ExchangeEff::SetPos(Selects& selects) {
    if (selects.Mode() == Selects::kFreeAim) SetPos1();
    if (selects.Mode() == Selects::kSnappingAim) SetPos2();
}

void ExchangeEff::SetPos1() {
    PlaceMarkers(_selects->SelectsPos());
    StartRoutine(SetLinePos());
    HighlightTarget();
    ShowStatus();
}

void ExchangeEff::SetPos2() {
    const Ref<Transform> choice = _selects->GetCurSelectTrans();
    PlaceMarkers(choice ? choice->Position() : _selects->SelectsPos());
    // An obstructed aim without a choice still shows its marker, at the raw aim point, but its
    // line is cleared just below.
    _showLine = choice || _selects->Status() == SelectsStatr::Obstruct;
    Show(Select_A, _showLine);
    Show(Select_Ui, _showLine);
    if (!choice) Select_Lin->ResetTrail();
    if (_showLine) StartRoutine(SetLinePos());
    HighlightTarget();
    ShowStatus();
}

void ExchangeEff::PlaceMarkers(Vector3 aimPoint) {
    strPos1 = _selects->ArmPos();
    Place(Select_Ui, aimPoint);
    Place(Select_A, aimPoint);
    Place(Select_B, strPos1);
}

void ExchangeEff::ShowStatus() {
    Select_Ui->SetColor(StatusColour());
    // Play() is skipped while the marker is hidden, as SetPos2() hides it when there is neither a
    // choice nor an obstacle.
    if (Select_UiAnim->IsActive()) Select_UiAnim->Play(kMarkerStates[int(_selects->Status())]);
}

// Each aiming step starts a routine of its own, so the line lags the first step by 0.3 s. Arm,
// choice and _showLine are read after the wait, so a routine started over an old target draws the
// present one, or clears the line if the aim has been lost meanwhile.
Routine ExchangeEff::SetLinePos() {
    co_await RealSeconds(kExchangeLineDelay);
    if (!_showLine) co_return Select_Lin->ResetTrail();
    if (const Ref<Transform> choice = _selects->GetCurSelectTrans())
        Select_Lin->SetPos(_selects->ArmPos(), choice->Position());
}

void ExchangeEff::HideAim() {
    // Without this, a button released within 0.1 s would still bring up the aim group after the
    // aiming had ended.
    Timer::Instance().Remove(stp);
    Timer::Instance().Remove(stp2);
    Show(Select, false);
    SwitchesHighlighted(nullptr);
}

void ExchangeEff::stop() {
    HideAim();
    // HideAim() leaves this marker alone, so it is hidden here by itself.
    Show(Select_Ui, false);
    if (Target()) Launch(Target()->Position());
}

void ExchangeEff::Execute() {
    HideAim();
    m_DrawsLightning = false; // it keeps its last shape
}

// A sequence that has begun plays to its end.
void ExchangeEff::over() {
    HideAim();
    m_DrawsLightning = skill->ShowArm = false;
}

// The sequence

void ExchangeEff::Launch(Vector3 target) {
    Show(Exchange, true);
    // The holder leaves this object before the parts go into it, so that they stay in the world
    // while the robot is moved. They are placed only after the change of parent, since placing
    // them earlier could be undone by it.
    ExchangeEffhang->SetParent(nullptr, KeepPlace::Reset);
    KeepAcrossScenes(ExchangeEffhang->Object());
    for (const Ref<Transform>& part : {Exchange_A, Exchange_B, Exchange_Move})
        part->SetParent(ExchangeEffhang);
    Place(Exchange_A, target);
    Place(Exchange_B, _selects->Character().Position() + kRobotsMiddle);
    Place(Exchange_Move, strPos1);
    // The whirl at the target's end waits for the ball; MoveOver() shows it.
    Show(Exchange_A, false);
    for (const Ref<Transform>& part : {Exchange_B, Exchange_Move, Exchange_Move_Qiu}) Show(part, true);
    // Clears the shape left by an earlier use before the first new frame is drawn.
    Exchange_Move_Lin->ResetTrail();
    Exchange_Move->SetRight(target - strPos1);
    m_DrawsLightning = true;
    // A flight of 0.01 s can be over within a single frame at 60 frames a second, so OnFrame() may
    // not draw the lightning at all before MoveOver() does.
    Util::ExtendTool::toMoveDt(*Exchange_Move, target, kBallFlightTime, Bind<&ExchangeEff::MoveOver>(*this));
}

void ExchangeEff::OnFrame() {
    if (m_DrawsLightning) Exchange_Move_Lin->SetPoss(strPos1, Exchange_Move->Position());
}

void ExchangeEff::MoveOver() {
    Exchange_Move_Lin->SetPoss(strPos1, Exchange_Move->Position()); // the skill may end the drawing at once
    Show(Exchange_A, true);
    Show(Exchange_Move_Qiu, false);
    // The whirl takes 0.3 s and the flash 0.05 s, so the closing report reaches the skill about
    // 0.35 s after the ball's arrival.
    InRealTime(kWhirlTime, [this] { SucceedEff(); });
    skill->OnBallArrived();
}

void ExchangeEff::SucceedEff() {
    // The flashes take over the places of the whirls, which have stood still in the holder, and
    // not those of the two who have changed places by now.
    Place(Exchange_AOver, Exchange_A->Position());
    Place(Exchange_BOver, Exchange_B->Position());
    Show(Exchange_A, false);
    Show(Exchange_B, false);
    Show(Exchange_AOver, true);
    Show(Exchange_BOver, true);
    InRealTime(kFlashTime, [this] { CloseAllEff(); });
}

void ExchangeEff::CloseAllEff() {
    m_DrawsLightning = false;
    Exchange_Move_Lin->ResetTrail();
    Select_Lin->ResetTrail();
    Show(Exchange_AOver, false);
    Show(Exchange_BOver, false);
    Show(Exchange_Move, false);
    // Undoes the moves of Launch(), so that the next use starts from the same tree.
    ExchangeEffhang->SetParent(GetTransform(), KeepPlace::Reset);
    for (const Ref<Transform>& part : {Exchange_A, Exchange_B, Exchange_Move})
        part->SetParent(Exchange, KeepPlace::Reset);
    Show(Exchange, false);
    // Comes last because the skill may end the use on it; by then the parts are hidden and back in
    // place.
    skill->OnEffectClosed();
}

} // namespace game
