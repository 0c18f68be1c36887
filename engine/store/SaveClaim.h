#pragma once

namespace engine {

// Each program writes all that it knows of a save file, so two would undo each other's work. False when
// another one has claimed the folder of the saves; otherwise nobody else can, until the run ends.
bool ClaimSaves();

// Claims them again when somebody has replaced the folder or deleted it, and the lock with it. False from
// then on when another program was faster.
bool KeepClaim();

} // namespace engine
