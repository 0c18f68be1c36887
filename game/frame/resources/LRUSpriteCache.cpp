/*
 * Holds sprites in a list ordered by use: Get and Put bring their key to the front, so the back is
 * the one to give up.
 */
#include "game/frame/resources/LRUSpriteCache.h"

#include <algorithm>

#include "engine/resource/MadeAssets.h"

namespace game {

static void End(const Ref<Sprite>& sprite) {
    if (sprite && sprite->Path().empty()) Destroy(*sprite);
}

// splice relinks the entry without copying it, and front() is then the entry looked for.
bool LRUSpriteCache::MoveToHead(int key) {
    const auto found = std::ranges::find(_cache, key, &Entry::key);
    if (found == _cache.end()) return false;
    _cache.splice(_cache.begin(), _cache, found);
    return true;
}

Ref<Sprite> LRUSpriteCache::Get(int key) { return MoveToHead(key) ? _cache.front().value : Ref<Sprite>(); }

void LRUSpriteCache::Put(int key, Ref<Sprite> value) {
    if (MoveToHead(key)) return void(_cache.front().value = std::move(value));
    _cache.push_front({key, std::move(value)});
    // With a capacity of 2, putting 1, 2 and 3 drops 1; a Get(1) before the 3 makes it 2.
    if (_cache.size() <= _capacity) return;
    End(_cache.back().value);
    _cache.pop_back();
}

void LRUSpriteCache::ClearAllSprite() {
    for (const Entry& entry : _cache) End(entry.value);
    _cache.clear();
}

} // namespace game
