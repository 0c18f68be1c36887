/*
 * Runs a small TCP server on a thread of its own, so that network code can be tested without a
 * real service. The constructor binds, listens and starts the thread; the thread then serves one
 * caller after another and records each byte it reads. Stop ends the thread before it hands out
 * the record, so the two threads do not touch the text at the same time.
 */
#pragma once

#include <arpa/inet.h>
#include <doctest/doctest.h>
#include <poll.h>
#include <unistd.h>

#include <functional>
#include <string>
#include <thread>
#include <utility>

#include "engine/loop/TestWorld.h"
#include "game/foundation/Names.h"

namespace game::Util {

// A server on this machine. It says its greeting, then what "answer" gives for each line that it hears.
class LineServer {
public:
    LineServer(std::string greeting, std::function<std::string(const std::string&)> answer) {
        // Port 0 lets the system choose a free one; getsockname then tells which it was.
        sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t size = sizeof address;
        REQUIRE(bind(m_Socket, reinterpret_cast<sockaddr*>(&address), size) == 0);
        getsockname(m_Socket, reinterpret_cast<sockaddr*>(&address), &size);
        // Listening starts before the constructor returns, so a client may connect at once and
        // wait in the queue.
        listen(m_Socket, 8);
        host = "127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        m_Thread = std::jthread([=, this](std::stop_token stop) {
            while (Await(m_Socket, stop)) Serve(accept(m_Socket, nullptr, nullptr), greeting, answer, stop);
        });
    }
    ~LineServer() { Stop(); }
    std::string Stop() { // gives all that it heard
        // Assigning an empty jthread requests the stop and joins. Only then is the socket closed,
        // and the joinable test keeps the destructor from closing it again after an earlier Stop.
        if (m_Thread.joinable()) m_Thread = {}, close(m_Socket);
        return m_Heard;
    }

    std::string host;

private:
    static bool Await(int socket, const std::stop_token& stop) {
        pollfd wait{socket, POLLIN, 0};
        // The short wait of 5 ms lets the loop notice a stop request even when nothing arrives.
        while (!stop.stop_requested())
            if (poll(&wait, 1, 5) > 0) return true;
        return false;
    }
    void Serve(int peer, std::string say, const auto& answer, const std::stop_token& stop) {
        std::string line;
        // Each round first sends what is due, the greeting in the first one, and then reads one
        // byte. MSG_NOSIGNAL keeps a caller who has hung up from ending the process with a signal.
        for (char letter; send(peer, say.data(), say.size(), MSG_NOSIGNAL),
                          Await(peer, stop) && read(peer, &letter, 1) == 1;) {
            m_Heard += letter;
            line += letter;
            // An answer is due only after a full line, which is passed on with its line break;
            // otherwise nothing is sent.
            say = letter == '\n' ? answer(std::exchange(line, "")) : "";
        }
        close(peer);
    }

    int m_Socket = socket(AF_INET, SOCK_STREAM, 0);
    std::string m_Heard;
    std::jthread m_Thread;
};

inline void AwaitAnswer(TestWorld& world, const std::function<bool()>& hasCome) {
    // The short sleep gives the server's thread real time to answer between two checks.
    world.RunUntil([&] { return usleep(200), hasCome(); }, 50'000);
}

} // namespace game::Util
