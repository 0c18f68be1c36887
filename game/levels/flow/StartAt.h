#pragma once

namespace game {

// For developers and tests: starts the game's services and enters the journey at a checkpoint, as a player
// would who has done all before it. The saves stay in memory. Throws Error for an id that the table lacks.
void StartAt(int checkPointId);

} // namespace game
