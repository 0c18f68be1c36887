#include <cstdlib>
#include <iostream>
#include <map>
#include <string>

#include "engine/input/Key.h"
#include "engine/type/Enum.h"
#include "game/Game.h"

using engine::Key;

static constexpr int kPressLength = 5; // frames

// "Return@120": the key goes down in that frame. False when there is no such key.
static bool Press(GameStart& start, const std::string& text) {
    const size_t at = text.find('@');
    const std::optional<Key> key = engine::ValueOf<Key>(text.substr(0, at));
    if (!key || at == text.npos) return false;
    const int frame = std::atoi(text.c_str() + at + 1);
    start.input.Add(frame, engine::KeyInput{*key, true});
    start.input.Add(frame + kPressLength, engine::KeyInput{*key, false});
    return true;
}

// "1024x768"
static bool SetSize(GameStart& start, const std::string& text) {
    start.width = std::atoi(text.c_str());
    start.height = std::atoi(text.c_str() + std::min(text.size(), text.find('x') + 1));
    return start.width > 0 && start.height > 0;
}

// zephrin [rooms/first] [--picture out.png] [--frames 60] [--size 1280x720] [--press Return@120]...
int main(int count, char** arguments) {
    GameStart start;
    using Option = bool (*)(GameStart&, const std::string&);
    const std::map<std::string, Option> options = {
        {"--picture", [](GameStart& s, const std::string& text) { return s.picture = text, true; }},
        {"--frames", [](GameStart& s, const std::string& text) { return (s.frames = std::stoi(text)) > 0; }},
        {"--size", SetSize},
        {"--press", Press},
    };
    for (int i = 1; i < count; ++i) {
        const auto option = options.find(arguments[i]);
        if (option == options.end()) {
            start.room = arguments[i];
        } else if (++i == count || !option->second(start, arguments[i])) {
            std::cerr << option->first << " does not take " << (i < count ? arguments[i] : "nothing") << '\n';
            return 2;
        }
    }
    return RunGame(start) ? 0 : 1;
}
