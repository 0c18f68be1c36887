#pragma once

#include "engine/resource/Resources.h"
#include "engine/run/Subscription.h"
#include "game/foundation/Names.h"

namespace game::AsyncOperationObservable {

// Tells a load's progress, 0 to 1, in each frame, and its end after the last report. The stream ends with the
// owner of "progress"; a cancelled one does not complete.
Subscription ToObservable(const Loading& asyncOperation, Callback<void(float)> progress,
                          Callback<void()> completed = {});

} // namespace game::AsyncOperationObservable
