/*
 * Answers geometric questions about a straight line between two anchors, and draws that line. The
 * queries read the anchors' positions on each call, so they stay right when an anchor moves, while
 * the object's own transform is refitted at each step as long as the line is active. The renderer
 * samples the line once a step and blends the last two samples in each frame.
 */
#include "game/mechanisms/ropes/ZpZipline.h"

#include "engine/base/Maths.h"
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ZpZipline) {
    FIELD(m_Anchor1, "m_Anchor1");
    FIELD(m_Anchor2, "m_Anchor2");
    FIELD(m_ColPointTransform, "m_ColPointTransform");
    FIELD(m_IsSkateLine, "m_IsSkateLine");
    FIELD(m_LetGoDistance, "m_LetGoDistance");
    FIELD(maxSpeed, "maxSpeed");
    FIELD(acceleration, "acceleration");
    FIELD(isActive, "isActive");
}

void ZpZipline::OnStart() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ZpZipline::MsgHandle>(*this));
    MsgHandle(isActive); // one that begins switched off must not be found
    // Fits the collider at once; a line that is switched off stays unfitted until a step finds it
    // active.
    OnStep();
}

void ZpZipline::OnStep() {
    if (isActive) UpdateCollider();
}

void ZpZipline::MsgHandle(bool active) {
    isActive = active;
    if (const Ref<BoxCollider> collider = Get<BoxCollider>()) collider->SetEnabled(active);
}

void ZpZipline::UpdateCollider() {
    Transform& own = GetTransform();
    own.SetPosition(m_Anchor1->Position() + GetLinearLine() * 0.5f);
    own.SetUp(GetLinearUpDirection());
    // The collider is 1 wide, so the x scale equals the length. Anchors at (0, 0) and (6, -8) give
    // a middle of (3, -4) and a scale of 10.
    own.SetLocalScale({GetLength(), own.LocalScale().y, own.LocalScale().z});
    if (m_ColPointTransform) m_ColPointTransform->SetPosition(own.Position());
}

Vector3 ZpZipline::GetLinearRightDirection() const {
    const Vector3 along = GetLinearNLine();
    // Makes the direction independent of which anchor comes first: it never points to negative x.
    return along.x > 0 ? along : -along;
}

Vector3 ZpZipline::GetLinearUpDirection() const {
    const Vector3 right = GetLinearRightDirection();
    // A quarter turn in the plane: (0.6, -0.8) becomes (0.8, 0.6). As the direction along the line
    // never has a negative x, this one never has a negative y.
    return {-right.y, right.x, right.z};
}

Vector3 ZpZipline::GetDownwardDirection(Vector3) const {
    const Vector3 right = GetLinearRightDirection();
    // On a level line this gives the direction towards negative x.
    return right.y < 0 ? right : -right;
}

Vector3 ZpZipline::GetPositionAtUnitLength(float a_Unitlength) const {
    return Lerp(m_Anchor1->Position(), m_Anchor2->Position(), a_Unitlength);
}

Vector3 ZpZipline::GetClosestPointOnZipline(Vector3 a_Position) const {
    const Vector3 start = m_Anchor1->Position(), along = GetLinearNLine();
    // Projects the point onto the line; the clamp turns a point beyond either end into that
    // anchor.
    return start + along * Clamp(Dot(a_Position - start, along), 0, GetLength());
}

float ZpZipline::GetDistToClosestPointOnZipline(Vector3 a_Position) const {
    return Distance(a_Position, GetClosestPointOnZipline(a_Position));
}

float ZpZipline::GetDistToEnd(Vector3 a_Pos, Vector3 a_Vel) const {
    // Without any speed along the line, the first anchor counts as the end ahead.
    const Ref<Transform>& end = Dot(a_Vel, GetLinearNLine()) > 0 ? m_Anchor2 : m_Anchor1;
    return Distance(GetClosestPointOnZipline(a_Pos), end->Position());
}

Vector3 ZpZipline::GetTravelVelocity(Vector3, Vector3 a_Vel) const {
    const Vector3 right = GetLinearRightDirection();
    // Keeps the part of the velocity that lies along the line. With a direction of (0.6, -0.8), a
    // velocity of (5, 0) becomes (1.8, -2.4).
    return right * Dot(right, a_Vel);
}

Vector3 ZpZipline::GetTravelDirection(Vector3, Vector3 a_Dir) const {
    const Vector3 right = GetLinearRightDirection();
    return Dot(right, a_Dir) > 0 ? right : -right;
}

// Draws a zipline, between two steps on its way from the one to the other.
class ZpZiplineRenderer final : public Component {
    COMPONENT(ZpZiplineRenderer, Component)
public:
    void CheckFields(ContentReader& reader) const {
        // A single point would make Measure divide by zero.
        if (m_Subdivisions < 2) reader.Error("a line needs two m_Subdivisions or more");
    }

protected:
    void OnStart() override {
        Measure();
        // Both samples start out equal, so the first frames have something to blend.
        m_PositionsT0 = m_PositionsT1;
        UpdateRenderPositions(m_PositionsT1);
    }
    void OnStep() override {
        // Must come before Measure, which overwrites the newer sample.
        m_PositionsT0 = m_PositionsT1;
        Measure();
    }
    void OnFrame() override {
        // Grows from 0 at the last step towards 1 at the next, so the picture trails the anchors
        // by up to one step.
        const float share = float(Clock::GameTime() - m_MeasuredAt) / Clock::StepTime();
        std::vector<Vector3> points;
        for (size_t i = 0; i < m_PositionsT0.size(); ++i)
            points.push_back(Lerp(m_PositionsT0[i], m_PositionsT1[i], share));
        UpdateRenderPositions(std::move(points));
    }

private:
    void Measure() {
        if (!m_Zipline) return;
        m_MeasuredAt = Clock::GameTime();
        m_PositionsT1.clear();
        // Five points lie at 0, 0.25, 0.5, 0.75 and 1, so both ends are included.
        for (int i = 0; i < m_Subdivisions; ++i)
            m_PositionsT1.push_back(m_Zipline->GetPositionAtUnitLength(float(i) / float(m_Subdivisions - 1)));
    }
    void UpdateRenderPositions(std::vector<Vector3> a_Positions) const {
        if (m_Renderer) m_Renderer->SetPoints(std::move(a_Positions));
    }

    Ref<LineRenderer> m_Renderer;
    Ref<ZpZipline> m_Zipline;
    int m_Subdivisions = 2;                            // its points
    std::vector<Vector3> m_PositionsT0, m_PositionsT1; // of the last two steps
    double m_MeasuredAt = 0;
};

COMPONENT_FIELDS(ZpZiplineRenderer) {
    FIELD(m_Renderer, "m_Renderer");
    FIELD(m_Zipline, "m_Zipline");
    FIELD(m_Subdivisions, "m_Subdivisions");
}

} // namespace game
