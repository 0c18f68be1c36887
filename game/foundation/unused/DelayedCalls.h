#pragma once

#include "game/foundation/UtilSys.h"
#include "game/foundation/time/Timer.h"

// Calls that come once, after some seconds of scaled time. Each gives the scheduler's entry, to cancel it
// with Timer::Remove. Errors end at the scheduler, which logs them.
namespace game::Util::UtilSys {

Timer::ProcHandle toInvoke(const Callback<void()>& action, float timer);

// The object plays no part here: bind the callback to one if it has to end with it.
Timer::ProcHandle toDelay(const Ref<Referable>& tf, float time, const Callback<void()>& func);

// func(tf). Without an object nothing comes, and the handle is null; when it is gone by then, it is not
// called.
template <class T, std::invocable<T&> F>
Timer::ProcHandle toDelay(const Ref<T>& tf, float time, F func) {
    if (!tf) return nullptr;
    return Timer::Adds(tf, time, [=]() mutable { func(*tf); });
}

// func(arguments...), with the arguments as they are now.
template <class F, class... T>
requires(sizeof...(T) > 0 && std::invocable<F&, T&...>) Timer::ProcHandle
    toDelay(const Ref<Referable>&, float time, F func, T... arguments) {
    return Timer::Adds(time, [=]() mutable { func(arguments...); });
}

// Return(func()), unless func is missing.
template <std::invocable F, std::invocable<std::invoke_result_t<F>> G>
Timer::ProcHandle toDelay(const Ref<Referable>&, float time, F func, G Return) {
    const Callback<std::invoke_result_t<F>()> produce = std::move(func);
    const auto hand = [=]() mutable {
        if (produce.IsAlive()) Return(produce());
    };
    return Timer::Adds(time, hand);
}

} // namespace game::Util::UtilSys
