#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <memory>
#include <mutex>
#include <thread>

namespace engine {

// A thread of its own that does one thing after another, in the order of the requests. What still waits when
// the queue ends is not done.
class WorkQueue {
public:
    WorkQueue() : m_Thread([this] { Work(); }) {}
    ~WorkQueue();

    template <class F>
    auto Run(F work) -> std::future<std::invoke_result_t<F&>> {
        auto task = std::make_shared<std::packaged_task<std::invoke_result_t<F&>()>>(std::move(work));
        auto result = task->get_future();
        Add([task] { (*task)(); });
        return result;
    }

private:
    void Add(std::function<void()> work);
    void Work();

    std::mutex m_Mutex;
    std::condition_variable m_Changed;
    std::deque<std::function<void()>> m_Works;
    bool m_Ending = false;
    std::thread m_Thread; // last: it uses all others
};

template <class Future>
bool IsReady(const Future& future) {
    return future.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

} // namespace engine
