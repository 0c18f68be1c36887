#pragma once

#include <future>
#include <memory>
#include <string>

#include "engine/sound/Mixer.h"

namespace engine::sound {

// A sound file. Short ones are decoded at once, long ones in the background when they are first heard.
class Recording {
public:
    explicit Recording(const std::string& path); // below content/; throws Error when missing or damaged

    double Length() const { return m_Length; } // s
    bool IsLong() const { return m_Long; }
    std::shared_ptr<const Samples> Decoded(); // null until the background has finished

private:
    std::string m_File;
    double m_Length = 0;
    bool m_Long = false;
    std::future<std::shared_ptr<const Samples>> m_Decoding;
    std::shared_ptr<const Samples> m_Samples;
};

// Opens the sound card and lets the mixer play, or with null only what decoding needs.
void OpenDevice(Mixer* mixer);

} // namespace engine::sound
