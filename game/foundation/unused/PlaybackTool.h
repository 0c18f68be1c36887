#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "engine/animation/Timeline.h"
#include "game/foundation/Names.h"

// Plays something and calls back when it should be over, by the scheduler's scaled time, also when it was
// interrupted. With an owner of its own the callback ends with that: {*this, [this] { ... }}.
namespace game::Util::ExtendTool {

float toGetClipLength(const Ref<Animator>& animator, const std::string& clip); // s; 0 when there is none

void toPlay(Animator& animator, const std::string& clipName, Callback<void()> callBack);
void toPlay(Animator& animator, const std::string& clipName,
            Callback<void(std::string)> callBack); // gets the name
void toCrossFade(Animator& animator, const std::string& clipName, float transitionDuration,
                 Callback<void(std::string)> callBack);
void toPlay(Timeline& director, Callback<void()> callBack);
void toRePlay(Timeline& director, Callback<void()> callBack); // backwards, from its end to its start

} // namespace game::Util::ExtendTool
