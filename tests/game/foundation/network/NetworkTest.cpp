/*
 * Checks the request for the network's time and the test for a connection against a server on the
 * same machine. The time cases point the service settings at that server, start their requests and
 * then let the world run until the callbacks fire. The connection test needs no world, as its call
 * gives the result directly.
 */
#include <doctest/doctest.h>

#include "engine/resource/SceneLoader.h"
#include "engine/run/Clock.h"
#include "game/foundation/ServiceSettings.h"
#include "game/foundation/files/UtilFunc.h"
#include "game/foundation/network/TimeNet.h"
#include "tests/game/foundation/network/LineServer.h"

namespace game::Util {
namespace {

auto Web(std::string status, std::string body) {
    // The server asks for an answer line by line. Only the empty line that ends the request's head
    // gets the response; the lines before it get nothing.
    return [=](const std::string& line) {
        return line != "\r\n" ? ""
                              : "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) +
                                    "\r\n\r\n" + body;
    };
}

} // namespace

TEST_CASE("all who ask for the network's time get one answer, whatever the service says") {
    // A body of "60" counts only with status 200. With a line break after the number the request
    // is not settled by the answer and runs into the time-out.
    const std::tuple<const char*, const char*, NetState> cases[] = {
        {"200 OK", "60", NetState::Succeed},
        {"404 Not Found", "60", NetState::Mistake},
        {"200 OK", "60\n", NetState::Timeout}};
    for (const auto& [status, body, state] : cases) {
        TestWorld world;
        if (state != NetState::Timeout) world.SetFrameTime(0); // so that a slow machine runs into no time-out
        LineServer service("", Web(status, body));
        ServiceSettings::Current().TimeHost = service.host;
        std::vector<NetTimeBag> answers;
        // The callback is kept in a variable so that both requests below carry the same one. It is
        // then called once, which together with the third request makes two answers.
        const TimeNet::Answer twice = [&](const NetTimeBag& bag) { answers.push_back(bag); };
        TimeTool::NetTime(twice);
        TimeTool::NetTime(twice);
        TimeTool::NetTime([&](const NetTimeBag& bag) { answers.push_back(bag); });
        // Waiting ends at the first answer, yet two are required right after it: all who wait are
        // served together.
        AwaitAnswer(world, [&] { return !answers.empty(); });
        REQUIRE(answers.size() == 2);
        CHECK(answers[0]._netState == state);
        // Both sides are true or both are false: the time is 60 on success and must be something
        // else otherwise.
        CHECK((TimeTool::GetNow(answers[1]._dateTime) == 60) == (state == NetState::Succeed));
        // A time-out is measured in game time and comes after about 10 seconds. In the other cases
        // the server's record shows which address was asked for.
        if (state == NetState::Timeout)
            CHECK(Clock::GameTime() == doctest::Approx(5 * 2).epsilon(0.02));
        else
            CHECK(service.Stop().starts_with("GET /GetTime.ashx "));
    }
}

TEST_CASE("a time request outlasts a pause and a change of level") {
    TestWorld world;
    // This server takes the request but never answers, so only a time-out can end it.
    LineServer service("", [](const std::string&) { return ""; });
    ServiceSettings::Current().TimeHost = service.host;
    int answers = 0;
    TimeTool::NetTime([&](const NetTimeBag&) { ++answers; });
    // With the time scale at 0 the game time stands still, and the time-out cannot come however
    // many steps pass.
    Clock::SetTimeScale(0);
    world.Step(600);
    CHECK(answers == 0);
    Clock::SetTimeScale(1);
    // The level changes while the request is open; the 600 steps after it must still bring exactly
    // one answer.
    SceneLoader::Load("Dev3D");
    world.Step(600);
    CHECK(answers == 1);
    TimeTool::NetTime([&](const NetTimeBag&) { ++answers; }); // the run ends in the middle of this one
    world.Step(2);
}

TEST_CASE("any answer of a web server is a connection") {
    LineServer server("", Web("500 Broken", ""));
    // Even status 500 proves that somebody is there.
    CHECK(UtilFunc::IsConnection("http://" + server.host));
    CHECK(server.Stop().starts_with("HEAD "));
    // The server has stopped by now, so the same address no longer answers.
    CHECK(!UtilFunc::IsConnection("http://" + server.host));
    CHECK(!UtilFunc::IsConnection("file:///etc/hostname"));
}

} // namespace game::Util
