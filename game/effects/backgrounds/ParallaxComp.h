#pragma once

#include <optional>

#include "engine/camera/CameraRig.h"
#include "game/foundation/Names.h"

namespace game {

// Moves its layer along with the player or the camera, by "smoothing" hundredths of their way for each unit
// of its depth, while they are between the two offsets.
class ParallaxComp final : public Component {
    COMPONENT(ParallaxComp, Component)
public:
    static constexpr int FrameOrder = CameraRig::FrameOrder + 1; // any earlier, and it would shake on screen

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    Ref<Transform> Target() const;
    void Follow(Vector3 way);

    float smoothing = 1;
    float parallaxLowerOffset = 0, parallaxUpperOffset = 0; // x in the world
    bool useCameraAsTarget = false;
    bool enbleYParallax = true;

    float _parallaxScale = 0;
    Ref<Transform> _target;
    std::optional<Vector3> _previousCamPos; // the last one in range; empty before that
    bool m_IsInRange = false;
};

} // namespace game
