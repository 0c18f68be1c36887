#pragma once

#include <deque>

#include "game/foundation/Singleton.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/items/Explodable.h"
#include "game/interactives/items/ExplosionForce.h"

namespace game {

class ListParticleEffects;

// Several pictures, forces and an effect that break as one thing, in the place of its "root".
class ExplodableCombine final : public Component {
    COMPONENT(ExplodableCombine, Component)
public:
    void Init(SceneObject& destructible);
    void Destruction();            // once, until Reset
    void Destruction(Vector3 pos); // effect and forces act from there
    void EffecPlays();
    void ResetState(); // Reset, after the screen has shown the room again
    void Reset();

private:
    friend class ExplodableMgr;

    void FindParts();
    void SetPartsActive(bool isActive);

    Ref<SceneObject> root;
    int m_type = 0;
    std::vector<Ref<ExplosionForce>> explosionForce; // unset: all below it
    std::vector<Ref<Explodable>> explodableObj;      // likewise
    Ref<ListParticleEffects> eff;
    std::string fragmentLayer = "Default", sortingLayer = "Default";
    int orderInLayer = 0;
    Explodable::ShatterType shatterType = Explodable::ShatterType::Triangle;
    bool _isDestructed = false, isEffpos = false;
    PendingCall m_Reset;
};

// Keeps the groups that destructibles share, and plays one at a time, spread over some frames.
class ExplodableMgr final : public Component, public SingletonScene<ExplodableMgr> {
    COMPONENT(ExplodableMgr, Component)
public:
    // A whole group of that type, for the caller to Init: a copy of "exp" when there is none. It lasts until
    // its root is gone.
    ExplodableCombine& Enroll(const ExplodableCombine& exp);
    void Destruction(ExplodableCombine& com) { combines.push_back(com); }

protected:
    void OnLateFrame() override;

private:
    void DropOrphans();
    Routine InDestruction(Ref<ExplodableCombine> com);

    std::deque<Ref<ExplodableCombine>> combines; // waiting, the oldest first
    std::vector<Ref<ExplodableCombine>> enroll;
    RoutineHandle m_Playing;
};

} // namespace game
