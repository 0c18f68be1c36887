/*
 * Tests the reading of a command line in three ways: by its refusals, by playing the input it
 * describes in a TestWorld, and by starting the real program through a shell. In the played tests
 * one world runs on from condition to condition, so an expected count starts where the one before
 * it stopped. The last test needs the program built beside the test's own executable, and a Linux
 * system.
 */
#include "game/CommandLine.h"

#include <doctest/doctest.h>

#include <unistd.h>
#include <filesystem>

#include "engine/base/Error.h"
#include "engine/input/Input.h"
#include "engine/input/Keyboard.h"
#include "engine/input/Touches.h"
#include "engine/loop/TestWorld.h"

using namespace engine;
using Arguments = std::vector<std::string>;

TEST_CASE("a wrong command line is refused, with the reason") {
    const std::pair<Arguments, const char*> cases[] = {
        {{"--frames", "x"}, "\"x\" is no number"},
        {{"--frames", "99999999999"}, "is no number"},
        {{"--frames", "5,0"}, "\"0\" is no number"},
        {{"--size", "12"}, "--size takes WIDTHxHEIGHT"},
        {{"--picture"}, "--picture takes"},
        {{"--picture", "--frames", "3"}, "--picture takes"},
        {{"--fast", "rooms/first"}, "no option --fast"},
        {{"--press", "Nothing@3"}, "\"Nothing\" is none of: "},
        {{"--press", "D"}, "is no number"},
        {{"--touch", "5@3"}, "is no number"},
        {{"--size", "64x48", "--touch", "65,10@3"}, "from 0 to 64"},
        {{"--pad", "Turbo@3"}, "\"Turbo\" is none of: "},
        {{"--saves", "no/such/folder"}, "no such folder"},
        {{""}, "name is empty"},
        {{"first", "second"}, "two rooms"},
        {{"first", "--at", "100201"}, "the place of a room"},
    };
    // The reason is only a part of the message, so the words around it may change without breaking
    // a case.
    for (const auto& [arguments, reason] : cases)
        CHECK_THROWS_WITH_AS(ReadCommandLine(arguments), doctest::Contains(reason), Error);
    CHECK(ReadCommandLine(Arguments{"-h"}).wantsHelp);
}

TEST_CASE("the command line holds a key for the frames that it names") {
    TestWorld world;
    ReadCommandLine(Arguments{"--press", "D@3+20"}).input.Play();
    CHECK(world.RunUntil([] { return Keyboard::Held(Key::D); }) == 4);
    CHECK(world.RunUntil([] { return !Keyboard::Held(Key::D); }) == 20);
}

TEST_CASE("the command line slides a finger over the screen, and plugs in the gamepad that it presses") {
    TestWorld world;
    ReadCommandLine(Arguments{"--touch", "100,20>200,20@3+30", "--pad", "South@40"}).input.Play();
    // The list is empty before the finger lands and after it lifts, so that is asked before its
    // first entry is read.
    const auto isAt = [](Vector2 place) {
        return !Touches::All().empty() && Touches::All()[0].position == place;
    };
    // A y of 20 on the command line is 700 here: the two add up to 720.
    CHECK(world.RunUntil([&] { return isAt({100, 700}); }) == 4);
    CHECK(world.RunUntil([&] { return isAt({200, 700}); }) == 10);
    // The finger reaches its goal 10 frames after landing, but stays down for the rest of its 30.
    CHECK(world.RunUntil([] { return Touches::All().empty(); }) > 20);
    CHECK(world.RunUntil([] { return input::LastUsed() == InputDevice::Pad; }) < 10);
}

TEST_CASE("a run without a window works from any folder, writes its pictures, and fails when it cannot") {
    namespace fs = std::filesystem;
    const fs::path program = fs::read_symlink("/proc/self/exe").replace_filename("zephrin");
    const fs::path folder = fs::temp_directory_path() / ("pictures" + std::to_string(getpid()));
    // The graphics driver is unloaded before leaks are looked for, so that all it keeps would count as one.
    const auto run = [&](const std::string& before, const std::string& options) {
        // The words in before share one shell with the program, so that their folder, limit or
        // lock holds for it too.
        const int status = std::system(
            (before + " && ASAN_OPTIONS=detect_leaks=0 '" + program.string() + "' --size 64x48 " + options)
                .c_str());
        return WEXITSTATUS(status);
    };
    const std::string pictures = "tryout/first --frames 2,4 --picture '" + folder.string() + "/a.png'";
    // The folder is made only after this run, so the picture has nowhere to go.
    CHECK(run("cd /", pictures) == 1);
    fs::create_directory(folder);
    CHECK(run("cd /", pictures) == 0);
    CHECK(run("ulimit -f 0", "--frames 4 --saves '" + folder.string() + "'") == 1); // not killed
    CHECK(fs::exists(folder / "a-2.png"));
    CHECK(fs::exists(folder / "a-4.png"));
    // The game before it is still writing its saves for a second.
    const std::string claimed = "exec 9>Lock && flock 9 && (sleep 1 &) && exec 9>&-";
    // The sleep in the background inherits descriptor 9 and keeps the lock when the shell closes
    // its own copy. The program starts while the lock is taken, and must still end with 0.
    CHECK(run("cd '" + folder.string() + "' && " + claimed, "--frames 4 --saves .") == 0);
    fs::remove_all(folder);
}
