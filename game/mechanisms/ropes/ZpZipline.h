#pragma once

#include "game/interactives/core/InteractiveComponent.h"

namespace game {

// A straight line along which the robot slides, from the first anchor to the second. It stretches its
// collider, which is 1 wide, between them; his state does the riding. "MSG_ACTIVATE" switches it.
class ZpZipline : public InteractiveComponent {
    COMPONENT(ZpZipline, InteractiveComponent)
public:
    float maxSpeed = 10, acceleration = 3;
    bool isActive = true;

    InteractiveType GetInteractiveType() override { return InteractiveType::ZipLine; }
    void MsgHandle(bool active);
    virtual void UpdateCollider();

    Vector3 GetLinearLine() const { return m_Anchor2->Position() - m_Anchor1->Position(); }
    float GetLength() const { return GetLinearLine().Length(); }
    Vector3 GetLinearNLine() const { return GetLinearLine().Normalised(); }
    Vector3 GetLinearRightDirection() const; // along it
    Vector3 GetLinearUpDirection() const;    // across it
    virtual Vector3 GetUpDirection(Vector3) const { return GetLinearUpDirection(); }
    Vector3 GetDownwardDirection(Vector3 a_Pos) const; // along it, downhill

    virtual Vector3 GetPositionAtUnitLength(float a_Unitlength) const; // 0 to 1
    virtual Vector3 GetClosestPointOnZipline(Vector3 a_Position) const;
    float GetDistToClosestPointOnZipline(Vector3 a_Position) const;
    virtual float GetDistToEnd(Vector3 a_Pos, Vector3 a_Vel) const; // the one that he is heading for
    virtual Vector3 GetTravelVelocity(Vector3 a_Pos, Vector3 a_Vel) const;
    virtual Vector3 GetTravelDirection(Vector3 a_Pos, Vector3 a_Dir) const;

    Ref<Transform> GetColPointTransform() const { return m_ColPointTransform; }
    bool IsSkateLine() const { return m_IsSkateLine; }
    float GetLetGoDistance() const { return m_LetGoDistance; }

protected:
    void OnStart() override;
    void OnStep() override;

private:
    Ref<Transform> m_Anchor1, m_Anchor2;
    Ref<Transform> m_ColPointTransform; // is kept at its middle
    bool m_IsSkateLine = false;
    float m_LetGoDistance = 0;
};

} // namespace game
