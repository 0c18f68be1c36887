/*
 * Lists the objects waiting for reuse and tells them when they enter, leave or are cleaned out. An
 * object is listed at most once.
 */
#include "game/frame/resources/ReuseableObjectPool.h"

#include <algorithm>

namespace game {

void ReuseableObjectPool::AddToPool(IReuseable& obj) {
    if (std::ranges::find(_objectPool, Ref<IReuseable>(obj)) != _objectPool.end()) return;
    obj.OnEnterPool();
    _objectPool.push_back(obj);
}

void ReuseableObjectPool::RemoveFromPool(IReuseable& obj) {
    const auto found = std::ranges::find(_objectPool, Ref<IReuseable>(obj));
    if (found == _objectPool.end()) return;
    obj.OnOutPool();
    // Searched for anew, since OnOutPool may change the list and leave "found" invalid.
    std::erase(_objectPool, Ref<IReuseable>(obj));
}

void ReuseableObjectPool::CleanPool() {
    for (size_t i = 0; i < _objectPool.size(); ++i) // it may grow meanwhile
        if (const Ref<IReuseable> object = _objectPool[i]) object->OnCleanPool();
    _objectPool.clear();
}

} // namespace game
