/*
 * Varies a rope's length by the spacing of a fixed set of links, and turns a crane's arm. Density
 * is the spacing that Init, SetLengthenStae and UpDataNodeLength share. SetLengthenStae moves it
 * by one step a call, so a caller repeats it for as long as the rope should run.
 */
#include "game/mechanisms/ropes/CraneRope.h"

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/objects/UtilEngine.h"

namespace game {

constexpr float kCraneHeadroom = 0.3f; // links stay so far below the origin

COMPONENT_FIELDS(CraneRope) { FIELD(LengthenSpeed, "LengthenSpeed"); }

void CraneRope::Init(float length, float density, float curDensity) {
    Init();
    stae = LengthenStae::Static;
    Length = length;
    Density = DensityMax = density;
    SetRope();
    Init();
    // Only now, since SetRope has to work with the full spacing. At 0.2, link 3 is then placed 0.6
    // below the origin.
    Density = curDensity;
    UpDataNodeLength();
    for (int i = 1; i < LinkCount(); ++i) {
        _chainObjects[i]->GetTransform().SetLocalPosition({0, -Density * float(i), 0});
        _chainObjects[i]->Init(*this, i); // a reset puts it here, not where the full length had it
    }
}

void CraneRope::UpDataNodeLength() {
    for (const Ref<ChainObject>& link : _chainObjects) {
        if (link->_joint2D && link->_joint2D->Enabled()) link->_joint2D->SetConnectedAnchor({0, Density});
        // The box is a little shorter than the spacing, 0.45 for 0.5, but not below 0.02.
        link->Get<BoxCollider>()->SetSize({0.2f, Clamp(Density - 0.05f, 0.02f, 5.0f)});
    }
}

void CraneRope::SetLengthenStae(LengthenStae _stae) {
    stae = _stae;
    if (stae == LengthenStae::Static) return;
    const float step = LengthenSpeed * Clock::StepTime();
    Density += stae == LengthenStae::Lengthen ? step : -step;
    if (Density >= DensityMini && Density < DensityMax) return UpDataNodeLength();
    // From 0.49, a step of 0.02 passes a maximum of 0.5: Density becomes 0.5 and stae Static,
    // which tells the caller to stop.
    Density = Density < DensityMini ? DensityMini : DensityMax;
    stae = LengthenStae::Static;
}

void CraneRope::OnStep() {
    RopeScript::OnStep();
    const float ypos = GetTransform().Position().y - kCraneHeadroom;
    for (int i = 1; i < LinkCount(); ++i)
        if (_chainObjects[i]->Position().y >= ypos)
            Util::UtilEngine::SetY(_chainObjects[i]->GetTransform(), ypos);
}

COMPONENT_FIELDS(Crane) {
    FIELD(m_Crane, "m_Crane");
    FIELD(m_v, "m_v");
    FIELD(m_angle, "m_angle");
    CALL(SetPos);
}

void Crane::OnCreated() { Messages::AddTo(*this, "MSG_ROTATE_SWITCH", Bind<&Crane::SetPos>(*this)); }

void Crane::OnFrame() {
    if (!m_Crane) return;
    const Vector3 angles = m_Crane->LocalEulerAngles();
    // m_v at 0.5 turns the arm to -90 degrees; the other two angles are kept.
    m_Crane->SetLocalEulerAngles({angles.x, m_angle * m_v, angles.z});
}

} // namespace game
