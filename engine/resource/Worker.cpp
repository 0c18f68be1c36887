#include "engine/resource/Worker.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

namespace {

class Thread {
public:
    Thread() : m_Thread([this] { Work(); }) {}
    ~Thread() {
        {
            std::lock_guard lock(m_Mutex);
            m_Ending = true;
        }
        m_Changed.notify_one();
        m_Thread.join();
    }
    void Add(std::function<void()> work) {
        {
            std::lock_guard lock(m_Mutex);
            m_Works.push_back(std::move(work));
        }
        m_Changed.notify_one();
    }

private:
    void Work() {
        std::unique_lock lock(m_Mutex);
        while (true) {
            m_Changed.wait(lock, [this] { return m_Ending || !m_Works.empty(); });
            if (m_Ending) return;
            std::function<void()> work = std::move(m_Works.front());
            m_Works.pop_front();
            lock.unlock();
            work();
            work = nullptr; // what it held goes here, not under the lock
            lock.lock();
        }
    }

    std::mutex m_Mutex;
    std::condition_variable m_Changed;
    std::deque<std::function<void()>> m_Works;
    bool m_Ending = false;
    std::thread m_Thread; // last: it uses all others
};

} // namespace

void Worker::Add(std::function<void()> work) {
    static Thread thread; // starts with the first work, ends with the program
    thread.Add(std::move(work));
}

} // namespace engine
