/*
 * Gives the routine, tween and stream calls bodies that do nothing.
 */
#include "engine/run/Moments.h"

namespace engine {

void RunRoutines(Moment) {}
void RunTweens(Moment) {}
void RunStreams(Moment) {}

} // namespace engine
