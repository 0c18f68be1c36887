/*
 * Keeps checkpoint pictures by id between Init and Uninit, so that SetPic loads a file only when
 * the cache has no picture. Outside that time Get and Put merely log, and SetPic still shows what
 * it loads.
 */
#include "game/ui/chapters/ChapterSpriteCache.h"

#include "engine/picture/images/Texture.h"
#include "engine/resource/Resources.h"
#include "game/foundation/debugging/debug.h"

namespace game {

void ChapterSpriteCache::Init(int capacity) {
    // A second Init keeps the pictures and the first capacity.
    if (!m_cache) m_cache.emplace(capacity);
}

Ref<Sprite> ChapterSpriteCache::Get(int key) {
    if (m_cache) return m_cache->Get(key);
    debug::log("Cache Not init");
    return {};
}

void ChapterSpriteCache::Put(int key, Ref<Sprite> value) {
    if (m_cache) return m_cache->Put(key, std::move(value));
    debug::log("Cache Not init");
}

void ChapterSpriteCache::Uninit() {
    if (m_cache) m_cache->ClearAllSprite();
    m_cache.reset();
}

void Util::ExtendTool::SetPic(UiImage& img, int id, std::string path, bool pathAsName) {
    ChapterSpriteCache& cache = ChapterSpriteCache::Instance();
    // Only the id is compared: the same id with another path shows the picture already cached.
    if (const Ref<Sprite> known = cache.Get(id)) return img.SetSprite(known);
    const size_t place = path.find("{0}");
    // With id 7, "Pic_{0}" becomes "Pic_7"; pathAsName leaves the path as it is.
    if (!pathAsName && place != std::string::npos) path.replace(place, 3, std::to_string(id));
    const Ref<Texture> texture = Resources::Borrow<Texture>(path);
    if (!texture) return;
    const Ref<Sprite> sprite = Sprite::Make(*texture);
    img.SetSprite(sprite);
    cache.Put(id, sprite);
}

} // namespace game
