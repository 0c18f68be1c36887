#pragma once

#include <functional>
#include <map>
#include <random>

#include "engine/sound/Voice.h"

namespace engine::sound {

// All that plays in one run, by the project in content/SoundEvents/.
class Player {
public:
    static Player& Current();
    static Mixer& Output(); // outlives every run: the sound card's thread uses it

    const Project& GetProject() const { return m_Project; }
    bool Knows(std::string_view event) const { return m_Project.FindEvent(event).event != nullptr; }
    PlayingId Post(const Ref<SceneObject>& object, std::string_view name, Callback<void(PlayingId)> onEnd);
    void Stop(const std::function<bool(const Voice&)>& which);
    void StopNow(const Ref<SceneObject>& object, std::string_view name);
    void SetParameter(std::string_view name, float value);
    void SetState(std::string_view group, std::string_view state);
    void Update();
    bool IsPlaying(std::string_view name) const;          // and does not fade out
    size_t VoiceCount() const { return m_Voices.size(); } // those that fade out too

private:
    Player();
    std::shared_ptr<Recording> Find(const std::string& path); // null after it logged why
    std::string Choose(const Project::Match& match);
    bool HasRoom(const Event& event, std::string_view name);
    void Control(const Event& event);
    bool IsMeant(const Voice& voice, const Names& eventsAndBuses) const;
    float Gain(const Event& event) const;
    void Output(Mixer& mixer);
    void ReportEnds();

    Project m_Project;
    ByName<float> m_Parameters;
    ByName<std::string> m_States; // the file that each group has now
    ByName<std::shared_ptr<Recording>> m_Recordings;
    std::map<const Event*, size_t> m_LastChoices;
    std::minstd_rand m_Random;   // of its own: sounds do not change what happens in the game
    std::vector<Voice> m_Voices; // in the order of their starts
    std::vector<Vector2> m_Ears;
    PlayingId m_LastId = 0;
};

} // namespace engine::sound
