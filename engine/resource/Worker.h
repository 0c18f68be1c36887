#pragma once

#include <functional>
#include <future>

namespace engine {

// The one thread that reads and decodes files in the background, in the order of the requests.
class Worker {
public:
    template <class F>
    static auto Run(F work) -> std::future<std::invoke_result_t<F&>> {
        auto task = std::make_shared<std::packaged_task<std::invoke_result_t<F&>()>>(std::move(work));
        auto result = task->get_future();
        Add([task] { (*task)(); });
        return result;
    }

private:
    static void Add(std::function<void()> work);
};

template <class Future>
bool IsReady(const Future& future) {
    return future.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

} // namespace engine
