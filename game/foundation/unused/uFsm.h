#pragma once

#include <map>
#include <memory>

#include "engine/base/Error.h"
#include "game/foundation/Names.h"

namespace game::Util {

template <class T>
class uState {
public:
    explicit uState(T id) : id(std::move(id)) {}
    virtual ~uState() = default;
    virtual void Start() {}
    virtual void Updata() {}
    virtual void End() {}

    const T id;
};

// The least of a state machine. An id without a state throws, and changes nothing.
template <class T>
class uFsm {
public:
    void Add(std::shared_ptr<uState<T>> state) { AllState[state->id] = state; } // in place of one with its id
    void Start(const T& id) {
        const auto state = Find(id);
        CurId = id;
        state->Start();
    }
    void Updata() { Find(CurId)->Updata(); }
    void Switch(const T& id) { // CurId names the old one until the new one has started
        const auto next = Find(id);
        Find(CurId)->End();
        next->Start();
        CurId = id;
    }

    T CurId{};

private:
    std::shared_ptr<uState<T>> Find(const T& id) const {
        const auto found = AllState.find(id);
        if (found == AllState.end()) throw Error("the machine has no such state");
        return found->second;
    }

    std::map<T, std::shared_ptr<uState<T>>> AllState;
};

} // namespace game::Util
