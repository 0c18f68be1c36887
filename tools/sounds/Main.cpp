#include "Effects.h"
#include "Mix.h"
#include "Music.h"

// Writes the waves whose names hold the given text into the current folder.
int main(int, char** arguments) {
    const auto wanted = [&](const std::string& name) { return name.find(arguments[1]) != name.npos; };
    for (const Effect& effect : Effects())
        if (wanted(effect.name)) Write(effect.name, Mixed(effect.name, effect.make()));
    for (const auto& compositions : {Pieces(), Ambiences()})
        for (const auto& [name, compose] : compositions)
            if (wanted(name)) Write(name, Mixed(name, compose()));
}
