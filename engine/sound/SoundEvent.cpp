/*
 * Lets content and scripts hold a sound event by its name, which is looked up in the current
 * Player at each use. An empty name means no sound: Post() then returns 0.
 */
#include "engine/sound/SoundEvent.h"

#include "engine/sound/Player.h"
#include "engine/type/FieldKinds.h"

namespace engine {

bool SoundEvent::IsValid() const { return !m_Name.empty() && sound::Player::Current().Knows(m_Name); }
sound::PlayingId SoundEvent::Post(const Ref<SceneObject>& object) const {
    return m_Name.empty() ? 0 : sound::Post(object, m_Name);
}
void SoundEvent::Stop(const Ref<SceneObject>& object) const {
    sound::Player::Current().StopNow(object, m_Name);
}

void FieldKind<SoundEvent>::Read(SoundEvent& field, const Content& content, ContentReader& reader) {
    std::string name;
    FieldKind<std::string>::Read(name, content, reader);
    // An unknown name leaves the field as it was; an empty one is accepted.
    if (!name.empty() && !sound::Player::Current().Knows(name))
        return reader.Error("there is no sound event \"" + name + "\"");
    field = SoundEvent(std::move(name));
}
Value FieldKind<SoundEvent>::Get(const SoundEvent& field) { return field.Name(); }
// Accepts any text without looking it up; IsValid() tells whether the event exists.
bool FieldKind<SoundEvent>::Set(SoundEvent& field, const Value& value) {
    const auto name = value.As<std::string>();
    if (name) field = SoundEvent(*name);
    return name.has_value();
}

} // namespace engine
