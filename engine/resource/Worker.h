#pragma once

#include "engine/base/WorkQueue.h"

namespace engine {

// The one thread that reads and decodes files in the background, in the order of the requests.
class Worker {
public:
    template <class F>
    static auto Run(F work) {
        return Queue().Run(std::move(work));
    }

private:
    static WorkQueue&
    Queue(); // starts with the run's first work, and ends with it: before the screen and all statics
};

} // namespace engine
