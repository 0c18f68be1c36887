/*
 * Sends mail to a small local server that plays the SMTP side, and checks both what the caller is
 * told and what went over the line. PostOffice supplies the server's answers, and an empty answer
 * means that it says nothing. One test lets the server fall silent at a chosen line, the other
 * looks for recipients, encoded text and attachments, and for the absence of a login on an open
 * line.
 */
#include "game/foundation/unused/MailHelper.h"

#include <doctest/doctest.h>

#include <atomic>

#include "engine/codec/Cipher.h"
#include "engine/resource/SceneLoader.h"
#include "engine/run/Clock.h"
#include "game/foundation/ServiceSettings.h"
#include "game/foundation/files/FileIO.h"
#include "tests/ScratchFolder.h"
#include "tests/game/foundation/network/LineServer.h"

namespace game::Util {
namespace {

// The offers are extra lines in the greeting's reply. The flag sits behind a shared pointer so
// that copies of the answer function agree on whether a letter is being read.
auto PostOffice(std::string offers) {
    return [=, inLetter = std::make_shared<bool>()](const std::string& line) -> std::string {
        // Lines of the letter get no answer until the lone dot, which ends it and is confirmed.
        if (*inLetter) return (*inLetter = line != ".\r\n") ? "" : "250 sent\r\n";
        if (line.starts_with("EHLO")) return "250-here\r\n" + offers + "250 AUTH PLAIN LOGIN\r\n";
        // Encryption can be offered but is refused when asked for, which a client must not take as
        // leave to go on openly.
        if (line.starts_with("STARTTLS")) return "454 not now\r\n";
        return (*inLetter = line.starts_with("DATA")) ? "354 go on\r\n" : "250 ok\r\n";
    };
}

bool Holds(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

} // namespace

TEST_CASE("a mail server that falls silent holds up neither a frame nor the run's end") {
    for (const std::string lastHeard : {".\r\n", "QUIT\r\n"}) {
        CAPTURE(lastHeard);
        std::atomic<bool> isSilent = false;
        LineServer office("220 here\r\n", [&, answer = PostOffice("")](const std::string& line) {
            // Once the chosen line was heard, the server stays silent for good.
            return (isSilent = isSilent || line == lastHeard) ? "" : answer(line);
        });
        const auto start = std::chrono::steady_clock::now();
        // Declared outside the block, because the callback may still write it while the world is
        // shutting down.
        std::optional<bool> sent;
        {
            TestWorld world;
            ServiceSettings::Current().MailServer = office.host;
            MailHelper::Init("tester@example.com", "", "team@example.com");
            MailHelper::SendMail("", "", std::vector<std::string>(), [&](bool done) { sent = done; });
            // Neither a stopped clock nor a change of scene may keep the mail's answer from
            // arriving.
            Clock::SetTimeScale(0);
            SceneLoader::Load("Dev3D");
            AwaitAnswer(world, [&] { return isSilent || sent; });
        }
        CHECK(std::chrono::steady_clock::now() - start < std::chrono::seconds(20));
        // Silence after the dot leaves the letter unconfirmed, so the caller hears nothing. At
        // QUIT it was already accepted, which counts as sent.
        CHECK(sent == (lastHeard == "QUIT\r\n" ? std::optional(true) : std::nullopt));
    }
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
        // The line break in the subject must not start a header of its own, so the whole subject
        // has to travel as Base64.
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
    // The server lists AUTH both times, once without encryption and once with a refused one. The
    // client has to give up before it sends the password.
    for (const char* offers : {"", "250-STARTTLS\r\n"}) {
        const auto [sentOpenly, said] = send(offers, "secret");
        CHECK(!sentOpenly);
        CHECK(!Holds(said, "AUTH"));
    }
    // A missing attachment is reported at once by an exception and not through the callback.
    CHECK_THROWS_AS(MailHelper::SendMail("", "", folder / "missing"), Error);
    // Put into the command as it stands, this address would name a second receiver.
    MailHelper::Init("tester@example.com", "", "a@b>\r\nRCPT TO:<c");
    CHECK_THROWS_AS(MailHelper::SendMail("", "", folder / "log.txt"), Error);
}

} // namespace game::Util
