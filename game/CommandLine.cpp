/*
 * Turns the program's arguments into a GameStart. ReadCommandLine takes each argument as the room
 * or as an option from kOptions, whose read function checks the value and stores it; Usage prints
 * the same table, so a new entry there is both understood and explained. The readers cut their
 * text from left to right with TakeUpTo and pass numbers through WholeNumber. What does not fit
 * throws an Error. Options act in the order given, which matters where one reads what another has
 * set.
 */
#include "game/CommandLine.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/input/Key.h"
#include "engine/input/Pads.h"
#include "engine/input/Touches.h"
#include "engine/type/Enum.h"

using engine::Error;
using engine::Key;
using engine::PadElement;
using engine::Touch;
using engine::Vector2;
using std::string_view;

namespace {

constexpr int kPressLength = 5;         // frames
constexpr int kSlideLength = 10;        // frames from place to place
constexpr int kMostFrames = 10'000'000; // two days
constexpr int kLastCheckPoint = 999999;
constexpr int kLongestSide = 16384;         // pixels
constexpr int kWidth = 1280, kHeight = 720; // unless --size is given

// Takes what stands before the mark, and the mark; all when there is none.
string_view TakeUpTo(string_view& text, char mark) {
    // Without the mark find gives npos, and substr then takes the whole text.
    const string_view taken = text.substr(0, text.find(mark));
    // The minimum keeps the cut within the text when there is no mark to drop. "120+200" cut at
    // '+' gives "120" and leaves "200"; "120" leaves nothing.
    text.remove_prefix(std::min(text.size(), taken.size() + 1));
    return taken;
}

int WholeNumber(string_view text, int least, int most) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be used up, so "12x" is refused, as are an empty text and a number too
    // large for int.
    if (error == std::errc() && end == text.data() + text.size() && number >= least && number <= most)
        return number;
    throw Error("\"" + std::string(text) + "\" is no number from " + std::to_string(least) + " to " +
                std::to_string(most));
}

void ReadFrames(GameStart& start, string_view text) {
    // The set sorts and drops repeats: "300,100,300" asks for frames 100 and 300. RunFrames relies
    // on that order.
    do start.frames.insert(WholeNumber(TakeUpTo(text, ','), 1, kMostFrames));
    while (!text.empty());
}

void ReadCheckPoint(GameStart& start, string_view text) {
    start.checkPoint = WholeNumber(text, 1, kLastCheckPoint);
}

void ReadSize(GameStart& start, string_view text) {
    // "640" without an 'x' leaves an empty height, which WholeNumber refuses.
    start.width = WholeNumber(TakeUpTo(text, 'x'), 1, kLongestSide);
    start.height = WholeNumber(text, 1, kLongestSide);
}

template <class E>
E Named(const std::string& name) {
    // A wrong name is answered with the list of all that would do.
    if (const std::optional<E> found = engine::ValueOf<E>(name)) return *found;
    std::string known;
    for (const E value : engine::AllOf<E>()) known += (known.empty() ? "" : ", ") + engine::NameOf(value);
    throw Error("\"" + name + "\" is none of: " + known);
}

struct Span {
    // The end is the first frame after the span: there the key, finger or stick is let go.
    int first, end; // frames
};
Span ReadSpan(string_view text) {
    const int first = WholeNumber(TakeUpTo(text, '+'), 0, kMostFrames);
    // "120+200" gives 120 to 320, "120" alone 120 to 125. Both parts are at most kMostFrames, so
    // the sum fits an int.
    return {first, first + (text.empty() ? kPressLength : WholeNumber(text, 1, kMostFrames))};
}

void ReadPress(GameStart& start, string_view text) {
    const Key key = Named<Key>(std::string(TakeUpTo(text, '@')));
    const Span frames = ReadSpan(text);
    start.input.Add(frames.first, engine::KeyInput{key, true});
    start.input.Add(frames.end, engine::KeyInput{key, false});
}

void ReadTouch(GameStart& start, string_view text) {
    // The size as read so far: a --size that comes later no longer changes these places.
    const int width = start.width ? start.width : kWidth, height = start.height ? start.height : kHeight;
    string_view path = TakeUpTo(text, '@');
    const Span frames = ReadSpan(text);
    std::vector<Vector2> places;
    do {
        string_view place = TakeUpTo(path, '>');
        const int right = WholeNumber(TakeUpTo(place, ','), 0, width);
        // The command counts from the top, the recording from below: 600 in a height of 720
        // becomes 120. The edges themselves are allowed.
        places.push_back(Vector2(right, height - WholeNumber(place, 0, height)));
    } while (!path.empty());

    // Each --touch gets a number of its own, so that several fingers can be down at once.
    const int finger = start.fingers++;
    start.input.Add(frames.first, engine::FingerInput{finger, Touch::Phase::Began, places[0]});
    // Each stretch between two places takes kSlideLength frames. 150,600>250,600@120+200 moves in
    // frames 121 to 130, by 10 pixels each, then rests until 320.
    for (size_t i = 1; i < places.size(); ++i)
        for (int step = 1; step <= kSlideLength; ++step) {
            const int frame = frames.first + int(i - 1) * kSlideLength + step;
            const Vector2 place = engine::Lerp(places[i - 1], places[i], float(step) / kSlideLength);
            // A slide longer than its span is cut short: with the usual 5 frames only 121 to 124
            // move, and the finger is lifted at the last place all the same.
            if (frame < frames.end)
                start.input.Add(frame, engine::FingerInput{finger, Touch::Phase::Moved, place});
        }
    start.input.Add(frames.end, engine::FingerInput{finger, Touch::Phase::Ended, places.back()});
}

void ReadPad(GameStart& start, string_view text) {
    string_view what = TakeUpTo(text, '@');
    const PadElement element = Named<PadElement>(std::string(TakeUpTo(what, '=')));
    // Without "=" the part is pressed fully. "LeftX=-100" gives -1, "LeftX=50" gives 0.5.
    const float deflection = what.empty() ? 1 : WholeNumber(what, -100, 100) / 100.0f;
    const Span frames = ReadSpan(text);
    // Plugged in at frame 0, since no span can begin earlier.
    start.input.Add(0, engine::PadPlugInput{0, true, {.name = "Gamepad", .type = "Xbox360"}});
    start.input.Add(frames.first, engine::PadInput{0, element, deflection});
    start.input.Add(frames.end, engine::PadInput{0, element, 0});
}

void ReadSaves(GameStart& start, string_view text) {
    // With an error code is_directory does not throw; a path that cannot be looked up counts as no
    // folder.
    std::error_code unreadable;
    if (!std::filesystem::is_directory(text, unreadable)) throw Error("there is no such folder");
    start.saves = text;
}

struct Option {
    string_view name, value; // no value: a switch
    // A plain function pointer: the lambdas in the table must not capture anything.
    void (*read)(GameStart& start, string_view value);
    string_view help;
};
const Option kOptions[] = {
    {"--at", "CHECKPOINT", ReadCheckPoint,
     "starts the journey there, such as 100201, without touching the saves"},
    {"--picture", "FILE.png", [](GameStart& start, string_view file) { start.picture = file; },
     "runs without a window and writes the last frame, the 300th unless --frames is given: by then"
     " --at has loaded, too"},
    {"--frames", "N[,N...]", ReadFrames,
     "runs that many frames, 50 a second, without a window; several give a FILE-N.png each"},
    {"--size", "WIDTHxHEIGHT", ReadSize,
     "of the picture, or of the window, which then stays one; 1280x720 otherwise"},
    {"--press", "KEY@N[+LENGTH]", ReadPress,
     "holds a key from frame N on, for 5 frames or LENGTH: Return@120, D@120+200; may be repeated"},
    {"--touch", "X,Y@N[+LENGTH]", ReadTouch,
     "the same for a finger, in pixels from the upper left corner; 150,600>250,600@120+200 slides; "
     "after --size"},
    {"--pad", "PART@N[+LENGTH]", ReadPad,
     "the same for a gamepad: South@120, or LeftX=-100@120+200 for a stick"},
    {"--saves", "FOLDER", ReadSaves,
     "keeps the save files there, but none with a try-out room; without a window none are used otherwise"},
    {"--help", "", [](GameStart& start, string_view) { start.wantsHelp = true; }, "tells this; -h does too"},
};

const Option& OptionOf(string_view name) {
    const auto* option = std::ranges::find(kOptions, name == "-h" ? "--help" : name, &Option::name);
    if (option == std::end(kOptions)) throw Error("there is no option " + std::string(name));
    return *option;
}

void ReadValue(GameStart& start, const Option& option, const std::string& value) {
    const std::string wants = std::string(option.name) + " takes " + std::string(option.value);
    // What starts with two dashes is taken for the next option, its own value having been
    // forgotten. A single dash goes on to the reader.
    if (value.empty() || value.starts_with("--")) throw Error(wants);
    try {
        option.read(start, value);
    } catch (const Error& error) {
        // Puts the option before the reader's complaint: --at takes CHECKPOINT, not abc: "abc" is
        // no number from 1 to 999999.
        throw Error(wants + ", not " + value + ": " + error.what());
    }
}

} // namespace

GameStart ReadCommandLine(std::span<const std::string> arguments) {
    GameStart start;
    // Needed beside start.room, which has a name from the beginning.
    bool hasRoom = false;
    for (size_t i = 0; i < arguments.size(); ++i) {
        if (!arguments[i].starts_with('-')) {
            if (arguments[i].empty()) throw Error("the room's name is empty");
            if (hasRoom) throw Error("two rooms are named: " + start.room + " and " + arguments[i]);
            hasRoom = true;
            start.room = arguments[i];
        } else if (const Option& option = OptionOf(arguments[i]); option.value.empty()) {
            option.read(start, "");
        } else {
            // Moves on to the value, so the loop does not see it again. After the last argument an
            // empty one is passed, which ReadValue refuses.
            ReadValue(start, option, ++i < arguments.size() ? arguments[i] : "");
        }
    }
    // Asked after the loop, because room and option may come in either order.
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
        // Pads to the column where the help begins; a longer line keeps its length, and its last
        // space parts it from the help.
        line.resize(std::max(line.size(), kColumn), ' ');
        text += line + std::string(option.help) + "\n";
    }
    return text +
           "\nExit code 1: the game could not start, or logged an error in a run without a window. "
           "2: a wrong option.\n";
}
