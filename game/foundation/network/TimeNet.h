#pragma once

#include <optional>

#include "engine/message/Listeners.h"
#include "engine/net/Transfer.h"
#include "engine/object/Component.h"
#include "game/foundation/time/TimeTool.h"

namespace game::Util {

enum class NetState { Null, Succeed, Timeout, Mistake };

struct NetTimeBag {
    NetState _netState = NetState::Null;
    DateTime _dateTime; // the service's when it succeeded, else the device's
};

// Asks the time service. All who ask while a request runs get the same answer, once.
class TimeNet final : public Component {
    COMPONENT(TimeNet, Component)
public:
    using Answer = Callback<void(const NetTimeBag&)>;

    static TimeNet& ins(); // on the scheduler's object
    void NetTime(Answer CallBack);
    void Request();
    static std::optional<DateTime> Analysis(
        const std::string& time); // of Unix seconds, and nothing behind them

    std::string url;
    float m_Timeout = 2;   // s of game time for one attempt
    int TimeoutMaxNum = 3; // it tries again while no more retries than these were made

protected:
    void OnFrame() override;

private:
    void ComeBack(NetState state, DateTime time);

    std::optional<net::Transfer> m_Request;
    double m_GiveUpAt = 0;
    int TimeoutNum = 0;
    Listeners<const NetTimeBag&> RequestList;
};

} // namespace game::Util
