/*
 * Passes the name that a clip calls with to what is registered under it. AnimationTransferEvents
 * runs the wired entries in list order and then the actions added by code; AnimatorEvents has only
 * such actions. A name without a match runs nothing.
 */
#include "game/foundation/playback/AnimationRelays.h"

#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"

namespace game {

RECORD_FIELDS(AnimationTransferEvents::bag) {
    FIELD(Name, "Name");
    FIELD(Event, "Event");
    FIELD(Sound, "Sound");
    FIELD(SoundObj, "SoundObj");
}
COMPONENT_FIELDS(AnimationTransferEvents) {
    FIELD(EventList, "EventList");
    FIELD(isdebug, "isdebug");
    CALL(AnimationEvent);
    CALL(ZEPHRIN_AnimationEvent);
}
COMPONENT_FIELDS(AnimatorEvents) { CALL(AniEvents); }

static void InvokeList(const std::map<std::string, ActionList<>>& lists, const std::string& name) {
    const auto found = lists.find(name);
    // Invokes a copy, so that an action which adds or removes actions does not change the list
    // being run.
    if (found != lists.end()) ActionList<>(found->second).Invoke();
}

void AnimationTransferEvents::Relay(const std::string& e, bool withSound) {
    if (isdebug) debug::log("AnimToEve", e);
    // Also a copy: a call may change EventList, and the loop would then hold on to moved entries.
    for (const bag& entry : std::vector(EventList)) {
        if (entry.Name != e) continue;
        entry.Event.Invoke();
        // An entry without a valid sound or an object to play it on has still made its calls.
        if (withSound && entry.SoundObj && entry.Sound.IsValid()) entry.Sound.Post(entry.SoundObj);
    }
    InvokeList(Event, e);
}

void AnimationTransferEvents::AnimationEvent(std::string e) { Relay(e, true); }
void AnimationTransferEvents::ZEPHRIN_AnimationEvent(std::string e) { Relay(e, false); }

void AnimationTransferEvents::AddMonitorEvent(const std::string& name, Callback<void()> action) {
    Event[name].Add(std::move(action));
}
void AnimationTransferEvents::RemoveMonitorEvent(const std::string& name, const Callback<void()>& action) {
    Event[name].Remove(action);
}

void AnimatorEvents::AniEvents(std::string com) {
    debug::tryCatch([&] { InvokeList(EventLists, com); });
}
void AnimatorEvents::Add(const std::string& Name, Callback<void()> action) {
    EventLists[Name].Add(std::move(action));
}
void AnimatorEvents::Remove(const std::string& Name, const Callback<void()>& action) {
    EventLists[Name].Remove(action);
}

} // namespace game
