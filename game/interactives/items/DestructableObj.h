#pragma once

#include "engine/base/Vector.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// What enemies and scripts can destroy, knowing only its id. Each kind overrides the form that it answers to,
// and mends itself at a reset.
class DestructableObj : public Component {
    COMPONENT(DestructableObj, Component)
public:
    int Id = 0; // in the level's registry, from 1
    bool AutoRegist = false;

    virtual void Regist();
    virtual void Unregist(); // by the id, whoever holds it
    virtual void Destruct() {}
    virtual void Destruct(Vector3 /*pos*/) {} // where it was hit, in the world
    void Break() { Destruct(); }              // for calls from content

protected:
    void OnCreated() override;
    void OnDestroyed() override { Unregist(); }
};

} // namespace game
