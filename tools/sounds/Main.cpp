#include "Effects.h"
#include "Music.h"

// Writes the waves whose names hold the given text into the current folder.
int main(int, char** arguments) {
    const auto wanted = [&](const std::string& name) { return name.find(arguments[1]) != name.npos; };
    for (const Effect& effect : Effects())
        if (wanted(effect.name)) Write(effect.name, effect.make());
    if (wanted("Music/Menu")) Write("Music/Menu", MenuMusic());
    if (wanted("Music/1_1")) Write("Music/1_1", FirstChapterMusic());
    if (wanted("Ambience/Factory")) Write("Ambience/Factory", FactoryHum());
}
