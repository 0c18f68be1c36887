#pragma once

#include <string>

#include "engine/picture/text/TextMesh.h"
#include "game/frame/texts/Localization.h"

namespace game {

enum class LanguageType;

// A text of the user interface.
class LocalizationText : public LocalizationBase<TextMesh> {
    COMPONENT(LocalizationText, Localization)
public:
    void SetData(int id) override;
    virtual void SetData(int id, std::string extra); // which stands behind the text from now on
    virtual void SetData(const std::string& txt);    // as it is, in every language

    virtual void SetFont(); // of the player's language
    virtual void SetFont(LanguageType t, int latinSize, int orientSize, int cyrillicSize);
    virtual std::string GetContent() { return m_content; } // without what stands behind it

protected:
    void LocalizeProcess() override;

private:
    bool HighLight = false;  // the size for highlighted texts, from the next SetData(id) on
    bool DeathCount = false; // the player's deaths follow
    bool _highLight = false;
    std::string m_content, m_extraContent;
};

} // namespace game
