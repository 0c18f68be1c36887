#pragma once

#include <future>
#include <memory>
#include <string>

#include "engine/resource/ResourceFile.h"
#include "engine/sound/Mixer.h"

namespace engine::sound {

// A sound file. Nothing is decoded before it is heard: then short ones are in the background, some ms each,
// and long ones while they play.
class Recording {
public:
    explicit Recording(const std::string& path); // below content/; throws Error when missing or damaged

    double Length() const { return m_Length; } // s
    bool IsLong() const { return m_Long; }
    std::shared_ptr<Source> Opened(); // null until the background has finished

private:
    ResourceFile m_File;
    double m_Length = 0;
    bool m_Long = false;
    std::future<std::shared_ptr<Source>> m_Opening;
    std::shared_ptr<Source> m_Source;
};

// Opens the sound card and lets the mixer play, or with null only what decoding needs.
void OpenDevice(Mixer* mixer);

} // namespace engine::sound
