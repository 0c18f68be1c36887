/*
 * Init takes the picture, and a frame later ShowPicture draws the logo into it and puts it on the
 * screen; saving writes those same pixels as a PNG. m_readyToSave holds from then until the window
 * starts to close, and saving and the input of each frame depend on it. A shot that was written
 * closes the window, while a failure leaves it open. Close plays the way out before the base class
 * closes, and Uninit frees the picture and resumes the game.
 */
#include "game/ui/screenshots/CapScreenUI.h"

#include <ctime>
#include <filesystem>

#include "engine/animation/Animator.h"
#include "engine/base/Application.h"
#include "engine/codec/Files.h"
#include "engine/message/Messages.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Sprite.h"
#include "engine/resource/MadeAssets.h"
#include "engine/resource/Resources.h"
#include "engine/run/Stream.h"
#include "engine/type/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Focus.h"
#include "engine/ui/UiGroup.h"
#include "engine/ui/UiImage.h"
#include "game/characters/input/InputMgr.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/DataDefine.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/ui/windows/ClosingTime.h"
#include "game/ui/windows/UiSound.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

constexpr int kShotWidth = 1920, kShotHeight = 1080;
constexpr int kNotSavedText = 10134;
constexpr float kShotKeepTime = 5; // s until the closed window is destroyed

COMPONENT_FIELDS(CapScreenUI) {}

// The logo

struct ShotLogo {
    std::string name;
    // For the languages that give no margins of their own; Chinese takes 20 and 40.
    int right = 40, bottom = 5; // pixels of margin
};

static ShotLogo LogoFor(LanguageType language) {
    switch (language) {
        case LanguageType::Japanese:
            return {"ja"};
        case LanguageType::Korean:
            return {"ko"};
        case LanguageType::Russian:
            return {"ru"};
        case LanguageType::ChineseSimplified:
        case LanguageType::ChineseTraditional:
            return {"cn", 20, 40};
        default:
            return {"en"};
    }
}

static void Addlogo(Image& picture) {
    const ShotLogo place = LogoFor(Util::GlobalData().ShowLanguage());
    const Image logo =
        Resources::Load<Texture>("Sprites/Localization/UI/screenLogo/" + place.name)->ToImage();
    // A logo 200 wide with a margin of 40 starts at 1920 - 200 - 40 = 1680.
    const int left = picture.Width() - logo.Width() - place.right;
    for (int y = 0; y < logo.Height(); ++y)
        for (int x = 0; x < logo.Width(); ++x) {
            // The alpha of the logo weighs the two colours: at 0 the picture stays, at 1 the logo
            // covers it.
            const Colour ink = logo.Get(x, y);
            picture.Set(left + x, place.bottom + y,
                        Lerp(picture.Get(left + x, place.bottom + y), ink, ink.a));
        }
}

// The file

static std::string FreeName(const std::string& folder) {
    // The time takes 14 digits and the closing zero.
    char time[16];
    const std::time_t now = std::time(nullptr);
    std::strftime(time, sizeof time, "%Y%m%d%H%M%S", std::localtime(&now));
    std::string path = folder + time + ".png";
    // With an error code, exists does not throw. A path that cannot be checked counts as free,
    // which also ends the loop.
    std::error_code unreadable;
    // A second shot within the same second ends in _2, the next in _3.
    for (int number = 2; std::filesystem::exists(path, unreadable); ++number)
        path = folder + time + "_" + std::to_string(number) + ".png";
    return path;
}

static bool WriteShot(const Image& picture) {
    if (Application::SaveFolder().empty()) return false;
    const std::string folder = Application::SaveFolder() + "Screenshots/";
    // A folder or file that cannot be made is logged and becomes false, so that the caller can
    // show its hint.
    try {
        std::filesystem::create_directories(folder);
        codec::NewFile file(FreeName(folder));
        file.Write(picture.Png());
        file.Finish();
        return true;
    } catch (const std::exception& failure) {
        debug::log("[CaptureScreen]", failure.what());
        return false;
    }
}

// The window

void CapScreenUI::OnGetComp() {
    UIBase::OnGetComp();
    m_screenShotImg = PartOf<UiImage>(*this, "Image");
    m_saveScreenBtn = PartOf<Button>(*this, "SaveBtn");
    m_saveScreenBtn->Clicked().Add(Bind<&CapScreenUI::Savescreenshot>(*this));
}

void CapScreenUI::Init() {
    m_readyToSave = false;
    // A way out left from the last showing would close the window that is just opening.
    m_Leaving.Kill();
    Get<Animator>()->Play("CapScreen in");
    UIBase::Init();
    FreePicture();
    const FlashbackMgr& flashback = FlashbackMgr::Instance();
    // During a flashback its own camera gives the picture, not the main one.
    m_screenShot =
        (flashback.Showing ? flashback.GetCam() : Camera::Main())->Capture(kShotWidth, kShotHeight);
    Focus::Select(m_saveScreenBtn->Object());
    Streams::NextFrame(*this, [this] { ShowPicture(); });
}

void CapScreenUI::ShowPicture() {
    // The window may have begun to close in the frame since Init.
    if (beClose() || m_Leaving.IsPlaying()) return;
    Addlogo(m_screenShot);
    m_screenShotImg->SetSprite(Sprite::Make(Texture::Make(m_screenShot)));
    m_screenShotImg->Get<UiGroup>()->SetAlpha(1);
    m_readyToSave = true;
}

void CapScreenUI::FreePicture() {
    m_screenShot = {};
    // Keeps the empty image invisible until ShowPicture has a new sprite for it.
    m_screenShotImg->Get<UiGroup>()->SetAlpha(0);
    const Ref<Sprite> shown = m_screenShotImg->GetSprite();
    if (!shown) return;
    // The image lets go of the sprite before it is destroyed. The texture goes before the sprite,
    // through which it is reached.
    m_screenShotImg->SetSprite({});
    Destroy(*shown->GetTexture());
    Destroy(*shown);
}

void CapScreenUI::Savescreenshot() {
    if (!m_readyToSave) return;
    debug::log("[CaptureScreen]");
    // m_readyToSave stays true here, so the player can try again.
    if (!WriteShot(m_screenShot)) return Messages::Send("MSG_SHOW_HINT", kNotSavedText);
    PlayUiSound(Util::UiAudioType::uiClick);
    Messages::Send("MSG_SHOW_HINT", Util::DataDefine::Hint_ScreenShot);
    // This clears m_readyToSave, so another press on the way out does not save the picture twice.
    Close(kShotKeepTime);
}

void CapScreenUI::OnFrame() {
    // Holds back the base class as well, both before the picture shows and once closing has begun.
    if (!m_readyToSave) return;
    UIBase::OnFrame();
    // A submit has gone to the selected button already, and that may be the one that closes.
    const bool jumps = InputModule::InputMgr::Instance().GetButtonDown(InputModule::InputBtnType::Jump);
    if (jumps && !Focus::SubmitWentDown()) Savescreenshot();
}

void CapScreenUI::Close(float time) {
    // A repeated call must not start the way out again, nor replace the time given first.
    if (beClose() || m_Leaving.IsPlaying()) return;
    m_readyToSave = false;
    Get<Animator>()->Play("CapScreen out");
    m_Leaving = AfterClosingAnimation(*this, [this, time] { UIBase::Close(time); });
}

void CapScreenUI::Uninit() {
    UIBase::Uninit();
    FreePicture();
    GameSystemManager::Instance().PauseGame(false, false, true);
}

} // namespace game
