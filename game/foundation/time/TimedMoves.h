#pragma once

#include "engine/run/Stream.h"
#include "engine/run/Tween.h"
#include "game/foundation/Names.h"

// What goes on over time and then reports back. A callback can be bound to an object and ends with it:
// NextFrameAction({*this, [this] { Open(); }})
namespace game::Util::ExtendTool {

// Straight moves in scaled time, in frames or (Fx) in physics steps. Killed ones stay where they are and
// don't call back. The place of a target is the one that it has now.
Tween toMoveDt(const Component& tf, Vector3 pos, float time, Callback<void()> CallBack = {});
Tween toMoveDt(const Component& tf, const Transform& pos, float time, Callback<void()> CallBack = {});
Tween toMoveDtFx(const Component& tf, Vector3 pos, float time, Callback<void()> CallBack = {});
Tween toMoveDtFx(const Component& tf, const Transform& pos, float time, Callback<void()> CallBack = {});
Tween toLocalMoveDt(const Component& tf, Vector3 pos, float time, Callback<void()> CallBack = {});
Tween toLocalMoveDtFx(const Component& tf, Vector3 pos, float time, Callback<void()> CallBack = {});

// Turns in each physics step by this part of what is left, "speed" being the part a second, and jumps to the
// goal when it is "precision" degrees away. It ends silently with the object.
SubscriptionGroup SmoothRotate(Transform& tf, Quaternion euler, float speed, Callback<void()> callBack,
                               float precision, bool isLocal);
SubscriptionGroup SmoothRotate(Transform& tf, float xAngle, float yAngle, float zAngle, float speed,
                               Callback<void()> callBack, float precision, bool isLocal);
// The same about the vertical axis, towards a place.
void toPosRotate(Transform& tf, Vector3 toPos, float speed, Callback<void()> callBack, float precision);
void toTransRotate(Transform& tf, const Transform& toTf, float speed, Callback<void()> callBack,
                   float precision);

// Reports the progress in each late frame, the last time with 1 or more, and then the end. It waits while
// time stands still, and outlives scenes and objects unless it has an owner. A report that fails is logged;
// the end comes all the same.
SubscriptionGroup DoLerp(float _totalTime, Callback<void(float)> _everyUpdateAct,
                         Callback<void()> _finishAct = {});
SubscriptionGroup DoLerp(const Ref<Referable>& owner, float _totalTime, Callback<void(float)> _everyUpdateAct,
                         Callback<void()> _finishAct = {});
// One such report, for who calls it in each frame: the start is a Clock::GameTime().
void DoLerp(double _timeStartedLerping, float _targetTimer, const Callback<void(float)>& _everyUpdateAct,
            const Callback<void()>& _finishAct);

void NextFrameAction(Callback<void()> _callBack);

} // namespace game::Util::ExtendTool
