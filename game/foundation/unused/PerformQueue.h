#pragma once

#include <memory>
#include <vector>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

namespace game::Util {

// Steps that run one after another, then a finish. Each step gets the continuation to call when it is over:
// at once, after a delay, at an animation's end. One that fails is logged, and the queue waits.
// Copies are the same queue; it lives on while a step holds its continuation.
class PerformQueue {
public:
    using Continuation = Callback<void()>;
    using Step = Callback<void(Continuation)>;

    explicit PerformQueue(Callback<void()> finish = {}, std::string name = {});

    void Add(Step action) { m_State->steps.push_back(std::move(action)); }
    void Next() const;
    void Over() const; // ends the queue, also early: it is empty then, and finish is called

    std::string Name;
    uint32_t Id;

private:
    struct State {
        std::vector<Step> steps;
        size_t next = 0;
        Callback<void()> finish;
    };
    std::shared_ptr<State> m_State = std::make_shared<State>();
};

} // namespace game::Util
