#include "engine/animation/Animation.h"

#include <algorithm>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/animation/Timeline.h"
#include "engine/object/World.h"

namespace engine::animation {

namespace {

std::vector<Ref<Animator>> animators; // in the order in which they were switched on
std::vector<Ref<Timeline>> timelines; // in the order in which they began to play

template <class T>
void Add(std::vector<Ref<T>>& all, T& one) {
    if (std::ranges::find(all, Ref(one)) == all.end()) all.push_back(one);
}

template <class T>
void ForEach(std::vector<Ref<T>>& all, const auto& advance) {
    const size_t count = all.size(); // what joins meanwhile moves on from the next frame
    for (size_t i = 0; i < count; ++i)
        if (const Ref<T> one = all[i]; one && one->IsActive())
            World::Guard(*one, "Advance", [&] { advance(*one); });
}

} // namespace

void Join(Animator& animator) { Add(animators, animator); }
void Join(Timeline& timeline) { Add(timelines, timeline); }

void Advance() {
    std::erase_if(animators,
                  [](const Ref<Animator>& animator) { return !animator || !animator->IsActive(); });
    std::erase_if(timelines, [](const Ref<Timeline>& timeline) { return !timeline || !timeline->IsBuilt(); });
    ForEach(animators, [](Animator& animator) { animator.Advance(); });
    ForEach(timelines, [](Timeline& timeline) { timeline.Advance(); });
}

} // namespace engine::animation
