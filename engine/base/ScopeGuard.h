#pragma once

#include <exception>
#include <utility>

#include "engine/base/Log.h"

namespace engine {

// Runs its function when the scope ends, however it ends; errors are logged. In a routine that also happens
// when somebody stops it:
//
//     const ScopeGuard unlock([hero = Ref(hero)] { hero->Unlock(Locked::Move); });
template <class F>
class ScopeGuard {
public:
    explicit ScopeGuard(F atEnd) : m_AtEnd(std::move(atEnd)) {}
    ~ScopeGuard() {
        try {
            m_AtEnd();
        } catch (const std::exception& error) {
            Log::Error(error.what());
        }
    }
    ScopeGuard(const ScopeGuard&) = delete;

private:
    F m_AtEnd;
};

} // namespace engine
