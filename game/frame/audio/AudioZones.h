#pragma once

#include "engine/run/Stream.h"
#include "engine/sound/SoundSource.h"
#include "game/frame/areas/SimpleTriggerBase.h"
#include "game/frame/audio/AudioNames.h"

// Areas that change what the player hears.
namespace game {

// A layer of music that plays while he is inside. An enemy that notices him ends it until he is revived.
class MusicArea final : public SimpleTriggerBase {
    COMPONENT(MusicArea, SimpleTriggerBase)
public:
    void ResetState() override;

protected:
    void GetSpecialComp() override;
    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider& other) override;

private:
    void DoStop();

    Util::MusicEventType music{};
    bool resumeWhenReset = false; // else it begins anew
    bool playerInArea = false;
};

class MusicPoint final : public SimpleTriggerBase {
    COMPONENT(MusicPoint, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider& other) override;

private:
    Util::MusicType music{};
};

// Inside it the sound source on the same object takes the ambience's place; it is silent until then.
class SimpleAmbientScope final : public SimpleTriggerBase {
    COMPONENT(SimpleAmbientScope, SimpleTriggerBase)
protected:
    void GetSpecialComp() override;
    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider& other) override;

private:
    Ref<SoundSource> m_ambient;
};

// A sound with a parameter that follows the player's way from the child "Point".
class RTPCArea final : public SimpleTriggerBase {
    COMPONENT(RTPCArea, SimpleTriggerBase)
protected:
    void GetSpecialComp() override;
    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider&) override { DoStop(); }
    void OnDisabled() override { DoStop(); }

private:
    void Follow(Vector3 player);
    void DoStop();

    Util::ObjectAudioType Audio{};
    Util::RTPCType RTPC{};
    bool Ycalc = false; // below the point the depth counts, times Ymultiplier
    float Ymultiplier = 1;
    Ref<Transform> m_point;
    Subscription m_dispose;
};

class RTPCTrigger final : public SimpleTriggerBase {
    COMPONENT(RTPCTrigger, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider& other) override;

private:
    Util::RTPCType RTPC{};
    float InValue = 0, OutValue = 0;
};

} // namespace game
