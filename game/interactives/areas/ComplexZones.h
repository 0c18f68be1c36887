/*
 * Declares two areas that act by the side on which the player leaves. The trigger base finds the
 * side and calls the overrides; the room takes its cover, light and filter from RoomZone and
 * shares its private steps between those overrides. Fade state lives in the room, because a fade
 * outlasts the call that starts it.
 */
#pragma once

#include "engine/run/Subscription.h"
#include "game/interactives/areas/ComplexTriggerBase.h"
#include "game/interactives/areas/RoomZone.h"

namespace game {

// A room with different things to its left and to its right, perhaps different chapters.
class ComplexRoomTriggerZone final : public ComplexTriggerBase, public RoomZone {
    COMPONENT(ComplexRoomTriggerZone, ComplexTriggerBase)
public:
    ComplexRoomTriggerZone() : RoomZone(0.5f) {}

protected:
    void GetSpecialComp() override;
    void EnterAct() override;
    void CommonExitAct() override;
    void LeftExitAct() override;
    void RightExitAct() override;

private:
    void LeaveTo(Util::GlobalFilter filter, Util::ChapLight light, Util::AmbientType ambient,
                 bool isWindowOn);
    // Runs by message and not by a collider, so it relies on exitLeft from the last crossing.
    void ComeBackAt(int checkPoint);
    void FadeToChapter(int chapter) const;
    void SendInRoomMsg(bool enter) const;
    void FadeCover(bool isEnter);
    void EveryUpdate(float timer);
    // FadeCover also calls it before the very first fade, when nothing is running yet.
    void AllDispose() { m_Fading.Cancel(); }

    bool CrossChapter = false; // sends "MSG_CROSS_CHAPTER_SET"
    // The left exit compares left with enter, the right exit compares left with right, and
    // ComeBackAt looks for right in the check point's number.
    int LeftChapterIndex = 0, EnterChapterIndex = 0, RightChapterIndex = 0;
    bool ChangeWindow = false, EnterWindowOn = false, LeftExitWindowOn = false, RightExitWindowOn = false;
    bool SendInRoom = false;
    // The right value starts as a copy of the left one. Members are initialised in the order of
    // their declaration, so left must stay in front, here and in the next two lines.
    Util::GlobalFilter LeftExitFilter = Util::GlobalFilter::None, RightExitFilter = LeftExitFilter;
    Util::AmbientType LeftExitAmbient = Util::AmbientType::Indoor_Open, RightExitAmbient = LeftExitAmbient;
    Util::ChapLight LeftExitLightId = Util::ChapLight::Warehouse_101, RightExitLightId = LeftExitLightId;
    // Filled once, and only with HideZone. The colours stay the original ones, as the fade writes
    // to the sprites and not to these lists.
    std::vector<TintedSprite> m_hideSprites, m_showSprites;
    SubscriptionGroup m_Fading;
    // The direction of the running fade; set before it starts and read at each of its updates.
    bool m_isEnter = false;
};

// The camera's window is open on one side of it, and closed on the other.
class ComplexCameraWindowTrigger final : public ComplexTriggerBase {
    COMPONENT(ComplexCameraWindowTrigger, ComplexTriggerBase)
protected:
    void LeftExitAct() override;
    void RightExitAct() override;

private:
    bool RightOpen = false;
};

} // namespace game
