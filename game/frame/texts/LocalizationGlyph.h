#pragma once

#include <string>

#include "engine/object/RoutineHandle.h"
#include "engine/picture/text/TextMesh.h"
#include "game/frame/texts/Localization.h"

namespace game {

// A text in the world, which may appear as if it were typed.
class LocalizationGlyph : public LocalizationBase<TextMesh> {
    COMPONENT(LocalizationGlyph, Localization)
public:
    void SetData(int id) override;
    virtual void SetData(const std::string& txt); // as it is, in every language

    virtual void SetFont(); // of the player's language
    virtual void SetFont(const Ref<Font>& font);
    virtual void SetFontSize(float size);

protected:
    void OnStart() override;
    void OnDisabled() override;
    void LocalizeProcess() override;

    bool _showedTypingEffect = false; // it comes once

private:
    Routine TypingEffect();

    bool ShowTypingEffect = false;
    bool ForceLineHeight = false; // keeps its own line spacing
    bool HighLight = false;       // the size for highlighted texts, from the next SetData(id) on
    bool _highLight = false;
    RoutineHandle _typingCo;
};

} // namespace game
