/*
 * Adds to the common model handling what the air boss needs: its IKManager is fetched at
 * initialisation, and a list of extra effects is switched together with the model.
 */
#include "engine/type/Fields.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"

namespace game {

// What is seen of the air boss.
class BossAirModelController final : public ModelController {
    COMPONENT(BossAirModelController, ModelController)
public:
    void InitModule(CharacterController& character) override {
        ModelController::InitModule(character);
        m_ikMgr = Get<IKManager>();
    }
    void ModelSetActive(bool active) override {
        ModelController::ModelSetActive(active);
        // The base call handles the model; these effects have to follow it here, or they would
        // remain when it is hidden.
        for (const Ref<SceneObject>& effect : effects) effect->SetActive(active);
    }
    void JoyStickVibration() { GameLogicFuncs::SetJoyStickVibration(1, 1); }

private:
    std::vector<Ref<SceneObject>> effects; // beside the model
};

COMPONENT_FIELDS(BossAirModelController) {
    FIELD(effects, "effects");
    CALL(JoyStickVibration);
}

} // namespace game
