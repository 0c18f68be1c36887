#pragma once

#include <vector>

#include "game/foundation/Singleton.h"

namespace game {

// Something that is used again instead of being destroyed.
class IReuseable {
public:
    virtual ~IReuseable() = default;
    virtual void OnEnterPool() = 0;
    virtual void OnOutPool() = 0;
    virtual void OnCleanPool() = 0; // the level is being unloaded
};

class ReuseableObjectPool : public Singleton<ReuseableObjectPool> {
public:
    void AddToPool(IReuseable& obj); // nothing when it is there already
    void RemoveFromPool(IReuseable& obj);
    void CleanPool();

private:
    std::vector<Ref<IReuseable>> _objectPool;
};

} // namespace game
