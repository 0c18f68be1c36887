/*
 * The thread sleeps on m_Changed until Add or the destructor changes the state under m_Mutex and
 * wakes it.
 */
#include "engine/base/WorkQueue.h"

namespace engine {

WorkQueue::~WorkQueue() {
    {
        std::lock_guard lock(m_Mutex);
        m_Ending = true;
    }
    m_Changed.notify_one();
    // Waits for the work in progress to finish.
    m_Thread.join();
}

void WorkQueue::Add(std::function<void()> work) {
    {
        std::lock_guard lock(m_Mutex);
        m_Works.push_back(std::move(work));
    }
    m_Changed.notify_one();
}

void WorkQueue::Work() {
    std::unique_lock lock(m_Mutex);
    while (true) {
        m_Changed.wait(lock, [this] { return m_Ending || !m_Works.empty(); });
        // Tested before taking more work, so whatever still waits is dropped.
        if (m_Ending) return;
        std::function<void()> work = std::move(m_Works.front());
        m_Works.pop_front();
        // Unlocked while working, so others can add meanwhile, and so can the work itself.
        lock.unlock();
        work();
        work = nullptr; // what it held goes here, not under the lock
        lock.lock();
    }
}

} // namespace engine
