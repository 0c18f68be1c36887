#pragma once

#include "game/foundation/Names.h"

namespace game {

// What goes straight into its finished state when a room is loaded in which its step was completed.
class IRestoreBase {
public:
    virtual ~IRestoreBase() = default;
    virtual void RestoreToSavedStatus(int _lastStep) = 0; // the step that lists it, from 1; 0 without steps
};

} // namespace game
