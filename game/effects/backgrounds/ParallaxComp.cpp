/*
 * Shifts an object by a share of its target's movement, to give depth to a layer. OnLateFrame
 * finds the target, limits its x to the range and passes the movement since the last step to
 * Follow. The position seen last is kept across frames and dropped when the target is lost.
 */
#include "game/effects/backgrounds/ParallaxComp.h"

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/GameSystemManager.h"

namespace game {

COMPONENT_FIELDS(ParallaxComp) {
    FIELD(smoothing, "smoothing");
    FIELD(parallaxLowerOffset, "parallaxLowerOffset");
    FIELD(parallaxUpperOffset, "parallaxUpperOffset");
    FIELD(useCameraAsTarget, "useCameraAsTarget");
    FIELD(enbleYParallax, "enbleYParallax");
}

void ParallaxComp::OnStart() { _parallaxScale = -GetTransform().Position().z; }

// The first rooms of a level are there before camera and player.
Ref<Transform> ParallaxComp::Target() const {
    Ref<Component> followed;
    if (useCameraAsTarget)
        followed = Camera::Main();
    else if (GameSystemManager::Instance().IsInited())
        followed = Robot();
    return followed ? Ref(followed->GetTransform()) : nullptr;
}

void ParallaxComp::OnLateFrame() {
    if (!_target) {
        _target = Target();
        // Without the reset, the distance between the old target and the new one would count as a
        // movement.
        _previousCamPos.reset();
        m_IsInRange = false;
        if (!_target) return;
    }
    Vector3 now = _target->Position();
    const bool isInRange = now.x > parallaxLowerOffset && now.x < parallaxUpperOffset;
    // The first frame outside still passes, to finish the way to the end. With an upper offset of
    // 100, a step from 98 to 103 counts as 2; later frames outside are skipped, and a return to 97
    // counts from 100.
    if (!std::exchange(m_IsInRange, isInRange) && !isInRange) return;
    now.x = Clamp(now.x, parallaxLowerOffset, parallaxUpperOffset); // it waits at the end where he left
    if (_previousCamPos) Follow(*_previousCamPos - now);
    _previousCamPos = now;
}

void ParallaxComp::Follow(Vector3 way) {
    const Vector3 here = GetTransform().Position();
    // At z 10 the scale is -10. A target that goes 2 to the right gives way.x -2 and a shift of
    // 20, of which a smoothing of 5 takes 1.
    const Vector3 shift = Vector3(way.x, enbleYParallax ? way.y : 0, 0) * _parallaxScale;
    GetTransform().SetPosition(Lerp(here, here + shift, smoothing * 0.01f));
}

} // namespace game
