/*
 * Dresses the robot's two arms by swapping mesh groups on his skin and switching a few objects on
 * and off. GetModule reads which skills he has and draws once; after that, Updata draws again when
 * his facing, his skin or an arm's work has changed. OnLateFrame polls the skills for that work
 * and merely marks the look as stale, so the change shows at the next Updata. A drawing starts
 * with the coating, then gives each arm its plain or skill look and lays the working look over it.
 */
#include "game/characters/model/ArmAppearanceCtr.h"

#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/skills/SkillManager.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"

namespace game {

static void ShowIfThere(const Ref<SceneObject>& object, bool shown) {
    if (object) object->SetActive(shown);
}

COMPONENT_FIELDS(ArmAppearanceCtr) {
    FIELD(zephrinSkin, "zephrinSkin");
    FIELD(boneRoot, "boneRoot");
    FIELD(frontMagArm, "frontMagArm");
    FIELD(frontExArm, "frontExArm");
    FIELD(behindMagArm, "behindMagArm");
    FIELD(behindExArm, "behindExArm");
    FIELD(magico, "magico");
    FIELD(exico, "exico");
    FIELD(originalSpriteMeshes, "originalSpriteMeshes");
    FIELD(originalSpriteMeshesRs, "originalSpriteMeshesRs");
    FIELD(originalSpriteMeshesB, "originalSpriteMeshesB");
    FIELD(originalSpriteMeshesBRs, "originalSpriteMeshesBRs");
    FIELD(magSpriteMeshes, "magSpriteMeshes");
    FIELD(magSpriteMeshesRs, "magSpriteMeshesRs");
    FIELD(magSpriteMeshesB, "magSpriteMeshesB");
    FIELD(magSpriteMeshesBRs, "magSpriteMeshesBRs");
    FIELD(exSpriteMeshes, "exSpriteMeshes");
    FIELD(exSpriteMeshesRs, "exSpriteMeshesRs");
    FIELD(exSpriteMeshesB, "exSpriteMeshesB");
    FIELD(exSpriteMeshesBRs, "exSpriteMeshesBRs");
    FIELD(activeMagChangeMesh, "activeMagChangeMesh");
    FIELD(activeMagChangeMeshB, "activeMagChangeMeshB");
    FIELD(activeExChangeMesh, "activeExChangeMesh");
    FIELD(activeExChangeMeshB, "activeExChangeMeshB");
    FIELD(CoatingMesh, "CoatingMesh");
    FIELD(CoatingMeshRs, "CoatingMeshRs");
    FIELD(orignalCoatingMesh, "orignalCoatingMesh");
    FIELD(originalCoatingMeshRs, "originalCoatingMeshRs");
    CALL(ActiveCoatingMesh);
    CALL(UnActiveCoatingMesh);
}

// All that shows one arm on the side of the body where it is now.
struct ArmAppearanceCtr::Looks {
    Arm arm;
    bool isInFront;
    Group skill, working;
    Ref<SceneObject> mark, workingInFront, workingBehind;
};

// The facing decides the side: when he faces right, this arm is in front and takes the groups
// without B, otherwise those with B. The arm's flags are copied, so the result is good for one
// drawing only.
ArmAppearanceCtr::Looks ArmAppearanceCtr::MagLooks() const {
    const bool front = _isFaceRight;
    const Group skill =
        front ? ForSkin(magSpriteMeshes, magSpriteMeshesRs) : ForSkin(magSpriteMeshesB, magSpriteMeshesBRs);
    return {m_Mag,  front,       skill,       front ? activeMagChangeMesh : activeMagChangeMeshB,
            magico, frontMagArm, behindMagArm};
}

ArmAppearanceCtr::Looks ArmAppearanceCtr::ExLooks() const {
    // The test is the reverse of that in MagLooks, so the two arms are never on the same side.
    const bool front = !_isFaceRight;
    const Group skill =
        front ? ForSkin(exSpriteMeshes, exSpriteMeshesRs) : ForSkin(exSpriteMeshesB, exSpriteMeshesBRs);
    return {m_Ex,  front,      skill,      front ? activeExChangeMesh : activeExChangeMeshB,
            exico, frontExArm, behindExArm};
}

const ArmAppearanceCtr::Group& ArmAppearanceCtr::PlainGroup(bool isInFront) const {
    return isInFront ? ForSkin(originalSpriteMeshes, originalSpriteMeshesRs)
                     : ForSkin(originalSpriteMeshesB, originalSpriteMeshesBRs);
}

const ArmAppearanceCtr::Group& ArmAppearanceCtr::ForSkin(const Group& front, const Group& side) const {
    return _curSkinId == Skin::SkinType::Side ? side : front;
}

void ArmAppearanceCtr::GetModule() {
    if (!Character().m_skill) return;
    m_Mag.hasSkill = Character().IsZephCom(SkillType::Magnetic);
    m_Ex.hasSkill = Character().IsZephCom(SkillType::Exchange);
    _MagneticSkill = Skills().FinAbility<MagneticSkill>(SkillType::Magnetic);
    _ExchangeSkill = Skills().FinAbility<ExchangeSkill>(SkillType::Exchange);
    // Must come before ShowArms, because the coating is skipped until _isInited is set. The facing
    // is only assumed here: if he faces left, the first Updata sees the difference and draws
    // again.
    _isInited = _isFaceRight = _isCoating = true;
    ShowArms();
}

void ArmAppearanceCtr::Updata(float) {
    if (!_isInited) return;
    const bool isFacingRight = Motor().IsFacingRight();
    if (!m_IsStale && isFacingRight == _isFaceRight && zephrinSkin->SkinId() == _curSkinId) return;
    _isFaceRight = isFacingRight;
    _curSkinId = zephrinSkin->SkinId();
    ShowArms();
}

void ArmAppearanceCtr::OnLateFrame() {
    // Once a skill is found, its state replaces in each late frame what others passed to
    // SetMagActive or SetExActive.
    if (_MagneticSkill) SetMagActive(_MagneticSkill->ShowArm);
    if (_ExchangeSkill) SetExActive(_ExchangeSkill->IsInState());
}

void ArmAppearanceCtr::SetWorking(Arm& arm, bool isWorking) {
    // Only a real change asks for a drawing, so polling in each frame causes no needless mesh
    // swaps.
    if (std::exchange(arm.isWorking, isWorking) != isWorking) m_IsStale = true;
}

void ArmAppearanceCtr::SetArmAppearanceState(SkillType skill, bool has) {
    if (skill == SkillType::Magnetic) m_Mag.hasSkill = has;
    if (skill == SkillType::Exchange) m_Ex.hasSkill = has;
    if (_isInited) ShowArms();
}

void ArmAppearanceCtr::ShowArms() {
    m_IsStale = false;
    ChangeCoatingMesh();
    Show(MagLooks());
    Show(ExLooks());
}

// For example, he faces right and the magnetic arm works: the front skill group goes on,
// frontMagArm appears, behindMagArm goes, and activeMagChangeMesh follows. After a turn to the
// left, the two objects trade places and the B groups are used.
void ArmAppearanceCtr::Show(const Looks& looks) {
    const auto [hasSkill, isWorking] = looks.arm;
    // Put on even while the arm works. It is also what ends the working look, as no other step
    // takes that group off.
    zephrinSkin->ChangeMeshGroup(hasSkill ? looks.skill : PlainGroup(looks.isInFront));
    ShowIfThere(looks.mark, hasSkill && looks.isInFront);
    ShowIfThere(looks.workingInFront, isWorking && looks.isInFront);
    ShowIfThere(looks.workingBehind, isWorking && !looks.isInFront);
    if (!isWorking) return;
    ShowIfThere(boneRoot, true); // for good: it shows nothing by itself
    zephrinSkin->ChangeMeshGroup(looks.working);
}

void ArmAppearanceCtr::ActiveCoatingMesh() {
    _isCoating = true;
    ChangeCoatingMesh();
}

void ArmAppearanceCtr::UnActiveCoatingMesh() {
    // The choice is kept, so a later change of skin picks the matching group for the same state.
    _isCoating = false;
    ChangeCoatingMesh();
}

void ArmAppearanceCtr::ChangeCoatingMesh() {
    if (!_isInited) return;
    zephrinSkin->ChangeMeshGroup(_isCoating ? ForSkin(CoatingMesh, CoatingMeshRs)
                                            : ForSkin(orignalCoatingMesh, originalCoatingMeshRs));
}

} // namespace game
