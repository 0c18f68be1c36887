#pragma once

#include <memory>
#include <vector>

#include "engine/base/Ease.h"
#include "engine/base/Maths.h"
#include "engine/object/Callback.h"
#include "engine/object/Transform.h"

namespace engine {

enum class LoopKind {
    Restart, // from the first value again
    AddUp,   // each turn goes on from where the last one ended
    ToAndFro
};

// A change of a value over time, and the handle to it:
//
//     Tween::Move(lid, place, 2).SetEase(Ease::OutQuad).OnEnd([this] { Close(); });
//
// It starts from the value that it finds at its first update, never inside the call; 0 s ends there too. It
// goes on while the object is inactive and ends silently with it. Two tweens on one value both write.
class Tween {
public:
    static constexpr int kEndless = -1;
    using Axis = float Vector3::*; // &Vector3::y

    Tween(); // one that has ended

    static Tween Move(Transform& transform, Vector3 place, float seconds);
    static Tween Move(Transform& transform, Axis axis, float place, float seconds);
    static Tween MoveLocal(Transform& transform, Vector3 place, float seconds);
    static Tween MoveLocal(Transform& transform, Axis axis, float place, float seconds);
    static Tween Scale(Transform& transform, Vector3 scale, float seconds);
    static Tween Rotate(Transform& transform, Quaternion rotation, float seconds); // the shortest way
    static Tween RotateLocal(Transform& transform, Quaternion rotation, float seconds);
    static Tween TurnLocal(Transform& transform, Vector3 degrees, float seconds); // by them, also past 360

    // Any float, vector or colour: Tween::Value(*this, [this] { return m_Glow; }, [this](float glow) { ... },
    // 1, 0.5f). It ends with its owner.
    template <class Get, class Set, class T = std::decay_t<std::invoke_result_t<Get&>>>
    static Tween Value(const Ref<Referable>& owner, Get get, Set set, std::type_identity_t<T> to,
                       float seconds) {
        return Make(owner, seconds, [=, from = T()](float progress, bool first) mutable {
            if (first) from = get();
            set(progress == 1 ? to : from + (to - from) * progress);
        });
    }

    // One after the other, with holds between: Tween::Sequence({Tween::Move(...), Tween::Hold(0.5f), ...}).
    // Of the steps only value, time and easing count. It ends with the first of its objects.
    static Tween Sequence(const std::vector<Tween>& steps);
    static Tween Hold(float seconds);

    // Options, for the same statement.
    Tween SetEase(Ease ease) const;                                 // linear unless told; of each step
    Tween InStep() const;                                           // before the simulation of each step
    Tween InRealTime() const;                                       // also while time stands still
    Tween Loop(int count, LoopKind kind = LoopKind::Restart) const; // kEndless
    Tween Keep() const;                                             // its end leaves it ready to play again
    Tween OnEnd(Callback<void()> done) const;                       // not after playing backward

    void Pause() const;
    void Play() const;         // forward, from where it is
    void PlayBackward() const; // to the values that it started from
    void Kill() const;         // all stays where it is, OnEnd is not called
    bool IsPlaying() const;
    bool IsDone() const; // it has come to its end, or was killed

private:
    friend class TweenRun;
    // Gets the progress, and whether it has to take the value to start from.
    using Change = std::function<void(float progress, bool first)>;
    static Tween Make(const Ref<Referable>& owner, float seconds, Change change);
    void Play(bool backward) const;
    explicit Tween(std::shared_ptr<class TweenRun> run) : m_Run(std::move(run)) {}

    std::shared_ptr<class TweenRun> m_Run;
};

} // namespace engine
