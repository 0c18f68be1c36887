#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "game/characters/model/ModelController.h"

namespace engine {
class SortingGroup;
class SpriteRenderer;
} // namespace engine

namespace game {

// The robot's model. Its first child holds the meshes, its second the bones.
class PlayerModelController final : public ModelController {
    COMPONENT(PlayerModelController, ModelController)
public:
    Ref<SortingGroup> setSprite; // switched on by who draws him in another layer

    void InitModule(CharacterController& character) override;
    Ref<Transform> Body1() const override;
    Ref<Transform> head() const override;
    Ref<Transform> Left() const override;
    void ModelSetActive(bool Active) override;

    void SetPosAndRotate(Vector3 pos, float r); // small angles are approached, others taken at once
    void SetLightColor(Colour colour);
    void EnableLight(bool isEnable);

protected:
    void OnFrame() override;

private:
    bool disableSortingGroupOnInit = true;
    std::vector<Ref<SpriteRenderer>> spriteLights;
    float rspeed = 4; // part of a small angle a second
};

} // namespace game
