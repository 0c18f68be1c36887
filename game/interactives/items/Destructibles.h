#pragma once

#include "engine/object/Callback.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/objects/SaveTransformInfo.h"
#include "game/interactives/items/DestructableObj.h"

namespace engine {
class Animator;
class Collider;
class SpriteRenderer;
} // namespace engine

namespace game {

class Explodable;
class ExplodableCombine;
class ExplosionForce;

// Bursts when a laser hits it, or at "MSG_DESTRUCT_FLOWER_BED"; then its plants burn away.
class FlowerBedDestructComp final : public DestructableObj, public IResetable, public IRestoreBase {
    COMPONENT(FlowerBedDestructComp, DestructableObj)
public:
    using DestructableObj::Destruct;
    void Destruct(Vector3 pos) override;
    void DestructMsgHandle() { Destruct(Vector3()); }
    void ResetState() override;
    void RestoreToSavedStatus(int) override; // its rubble lies there

protected:
    void OnStart() override;

private:
    void ShowWhole(bool isWhole);
    void ShowBroken(bool isBroken);
    Routine Burn();

    Ref<Collider> detectCollider;
    Ref<Explodable> explodableObj; // switched off while the bed is whole
    Ref<ExplosionForce> explosionForce;
    std::vector<Ref<SceneObject>> originalObjs;
    Ref<SceneObject> effect;
    std::vector<Ref<SpriteRenderer>> burnPlants;
};

// Is broken by its owner; by its id only with AutoRegist.
class PillarDestruct final : public DestructableObj, public IResetable {
    COMPONENT(PillarDestruct, DestructableObj)
public:
    bool isDestruct = false;
    Callback<void()> DestructEv; // after each destruction

    void Destruct() override;
    void Destruct(Vector3 pos) override;
    void ResetState() override;

protected:
    void OnCreated() override;

private:
    Ref<ExplodableCombine> explodable; // the pattern of its group, switched off
    Ref<ExplodableCombine> m_Debris;   // the group that shows it broken
    Util::SaveTransformInfo save;
};

class WindmillDestruct final : public DestructableObj, public IResetable, public IRestoreBase {
    COMPONENT(WindmillDestruct, DestructableObj)
public:
    bool isDestruct = false;

    using DestructableObj::Destruct;
    void Destruct() override;
    void ResetState() override;
    void RestoreToSavedStatus(int) override;

protected:
    void OnCreated() override;

private:
    void ShowWhole();

    Ref<Animator> animator;
    std::string DestructName, InitName, SavedName; // states of the animator
};

} // namespace game
