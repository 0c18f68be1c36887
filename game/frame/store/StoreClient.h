#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/foundation/Names.h"

namespace game {

// What a store's own library does for the game. No such library comes with the game: the one implementation
// here answers yes to everything and writes down what it was asked.
class StoreClient {
public:
    enum class SystemState { Online = 1, Offline = 2, Exiting = 3 };

    virtual ~StoreClient() = default;
    virtual bool Start() = 0;
    virtual void Finish() = 0;
    virtual void DeliverEvents() = 0; // may call what is registered
    virtual void OnSystemState(
        std::function<void(int result, SystemState state)> handler) = 0; // result 0: success
    virtual void SignIn(std::function<void(bool success)> done) = 0;
    virtual void ReportProgress(const std::string& achievement, double percent,
                                std::function<void(bool)> done) = 0;
    virtual void Increment(const std::string& achievement, int step, std::function<void(bool)> done) = 0;
    virtual void ShowAchievements() = 0;

    static std::unique_ptr<StoreClient> Make();
};

class RecordingStoreClient final : public StoreClient {
public:
    bool Start() override;
    void Finish() override;
    void DeliverEvents() override;
    void OnSystemState(std::function<void(int, SystemState)> handler) override {
        m_Handler = std::move(handler);
    }
    void SignIn(std::function<void(bool)> done) override;
    void ReportProgress(const std::string& achievement, double percent,
                        std::function<void(bool)> done) override;
    void Increment(const std::string& achievement, int step, std::function<void(bool)> done) override;
    void ShowAchievements() override;

    static std::vector<std::string>& Calls();            // of this run
    static void Announce(int result, SystemState state); // at the next delivery of events

private:
    std::function<void(int, SystemState)> m_Handler;
};

} // namespace game
