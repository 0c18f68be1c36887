#pragma once

namespace game {

// Raises the furthest scene and checkpoint, which the chapters' window offers, to this one.
void RaiseFurthest(int checkPointId);

} // namespace game
