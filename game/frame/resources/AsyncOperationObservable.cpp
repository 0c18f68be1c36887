/*
 * Turns a running load into a stream of progress reports with an optional end call.
 */
#include "game/frame/resources/AsyncOperationObservable.h"

#include "engine/run/Stream.h"

namespace game {

Subscription AsyncOperationObservable::ToObservable(const Loading& asyncOperation,
                                                    Callback<void(float)> progress,
                                                    Callback<void()> completed) {
    // Captured by value, because the stream uses the load and both callbacks after this function
    // has returned.
    return Streams::Progress(progress.Owner(), asyncOperation, [=](float part) {
        progress(part);
        if (asyncOperation.IsDone()) completed();
    });
}

} // namespace game
