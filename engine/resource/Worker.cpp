#include "engine/resource/Worker.h"

namespace engine {

WorkQueue& Worker::Queue() {
    static WorkQueue queue;
    return queue;
}

} // namespace engine
