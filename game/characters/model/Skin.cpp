/*
 * Chooses between the front and the side look of a model and swaps its eyes and meshes to match.
 * Two tables turn an animation state into a SkinType, and the type selects the active eyes and the
 * mesh group to put into the instances. The current type is remembered, so a state that keeps the
 * look changes nothing.
 */
#include "game/characters/model/Skin.h"

#include <algorithm>

#include "engine/animation/SpriteMeshInstance.h"
#include "engine/type/Fields.h"
#include "game/characters/model/ArmAppearanceCtr.h"

ENUM_NAMES(game::Skin::SkinType, 0, 1);

namespace game {

ASSET_FIELDS(SpriteMeshGroup) {
    FIELD(replaceMeshId, "replaceMeshId");
    FIELD(meshes, "meshes");
}

void SpriteMeshGroup::CheckFields(ContentReader& reader) const {
    // ChangeMeshGroup counts by meshes and reads replaceMeshId at the same index, so a shorter
    // list of ids would be read past its end.
    if (replaceMeshId.size() != meshes.size()) reader.Error("wants as many meshes as replaceMeshId");
}

COMPONENT_FIELDS(Skin) {
    FIELD(baseList, "baseList");
    FIELD(sideList, "sideList");
    FIELD(baseEyes, "baseEyes");
    FIELD(rsEyes, "rsEyes");
    FIELD(AllMeshInstance, "AllMeshInstance");
}

bool Skin::IsAlwaysFromTheSide(AnimaStateId state) {
    using enum AnimaStateId;
    // clang-format off
    static constexpr AnimaStateId kStates[] = {
        PPStart, Push, Pull, CabinDoor, CabinDoorPulling, CabinDoorEnd, PPStart_low, Push_low, Pull_low,
        Idel_Rs, Drag_RS, ReDrag_RS, PushWall, PushWallLoop, RotatePush, CrawlIdle, CrawlMove, CrawlStart,
        CrawlEndForward, CrawlEndBackward, Tumble, FeignDeath, BodyUp, FeignDeathLoop, CrawlEndForwardAir};
    // clang-format on
    return std::ranges::find(kStates, state) != std::end(kStates);
}

// Local to this file: a derived skin that overrides the choice by state can use the shared list
// above, but not this one.
static bool IsRobotFromTheSide(AnimaStateId state) {
    using enum AnimaStateId;
    // clang-format off
    static constexpr AnimaStateId kStates[] = {
        DrowningFall, ParalysisFall, LooseContact, ParalysisToCreep_P, CreepToParalysis_P,
        ParalysisCreepIdle, ParalysisCreepIdle_1, ParalysisCreep, BeCatched, BeCatchedIdle, BeDropped,
        Impact_RS, PushFall_RS};
    // clang-format on
    return std::ranges::find(kStates, state) != std::end(kStates);
}

void Skin::Init() { _appearanceCtr = Get<ArmAppearanceCtr>(); }

void Skin::SwitchSkin(AnimaStateId state) {
    // A state in neither list shows the front, so a new animation from the side has to be entered
    // in one of them.
    SwitchSkin(IsAlwaysFromTheSide(state) || IsRobotFromTheSide(state) ? SkinType::Side : SkinType::Default);
}

void Skin::SwitchSkin(SkinType type) {
    // The remembered type starts as Default, so a first call with Default applies nothing: the
    // model must already come with its front meshes and eyes.
    if (type == m_SkinId) return;
    m_SkinId = type;
    const bool isSide = type == SkinType::Side;
    for (const Ref<SceneObject>& eye : rsEyes) eye->SetActive(isSide);
    for (const Ref<SceneObject>& eye : baseEyes) eye->SetActive(!isSide);
    ChangeMeshGroup(isSide ? sideList : baseList);
    // Called last, when SkinId and the mesh instances already have the new look.
    if (_appearanceCtr) _appearanceCtr->ChangeCoatingMesh();
}

void Skin::ChangeMeshGroup(const Ref<SpriteMeshGroup>& meshGroup) {
    if (!meshGroup) return;
    // Instances that the group doesn't name keep their mesh. So baseList has to name each one that
    // sideList replaces, or the side mesh would stay on.
    for (size_t i = 0; i < meshGroup->meshes.size(); ++i) {
        const int id = meshGroup->replaceMeshId[i];
        // The ids come from an asset that knows nothing of this model. With 12 instances 0 to 11
        // are used, while -1 and 12 are passed over.
        if (id >= 0 && id < std::ssize(AllMeshInstance))
            AllMeshInstance[id]->SetSpriteMesh(meshGroup->meshes[i]);
    }
}

} // namespace game
