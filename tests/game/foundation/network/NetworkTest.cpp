#include <arpa/inet.h>
#include <doctest/doctest.h>
#include <poll.h>
#include <unistd.h>

#include <atomic>
#include <thread>

#include "engine/codec/Cipher.h"
#include "engine/loop/TestWorld.h"
#include "engine/resource/SceneLoader.h"
#include "engine/run/Clock.h"
#include "game/foundation/ServiceSettings.h"
#include "game/foundation/files/UtilFunc.h"
#include "game/foundation/network/MailHelper.h"
#include "game/foundation/network/TimeNet.h"
#include "tests/ScratchFolder.h"

namespace game::Util {
namespace {

// A server on this machine. It says its greeting, then what "answer" gives for each line that it hears.
class LineServer {
public:
    LineServer(std::string greeting, std::function<std::string(const std::string&)> answer) {
        sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t size = sizeof address;
        REQUIRE(bind(m_Socket, reinterpret_cast<sockaddr*>(&address), size) == 0);
        getsockname(m_Socket, reinterpret_cast<sockaddr*>(&address), &size);
        listen(m_Socket, 8);
        host = "127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        m_Thread = std::jthread([=, this](std::stop_token stop) {
            while (Await(m_Socket, stop)) Serve(accept(m_Socket, nullptr, nullptr), greeting, answer, stop);
        });
    }
    ~LineServer() { Stop(); }
    std::string Stop() { // gives all that it heard
        if (m_Thread.joinable()) m_Thread = {}, close(m_Socket);
        return m_Heard;
    }

    std::string host;

private:
    static bool Await(int socket, const std::stop_token& stop) {
        pollfd wait{socket, POLLIN, 0};
        while (!stop.stop_requested())
            if (poll(&wait, 1, 5) > 0) return true;
        return false;
    }
    void Serve(int peer, std::string say, const auto& answer, const std::stop_token& stop) {
        std::string line;
        for (char letter; send(peer, say.data(), say.size(), MSG_NOSIGNAL),
                          Await(peer, stop) && read(peer, &letter, 1) == 1;) {
            m_Heard += letter;
            line += letter;
            say = letter == '\n' ? answer(std::exchange(line, "")) : "";
        }
        close(peer);
    }

    int m_Socket = socket(AF_INET, SOCK_STREAM, 0);
    std::string m_Heard;
    std::jthread m_Thread;
};

auto Web(std::string status, std::string body) {
    return [=](const std::string& line) {
        return line != "\r\n" ? ""
                              : "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) +
                                    "\r\n\r\n" + body;
    };
}

auto PostOffice(std::string offers) {
    return [=, inLetter = std::make_shared<bool>()](const std::string& line) -> std::string {
        if (*inLetter) return (*inLetter = line != ".\r\n") ? "" : "250 sent\r\n";
        if (line.starts_with("EHLO")) return "250-here\r\n" + offers + "250 AUTH PLAIN LOGIN\r\n";
        if (line.starts_with("STARTTLS")) return "454 not now\r\n";
        return (*inLetter = line.starts_with("DATA")) ? "354 go on\r\n" : "250 ok\r\n";
    };
}

void AwaitAnswer(TestWorld& world, const std::function<bool()>& hasCome) {
    world.RunUntil([&] { return usleep(200), hasCome(); }, 50'000);
}

bool Holds(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

} // namespace

TEST_CASE("all who ask for the network's time get one answer, whatever the service says") {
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
        const TimeNet::Answer twice = [&](const NetTimeBag& bag) { answers.push_back(bag); };
        TimeTool::NetTime(twice);
        TimeTool::NetTime(twice);
        TimeTool::NetTime([&](const NetTimeBag& bag) { answers.push_back(bag); });
        AwaitAnswer(world, [&] { return !answers.empty(); });
        REQUIRE(answers.size() == 2);
        CHECK(answers[0]._netState == state);
        CHECK((TimeTool::GetNow(answers[1]._dateTime) == 60) == (state == NetState::Succeed));
        if (state == NetState::Timeout)
            CHECK(Clock::GameTime() == doctest::Approx(5 * 2).epsilon(0.02));
        else
            CHECK(service.Stop().starts_with("GET /GetTime.ashx "));
    }
}

TEST_CASE("a time request outlasts a pause and a change of level") {
    TestWorld world;
    LineServer service("", [](const std::string&) { return ""; });
    ServiceSettings::Current().TimeHost = service.host;
    int answers = 0;
    TimeTool::NetTime([&](const NetTimeBag&) { ++answers; });
    Clock::SetTimeScale(0);
    world.Step(600);
    CHECK(answers == 0);
    Clock::SetTimeScale(1);
    SceneLoader::Load("Dev3D");
    world.Step(600);
    CHECK(answers == 1);
    TimeTool::NetTime([&](const NetTimeBag&) { ++answers; }); // the run ends in the middle of this one
    world.Step(2);
}

TEST_CASE("a mail server that falls silent holds up neither a frame nor the run's end") {
    for (const std::string lastHeard : {".\r\n", "QUIT\r\n"}) {
        CAPTURE(lastHeard);
        std::atomic<bool> isSilent = false;
        LineServer office("220 here\r\n", [&, answer = PostOffice("")](const std::string& line) {
            return (isSilent = isSilent || line == lastHeard) ? "" : answer(line);
        });
        const auto start = std::chrono::steady_clock::now();
        std::optional<bool> sent;
        {
            TestWorld world;
            ServiceSettings::Current().MailServer = office.host;
            MailHelper::Init("tester@example.com", "", "team@example.com");
            MailHelper::SendMail("", "", std::vector<std::string>(), [&](bool done) { sent = done; });
            Clock::SetTimeScale(0);
            SceneLoader::Load("Dev3D");
            AwaitAnswer(world, [&] { return isSilent || sent; });
        }
        CHECK(std::chrono::steady_clock::now() - start < std::chrono::seconds(20));
        CHECK(sent == (lastHeard == "QUIT\r\n" ? std::optional(true) : std::nullopt));
    }
}

TEST_CASE("any answer of a web server is a connection") {
    LineServer server("", Web("500 Broken", ""));
    CHECK(UtilFunc::IsConnection("http://" + server.host));
    CHECK(server.Stop().starts_with("HEAD "));
    CHECK(!UtilFunc::IsConnection("http://" + server.host));
    CHECK(!UtilFunc::IsConnection("file:///etc/hostname"));
}

TEST_CASE("mail reaches its one receiver, and a password never travels in the clear") {
    TestWorld world;
    const ScratchFolder folder;
    FileIO::Save(folder.path, "/log.txt", "it broke");
    const auto send = [&](const std::string& offers, const std::string& password) {
        LineServer office("220 here\r\n", PostOffice(offers));
        ServiceSettings::Current().MailServer = office.host;
        MailHelper::Init("tester@example.com", password, "team@example.com");
        std::optional<bool> sent;
        MailHelper::SendMail("Zé\r\nBcc: x", "Hello", folder / "log.txt", [&](bool done) { sent = done; });
        AwaitAnswer(world, [&] { return sent.has_value(); });
        return std::pair(*sent, office.Stop());
    };
    CHECK_THROWS_AS(MailHelper::SendMail("", "", folder / "log.txt"), Error); // to nobody yet

    const auto [sent, heard] = send("", "");
    CHECK(sent);
    for (const std::string& part : {std::string("RCPT TO:<team@example.com>"), std::string("X-Priority: 1"),
                                    codec::ToBase64("Zé\r\nBcc: x"), codec::ToBase64("Hello"),
                                    std::string("log.txt"), codec::ToBase64("it broke")})
        CHECK_MESSAGE(Holds(heard, part), part);

    world.ExpectError("the mail was not sent");
    for (const char* offers : {"", "250-STARTTLS\r\n"}) {
        const auto [sentOpenly, said] = send(offers, "secret");
        CHECK(!sentOpenly);
        CHECK(!Holds(said, "AUTH"));
    }
    CHECK_THROWS_AS(MailHelper::SendMail("", "", folder / "missing"), Error);
    MailHelper::Init("tester@example.com", "", "a@b>\r\nRCPT TO:<c");
    CHECK_THROWS_AS(MailHelper::SendMail("", "", folder / "log.txt"), Error);
}

} // namespace game::Util
