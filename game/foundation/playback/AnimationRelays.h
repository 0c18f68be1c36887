#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/object/Component.h"
#include "engine/sound/SoundEvent.h"
#include "engine/type/CallList.h"
#include "game/foundation/callbacks/ActionList.h"

// Components of an animated object that hand on what its clips call.
namespace game {

// To calls and sounds that a level maker wired, and to code.
class AnimationTransferEvents final : public Component {
    COMPONENT(AnimationTransferEvents, Component)
public:
    struct bag {
        RECORD(bag)
        std::string Name; // several may have one name
        CallList Event;
        SoundEvent Sound;
        Ref<SceneObject> SoundObj;
    };

    // Called by clips. The second form plays no sound.
    void AnimationEvent(std::string e);
    void ZEPHRIN_AnimationEvent(std::string e);

    void AddMonitorEvent(const std::string& name, Callback<void()> action); // the newest runs first
    void RemoveMonitorEvent(const std::string& name, const Callback<void()>& action);

private:
    void Relay(const std::string& e, bool withSound);

    std::vector<bag> EventList;
    bool isdebug = false;
    std::map<std::string, ActionList<>> Event;
};

// To code alone; an error ends the delivery, not the animation.
class AnimatorEvents final : public Component {
    COMPONENT(AnimatorEvents, Component)
public:
    void AniEvents(std::string com); // called by clips

    void Add(const std::string& Name, Callback<void()> action);
    void Remove(const std::string& Name, const Callback<void()>& action);

private:
    std::map<std::string, ActionList<>> EventLists;
};

} // namespace game
