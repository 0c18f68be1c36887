#pragma once

#include <deque>
#include <memory>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

namespace game::Util {

// Actions with a wait after each, in scaled time, then a finish. An action that fails is logged and stops the
// queue. Copies are the same queue; it lives on while it waits.
class TimePerformQueue {
public:
    struct Node {
        float time = 0; // s to wait after the action
        Callback<void()> action;
    };

    explicit TimePerformQueue(Callback<void()> finish = {}, std::string name = {});

    void Add(float time, Callback<void()> action) { Add({time, std::move(action)}); }
    void Add(Node node) { m_State->nodes.push_back(std::move(node)); }
    void Next() const;
    // Ends the queue, also early: it is empty then, and finish is called. A wait that is under way still ends
    // with one more finish.
    void Over() const;

    std::string Name;
    uint32_t Id;

private:
    struct State {
        std::deque<Node> nodes;
        Callback<void()> finish;
    };
    std::shared_ptr<State> m_State = std::make_shared<State>();
};

} // namespace game::Util
