/*
 * Fetches the current time from a web service and gives one answer to everyone who is waiting.
 * NetTime queues a callback and starts a request unless one is running; OnFrame then drives it
 * until there is an answer, a failure or a timeout. ComeBack ends the attempt, and either starts
 * another or empties the queue into the callbacks.
 */
#include "game/foundation/network/TimeNet.h"

#include <charconv>

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/ServiceSettings.h"
#include "game/foundation/time/Timer.h"

namespace game::Util {

constexpr int64_t kLastSecond = 253402214400; // of the calendar, a day before the year 10000

COMPONENT_FIELDS(TimeNet) {
    FIELD(url, "url");
    FIELD(m_Timeout, "m_Timeout");
    FIELD(TimeoutMaxNum, "TimeoutMaxNum");
}

TimeNet& TimeNet::ins() {
    if (const Ref<TimeNet> known = Timer::TimeObj().Get<TimeNet>()) return *known;
    const std::string& host = ServiceSettings::Current().TimeHost;
    const Ref<TimeNet> made = Timer::TimeObj().Add<TimeNet>();
    // A host that contains a colon is taken to bring its own port; 7079 is added only without one.
    made->url = "http://" + host + (host.find(':') == host.npos ? ":7079" : "") + "/GetTime.ashx";
    return *made;
}

void TimeNet::NetTime(Answer CallBack) {
    // An equal callback that already waits isn't queued again, so it is called once per answer.
    if (std::ranges::count(RequestList.All(), CallBack) == 0) RequestList.Add(std::move(CallBack));
    Request();
}

void TimeNet::Request() {
    if (m_Request) return;
    m_Request.emplace(net::Transfer::Get(url));
    m_GiveUpAt = Clock::GameTime() + m_Timeout; // no entry of the scheduler, which entering a level empties
}

std::optional<DateTime> TimeNet::Analysis(const std::string& time) {
    int64_t seconds = 0;
    const auto [end, error] = std::from_chars(time.data(), time.data() + time.size(), seconds);
    // The number must fill the whole text: "12x" stops before the x and is refused, as is an empty
    // text.
    if (error != std::errc() || end != time.data() + time.size() || seconds < 0 || seconds > kLastSecond)
        return {};
    return TimeTool::GetDate(seconds);
}

void TimeNet::OnFrame() {
    if (!m_Request) return;
    if (m_Request->Advance()) {
        if (!m_Request->Failure().empty()) return ComeBack(NetState::Mistake, TimeTool::CutTime());
        // A body that can't be read leaves the request in place until its time runs out, so it
        // counts as a timeout and may be retried.
        if (const auto time = Analysis(m_Request->Body())) return ComeBack(NetState::Succeed, *time);
    }
    if (Clock::HasCome(Clock::GameTime(), m_GiveUpAt)) ComeBack(NetState::Timeout, TimeTool::CutTime());
}

void TimeNet::ComeBack(NetState state, DateTime time) {
    // Must come before the retry, since Request does nothing while m_Request is set.
    m_Request.reset();
    // With a maximum of 3 the counter passes at 0, 1, 2 and 3: four retries, and the fifth timeout
    // is reported.
    if (state == NetState::Timeout && TimeoutNum++ <= TimeoutMaxNum) return Request();
    TimeoutNum = 0;
    std::exchange(RequestList, {}).Call({state, time}); // who asks again from in there waits for a new answer
}

} // namespace game::Util
