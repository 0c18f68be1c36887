#pragma once

#include <vector>

#include "game/characters/ModelClueInfo.h"

namespace engine {
class Light2D;
}

namespace game {

class ArmAppearanceCtr;
class ExpressionController;
class IKManager;
class Skin;
class ZephEffectsController;

// What is seen of a character. It hands the module calls on to the other modules of its object, last to
// first.
class ModelController : public ModelClueInfo {
    COMPONENT(ModelController, ModelClueInfo)
public:
    Ref<SceneObject> model; // unset: the first child
    Ref<SpriteAnimators> m_Animats;
    Ref<CharacterGraphics> characterGraphics;

    // Filled by the derived classes that have them.
    Ref<IKManager> m_ikMgr;
    Ref<Skin> m_skin;
    Ref<ArmAppearanceCtr> appearanceCtr;
    Ref<ZephEffectsController> ModelEffects;
    Ref<ExpressionController> expressionCtr;
    Ref<Transform> Bone;
    Ref<Light2D> PlayerLight, SceneLight;

    void InitModule(CharacterController& character) override; // only the first call counts
    void GetModule() override;
    void Updata(float dt) override;

    // Points of the rig; Left is the hand on the screen's left.
    virtual Ref<Transform> Body1() const { return m_Body1; }
    virtual Ref<Transform> head() const { return m_head; }
    virtual Ref<Transform> Left() const { return m_Left; }
    virtual void ModelSetActive(bool active);

protected:
    Ref<Transform> m_Body1, m_head, m_Left;

private:
    std::vector<Ref<ModelClueInfo>> info; // in the order of their calls
};

} // namespace game
