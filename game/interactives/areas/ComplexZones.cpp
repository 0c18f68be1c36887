/*
 * Changes light, filter, ambient sound, camera window and cover sprites as the player passes
 * through a room. Entering applies the room's own values; leaving first undoes what belongs to the
 * room and then applies the values of the side taken. Rooms between chapters also announce the
 * chapter, and a check point message can make up for a right exit that was never walked. The cover
 * fades both ways through one function, steered by m_isEnter.
 */
#include "game/interactives/areas/ComplexZones.h"

#include "engine/message/Messages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"

namespace game {

constexpr float kZoneWindowTime = 0.5f; // s

// Keeps the global flag and the camera in step, so the window should be switched through here and
// not by either one alone.
static void SwitchCameraWindow(bool on) {
    Util::GlobalData().IsWindowActive = on;
    GameCameraManager::Instance().CameraWindowActive(on, kZoneWindowTime);
}

COMPONENT_FIELDS(ComplexRoomTriggerZone) {
    ROOM_ZONE_FIELDS();
    FIELD(CrossChapter, "CrossChapter");
    FIELD(EnterChapterIndex, "EnterChapterIndex");
    FIELD(ChangeWindow, "ChangeWindow");
    FIELD(EnterWindowOn, "EnterWindowOn");
    FIELD(SendInRoom, "SendInRoom");
    FIELD(LeftExitFilter, "LeftExitFilter");
    FIELD(LeftExitAmbient, "LeftExitAmbient");
    FIELD(LeftExitLightId, "LeftExitLightId");
    FIELD(LeftExitWindowOn, "LeftExitWindowOn");
    FIELD(LeftChapterIndex, "LeftChapterIndex");
    FIELD(RightExitFilter, "RightExitFilter");
    FIELD(RightExitAmbient, "RightExitAmbient");
    FIELD(RightExitLightId, "RightExitLightId");
    FIELD(RightExitWindowOn, "RightExitWindowOn");
    FIELD(RightChapterIndex, "RightChapterIndex");
}

void ComplexRoomTriggerZone::GetSpecialComp() {
    if (CrossChapter)
        Messages::Add("MSG_CHECK_POINT_RESET", Bind<&ComplexRoomTriggerZone::ComeBackAt>(*this));
    // Without a cover there are no sprites to collect and no fade that quitting would have to
    // stop.
    if (!HideZone) return;
    // The colours are taken here, before any fade has touched them; each later fade is reckoned
    // from them.
    m_hideSprites = SpritesOf(HideZones);
    m_showSprites = SpritesOf(ShowZones);
    Messages::Add("MSG_QUIT_GAME", Bind<&ComplexRoomTriggerZone::AllDispose>(*this));
}

void ComplexRoomTriggerZone::EnterAct() {
    SendInRoomMsg(true);
    FadeCover(true);
    SwitchDirectZones(true);
    ChangeAmbient(EnterAmbient);
    if (ChangeWindow) SwitchCameraWindow(EnterWindowOn);
    if (CrossChapter) FadeToChapter(EnterChapterIndex);
    BlendToRoomFilter();
    BlendToRoomLight();
}

void ComplexRoomTriggerZone::CommonExitAct() {
    SendInRoomMsg(false);
    FadeCover(false);
    SwitchDirectZones(false);
}

void ComplexRoomTriggerZone::LeaveTo(Util::GlobalFilter filter, Util::ChapLight light,
                                     Util::AmbientType ambient, bool isWindowOn) {
    // The room's own things end first, and then the outside takes over.
    CommonExitAct();
    BlendToFilterOutside(filter);
    BlendToLightOutside(light);
    ChangeAmbient(ambient);
    if (ChangeWindow) SwitchCameraWindow(isWindowOn);
}

void ComplexRoomTriggerZone::LeftExitAct() {
    LeaveTo(LeftExitFilter, LeftExitLightId, LeftExitAmbient, LeftExitWindowOn);
    // The way back: the next chapter's light must not go on blending in.
    if (ChangeLight) BaseLightController::Instance().SetLights(int(LeftExitLightId), LightTime);
    // Nothing is announced when the left side belongs to the room's own chapter.
    if (CrossChapter && LeftChapterIndex != EnterChapterIndex) FadeToChapter(LeftChapterIndex);
}

// Only who comes back from a death meets the new sky at once.
void ComplexRoomTriggerZone::FadeToChapter(int chapter) const {
    // Both messages carry the chapter, but only the first has a duration, LightTime, over which to
    // change.
    Messages::Send("MSG_CROSS_CHAPTER", LightTime, chapter);
    Messages::Send("MSG_CROSS_CHAPTER_SET", chapter);
}

void ComplexRoomTriggerZone::RightExitAct() {
    LeaveTo(RightExitFilter, RightExitLightId, RightExitAmbient, RightExitWindowOn);
    // Compares the two outer sides, not the room's own chapter: left 2 and right 3 send 3, while
    // equal sides send nothing.
    if (CrossChapter && LeftChapterIndex != RightChapterIndex)
        Messages::Send("MSG_CROSS_CHAPTER_SET", RightChapterIndex);
}

// Who dies in the last chapter comes back without passing here.
void ComplexRoomTriggerZone::ComeBackAt(int checkPoint) {
    // The whole division takes the chapter from the check point's number: 300250 / 100000 is 3. If
    // 3 is the right chapter and the last exit was to the left, the right exit is run now.
    if (exitLeft && checkPoint / 100000 == RightChapterIndex) RightExitAct();
    // Cleared in either case, so that a second reset does not run the exit again before the player
    // has left to the left once more.
    exitLeft = false;
}

void ComplexRoomTriggerZone::SendInRoomMsg(bool enter) const {
    if (SendInRoom) Messages::Send("MSG_PLAYER_INROOM", enter);
}

void ComplexRoomTriggerZone::FadeCover(bool isEnter) {
    if (!HideZone) return;
    m_isEnter = isEnter;
    // The running fade must end before the next begins, or two of them would write the same
    // colours in turn.
    AllDispose();
    m_Fading = Util::ExtendTool::DoLerp(*this, HideTime, Bind<&ComplexRoomTriggerZone::EveryUpdate>(*this));
}

void ComplexRoomTriggerZone::EveryUpdate(float timer) {
    // Stops the fade when the game goes to the menu or loads a level; the sprites keep the colours
    // they have reached.
    if (Util::GlobalData().QuitingToMenu || Util::GlobalData().LoadLevelInGame) return AllDispose();
    // The share of being inside, from 0 to 1; on the way out it runs backwards. Leaving at a timer
    // of 0.25 gives 0.75, so an opaque cover sprite has alpha 0.25, and one that was fully clear
    // and appears inside has 0.75.
    const float inside = m_isEnter ? timer : 1 - timer;
    const auto tint = [inside](const std::vector<TintedSprite>& sprites, float alphaInside) {
        // Sprites that no longer exist are passed over, since the list is never cut down.
        for (const auto& [sprite, colour] : sprites)
            if (sprite) sprite->SetColour(Lerp(colour, colour.WithAlpha(alphaInside), inside));
    };
    tint(m_hideSprites, 0);
    tint(m_showSprites, 1);
}

COMPONENT_FIELDS(ComplexCameraWindowTrigger) { FIELD(RightOpen, "RightOpen"); }

// With RightOpen set, leaving to the left closes the window and leaving to the right opens it;
// without it, the reverse.
void ComplexCameraWindowTrigger::LeftExitAct() { SwitchCameraWindow(!RightOpen); }
void ComplexCameraWindowTrigger::RightExitAct() { SwitchCameraWindow(RightOpen); }

} // namespace game
