/*
 * Shows a document over the whole screen and sets picture, sound and focus for reading. Show
 * stores the callback, fills the text and announces the start; Close restores the volume, ends the
 * interface sound and runs the callback. DocumentMgr uses that callback to resume the game or the
 * pause menu.
 */
#include "game/ui/documents/DocumentScreen.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/texts/LocalizationGlyph.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/lists/Scrolling.h"

namespace game {

COMPONENT_FIELDS(DocumentScreen) {
    FIELD(LatinFontSize, "LatinFontSize");
    FIELD(OrientFontSize, "OrientFontSize");
    FIELD(CyrillicFontSize, "CyrillicFontSize");
    FIELD(ScrollSpd, "ScrollSpd");
    FIELD(JoyStickThreshold, "JoyStickThreshold");
    FIELD(Scroll, "Scroll");
    FIELD(Content, "Content");
    FIELD(sel, "sel");
}

void DocumentScreen::Show(int id, Callback<void()> cb) {
    m_cb = std::move(cb);
    Show(true);
    Init();
    GetTransform().MoveToLast();
    // The order must match the values of LanGenre, which index it below.
    const float sizes[] = {LatinFontSize, OrientFontSize, CyrillicFontSize}; // by LanGenre
    Content->SetData(DocumentMgr::TextOf(id));
    Content->SetFontSize(sizes[int(Util::GlobalData().CurLanGenre)]);
    ScrollToTop(*Scroll);
    GameCameraManager::Instance().SwitchVolumeActive(false);
    // Close does not turn the blur on again. DocumentMgr does so when it returns to the pause
    // menu.
    GameCameraManager::Instance().ActivateBlur(false);
    Util::AudioTool::Instance().PostSound(Object(), Util::UiAudioType::docInterface);
    Focus::Select(sel);
    Messages::Send("MSG_DOCUMENT", false);
}

void DocumentScreen::Close(float time) {
    // A second close while the first is under way must not repeat the sound or the callback.
    if (beClose()) return;
    GameCameraManager::Instance().SwitchVolumeActive(true);
    Util::AudioTool::Instance().PostSound(Object(), Util::UiAudioType::docInterface, false);
    UIBase::Close(time);
    // Runs right after UIBase::Close, whatever time was passed, and at most once for each Show.
    if (const Callback<void()> closed = std::exchange(m_cb, {})) closed();
}

void DocumentScreen::OnFrame() {
    UIBase::OnFrame();
    ScrollByStick(*Scroll, SecondStickY(), JoyStickThreshold, ScrollSpd);
}

} // namespace game
