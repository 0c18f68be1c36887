#pragma once

#include "engine/picture/images/Image.h"
#include "engine/run/Tween.h"
#include "game/ui/windows/UIBase.h"

namespace engine {
class UiImage;
}

namespace game {

// Shows a picture of the paused game with the logo on it, and saves it on request. Closing resumes the game.
class CapScreenUI final : public UIBase {
    COMPONENT(CapScreenUI, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Uninit() override;
    void Close(float time) override;
    void Savescreenshot(); // into "Screenshots/" beside the saves; a hint tells how it went

protected:
    void OnFrame() override;

private:
    void ShowPicture();
    void FreePicture();

    Image m_screenShot;
    Ref<UiImage> m_screenShotImg;
    Ref<Button> m_saveScreenBtn;
    bool m_readyToSave = false;
    Tween m_Leaving;
};

} // namespace game
