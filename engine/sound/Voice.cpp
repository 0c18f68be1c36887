/*
 * Takes one sound through its life, frame by frame. Advance moves the fade and the position and
 * decides whether the sound is over, Hear turns the fade and the distance to the nearest ear into
 * a left and a right loudness, and Output brings the mixer's track in line with both. Each builds
 * on what the one before left in the members, so a frame calls them in this order.
 */
#include "engine/sound/Voice.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Maths.h"
#include "engine/object/ScreenSpace.h"
#include "engine/object/Transform.h"

namespace engine::sound {

static uint64_t NextTrack() {
    static uint64_t last = 0;
    return ++last;
}

Voice::Voice(const Event& event, std::string name, const Ref<SceneObject>& object,
             std::shared_ptr<Recording> recording)
    : m_Event(&event),
      m_Name(std::move(name)),
      m_Object(object),
      m_Recording(std::move(recording)),
      m_Track(NextTrack()),
      m_Fade(event.fadeIn > 0 ? 0.0f : 1.0f) {
    // Without a place Hear leaves out distance and direction.
    if (event.far > 0 && !object->GetAbove<ScreenSpace>())
        m_Place = Vector2(object->GetTransform().Position());
}

void Voice::Stop() {
    // Advance does not move the fade of a held voice, so a fade-out would never end.
    if (!m_Pauses.empty()) return StopNow();
    m_Stopping = true;
}

void Voice::StopNow() {
    m_Stopping = true;
    m_Fade = 0;
}

Voice Voice::Replace(std::shared_ptr<Recording> recording) {
    // The copy keeps the old track, so the mixer plays it on without a break, while this voice
    // takes a new one.
    Voice rest = *this;
    rest.id = 0;
    rest.onEnd = {};
    rest.Stop();
    m_Recording = std::move(recording);
    m_Track = NextTrack();
    m_Position = 0;
    m_Fade = m_Event->fadeIn > 0 ? 0.0f : 1.0f;
    m_Fresh = true;
    return rest;
}

void Voice::Shift(size_t others) {
    constexpr double kApart = 0.461; // of the length: no machine's hum is in step with itself there
    // With 10 s of length the second voice starts at 4.61 s, the third at 9.22 s and the fourth at
    // 3.83 s.
    if (others > 0) m_Position = std::fmod(double(others) * kApart, 1) * m_Recording->Length();
}

void Voice::Fade(float seconds) {
    const float time = m_Stopping ? m_Event->fadeOut : m_Event->fadeIn;
    // A frame of 0.1 s moves a fade of 0.5 s by 0.2; without a fade time one step does it all.
    const float step = time > 0 ? seconds / time : 1;
    m_Fade = Clamp01(m_Stopping ? m_Fade - step : m_Fade + step);
}

void Voice::Advance(float seconds, float pitch) {
    if (m_Object && m_Place) m_Place = Vector2(m_Object->GetTransform().Position());
    // Nobody could end a loop whose object is gone. Other sounds play to their end where it last
    // was.
    if (!m_Object && m_Event->loop && !m_Stopping) Stop();
    // The first frame that is not held only clears m_Fresh, so that the sound begins at its very
    // start. The exchange comes second: a held voice stays fresh.
    if (m_Pauses.empty() && !std::exchange(m_Fresh, false)) {
        Fade(seconds);
        m_Position += seconds * pitch;
    }
    m_Pitch = pitch;
    constexpr double kRounding = 0.001; // s: frames do not add up exactly
    const double length = m_Recording ? m_Recording->Length() : 0;
    if (m_Event->loop && length > 0) m_Position = std::fmod(m_Position, length);
    // Without a recording the length is 0, and what does not loop is over at once.
    m_Over = (m_Stopping && m_Fade == 0) || (!m_Event->loop && m_Position >= length - kRounding);
}

float Voice::Hear(const std::vector<Vector2>& ears, float gain) {
    m_Left = m_Right = m_Pauses.empty() && m_Recording ? m_Fade * gain : 0;
    if (m_Place && !ears.empty()) {
        const Vector2 ear =
            *std::ranges::min_element(ears, {}, [&](Vector2 e) { return Distance(e, *m_Place); });
        const float loudness = 1 - InverseLerp(m_Event->near, m_Event->far, Distance(ear, *m_Place));
        // To the right of the ear side is positive: at 0.25 the left falls to 0.75 and the right
        // stays whole.
        const float side = Clamp((m_Place->x - ear.x) / m_Event->far, -1, 1);
        m_Left *= loudness * std::min(1.0f, 1 - side);
        m_Right *= loudness * std::min(1.0f, 1 + side);
    }
    return std::max(m_Left, m_Right);
}

void Voice::Output(Mixer& mixer, bool isHeard) {
    if (m_Over && !m_Stopping) return; // the mixer plays the last moment to its end
    const bool isWanted = isHeard && !m_Over;
    const std::shared_ptr<Source> source = isWanted ? m_Recording->Opened() : nullptr;
    // Kept while the recording is not open yet, so that the sound begins where it was first wanted
    // and loses nothing to the wait.
    if (!m_Start) m_Start = m_Position;
    if (source)
        mixer.Play(m_Track, source, *m_Start * kSampleRate, {m_Left, m_Right, m_Pitch, m_Event->loop});
    if (!source) mixer.Stop(m_Track);
    if (source || !isWanted) m_Start.reset();
}

} // namespace engine::sound
