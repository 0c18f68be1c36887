#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/physics/Physics.h"
#include "game/characters/interact/IInteractive.h"
#include "game/characters/model/IKManager.h"
#include "game/foundation/time/PendingCall.h"
#include "game/foundation/time/Timer.h"

namespace engine {
class Template;
}

namespace game {

class Skill;
class SkillEff;

// Chooses the target of an arm, and points the arm and the head at it. Its skill calls SelectsStart, then
// SelectsIn while the button is held, Stop when it is let go, Execute when it acts, and Over at the end.
class Selects : public Component {
    COMPONENT(Selects, Component)
public:
    enum class SelectsStatr {
        NotRisk, // the aim point is too near
        NotObj,
        Obstruct, // the choice is out of sight
        Succeed,
    };
    enum AimingMode { kFreeAim = 1, kSnappingAim = 2 };

    void init(Skill& skill);
    void SelectsStart();
    void SelectsIn();
    void SwitchSelectObj(); // to the next candidate
    void Stop();
    void Execute();
    void Over();
    void GetScreenShowPos(); // moves the aim point by the stick

    SelectsStatr Status() const { return m_selectsStatr; }
    const Ref<IInteractive>& Interactive() const { return m_Interact; } // the target in sight, if any
    Ref<Transform> GetCurSelectTrans() const;                           // the choice, also out of sight
    Vector3 SelectsPos() const { return m_SelectsPos; }                 // the aim point
    int Mode() const { return AdsorbdirType; }
    bool IsSnapped() const { return bool(adsorbdir); }
    bool SteersArm() const { return m_SelectsIk; }

    const Ref<Skill>& GetSkill() const { return _skill; }
    CharacterController& Character() const { return *m_MyCharacter; }
    bool McDir() const; // he faces right
    bool IsHanging() const;
    IKManager& Ikm() const;
    IKType Ikt() const { return m_Ikt; }
    Transform& Arm() const;
    Vector3 ArmPos() const;
    Vector3 OnArmPos(float dis) const; // so far along the arm

protected:
    virtual bool GetSelectsObj();
    virtual bool IsBlocked(); // true when the choice is in sight
    void OnLateFrame() override;

private:
    using Hits = std::vector<CastHit>;
    using Characters = std::vector<Ref<CharacterController>>;

    void SetInteract(Ref<IInteractive> target);
    void HoldTarget();
    SelectsStatr Choose();
    void TakeChoice();
    void AimAtChoice();
    bool SelectsAngle();
    int BestRanked() const;
    void ShowCone(bool show) const;

    // What is around him, and what he sees of it
    Hits Around(Vector3 middle, float radius, float length) const;
    Characters Suitable(const Hits& hits) const;
    bool IsNoObjBlocked(const Transform& t) const;
    bool IsBlocked(const Transform& tf) const; // true when it is in sight
    bool IsZephDis(const Transform& tf) const; // far enough
    bool Detection(const Transform& tf) const { return IsZephDis(tf) && IsBlocked(tf); }
    Vector3 Head() const;    // the bone
    Vector3 headPos() const; // a fixed height above his feet
    Vector3 Dir() const { return Character().Dir(); }

    // SelectsAiming.cpp
    void InputSecondaryReset();
    void SetAim(Vector3 point);
    void MoveAim(Vector2 way);
    void Rocker();
    bool DriftToNearest();
    bool BendTowardsTarget(Vector2 direction);
    void Rocker2();
    void KeepSnap();
    void MouseAdsorb2(Vector2 inptAx);
    Ref<Transform> NextSnap(const Characters& candidates, Vector2 direction) const;
    void StopLooking() const;
    void InactviateIk();

    float m_ChooseMaxFrom = 8, m_ChooseMinFrom = 1; // units from the head
    float m_SelectsLimits = 60;                     // degrees, the whole cone in which the arm follows
    float m_AgleL = 270, m_AgleR = 90;              // degrees from down to its middle
    LayerMask m_SelectsLayerMask;
    LayerMask m_ObstructLayerMask;            // hides the choice
    LayerMask noObjObstructLayerMask;         // what lies behind it is no candidate
    std::vector<CharacterType> m_SelectsType; // empty: all
    IKType m_Ikt = IKType::Left;
    Ref<Template> coneEff, m_PointerEff;
    bool isTurn = false; // the arm drops when the aim is behind him
    int AdsorbdirType = kSnappingAim;
    float adsorbRs = 2; // the radius of snapping
    Curve m_Curve;      // its strength, by distance or by degrees
    float JoystickMoveMultiplier = 5;
    float IkHeadSpeed = 1, IkHeadWeight = 0.3f;

    Ref<Skill> _skill;
    Ref<CharacterController> m_MyCharacter;
    Ref<SceneObject> m_Cone;
    Ref<SkillEff> m_Effect;

    Characters temps; // the candidates of this step
    size_t _selectIndex = 0;
    Ref<CharacterController> _selectedObj; // kept from step to step
    Ref<IInteractive> m_Interact;
    SelectsStatr m_selectsStatr = SelectsStatr::Succeed;
    Timer::ClockHandle okcd, movertc2;

    Vector3 m_SelectsPos;
    Vector2 joystickRelativePos; // the aim point, from his feet
    Ref<Transform> adsorbdir;    // what it is snapped to
    Vector3 m_IkSceePos;         // where the arm reaches and the head looks
    bool m_SelectsIk = false, IsIkHeadSee = true;
    float IkSpeed = 6;
    Ref<BoneIk> m_Hand; // that points now; the hands swap when he turns
    PendingCall m_LowersArm, m_ReleasesIk;
};

} // namespace game
