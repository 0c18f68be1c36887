#pragma once

#include <memory>
#include <optional>
#include <set>

#include "engine/base/Vector.h"
#include "engine/object/SceneObject.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Project.h"
#include "engine/sound/Recording.h"
#include "engine/sound/Sound.h"

namespace engine::sound {

// One sound. It goes on by the frame's clock, whether somebody hears it or not.
class Voice {
public:
    Voice(const Event& event, std::string name, const Ref<SceneObject>& object,
          std::shared_ptr<Recording> recording); // none: silence

    const Event& What() const { return *m_Event; }
    const std::string& Name() const { return m_Name; } // as it was posted
    bool IsOn(const Ref<SceneObject>& object) const { return m_Object.Identity() == object.Identity(); }
    bool IsStarting() const { return m_Fresh && !m_Stopping; } // in this frame
    bool IsStopping() const { return m_Stopping; }
    bool IsOver() const { return m_Over; }

    void Stop(); // fades out; a held one ends at once
    void StopNow();
    // Goes over to another recording. Gives what remains of the old one: it fades out and reports no end.
    Voice Replace(std::shared_ptr<Recording> recording);

    // Held until every pause that began was ended. A pause is known by the list that it names.
    void Pause(const Names& pause) { m_Pauses.insert(pause); }
    void Resume(const Names& pause) { m_Pauses.erase(pause); }

    bool Plays(const std::shared_ptr<Recording>& recording) const { return m_Recording == recording; }
    void Shift(size_t others); // of its recording, in this frame: in step they would be far too loud together
    void Advance(float seconds, float pitch);
    // Works out how loud it is for the best of the ears; 0 while it is held.
    float Hear(const std::vector<Vector2>& ears, float gain);
    void Output(Mixer& mixer, bool isHeard);

    PlayingId id = 0; // 0: nobody knows it
    Callback<void(PlayingId)> onEnd;

private:
    void Fade(float seconds);

    const Event* m_Event;
    std::string m_Name;
    Ref<SceneObject> m_Object;
    std::optional<Vector2> m_Place; // where the object is, or was; none: everywhere
    std::shared_ptr<Recording> m_Recording;
    uint64_t m_Track;              // its name in the mixer
    double m_Position = 0;         // s
    std::optional<double> m_Start; // of what is heard, while it is being decoded
    float m_Fade = 1;
    float m_Pitch = 1;
    float m_Left = 0, m_Right = 0;
    bool m_Fresh = true; // its time begins with the next frame
    bool m_Stopping = false;
    bool m_Over = false;
    std::set<Names> m_Pauses;
};

} // namespace engine::sound
