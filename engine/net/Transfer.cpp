/*
 * Runs web requests and outgoing mail through libcurl's multi interface, and gathers the body and
 * a failure text in a TransferState. A web request moves on only inside Advance or Finish, on the
 * caller's thread. A letter is driven by its courier thread, and Advance then just reads isOver.
 * Failure and body therefore belong to the courier until isOver is true or the thread is joined,
 * and all options must be set before it starts.
 */
#include "engine/net/Transfer.h"

#include <curl/curl.h>
#include <fcntl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <mutex>
#include <thread>

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/codec/Cipher.h"

namespace engine::net {

constexpr size_t kLargestBody = 1 << 20;
constexpr long kMailTime = 100;        // s
// 11 letters are at most 44 bytes in UTF-8, so 60 in Base64, and 72 with the 12 characters around
// them. 12 letters could make 64 + 12 = 76, which is too long.
constexpr size_t kSubjectLetters = 11; // in one encoded word, which may have 75 characters

// Our own handles of a transfer's connections. Cutting them ends the library's waiting, from any thread.
class Lines {
public:
    // Closes only our duplicates; the library closes its own handles.
    ~Lines() { std::ranges::for_each(m_Sockets, close); }

    // libcurl calls this for each new socket before it connects. A duplicate stays ours even after
    // the library has closed its handle and the number is used again. After a cut new sockets are
    // refused, so that none escapes it.
    static int Keep(void* lines, curl_socket_t socket, curlsocktype) {
        Lines& self = *static_cast<Lines*>(lines);
        const std::lock_guard lock(self.m_Mutex);
        const int twin = self.m_IsCut ? -1 : fcntl(socket, F_DUPFD_CLOEXEC, 0);
        if (twin < 0) return CURL_SOCKOPT_ERROR;
        self.m_Sockets.push_back(twin);
        return CURL_SOCKOPT_OK;
    }
    void Cut() { // only the hearing: the goodbye still goes out
        const std::lock_guard lock(m_Mutex);
        m_IsCut = true;
        // Both handles share one connection, so this ends the library's reading as well.
        for (const int socket : m_Sockets) shutdown(socket, SHUT_RD);
    }

private:
    std::mutex m_Mutex;
    std::vector<int> m_Sockets;
    bool m_IsCut = false;
};

// libcurl and the courier keep its address, so it must not move: a Transfer holds it on the heap
// and moves only the pointer.
struct TransferState {
    ~TransferState() {
        // The stop is asked for first, so that Run does not go on after the cut. The cut ends a
        // read inside the library, the wakeup ends the poll. Only after the join may the handles
        // go, since the courier uses them.
        courier.request_stop();
        lines.Cut();
        curl_multi_wakeup(multi);
        if (courier.joinable()) courier.join();
        // The easy handle leaves the multi handle before either is cleaned up. The letter's parts
        // and lists go last, because the easy handle refers to them.
        curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        curl_multi_cleanup(multi);
        curl_mime_free(mime);
        curl_slist_free_all(headers);
        curl_slist_free_all(receivers);
    }
    // libcurl takes the value as a variadic argument and reads it by the kind of option, so whole
    // numbers must come as long: hence 1L and long(...).
    template <class T>
    void Set(CURLoption option, T value) {
        if (const CURLcode code = curl_easy_setopt(easy, option, value))
            throw Error(curl_easy_strerror(code));
    }
    // The failure is written before isOver, so that a thread that sees true also sees the whole
    // text. There is one transfer in the handle, so the first message is its end. Once over,
    // nothing is performed again.
    bool Step() {
        if (isOver) return true;
        int count = 0;
        if (const CURLMcode code = curl_multi_perform(multi, &count)) {
            failure = curl_multi_strerror(code);
            isOver = true;
        } else if (const CURLMsg* end = curl_multi_info_read(multi, &count)) {
            if (end->data.result != CURLE_OK) failure = curl_easy_strerror(end->data.result);
            isOver = true;
        }
        return isOver;
    }
    // Each poll waits at most 100 ms, or until there is traffic or a wakeup. An empty token never
    // asks for a stop, so Run then lasts until the transfer is over.
    void Run(const std::stop_token& stop) {
        while (!stop.stop_requested() && !Step()) curl_multi_poll(multi, nullptr, 0, 100, nullptr);
    }

    CURLM* multi = curl_multi_init();
    CURL* easy = curl_easy_init();
    curl_mime* mime = nullptr;
    curl_slist *headers = nullptr, *receivers = nullptr;
    std::atomic<bool> isOver = false;
    std::string failure, body;
    Lines lines;
    std::jthread courier; // for mail, where the library blocks while the server thinks about the letter
};

namespace {

// The unnamed size is always 1 in libcurl. Returning less than count makes the transfer fail, so a
// body over 1048576 bytes ends it.
size_t KeepBody(char* bytes, size_t, size_t count, void* state) {
    std::string& body = static_cast<TransferState*>(state)->body;
    if (body.size() + count > kLargestBody) return 0;
    body.append(bytes, count);
    return count;
}

// In angle brackets. What could end a command or a header is no part of an address.
std::string Address(const std::string& text) {
    // Unsigned, so that the bytes of UTF-8 letters count as 128 and more instead of as negative,
    // which would be below the space.
    const auto isOdd = [](uint8_t c) {
        return c <= ' ' || c == 127 || std::string_view("<>,;\"").find(c) != std::string::npos;
    };
    // The count comes first: with one '@' the text is not empty, so front and back are valid.
    if (std::ranges::count(text, '@') != 1 || text.front() == '@' || text.back() == '@' ||
        std::ranges::any_of(text, isOdd))
        throw Error("the sender or a receiver is no e-mail address");
    return '<' + text + '>';
}

std::string SubjectHeader(const std::string& subject) {
    const std::u32string letters = ToLetters(subject);
    std::string header = "Subject:";
    // Cuts between letters, not bytes, so no character is split over two words: 25 letters give
    // words of 11, 11 and 3. The space that begins each word also marks its line as a continuation
    // of the header.
    for (size_t at = 0; at < letters.size(); at += kSubjectLetters) {
        if (at > 0) header += "\r\n";
        header += " =?UTF-8?B?" + codec::ToBase64(FromLetters(letters.substr(at, kSubjectLetters))) + "?=";
    }
    return header;
}

// The size is passed along, so zero bytes are kept, and libcurl copies the data.
curl_mimepart* AddMimePart(curl_mime* mime, const std::string& bytes, const char* type) {
    curl_mimepart* part = curl_mime_addpart(mime);
    curl_mime_data(part, bytes.data(), bytes.size());
    curl_mime_type(part, type);
    curl_mime_encoder(part, "base64");
    return part;
}

// Every address is checked here, before anything is sent. The lists are stored in the state as
// they grow, so an Error halfway leaves them to its destructor. libcurl copies the strings but not
// the lists, which must last as long as the transfer.
void AddressLetter(TransferState& state, const Letter& letter) {
    std::string to;
    for (const std::string& receiver : letter.receivers) {
        state.receivers = curl_slist_append(state.receivers, Address(receiver).c_str());
        to += (to.empty() ? "" : ", ") + Address(receiver);
    }
    std::vector<std::string> headers{"From: " + Address(letter.sender), "To: " + to,
                                     SubjectHeader(letter.subject)};
    if (letter.isUrgent) headers.insert(headers.end(), {"X-Priority: 1", "Importance: high"});
    for (const std::string& header : headers)
        state.headers = curl_slist_append(state.headers, header.c_str());
    state.Set(CURLOPT_MAIL_FROM, Address(letter.sender).c_str());
    state.Set(CURLOPT_MAIL_RCPT, state.receivers);
    state.Set(CURLOPT_HTTPHEADER, state.headers);
}

void FillLetter(TransferState& state, const Letter& letter) {
    state.mime = curl_mime_init(state.easy);
    AddMimePart(state.mime, letter.body, "text/plain; charset=UTF-8");
    for (const Letter::Attachment& file : letter.attachments) {
        std::string name = file.name;
        std::erase_if(name, [](uint8_t c) { return c < ' '; }); // it stands in a header
        curl_mime_filename(AddMimePart(state.mime, file.bytes, "application/octet-stream"), name.c_str());
    }
    state.Set(CURLOPT_MIMEPOST, state.mime);
}

} // namespace

Transfer::Transfer(const std::string& url, const char* protocols)
    : m_State(std::make_unique<TransferState>()) {
    m_State->Set(CURLOPT_URL, url.c_str());
    m_State->Set(CURLOPT_PROTOCOLS_STR, protocols);
    m_State->Set(CURLOPT_NOSIGNAL, 1L);
    m_State->Set(CURLOPT_QUICK_EXIT, 1L); // else dropping it waits for the name server
    m_State->Set(CURLOPT_WRITEFUNCTION, KeepBody);
    m_State->Set(CURLOPT_WRITEDATA, m_State.get());
    // Nothing is sent yet: the first Step starts the transfer, so the functions below can still
    // set options.
    curl_multi_add_handle(m_State->multi, m_State->easy);
}

// Defined here because the header knows TransferState only by name, and deleting it needs the
// whole type.
Transfer::Transfer(Transfer&&) noexcept = default;
Transfer::~Transfer() = default;

Transfer Transfer::Get(const std::string& url) {
    Transfer transfer(url, "http,https");
    // A status of 400 or more becomes a failure. Head leaves this out, so there a 404 is a
    // success.
    transfer.m_State->Set(CURLOPT_FAILONERROR, 1L);
    return transfer;
}

Transfer Transfer::Head(const std::string& url, float seconds) {
    Transfer transfer(url, "http,https");
    transfer.m_State->Set(CURLOPT_NOBODY, 1L);
    // 2.5 becomes 2500 ms. To libcurl 0 means no limit.
    transfer.m_State->Set(CURLOPT_TIMEOUT_MS, long(seconds * 1000));
    return transfer;
}

Transfer Transfer::Send(const Letter& letter) {
    Transfer transfer("smtp://" + letter.server, "smtp");
    TransferState& state = *transfer.m_State;
    AddressLetter(state, letter);
    FillLetter(state, letter);
    state.Set(CURLOPT_TIMEOUT, kMailTime);
    // Without a password encryption is used if the server offers it. With one, the transfer fails
    // rather than log in unencrypted.
    state.Set(CURLOPT_USE_SSL, long(letter.password.empty() ? CURLUSESSL_TRY : CURLUSESSL_ALL));
    if (!letter.password.empty()) {
        state.Set(CURLOPT_USERNAME, letter.sender.c_str());
        state.Set(CURLOPT_PASSWORD, letter.password.c_str());
    }
    state.Set(CURLOPT_SOCKOPTFUNCTION, Lines::Keep);
    state.Set(CURLOPT_SOCKOPTDATA, &state.lines);
    // The last step, since the handles are the courier's from here on. It refers to the state, not
    // to the Transfer, which may move.
    state.courier = std::jthread([&state](const std::stop_token& stop) { state.Run(stop); });
    return transfer;
}

// After Finish has joined the courier this falls to Step, which returns true at once for a
// transfer that is over.
bool Transfer::Advance() { return m_State->courier.joinable() ? m_State->isOver.load() : m_State->Step(); }
void Transfer::Finish() { m_State->courier.joinable() ? m_State->courier.join() : m_State->Run({}); }

const std::string& Transfer::Failure() const { return m_State->failure; }
const std::string& Transfer::Body() const { return m_State->body; }

} // namespace engine::net
