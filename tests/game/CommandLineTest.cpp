#include "game/CommandLine.h"

#include <doctest/doctest.h>

#include <unistd.h>
#include <filesystem>

#include "engine/base/Error.h"
#include "engine/input/Keyboard.h"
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
        {{"--press", "Nothing@3"}, "no key \"Nothing\""},
        {{"--press", "D"}, "is no number"},
        {{"--saves", "no/such/folder"}, "no such folder"},
        {{"first", "second"}, "two rooms"},
    };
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

TEST_CASE("a run without a window writes its pictures, and fails when it cannot") {
    const auto folder = std::filesystem::temp_directory_path() / ("pictures" + std::to_string(getpid()));
    const GameStart start = ReadCommandLine(
        Arguments{"first", "--size", "64x48", "--frames", "2,4", "--picture", (folder / "a.png").string()});
    CHECK(!RunGame(start));
    std::filesystem::create_directory(folder);
    CHECK(RunGame(start));
    CHECK(std::filesystem::exists(folder / "a-2.png"));
    CHECK(std::filesystem::exists(folder / "a-4.png"));
    std::filesystem::remove_all(folder);
}
