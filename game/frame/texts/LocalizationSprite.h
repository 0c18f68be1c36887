#pragma once

#include "engine/picture/SpriteRenderer.h"
#include "game/frame/texts/Localization.h"

namespace game {

// A picture in the world that holds text: the sprite {id} of "Sprites/Localization/SP/{language's folder}/",
// and from the English ones when the language has none.
class LocalizationSprite final : public LocalizationBase<SpriteRenderer> {
    COMPONENT(LocalizationSprite, Localization)
protected:
    void LocalizeProcess() override;

private:
    bool LoadFromAtlas = true; // else from "Sprites/Localization/SP/{id}/{language's folder}"
};

} // namespace game
