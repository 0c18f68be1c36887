#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "engine/type/Asset.h"
#include "game/characters/model/AnimaStateId.h"

namespace engine {
class ContentReader;
class SpriteMesh;
class SpriteMeshInstance;
} // namespace engine

namespace game {

class ArmAppearanceCtr;

// Entry i puts meshes[i] into the skin's instance with the number replaceMeshId[i].
class SpriteMeshGroup final : public Asset {
    ASSET(SpriteMeshGroup, Asset)
public:
    void CheckFields(ContentReader& reader) const;

    std::vector<int> replaceMeshId;
    std::vector<Ref<SpriteMesh>> meshes;
};

// Shows a model from the front or from the side, as its animation needs it.
class Skin : public Component {
    COMPONENT(Skin, Component)
public:
    enum class SkinType { Default, Side };

    void Init();
    SkinType SkinId() const { return m_SkinId; }
    virtual void SwitchSkin(AnimaStateId state);
    void SwitchSkin(SkinType type);
    void ChangeMeshGroup(const Ref<SpriteMeshGroup>& meshGroup); // an empty one changes nothing

protected:
    static bool IsAlwaysFromTheSide(AnimaStateId state); // whoever wears the skin

    void OnCreated() override { Init(); }

private:
    Ref<SpriteMeshGroup> baseList, sideList;
    std::vector<Ref<SceneObject>> baseEyes, rsEyes;
    std::vector<Ref<SpriteMeshInstance>> AllMeshInstance;

    SkinType m_SkinId = SkinType::Default;
    Ref<ArmAppearanceCtr> _appearanceCtr;
};

} // namespace game
