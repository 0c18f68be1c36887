#pragma once

#include <map>

#include "engine/base/Layers.h"
#include "engine/object/Transform.h"
#include "engine/resource/Template.h"
#include "game/foundation/Singleton.h"

// Conveyors and machines make the same thing again and again, and take it back where it falls into their
// area.
namespace game {

class ItemPool : public Component {
    COMPONENT(ItemPool, Component)
public:
    Ref<Template> itemTemplate;
    Ref<Transform> producePos; // where things appear, and where they wait
    float produceInterval = 2; // s; with 0 or less only on demand
    LayerMask recyckeLayerMask;

    Ref<SceneObject> Produce() { return ProduceOn(*producePos); }
    virtual Ref<SceneObject> ProduceOn(const Transform& trans) = 0;
    virtual void Recycle(Collider& other) = 0; // what is not the pool's passes untouched

protected:
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override { Recycle(other); }

    bool TakesBack(SceneObject& object) const;
    SceneObject& MakeOn(const Transform& trans) const;
    Ref<SceneObject> ReuseOldestOn(const Transform& trans); // empty when that one was destroyed
    void Park(SceneObject& object, Quaternion rotation);

    std::vector<Ref<SceneObject>> pooledItemList; // the oldest first
    float _startTime = 0;                         // s since the last automatic production
};

// Knows what it has handed out, and can be found by its id. Its things outlive other rooms, and end with it.
class ManagedRecyclingSys final : public ItemPool {
    COMPONENT(ManagedRecyclingSys, ItemPool)
public:
    int id = 0;

    Ref<SceneObject> ProduceOn(const Transform& trans) override;
    void Recycle(Collider& other) override;
    void RecycleAll();
    void DestoryAllItems();

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::vector<Ref<SceneObject>> usedItemList;
};

class ManagedRecyclingSysMgr : public Singleton<ManagedRecyclingSysMgr> {
public:
    void Add(ManagedRecyclingSys& pool) { dic[pool.id] = pool; }
    void Remove(const ManagedRecyclingSys& pool) { dic.erase(pool.id); } // whichever has that id
    Ref<ManagedRecyclingSys> Get(int id) const;                          // empty when there is none

private:
    std::map<int, Ref<ManagedRecyclingSys>> dic;
};

// One more area that feeds a managed pool.
class RecycleComp final : public Component {
    COMPONENT(RecycleComp, Component)
public:
    int master = 0; // the pool's id

protected:
    void OnTriggerEnter(Collider& other) override;
};

// Only knows what waits in it. Its things belong to its room.
class ItemRecyclingSystem : public ItemPool {
    COMPONENT(ItemRecyclingSystem, ItemPool)
public:
    Ref<SceneObject> ProduceOn(const Transform& trans) override;
    void Recycle(Collider& other) override;
};

// Produces at "MSG_ACTIVATE" with false.
class ItemProduceByEventSys final : public ItemRecyclingSystem {
    COMPONENT(ItemProduceByEventSys, ItemRecyclingSystem)
public:
    void MsgHandles(bool isActive);

protected:
    void OnCreated() override;
};

} // namespace game
