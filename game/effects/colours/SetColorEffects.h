#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "engine/object/Component.h"
#include "engine/picture/SortingLayers.h"
#include "engine/run/Subscription.h"
#include "game/foundation/Names.h"

namespace engine {
class ParticleSystem;
class Renderer;
class SortingGroup;
} // namespace engine

namespace game {

class SetSpriteOrMesh;

// Tints and sorts a whole object: its sprites or its meshes, and the particles to come.
class SetColorEffects : public Component {
    COMPONENT(SetColorEffects, Component)
public:
    enum class ImagType { MeshRenderer, SpriteRenderer };

    ImagType m_ImagType = ImagType::MeshRenderer;
    Colour m_Color; // the last one that was set
    SortingLayerNumber m_SortingLayerID;
    int m_SortingOrder = 0;
    bool m_SetSortingOrder = false; // SetLayer sets the order too
    Ref<SortingGroup> Group;        // of the object itself; sorted in place of its sprites

    void Init();                         // collects them, until it has found some
    virtual void SetColor(Colour color); // the same one again at most once a second
    virtual void SetLayer();

protected:
    void OnCreated() override;

private:
    std::vector<Ref<Renderer>> m_Renderers;
    std::vector<Ref<SetSpriteOrMesh>> ssm;
    std::vector<Ref<ParticleSystem>> m_Particles;
    double m_SetAt = 0; // game time
};

// The same with a blend between two colours, which begins at the present one and slows towards its end.
class SetGradualColor final : public SetColorEffects {
    COMPONENT(SetGradualColor, SetColorEffects)
public:
    Colour m_StrColor, m_EndColor, m_curColor;
    float timer = 1;          // s
    bool isInGradual = false; // a blend has been started

    void SetEndColor() { BlendTo(&SetGradualColor::m_EndColor); }
    void SetStrColor() { BlendTo(&SetGradualColor::m_StrColor); }

private:
    void BlendTo(Colour SetGradualColor::*goal);

    SubscriptionGroup CD;
};

} // namespace game
