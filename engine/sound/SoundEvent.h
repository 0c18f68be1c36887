#pragma once

#include <string>

#include "engine/sound/Sound.h"

namespace engine {

class Content;
class ContentReader;
class RefMap;
class Value;
template <class T>
struct FieldKind;

// An event that content picks: the value of a field, written as its name.
class SoundEvent {
public:
    SoundEvent() = default;
    explicit SoundEvent(std::string name) : m_Name(std::move(name)) {}

    const std::string& Name() const { return m_Name; }
    bool IsValid() const;                                        // set, and known to the sound project
    sound::PlayingId Post(const Ref<SceneObject>& object) const; // as sound::Post
    void Stop(const Ref<SceneObject>& object) const;             // all that this event plays there, at once

private:
    std::string m_Name;
};

template <>
struct FieldKind<SoundEvent> {
    static std::string Name() { return "the name of a sound event"; }
    static void Read(SoundEvent& field, const Content& content, ContentReader& reader);
    static void Copy(const SoundEvent& from, SoundEvent& to, const RefMap&) { to = from; }
    static Value Get(const SoundEvent& field);
    static bool Set(SoundEvent& field, const Value& value);
};

} // namespace engine
