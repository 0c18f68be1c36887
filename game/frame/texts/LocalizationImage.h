#pragma once

#include <string>

#include "engine/ui/UiImage.h"
#include "game/frame/texts/Localization.h"

namespace game {

enum class LanguageType;

// A picture of the user interface that holds text: "Sprites/Localization/UI/{folder}/" + ja, ko, ru, cn or
// en.
class LocalizationImage final : public LocalizationBase<UiImage> {
    COMPONENT(LocalizationImage, Localization)
protected:
    void OnEnabled() override;
    bool InitComp() override;
    void LanguageChange() override;
    void LocalizeProcess() override;

private:
    std::string folder;
    bool ChangeOnEnable = false;
    float CnImgScale = 1;    // of the Chinese picture
    LanguageType m_curLan{}; // what it shows
    Vector3 m_scale;         // as it was at first
    bool m_HasScale = false;
};

} // namespace game
