#pragma once

#include <optional>
#include <vector>

#include "engine/type/Fields.h"
#include "game/foundation/Names.h"
#include "game/frame/camera/CameraTypes.h"

namespace game {

// What zones and script actions do alike: lay an effect over the camera's picture, fade it, perhaps remove
// it. The fade belongs to the effect, and goes on when its room is gone.
class ScreenEffectFade {
public:
    virtual ~ScreenEffectFade() = default;

protected:
    bool Start() const; // false: it is not shown

    virtual bool IsLeftOut() const;                               // glitches are, on low quality
    virtual std::vector<float> FadeTargets() const { return {}; } // "_SpriteFade" of its first materials
    virtual std::optional<float> RainbowTarget() const { return {}; }

    template <class Self>
    static void DescribeFade(TypeBuilder<Self>& type) {
        FIELD(Eff, "Eff");
        FIELD(ToTime, "ToTime");
        FIELD(DestroyAtEnd, "DestroyAtEnd");
        FIELD(ShakeCamera, "ShakeCamera");
    }

    Util::ScreenEffect Eff{};
    float ToTime = 0; // s
    bool DestroyAtEnd = false;
    bool ShakeCamera = false;
};

} // namespace game
