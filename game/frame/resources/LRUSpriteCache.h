#pragma once

#include <list>

#include "engine/picture/Sprite.h"
#include "game/foundation/Names.h"

namespace game {

// Keeps the pictures that were asked for last. Those that no longer fit are destroyed, unless they were
// loaded: such belong to Resources.
class LRUSpriteCache {
public:
    explicit LRUSpriteCache(int capacity) : _capacity(size_t(capacity)) {}

    Ref<Sprite> Get(int key); // empty when it is not there
    void Put(int key, Ref<Sprite> value);
    void ClearAllSprite();

private:
    struct Entry {
        int key;
        Ref<Sprite> value;
    };
    bool MoveToHead(int key);

    size_t _capacity;
    std::list<Entry> _cache; // the last used first
};

} // namespace game
