/*
 * Finds a sound file, learns its length and decodes it in the background when it is first asked
 * for. A device must be open before that, as SDL_mixer converts to the device's format, so the
 * constructor opens a silent one if there is none. Opened() is then called again until it returns
 * a source.
 */
#include "engine/sound/Recording.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <filesystem>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/WorkQueue.h"
#include "engine/resource/Later.h"
#include "engine/sound/Sound.h"

namespace engine::sound {

constexpr size_t kLong = 35'000; // bytes: some seconds, and some ms to decode

static bool IsOpen() { return Mix_QuerySpec(nullptr, nullptr, nullptr) != 0; }

static bool Open(const char* driver) {
    // Against SDL_AUDIODRIVER in the environment, too.
    if (driver) SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, driver, SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        // The last 0 allows no change of format: SDL converts for the card, and the code here can
        // count on 16-bit stereo at kSampleRate.
        if (Mix_OpenAudioDevice(kSampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0) return true;
        // Undoes the successful init, so that another driver can be tried.
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    return false;
}

void OpenDevice(Mixer* mixer) {
    const auto openSilence = [] {
        if (!Open("dummy")) throw Error(std::string("sounds cannot be read: ") + Mix_GetError());
    };
    if (!mixer) return IsOpen() ? void() : openSilence();
    if (!IsOpen() && !Open(nullptr)) {
        Log::Warning(std::string("There is no sound, as the sound card does not open: ") + Mix_GetError());
        openSilence();
    }
    // Called on SDL's audio thread with a size in bytes, two for each sample. The mixer must live
    // as long as this hook.
    const auto mix = [](void* target, Uint8* bytes, int size) {
        static_cast<Mixer*>(target)->Mix({reinterpret_cast<int16_t*>(bytes), size / sizeof(int16_t)});
    };
    Mix_HookMusic(mix, mixer);
}

// The chunk is already in the device's format, so its bytes are copied as they are.
static std::shared_ptr<Source> Decode(const std::string& file) {
    const std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk(Mix_LoadWAV(file.c_str()), Mix_FreeChunk);
    if (!chunk) throw Error(file + ": " + Mix_GetError());
    const auto* samples = reinterpret_cast<const int16_t*>(chunk->abuf);
    return std::make_shared<Samples>(samples, samples + chunk->alen / sizeof(int16_t));
}

// Without decoding it; 0 when the file does not tell.
static double LengthOf(const std::string& file) {
    const std::unique_ptr<Mix_Music, void (*)(Mix_Music*)> music(Mix_LoadMUS(file.c_str()), Mix_FreeMusic);
    return music ? std::max(0.0, Mix_MusicDuration(music.get())) : 0;
}

Recording::Recording(const std::string& path) {
    const std::optional<ResourceFile> file = ResourceFile::Find(path, {".ogg", ".wav"});
    if (!file) throw Error("there is no sound " + path);
    m_File = *file;
    OpenDevice(nullptr);
    const std::string onDisk = m_File.OnDisk();
    m_Length = LengthOf(onDisk);
    m_Long = m_Length > 0 && std::filesystem::file_size(onDisk) >= kLong;
    // Without a known length the whole file is decoded right here: 88200 pairs make 2 s.
    if (m_Length > 0) return;
    m_Source = Decode(onDisk);
    m_Length = double(m_Source->Count()) / kSampleRate;
}

std::shared_ptr<Source> Recording::Opened() {
    if (m_Source) return m_Source;
    static WorkQueue queue; // of their own: they cannot wait for a room's pictures
    // Started once. The job has copies of what it needs and does not touch this object.
    if (!m_Opening.valid())
        m_Opening = queue.Run([file = m_File, isLong = m_Long] {
            const std::shared_ptr<Source> stream = isLong ? OpenStream(file.Read()) : nullptr;
            return stream ? stream : Decode(file.OnDisk());
        });
    // With exact loads it goes on, and get() waits for the job.
    if (!IsReady(m_Opening) && !AreLoadsExact()) return nullptr;
    try {
        m_Source = m_Opening.get();
    } catch (const Error& error) {
        Log::Error(error.what());
        // Kept like any source, so a damaged file is logged once and not tried again.
        m_Source = std::make_shared<Samples>(); // silence
    }
    return m_Source;
}

} // namespace engine::sound
