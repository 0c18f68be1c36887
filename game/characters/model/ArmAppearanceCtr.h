#pragma once

#include "game/characters/ModelClueInfo.h"
#include "game/characters/model/Skin.h"

namespace game {

class ExchangeSkill;
class MagneticSkill;

// How the robot's arms look: plain, with their skill, or at work. The magnetic arm is in front while he faces
// right, the exchange arm while he faces left. Groups and objects may be left empty.
class ArmAppearanceCtr final : public ModelClueInfo {
    COMPONENT(ArmAppearanceCtr, ModelClueInfo)
public:
    void GetModule() override;
    void Updata(float dt) override;

    void SetArmAppearanceState(SkillType skill, bool has);
    void SetMagActive(bool isActive) { SetWorking(m_Mag, isActive); }
    void SetExActive(bool isActive) { SetWorking(m_Ex, isActive); }
    void ActiveCoatingMesh();
    void UnActiveCoatingMesh();
    void ChangeCoatingMesh();

    Ref<SceneObject> magico, exico; // the skills' marks

protected:
    void OnLateFrame() override;

private:
    using Group = Ref<SpriteMeshGroup>;
    struct Arm {
        bool hasSkill = false, isWorking = false;
    };
    struct Looks; // of one arm, in front or behind

    Looks MagLooks() const;
    Looks ExLooks() const;
    void ShowArms();
    void Show(const Looks& looks);
    void SetWorking(Arm& arm, bool isWorking);
    const Group& PlainGroup(bool isInFront) const;
    const Group& ForSkin(const Group& front, const Group& side) const;

    Ref<Skin> zephrinSkin;
    Ref<SceneObject> boneRoot; // of the arms at work
    Ref<SceneObject> frontMagArm, frontExArm, behindMagArm, behindExArm;
    // B: the arm is behind the body. Rs: for the side skin.
    Group originalSpriteMeshes, originalSpriteMeshesRs, originalSpriteMeshesB, originalSpriteMeshesBRs;
    Group magSpriteMeshes, magSpriteMeshesRs, magSpriteMeshesB, magSpriteMeshesBRs;
    Group exSpriteMeshes, exSpriteMeshesRs, exSpriteMeshesB, exSpriteMeshesBRs;
    Group activeMagChangeMesh, activeMagChangeMeshB, activeExChangeMesh, activeExChangeMeshB;
    Group CoatingMesh, CoatingMeshRs, orignalCoatingMesh, originalCoatingMeshRs;

    Arm m_Mag, m_Ex;
    bool _isInited = false, _isFaceRight = true, _isCoating = false;
    bool m_IsStale = false; // an arm began or ended its work
    Skin::SkinType _curSkinId = Skin::SkinType::Default;
    Ref<MagneticSkill> _MagneticSkill;
    Ref<ExchangeSkill> _ExchangeSkill;
};

} // namespace game
