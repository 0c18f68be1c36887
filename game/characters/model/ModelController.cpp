/*
 * Spreads the module calls for a character over the other ModelClueInfo components of the object.
 * InitModule builds the list that GetModule and Updata then walk, so until it has run those two
 * reach nothing.
 */
#include "game/characters/model/ModelController.h"

#include <algorithm>

#include "engine/picture/lights/Light2D.h"
#include "engine/type/Fields.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterGraphics.h"

namespace game {

COMPONENT_FIELDS(ModelController) {
    FIELD(model, "model");
    FIELD(m_Body1, "Body1");
    FIELD(m_head, "head");
    FIELD(m_Left, "Left");
    FIELD(PlayerLight, "PlayerLight");
    FIELD(SceneLight, "SceneLight");
    CALL(ModelSetActive);
}

void ModelController::InitModule(CharacterController& character) {
    if (IsInit) return;
    ModelClueInfo::InitModule(character);
    m_Animats = Get<SpriteAnimators>();
    characterGraphics = Get<CharacterGraphics>();
    info = GetAll<ModelClueInfo>();
    // The search finds this controller too. Left in the list, it would have Updata call itself
    // without end.
    std::erase(info, this);
    // Turned round once here, so that all later walks share the order of the initialisation.
    std::ranges::reverse(info);
    for (const Ref<ModelClueInfo>& module : info) module->InitModule(character);
    // A model set in the fields wins. Without one and without children it stays empty, which
    // ModelSetActive below allows for.
    if (!model && GetTransform().ChildCount() > 0) model = GetTransform().Child(0).Object();
}

void ModelController::GetModule() {
    for (const Ref<ModelClueInfo>& module : info)
        if (module) module->GetModule();
}

void ModelController::Updata(float dt) {
    for (const Ref<ModelClueInfo>& module : info)
        if (module) module->Updata(dt);
}

void ModelController::ModelSetActive(bool active) {
    if (model) model->SetActive(active);
}

} // namespace game
