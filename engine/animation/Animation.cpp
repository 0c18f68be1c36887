#include "engine/animation/Animation.h"

#include <algorithm>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/object/World.h"

namespace engine::animation {

static std::vector<Ref<Animator>> animators; // in the order in which they were switched on

void Join(Animator& animator) {
    if (std::ranges::find(animators, Ref(animator)) == animators.end()) animators.push_back(animator);
}

void Advance() {
    std::erase_if(animators,
                  [](const Ref<Animator>& animator) { return !animator || !animator->IsActive(); });
    const size_t count = animators.size(); // handlers may switch more on
    for (size_t i = 0; i < count; ++i) {
        const Ref<Animator> animator = animators[i];
        if (animator && animator->IsActive())
            World::Guard(*animator, "Advance", [&] { animator->Advance(); });
    }
}

} // namespace engine::animation
