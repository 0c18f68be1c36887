/*
 * Holds the settings of a room zone and the actions on them, as a base class that is mixed into a
 * component. A zone calls the actions on entry and on leaving, and hands its own exit filter and
 * light to the outside ones, which may use those of a chapter's trigger instead. ROOM_ZONE_FIELDS
 * belongs in the field list of the zone that mixes this in, and a new setting needs a line there
 * too.
 */
#pragma once

#include "game/frame/audio/AudioNames.h"
#include "game/levels/flow/LevelTriggers.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// One light layer of a room. ChangeLights reads SetValue only where NeedSet is true, so 0 is a
// light value like others and does not mean unset.
struct LightObject {
    RECORD(LightObject)
    bool NeedSet = false;
    float SetValue = 0;
};

// What the zones of both families know and do: the cover, the filter, the sound and the light of a room.
class RoomZone {
protected:
    // The zone's constructor gives the default blend time, which the "FilterTime" field can
    // replace.
    explicit RoomZone(float filterTime) : FilterTime(filterTime) {}
    // Protected and not virtual: outside code can't delete a zone through a RoomZone pointer, only
    // as its component.
    ~RoomZone() = default;

    struct TintedSprite {
        Ref<SpriteRenderer> sprite;
        Colour colour; // at the zone's creation
    };
    using Objects = std::vector<Ref<SceneObject>>;
    static std::vector<TintedSprite> SpritesOf(const Objects& zones); // each one once

    // Inside, the hide list is switched off and the show list on; outside it is the reverse,
    // without a fade.
    void SwitchDirectZones(bool isInside) const;
    void ChangeAmbient(Util::AmbientType ambient) const;
    // Holds just the layers with NeedSet, so it may be empty.
    RoomLights ChangeLights() const;

    // These hold a chapter's blend that is still running, and let it go on when he leaves.
    void BlendToRoomFilter() const;
    void BlendToRoomLight() const;
    void BlendToFilterOutside(Util::GlobalFilter filter) const;
    void BlendToLightOutside(Util::ChapLight light) const;

    bool HideZone = false;
    float HideTime = 1; // s, as are the other times
    Objects HideZones, ShowZones;
    bool DirectHideZone = false;
    Objects DirectHideZones, DirectShowZones;
    bool ChangeFilter = false;
    float FilterTime;
    Util::GlobalFilter EnterFilter = Util::GlobalFilter::None;
    bool ChangeAudio = false;
    Util::AmbientType EnterAmbient = Util::AmbientType::Indoor_Open;
    bool ChangeLight = false;
    float LightTime = 1;
    // ChangeLights copies these into an array by layer; a new one needs its place there.
    LightObject GlobalLight, FarLight, MiddleLight, CloseLight, InteractLight, PlayerLight, SceneObjLight,
        WalkLight, FrontLight;
    bool SpecialTriggerRelated = false;
    Ref<CrossChapterTrigger> SpecialTrigger;

private:
    // Until the trigger has fired, the zone uses its own exit values. The pointer is tested before
    // the call because the flag may be set without a trigger.
    bool IsCoupled() const {
        return SpecialTriggerRelated && SpecialTrigger && SpecialTrigger->IsTriggered();
    }
};

} // namespace game

// For the COMPONENT_FIELDS of a zone.
#define ROOM_ZONE_FIELDS()                                 \
    FIELD(HideZone, "HideZone");                           \
    FIELD(HideTime, "HideTime");                           \
    FIELD(HideZones, "HideZones");                         \
    FIELD(ShowZones, "ShowZones");                         \
    FIELD(DirectHideZone, "DirectHideZone");               \
    FIELD(DirectHideZones, "DirectHideZones");             \
    FIELD(DirectShowZones, "DirectShowZones");             \
    FIELD(ChangeFilter, "ChangeFilter");                   \
    FIELD(FilterTime, "FilterTime");                       \
    FIELD(EnterFilter, "EnterFilter");                     \
    FIELD(ChangeAudio, "ChangeAudio");                     \
    FIELD(EnterAmbient, "EnterAmbient");                   \
    FIELD(ChangeLight, "ChangeLight");                     \
    FIELD(LightTime, "LightTime");                         \
    FIELD(GlobalLight, "GlobalLight");                     \
    FIELD(FarLight, "FarLight");                           \
    FIELD(MiddleLight, "MiddleLight");                     \
    FIELD(CloseLight, "CloseLight");                       \
    FIELD(InteractLight, "InteractLight");                 \
    FIELD(PlayerLight, "PlayerLight");                     \
    FIELD(SceneObjLight, "SceneObjLight");                 \
    FIELD(WalkLight, "WalkLight");                         \
    FIELD(FrontLight, "FrontLight");                       \
    FIELD(SpecialTriggerRelated, "SpecialTriggerRelated"); \
    FIELD(SpecialTrigger, "SpecialTrigger")
