#pragma once

#include "engine/run/Tween.h"
#include "game/interactives/areas/RoomZone.h"

namespace game {

// Lies over the inside of a room: while the player is in it, its cover fades away and its filter, sound and
// light are in force. "MSG_PLAYER_INROOM" tells of both ways.
class RoomTriggerZoneInteractive : public SimpleTriggerBase, public RoomZone {
    COMPONENT(RoomTriggerZoneInteractive, SimpleTriggerBase)
public:
    enum class Dir { Right, Left, Up, Down };

    RoomTriggerZoneInteractive() : RoomZone(1) {}

protected:
    void GetSpecialComp() override;
    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider& other) override;

    virtual void EnterChangeFilter() { BlendToRoomFilter(); }
    virtual void ExitChangeFilter() { BlendToFilterOutside(ExitFilter); }
    virtual void EnterChangeLight() { BlendToRoomLight(); }
    virtual void ExitChangeLight() { BlendToLightOutside(ExitLightId); }
    virtual void SendInRoomMsg(bool enter);

    Util::GlobalFilter ExitFilter = Util::GlobalFilter::None;

private:
    bool PassesIntoAdjacentZone(const Collider& other) const;
    void FadeCover(bool away);
    void StopTweens();

    Util::AmbientType ExitAmbient = Util::AmbientType::Indoor_Open;
    Util::ChapLight ExitLightId = Util::ChapLight::Warehouse_101;
    bool AdjacentZoneRelated = false; // another zone lies on the side "ExitDir", and takes over there
    Dir ExitDir = Dir::Right;
    std::vector<TintedSprite> m_hideSprites;
    std::vector<Tween> m_tweens;
};

// A room inside a room: leaving it brings back the light that was there.
class SubRoomTriggerZoneInteractive final : public RoomTriggerZoneInteractive {
    COMPONENT(SubRoomTriggerZoneInteractive, RoomTriggerZoneInteractive)
protected:
    void EnterChangeFilter() override;
    void ExitChangeFilter() override;
    void EnterChangeLight() override;
    void ExitChangeLight() override;
    void SendInRoomMsg(bool) override {}
};

// Acts on entry only, with a chapter's light.
class EnterTriggerZoneInteractive final : public RoomTriggerZoneInteractive {
    COMPONENT(EnterTriggerZoneInteractive, RoomTriggerZoneInteractive)
protected:
    void EnterChangeLight() override;
    void ExitTriggerAct(Collider&) override {}

private:
    Util::ChapLight LightId = Util::ChapLight::Warehouse_101;
};

} // namespace game
