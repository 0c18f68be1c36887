/*
 * Puts the sprite for an id and the shown language on a renderer. The language's folder comes from
 * the global configuration, and LoadFromAtlas decides how the path is built from folder and id.
 */
#include "game/frame/texts/LocalizationSprite.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/picture/Sprite.h"
#include "engine/resource/Resources.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/configs/GlobalConfig.h"

namespace game {

COMPONENT_FIELDS(LocalizationSprite) { FIELD(LoadFromAtlas, "LoadFromAtlas"); }

static Ref<Sprite> FromAtlas(const std::string& language, int id) {
    // The folder stands in the path twice: "ja" and 12 give
    // "Sprites/Localization/SP/ja/Sprite_ja#12".
    return Resources::Load<Sprite>(fmt::format("Sprites/Localization/SP/{0}/Sprite_{0}#{1}", language, id));
}

void LocalizationSprite::LocalizeProcess() {
    const auto& languages = Util::GlobalConfig::Load()->GetAllLanInfo();
    const auto language = languages.find(Util::GlobalData().ShowLanguage());
    // A language that the configuration does not list uses the English folder.
    const std::string own = language == languages.end() ? "en" : language->second.Folder;
    Ref<Sprite> sprite;
    if (LoadFromAtlas) {
        sprite = FromAtlas(own, id);
        if (!sprite) sprite = FromAtlas("en", id);
    } else {
        sprite = Resources::Load<Sprite>(fmt::format("Sprites/Localization/SP/{}/{}", id, own));
    }
    // When nothing was found, the renderer keeps the sprite it had.
    if (sprite)
        comp->SetSprite(sprite);
    else
        Log::Warning(fmt::format("{}: there is no sprite {} in {}", Path(), id, own));
}

} // namespace game
