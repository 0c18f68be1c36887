/*
 * Fetches the parts that make up the machine's look and switches its damage effects. After the
 * base class has done its own update, each frame compares the owner's injury with the one
 * remembered here. The glass and the explosion wait until they are called, which can be done by
 * name as they are listed with CALL.
 */
#include "game/vehicles/mecha/MechaModelController.h"

#include "engine/animation/SpriteMeshInstance.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephEffectsController.h"
#include "game/characters/model/ArmAppearanceCtr.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/Skin.h"

namespace game {

COMPONENT_FIELDS(MechaModelController) {
    FIELD(heads, "heads");
    FIELD(Body1s, "Body1s");
    FIELD(HoldPos, "HoldPos");
    FIELD(HoldPos2, "HoldPos2");
    FIELD(glassMeshInstance, "glassMeshInstance");
    FIELD(brokenGlass, "brokenGlass");
    FIELD(injuredEffects, "injuredEffects");
    FIELD(explodedEffects, "explodedEffects");
    CALL(BreakGlass);
    CALL(ShowExplodedEffects);
}

static void ShowAll(const std::vector<Ref<SceneObject>>& effects, bool show) {
    for (const Ref<SceneObject>& effect : effects) effect->SetActive(show);
}

void MechaModelController::InitModule(CharacterController& character) {
    ModelController::InitModule(character);
    m_skin = Get<Skin>();
    m_ikMgr = Get<IKManager>();
    appearanceCtr = Get<ArmAppearanceCtr>();
    ModelEffects = Get<ZephEffectsController>();
    Bone = GetTransform().Child(1);
}

void MechaModelController::Updata(float dt) {
    ModelController::Updata(dt);
    UpdateInjuredEffects();
}

Ref<Transform> MechaModelController::Left() const {
    return m_ikMgr->GetIk(IKType::Left)->Target()->GetTransform();
}

void MechaModelController::ModelSetActive(bool active) {
    ModelController::ModelSetActive(active);
    Bone->Object().SetActive(active);
}

void MechaModelController::UpdateInjuredEffects() {
    // The exchange stores the new state and hands back the old one, so the two differ just in the
    // frame of the change.
    if (std::exchange(_isInjured, Character().isInjured) != Character().isInjured)
        ShowAll(injuredEffects, _isInjured);
}

void MechaModelController::BreakGlass() { glassMeshInstance->SetSpriteMesh(brokenGlass); }

void MechaModelController::ShowExplodedEffects(bool isShow) {
    // _isInjured stays as it is, so the update in each frame does not bring the injury's effects
    // back during an explosion unless the injury itself changes.
    ShowAll(injuredEffects, !isShow);
    ShowAll(explodedEffects, isShow);
}

} // namespace game
