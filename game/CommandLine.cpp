#include "game/CommandLine.h"

#include <algorithm>
#include <charconv>
#include <filesystem>

#include "engine/base/Error.h"
#include "engine/input/Key.h"
#include "engine/type/Enum.h"

using engine::Error;
using engine::Key;
using std::string_view;

namespace {

constexpr int kPressLength = 5;         // frames
constexpr int kMostFrames = 10'000'000; // two days
constexpr int kLastCheckPoint = 999999;
constexpr int kLongestSide = 16384; // pixels

// Takes what stands before the mark, and the mark; all when there is none.
string_view TakeUpTo(string_view& text, char mark) {
    const string_view taken = text.substr(0, text.find(mark));
    text.remove_prefix(std::min(text.size(), taken.size() + 1));
    return taken;
}

int WholeNumber(string_view text, int least, int most) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc() && end == text.data() + text.size() && number >= least && number <= most)
        return number;
    throw Error("\"" + std::string(text) + "\" is no number from " + std::to_string(least) + " to " +
                std::to_string(most));
}

void ReadFrames(GameStart& start, string_view text) {
    do start.frames.insert(WholeNumber(TakeUpTo(text, ','), 1, kMostFrames));
    while (!text.empty());
}

void ReadCheckPoint(GameStart& start, string_view text) {
    start.checkPoint = WholeNumber(text, 1, kLastCheckPoint);
}

void ReadSize(GameStart& start, string_view text) {
    start.width = WholeNumber(TakeUpTo(text, 'x'), 1, kLongestSide);
    start.height = WholeNumber(text, 1, kLongestSide);
}

void ReadPress(GameStart& start, string_view text) {
    const std::string name(TakeUpTo(text, '@'));
    const std::optional<Key> key = engine::ValueOf<Key>(name);
    if (!key) throw Error("there is no key \"" + name + "\"");
    const int frame = WholeNumber(TakeUpTo(text, '+'), 0, kMostFrames);
    const int length = text.empty() ? kPressLength : WholeNumber(text, 1, kMostFrames);
    start.input.Add(frame, engine::KeyInput{*key, true});
    start.input.Add(frame + length, engine::KeyInput{*key, false});
}

void ReadSaves(GameStart& start, string_view text) {
    std::error_code unreadable;
    if (!std::filesystem::is_directory(text, unreadable)) throw Error("there is no such folder");
    start.saves = text;
}

struct Option {
    string_view name, value; // no value: a switch
    void (*read)(GameStart& start, string_view value);
    string_view help;
};
const Option kOptions[] = {
    {"--at", "CHECKPOINT", ReadCheckPoint,
     "starts the journey there, such as 100201, without touching the saves"},
    {"--picture", "FILE.png", [](GameStart& start, string_view file) { start.picture = file; },
     "runs without a window and writes the last frame, the 60th unless --frames is given"},
    {"--frames", "N[,N...]", ReadFrames,
     "runs that many frames, 50 a second, without a window; several give a FILE-N.png each"},
    {"--size", "WIDTHxHEIGHT", ReadSize, "of the picture, or of the window at the start; 1280x720 otherwise"},
    {"--press", "KEY@N[+LENGTH]", ReadPress,
     "holds a key from frame N on, for 5 frames or LENGTH: Return@120, D@120+200; may be repeated"},
    {"--saves", "FOLDER", ReadSaves, "keeps the save files there; without a window none are used otherwise"},
    {"--help", "", [](GameStart& start, string_view) { start.wantsHelp = true; }, "tells this; -h does too"},
};

const Option& OptionOf(string_view name) {
    const auto* option = std::ranges::find(kOptions, name == "-h" ? "--help" : name, &Option::name);
    if (option == std::end(kOptions)) throw Error("there is no option " + std::string(name));
    return *option;
}

void ReadValue(GameStart& start, const Option& option, const std::string& value) {
    const std::string wants = std::string(option.name) + " takes " + std::string(option.value);
    if (value.empty() || value.starts_with("--")) throw Error(wants);
    try {
        option.read(start, value);
    } catch (const Error& error) {
        throw Error(wants + ", not " + value + ": " + error.what());
    }
}

} // namespace

GameStart ReadCommandLine(std::span<const std::string> arguments) {
    GameStart start;
    bool hasRoom = false;
    for (size_t i = 0; i < arguments.size(); ++i) {
        if (!arguments[i].starts_with('-')) {
            if (hasRoom) throw Error("two rooms are named: " + start.room + " and " + arguments[i]);
            hasRoom = true;
            start.room = arguments[i];
        } else if (const Option& option = OptionOf(arguments[i]); option.value.empty()) {
            option.read(start, "");
        } else {
            ReadValue(start, option, ++i < arguments.size() ? arguments[i] : "");
        }
    }
    if (hasRoom && start.checkPoint) throw Error("--at takes the place of a room");
    return start;
}

std::string Usage() {
    constexpr size_t kColumn = 28;
    std::string text =
        "zephrin [ROOM] [OPTION...]\n"
        "Starts the game, or a room of content/rooms/ such as rooms/tryout/first.\n\n";
    for (const Option& option : kOptions) {
        std::string line = "  " + std::string(option.name) + " " + std::string(option.value) + " ";
        line.resize(std::max(line.size(), kColumn), ' ');
        text += line + std::string(option.help) + "\n";
    }
    return text +
           "\nExit code 1: the game could not start, or logged an error in a run without a window. "
           "2: a wrong option.\n";
}
