#include "Effects.h"
#include "Music.h"

// Writes the waves whose names hold the given text into the current folder.
int main(int, char** arguments) {
    const auto wanted = [&](const std::string& name) { return name.find(arguments[1]) != name.npos; };
    for (const Effect& effect : Effects())
        if (wanted(effect.name)) Write(effect.name, effect.make());
    const std::pair<const char*, Stereo (*)()> pieces[] = {
        {"Music/Menu", MenuMusic},           {"Music/1_1", FirstChapterMusic}, {"Music/danger", DangerMusic},
        {"Music/flashback", FlashbackMusic}, {"Music/safe", SafeMusic}, {"Music/run", RunMusic},
        {"Music/nervous", NervousMusic}, {"Music/video", VideoMusic},
        {"Ambience/Factory", FactoryHum}, {"Ambience/Wind", Wind},
    };
    for (const auto& [name, compose] : pieces)
        if (wanted(name)) Write(name, compose());
}
