#pragma once

#include <array>

#include "game/frame/audio/AudioNames.h"
#include "game/ui/windows/UIBase.h"

namespace engine {
class TextMesh;
class UiGroup;
} // namespace engine

namespace game {

// The closing credits: the logo, then pages of the table DRCredits over changing pictures. At their end comes
// "MSG_LEAVE_END_SCENE". Who has seen them once may skip them.
class CreditsUI final : public UIBase {
    COMPONENT(CreditsUI, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Close(float time) override;

protected:
    void OnFrame() override;

private:
    struct Group {
        int title;                // the row with a whole hundred; its thousands are the stage
        std::vector<int> entries; // the rows after it
    };

    void InitData();
    void AllowSkip(bool allow);
    void CloseAction();
    const Group* Current() const; // null after the last

    Routine DoShow();
    Routine AfterLogo(bool wasShown);
    Routine ShowMask(bool show);
    Routine ShowPic(int key);
    Routine ShowName(int maxT, bool setsRowHeight);
    void FillNames(const Group& group, bool setsRowHeight);
    Routine ShowLocalization();
    void SwitchPic();
    void SetSprite(size_t slot, int id);

    float LogoShowTime = 3, ShortShowTime = 1, LongShowTime = 2; // s
    Util::MusicType music = Util::MusicType::Null;

    Ref<UiGroup> m_bg, m_nameShow, m_picShow, m_localization, m_thanks;
    std::array<Ref<UiGroup>, 2> m_pcs; // one picture shows, the next one waits
    size_t m_curPc = 0;
    int m_curPicId = 0; // the one loaded last
    std::vector<Ref<Transform>> m_Lines;
    std::vector<Group> m_stageData;
    size_t m_Cursor = 0;
    bool m_canSkip = false;
};

} // namespace game
