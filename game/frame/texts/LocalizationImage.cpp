/*
 * Swaps a picture of the user interface for the one in the shown language. InitComp keeps the
 * first scale, from which LocalizeProcess later works when it picks path and size. A change of
 * language, and with ChangeOnEnable each enabling, goes through SetData.
 */
#include "game/frame/texts/LocalizationImage.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/picture/Sprite.h"
#include "engine/resource/Resources.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/settings/SettingTypes.h"

namespace game {

COMPONENT_FIELDS(LocalizationImage) {
    FIELD(folder, "folder");
    FIELD(ChangeOnEnable, "ChangeOnEnable");
    FIELD(CnImgScale, "CnImgScale");
}

static const char* CodeOf(LanguageType language) {
    switch (language) {
        case LanguageType::Japanese:
            return "ja";
        case LanguageType::Korean:
            return "ko";
        case LanguageType::Russian:
            return "ru";
        case LanguageType::ChineseSimplified:
        case LanguageType::ChineseTraditional:
            return "cn";
        default:
            return "en";
    }
}

void LocalizationImage::OnEnabled() {
    if (ChangeOnEnable) LanguageChange();
}

bool LocalizationImage::InitComp() {
    // Read once only: after a Chinese picture the transform holds the multiplied scale, and a
    // second reading would multiply it again.
    if (!m_HasScale) m_scale = GetTransform().LocalScale();
    m_HasScale = true;
    return LocalizationBase::InitComp();
}

void LocalizationImage::LanguageChange() {
    if (comp) SetData(id); // the id does not matter here
}

void LocalizationImage::LocalizeProcess() {
    const LanguageType language = Util::GlobalData().ShowLanguage();
    if (m_curLan == language || folder.empty()) return;
    // Noted before the loading, so a missing picture is not tried again until the language
    // changes.
    m_curLan = language;
    const std::string code = CodeOf(language),
                      path = fmt::format("Sprites/Localization/UI/{}/{}", folder, code);
    // Both kinds of Chinese share "cn". With a first scale of 1 and CnImgScale 1.2 they get 1.2,
    // and a change to Korean gives 1 again.
    GetTransform().SetLocalScale(code == "cn" ? m_scale * CnImgScale : m_scale);
    if (const Ref<Sprite> sprite = Resources::Load<Sprite>(path))
        comp->SetSprite(sprite);
    else
        Log::Warning(Path() + ": there is no " + path);
}

} // namespace game
