/*
 * Takes the place of a store's library by noting requests and reporting success. The notes and the
 * waiting events belong to the run and not to a client, so Calls and Announce need no client and
 * all clients share them. An announced event waits until DeliverEvents hands it to the registered
 * handler.
 */
#include "game/frame/store/StoreClient.h"

#include "engine/run/Run.h"

namespace game {

namespace {

struct State {
    std::vector<std::string> calls;
    std::vector<std::pair<int, StoreClient::SystemState>> events;
};

} // namespace

std::unique_ptr<StoreClient> StoreClient::Make() { return std::make_unique<RecordingStoreClient>(); }

std::vector<std::string>& RecordingStoreClient::Calls() { return OfRun<State>().calls; }

void RecordingStoreClient::Announce(int result, SystemState state) {
    OfRun<State>().events.emplace_back(result, state);
}

bool RecordingStoreClient::Start() {
    Calls().push_back("start");
    return true;
}

void RecordingStoreClient::Finish() {
    m_Handler = nullptr;
    Calls().push_back("finish");
}

void RecordingStoreClient::DeliverEvents() {
    // The queue is emptied before the handler runs, so an event that the handler announces waits
    // for the next delivery and does not disturb this loop. Events that meet no handler are
    // dropped.
    for (const auto& [result, state] : std::exchange(OfRun<State>().events, {}))
        if (m_Handler) m_Handler(result, state);
}

void RecordingStoreClient::SignIn(std::function<void(bool)> done) {
    Calls().push_back("sign in");
    // The caller's function runs before SignIn returns; ReportProgress and Increment do the same.
    done(true);
}

void RecordingStoreClient::ReportProgress(const std::string& achievement, double percent,
                                          std::function<void(bool)> done) {
    // The fraction is cut off: 99.9 is noted as 99.
    Calls().push_back("progress " + achievement + " " + std::to_string(int(percent)));
    done(true);
}

void RecordingStoreClient::Increment(const std::string& achievement, int step,
                                     std::function<void(bool)> done) {
    Calls().push_back("increment " + achievement + " " + std::to_string(step));
    done(true);
}

void RecordingStoreClient::ShowAchievements() { Calls().push_back("show achievements"); }

} // namespace game
