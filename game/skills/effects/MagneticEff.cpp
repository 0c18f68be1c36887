/*
 * Shows the magnetic arm's glow, ring, line and markers while he aims, then the bursts of the pull
 * and the hold. start() prepares the aim and delays the glow, SetPos() follows the aim, and stop()
 * clears it and plays the launch if there is a target. Execute() and over() play the same burst at
 * different places, so they share the timer that hides it. The glow moves between the arm and this
 * object, and its parent tells SetArmsPos() whether it must be attached anew.
 */
#include "game/skills/effects/MagneticEff.h"

#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/effects/colours/SetColorEffects.h"
#include "game/effects/colours/SetSpriteOrMesh.h"
#include "game/effects/decorations/ListParticleEffects.h"
#include "game/skills/effects/EffectLines.h"
#include "game/skills/magnetic/MagneticSkill.h"

namespace game {

constexpr float kMagnetGlowDelay = 0.1f, kMagnetLineDelay = 0.2f, kMagnetBurstTime = 2; // real s
constexpr float kGlowOnArm = 0.4f;

COMPONENT_FIELDS(MagneticEff) {
    FIELD(ordinary, "ordinary");
    FIELD(select1, "select1");
    FIELD(select2, "select2");
    FIELD(m_Effects, "_Effects");
    FIELD(_circle, "_circle");
    FIELD(m_StrMove, "_StrMove");
    FIELD(Arms, "Arms");
    FIELD(m_CentreEff, "_CentreEff");
    FIELD(strCentreEffSize, "strCentreEffSize");
    FIELD(StrPos, "StrPos");
    FIELD(dirEff, "dirEff");
    FIELD(r, "r");
    FIELD(l, "l");
}

void MagneticEff::Init(Selects& selects) {
    SkillEff::Init(selects);
    m_Magnetic = selects.GetSkill().As<MagneticSkill>();
}

void MagneticEff::OnStart() {
    // Some of these parts may be unset, so each is tested before it is hidden.
    for (const Ref<Component>& part :
         std::vector<Ref<Component>>{select1, select2, m_Effects, Arms, _circle, m_StrMove})
        if (part) Show(part, false);
    for (const Ref<SetSpriteOrMesh>& mesh : GetAllBelow<SetSpriteOrMesh>(true)) mesh->SetLayer();
}

// Aiming

void MagneticEff::start(Selects& selects) {
    select1->Init();
    select2->Init();
    _circle->lucency(false);
    m_Magnetic->ShowArm = false;
    // The glow and the ring come 0.1 s late; HideAim() removes the timer if he lets go sooner.
    Linetp = InRealTime(kMagnetGlowDelay, [this] { ShowGlow(); });
    m_CentreEff->SetLocalScale(strCentreEffSize);
    // The ring is given one more than the hang's limit: a limit of 5 makes 6.
    _circle->tiems = m_Magnetic->HangMaxTimer + 1;
    selects.GetScreenShowPos();
    Place(select1, selects.SelectsPos());
    Place(select2, selects.SelectsPos());
    SetArmsPos();
    ShowMarkers(selects.Mode() == Selects::kFreeAim || selects.GetCurSelectTrans(), false);
}

void MagneticEff::ShowGlow() {
    m_Magnetic->ShowArm = true;
    Show(Arms, true);
    ordinary->ResetTrail();
    Show(_circle, true);
    _circle->plays();
    _circle->lucency(true);
}

void MagneticEff::SetPos(Selects& selects) {
    if (selects.Mode() != Selects::kFreeAim && selects.Mode() != Selects::kSnappingAim) return;
    // During a turn the glow must stay off the arm, so its parent is left alone until Turn() has
    // put it back.
    if (!isTurn) selects.SteersArm() ? SetArmsPos() : SetArmsParent(GetTransform());
    Place(select1, selects.SelectsPos());
    Place(select2, selects.SelectsPos());
    selects.Mode() == Selects::kFreeAim || selects.IsSnapped() ? ShowAim() : ShowUnsnappedAim();
}

void MagneticEff::ShowAim() {
    _showLine = true;
    // The aim point is passed by value, so the line's end shows where the aim was 0.2 s ago, while
    // its start is read when it is drawn.
    StartRoutine(SetLinePos(_selects->SelectsPos()));
    const bool isLocked = _selects->Status() == SelectsStatr::Succeed;
    ShowMarkers(!isLocked, isLocked);
    (isLocked ? select2 : select1)->SetColor(StatusColour());
    HighlightTarget();
}

void MagneticEff::ShowUnsnappedAim() {
    SwitchesHighlighted(nullptr); // or a lamp that he has turned from would stay lit
    _showLine = _selects->Status() == SelectsStatr::Obstruct;
    ShowMarkers(_showLine, false);
    // With _showLine false, routines that are still waiting draw nothing, so the cleared line
    // stays cleared.
    if (!_showLine) return ordinary->ResetTrail();
    ordinary->SetPos(StrPos->Position(), _selects->SelectsPos());
    select1->SetColor(StatusColour());
}

void MagneticEff::ShowMarkers(bool searching, bool locked) {
    Show(select1, searching);
    Show(select2, locked);
}

// The line's far end trails the aim.
Routine MagneticEff::SetLinePos(Vector3 aimPoint) {
    co_await RealSeconds(kMagnetLineDelay);
    if (_showLine) ordinary->SetPos(StrPos->Position(), aimPoint);
}

void MagneticEff::HideAim() {
    ShowMarkers(false, false);
    ordinary->ResetTrail();
    // Removing the timer does not reach routines that wait to draw the line; this flag stops
    // those.
    _showLine = false;
    Timer::Instance().Remove(Linetp);
    SwitchesHighlighted(nullptr);
    _circle->lucency(false);
    _circle->stop();
}

// Pull and hold

void MagneticEff::stop() {
    HideAim();
    // With a target the glow stays on through the pull, until over() hides it.
    Show(Arms, bool(Target()));
    Target() ? ShowLaunch() : Show(m_StrMove, false);
}

void MagneticEff::ShowLaunch() {
    const CharacterController& hero = _selects->Character();
    for (const Ref<Transform>& part : dirEff) {
        const Vector3 scale = part->LocalScale();
        // Takes the size from the part and the sign from his direction, so repeated launches do
        // not flip it back: 2 becomes -2 when he faces left and stays -2 the next time.
        part->SetLocalScale({std::copysign(scale.x, hero.Dir().x), scale.y, scale.z});
    }
    PlayAt(m_StrMove, hero.Position());
}

void MagneticEff::Execute() {
    // A burst from the last use may still have its hiding timer running, which would cut this one
    // short.
    Timer::Instance().Remove(m_HidesBurst);
    if (Target()) PlayAt(m_Effects, Target()->Position());
}

void MagneticEff::over() {
    Show(m_StrMove, false);
    // over() can come without a start or a target; then there is no burst, but the rest is still
    // put away.
    if (Target()) {
        PlayAt(m_Effects, StrPos->Position());
        // Only the latest timer may count: if a second end came 1.5 s after the first, the old
        // timer would hide the new burst after 0.5 s.
        Timer::Instance().Remove(m_HidesBurst);
        m_HidesBurst = InRealTime(kMagnetBurstTime, [this] { Show(m_Effects, false); });
    }
    m_Magnetic->ShowArm = false;
    HideAim();
    Show(Arms, false);
    SetArmsParent(GetTransform());
}

void MagneticEff::PlayAt(const Ref<ListParticleEffects>& effect, Vector3 place) {
    Place(effect, place);
    Show(effect, true);
    effect->play();
}

// The glow

void MagneticEff::Turn() {
    // Outside a use there is no glow to protect.
    if (!m_Magnetic || m_Magnetic->state == MagneticState::Null) return;
    isTurn = true;
    // Takes the glow off the arm for a frame. This also makes SetArmsPos() do its full work
    // afterwards, for it returns early while the glow is on the arm and would keep the sorting
    // order of the old side.
    SetArmsParent(GetTransform());
    Timer::Instance().NextFrame({*this, [this] {
                                     isTurn = false;
                                     SetArmsPos();
                                 }});
}

void MagneticEff::SetArmsPos() {
    Transform& glow = Arms->GetTransform();
    if (glow.Parent() == &_selects->Arm()) return;
    glow.SetParent(_selects->Arm(), KeepPlace::Reset);
    glow.SetLocalPosition({kGlowOnArm, 0, 0});
    glow.SetLocalEulerAngles({0, 0, 90});
    // By default -5 when McDir() holds and 12 otherwise; chosen only on attaching, hence the
    // detour in Turn().
    Arms->m_SortingOrder = _selects->McDir() ? r : l;
    Arms->SetLayer();
}

void MagneticEff::SetArmsParent(Transform& parent) {
    if (Arms->GetTransform().Parent() != &parent) Arms->GetTransform().SetParent(parent);
}

} // namespace game
