#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

#include "engine/base/Share.h"
#include "engine/object/Component.h"
#include "engine/run/Moments.h"

namespace engine {

class RoutineRun;

// What a function returns that goes on over time. It starts with StartRoutine, or when another one waits for
// it:
//
//     Routine Elevator::Ride() {
//         co_await Seconds(0.5f);
//         while (!HasArrived()) {
//             MoveOn();
//             co_await NextFrame();
//         }
//         co_await OpenDoors();
//     }
//
// It ends early with the component that started it and with those whose functions it is in. Its locals are
// destroyed then, so what a guard holds is released. Arguments come by value, as references may be gone after
// a wait.
class Routine {
public:
    class promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : m_Handle(std::exchange(other.m_Handle, {})) {}
    ~Routine() {
        if (m_Handle) m_Handle.destroy();
    }

    // Waiting for a routine runs it to its end. Its errors arrive in the one that waits.
    bool await_ready() const noexcept { return m_Handle.done(); }
    void await_suspend(Handle waiting) const;
    void await_resume() const;

private:
    friend class RoutineRun;
    explicit Routine(Handle handle) : m_Handle(handle) {}

    Handle m_Handle;
};

class Routine::promise_type {
public:
    promise_type() = default;
    template <class Self, class... Arguments>
    explicit promise_type(Self& self, Arguments&&...) { // the arguments of the function, the object first
        if constexpr (std::is_convertible_v<std::remove_reference_t<Self>*, const Referable*>)
            m_Self = self.Referable::Id(); // a class may have an Id of its own
    }

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { m_Error = std::current_exception(); }

private:
    friend class Routine;
    friend class RoutineRun;
    friend class Wait;

    RoutineRun* m_Run = nullptr;
    uint64_t m_Self = 0; // whose member function it is
    std::exception_ptr m_Error;
};

// What a routine can wait for. Each one takes its time from where it is made.
// They have constructors, and none takes a function: g++ 12 destroys twice what a plain struct or a lambda in
// a co_await expression holds.
class Wait {
public:
    virtual ~Wait() = default;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle waiting);
    void await_resume() const noexcept {}

protected:
    explicit Wait(Moment moment) : m_Moment(moment) {}

private:
    friend class RoutineRun;
    virtual bool IsOver() const { return true; } // asked whenever its moment comes

    Moment m_Moment;
};

class NextFrame : public Wait {
public:
    NextFrame();

protected:
    bool IsOver() const override;

private:
    int m_Frame;
};

// After everything is drawn; of this frame, unless that was already.
class EndOfFrame : public Wait {
public:
    EndOfFrame() : Wait(Moment::EndOfFrame) {}
};

// After the simulation; of this step, inside one.
class NextStep : public Wait {
public:
    NextStep() : Wait(Moment::AfterPhysics) {}
};

// Scaled time, at least until the next frame.
class Seconds : public NextFrame {
public:
    explicit Seconds(float seconds);

private:
    bool IsOver() const override;
    double m_End;
};

class RealSeconds : public NextFrame {
public:
    explicit RealSeconds(float seconds);

private:
    bool IsOver() const override;
    double m_End;
};

// Whatever can say that it is done can be waited for: loads, started routines, tweens.
template <class T>
concept Finishing = requires(const T& t) {
    { t.IsDone() } -> std::same_as<bool>;
};

template <Finishing T>
class Finished : public Wait {
public:
    explicit Finished(const T& what) : Wait(Moment::Frame), m_What(what) {}
    bool await_ready() const noexcept { return m_What.IsDone(); }

private:
    bool IsOver() const override { return m_What.IsDone(); }
    T m_What;
};

template <Finishing T>
Finished<T> operator co_await(const T& what) {
    return Finished<T>(what);
}

// Belongs to no object: it ends by itself, by its handle or with the run.
RoutineHandle StartFreeRoutine(Routine routine, std::shared_ptr<void> kept = {});
template <class Lambda>
requires std::is_invocable_v<Lambda&> RoutineHandle StartFreeRoutine(Lambda lambda) {
    Lambda* const kept = new Lambda(std::move(lambda));
    const std::shared_ptr<void> keeper = Share(kept);
    return StartFreeRoutine((*kept)(), keeper);
}

namespace detail {

template <class...>
inline constexpr bool kAreValues = true;
template <class First, class... Others> // the first one is the object or the lambda itself
inline constexpr bool kAreValues<First, Others...> = (!std::is_reference_v<Others> && ...);

} // namespace detail
} // namespace engine

template <class... Arguments>
struct std::coroutine_traits<engine::Routine, Arguments...> {
    static_assert(engine::detail::kAreValues<Arguments...>, "a routine takes its arguments by value");
    using promise_type = engine::Routine::promise_type;
};
