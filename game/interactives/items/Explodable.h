#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Shatters the picture of its object, within its box or polygon collider, into small bodies. The whole one is
// only switched off, so that a reset can bring it back. Unless it may cut at the last moment, it prepares its
// fragments before its first frame.
class Explodable final : public Component {
    COMPONENT(Explodable, Component)
public:
    enum class ShatterType { Triangle, Voronoi };
    using Objects = std::vector<Ref<SceneObject>>;

    bool allowRuntimeFragmentation = false;
    int extraPoints = 0;     // random ones, beside the collider's corners
    int subshatterSteps = 0; // how often each piece is cut again
    std::string fragmentLayer = "Default";
    std::string sortingLayerName = "Default";
    int orderInLayer = 0;
    ShatterType shatterType = ShatterType::Triangle;
    Objects fragments, cloneFragments;

    void explode();
    void CloneExplode(); // with copies, so that it can shatter again
    void DeleteCloneFragments();
    void fragmentInEditor(); // cuts anew; the fragments wait below it, switched off
    void deleteFragments();
    void DestroyFragments(); // keeps the list

protected:
    void OnStart() override;

private:
    void generateFragments();
};

// Stands beside an Explodable and hears of its new fragments.
class ExplodableAddon : public Component {
    COMPONENT(ExplodableAddon, Component)
public:
    virtual void OnFragmentsGenerated(const Explodable::Objects& fragments) = 0;
};

// Each fragment can shatter once more.
class ExplodableFragments final : public ExplodableAddon {
    COMPONENT(ExplodableFragments, ExplodableAddon)
public:
    void OnFragmentsGenerated(const Explodable::Objects& fragments) override;
};

} // namespace game
