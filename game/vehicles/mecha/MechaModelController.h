#pragma once

#include "game/characters/model/ModelController.h"

namespace engine {
class SpriteMesh;
class SpriteMeshInstance;
} // namespace engine

namespace game {

// What is seen of a walking machine. Its first child holds the meshes, its second the bones.
class MechaModelController final : public ModelController {
    COMPONENT(MechaModelController, ModelController)
public:
    Ref<Transform> HoldPos, HoldPos2; // of a plug, and of a huge box

    void InitModule(CharacterController& character) override;
    void Updata(float dt) override;
    Ref<Transform> Body1() const override { return Body1s; }
    Ref<Transform> head() const override { return heads; }
    Ref<Transform> Left() const override;
    void ModelSetActive(bool active) override;

    void UpdateInjuredEffects(); // touches them only when the owner's injury has changed
    void BreakGlass();
    void ShowExplodedEffects(bool isShow); // in place of those of the injury

private:
    Ref<Transform> heads, Body1s;
    Ref<SpriteMeshInstance> glassMeshInstance;
    Ref<SpriteMesh> brokenGlass;
    std::vector<Ref<SceneObject>> injuredEffects, explodedEffects;
    bool _isInjured = false;
};

} // namespace game
