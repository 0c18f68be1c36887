#pragma once

#include <memory>
#include <string>
#include <vector>

namespace engine::net {

struct Letter {
    struct Attachment {
        std::string name, bytes;
    };
    std::string server;           // "host" or "host:port"
    std::string sender, password; // with a password: STARTTLS with a checked certificate, then the log-in
    std::vector<std::string> receivers;
    std::string subject, body; // UTF-8
    std::vector<Attachment> attachments;
    bool isUrgent = false;
};

// One exchange with a server. It goes on, without blocking, whenever it is asked; dropping it abandons it.
// A letter travels on a thread of its own. Failure and Body are for when it is over.
class Transfer {
public:
    static Transfer Get(const std::string& url); // fails at an HTTP error, and above a megabyte
    static Transfer Head(const std::string& url, float seconds); // any answer counts
    static Transfer Send(const Letter& letter);                  // throws Error for an address that is none

    Transfer(Transfer&&) noexcept;
    ~Transfer();

    bool Advance();                     // true once it is over
    void Finish();                      // blocks until then
    const std::string& Failure() const; // empty unless it failed; holds no password
    const std::string& Body() const;

private:
    Transfer(const std::string& url, const char* protocols);
    std::unique_ptr<struct TransferState> m_State;
};

} // namespace engine::net
