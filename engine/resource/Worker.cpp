/*
 * Ties the background queue to the run, so all callers share one.
 */
#include "engine/resource/Worker.h"

#include "engine/run/Run.h"

namespace engine {

WorkQueue& Worker::Queue() { return OfRun<WorkQueue>(); }

} // namespace engine
