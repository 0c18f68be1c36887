#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/type/Describe.h"

// What the files of content/SoundEvents/ say, merged:
//
//     { "Parameters": { "SFX_Volume": 100 },
//       "Buses": { "Effects": { "Gain": { "SFX_Volume": [[0, 0], [100, 1]] } }, "World": { "In": "Effects" }
//       }, "States": { "music": { "Play_Null": "", "Play_Music_1_1": "Sounds/Music/1_1" } }, "Events": {
//       "Play_event_*": { "Play": "Sounds/*", "Bus": "World", "Near": 4, "Far": 25 },
//                   "Play_music": { "Play": { "State": "music" }, "Loop": true, "Max": 1 },
//                   "Pause_SFX": { "Pause": ["World"] }, "Resume_SFX": { "Resume": ["World"] } } }
namespace engine::sound {

template <class T>
using ByName = std::map<std::string, T, std::less<>>;

struct Names : std::vector<std::string> {}; // in content one text or a list

// Factors that follow parameters: by the parameter's name [[value, factor], ...], straight in between.
struct Factors : std::map<std::string, std::vector<std::pair<float, float>>> {
    float Product(const ByName<float>& parameters) const;
};

struct Bus {
    RECORD(Bus)
    std::string in; // where it leads; empty: to the ears
    Factors gain;
};

// What is played: one of the files at random, or the one that the group's state names.
struct Choice {
    Names files; // below content/
    std::string stateGroup;
};

enum class Full { Refuse, Oldest };

struct Event {
    RECORD(Event)
    std::string name; // as in content, perhaps with a star
    Choice play;
    bool loop = false;
    std::string bus;
    Factors gain, pitch;
    float near = 0, far = 0;           // units: full loudness up to here, none from there; far 0: no place
    float fadeIn = 0, fadeOut = 0.02f; // s
    int max = 0;                       // so many at a time; 0: any number
    Full full = Full::Refuse;
    Names stop, pause, resume; // events or buses

    bool Plays() const { return !play.files.empty() || !play.stateGroup.empty(); }
};

class Project {
public:
    struct Source {
        std::string path, text;
    };
    // A file that does not fit is left out whole, and "errors" tells why.
    Project(const std::vector<Source>& sources, std::vector<std::string>& errors);
    ~Project();

    const ByName<float>& Defaults() const { return m_Parameters; }
    const Bus* FindBus(std::string_view name) const;
    // The file of a state, "" for silence; null when there is no such state.
    const std::string* FindState(std::string_view group, std::string_view state) const;

    struct Match {
        const Event* event = nullptr; // lives as long as the project
        std::string rest;             // what the star in the event's name stands for
    };
    // An exact name wins over a pattern, a longer pattern over a shorter one.
    Match FindEvent(std::string_view name) const;

private:
    struct File;
    void Merge(const std::vector<std::unique_ptr<File>>& files);
    void Check(File& file) const;
    void CheckFactors(const Factors& factors, File& file) const;
    void CheckEvent(const Event& event, File& file) const;

    ByName<float> m_Parameters;
    ByName<Bus> m_Buses;
    ByName<ByName<std::string>> m_States;
    ByName<Event> m_Events;
};

} // namespace engine::sound
