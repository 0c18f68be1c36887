#pragma once

#include <optional>
#include <string>

#include "engine/ui/UiImage.h"
#include "game/foundation/Singleton.h"
#include "game/frame/resources/LRUSpriteCache.h"

namespace game {

// The pictures of the chapter screen, while that is open.
class ChapterSpriteCache : public Singleton<ChapterSpriteCache> {
public:
    void Init(int capacity);
    Ref<Sprite> Get(int key); // empty when it is not there
    void Put(int key, Ref<Sprite> value);
    void Uninit();

private:
    std::optional<LRUSpriteCache> m_cache;
};

namespace Util::ExtendTool {

// Shows the picture with this id, from the cache or from its file: "{0}" in the path stands for the id. A
// missing one changes nothing.
void SetPic(UiImage& img, int id, std::string path, bool pathAsName);

} // namespace Util::ExtendTool
} // namespace game
