#pragma once

namespace engine {

// How a change runs over its time. In starts slowly, Out ends slowly.
enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic, // swings past both ends
    OutElastic,
    InOutElastic,
    InBack, // draws back first
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce
};

// The progress for a time from 0 to 1; exactly 0 and 1 at the ends.
float Eased(Ease ease, float time);

} // namespace engine
