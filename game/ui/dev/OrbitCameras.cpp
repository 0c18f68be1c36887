// Cameras that circle a thing, to look at it from all sides in a test scene.

#include "engine/base/Maths.h"
#include "engine/input/Pointer.h"
#include "engine/object/Transform.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/Names.h"

namespace game {

constexpr float kAxisPerNotch = 0.1f, kAxisPerPixel = 0.1f;

// The wheel brings it nearer; with the right button held, the mouse turns it.
class CameraOrbit final : public Component {
    COMPONENT(CameraOrbit, Component)
protected:
    void OnStart() override {
        wdist = distance;
        Place(wdist);
    }
    void OnFrame() override {
        // At 0.02 s a frame and the default lerpSpeed of 3, t is 2 * 0.02 * 3 = 0.12: the current
        // values go 12% of the way that is left to the wanted ones. Place comes last because it
        // uses the distance, rotation and centre that the steps before it have set.
        const float t = 2 * Clock::FrameTime() * lerpSpeed;
        Zoom(t);
        Turn(t);
        corigin = Lerp(corigin, target ? target->Position() : Vector3(), t);
        Place(cdist);
    }

private:
    void Zoom(float t) {
        const float wheel = Pointer::Wheel().y * kAxisPerNotch;
        // The -5 turns the sign, so a positive wheel shortens the distance. With a wheel of 1 and
        // a frame of 0.02 s the defaults give 5 * (0.1 * 0.02 * -5) = -0.05.
        wdist = Clamp(wdist + scrollSpeed * (wheel * Clock::FrameTime() * -5), minDist, maxDist);
        cdist = Lerp(cdist, wdist, t);
    }
    void Turn(float t) {
        const Vector2 moved = Pointer::Movement() * kAxisPerPixel;
        // Sideways movement goes into y, the yaw, and vertical movement into x, the pitch. 10
        // pixels sideways make 10 * 0.1 * 3 = 3 degrees. Outside the button check, crot still
        // eases towards wrot after the release.
        if (Pointer::Held(PointerButton::Right)) wrot += Vector2(-moved.y, moved.x) * 3;
        crot = {LerpAngle(crot.x, wrot.x, t), LerpAngle(crot.y, wrot.y, t)};
        GetTransform().SetEulerAngles({crot.x, crot.y, 0});
    }
    // Stands back from the centre against the view direction, so the centre stays in the middle of
    // the picture. The rotation must be set before.
    void Place(float away) { GetTransform().SetPosition(corigin - GetTransform().Forward() * away); }

    Ref<Transform> target; // without one: the origin
    float distance = 2, minDist = 0.5f, maxDist = 5;
    float lerpSpeed = 3, scrollSpeed = 5;

    // Wanted and current
    float wdist = 0, cdist = 0;
    Vector2 wrot, crot;
    Vector3 corigin;
};

COMPONENT_FIELDS(CameraOrbit) {
    FIELD(target, "target");
    FIELD(distance, "distance");
    FIELD(lerpSpeed, "lerpSpeed");
    FIELD(scrollSpeed, "scrollSpeed");
    FIELD(minDist, "minDist");
    FIELD(maxDist, "maxDist");
}

// It circles by itself.
class AutoCameraOrbit final : public Component {
    COMPONENT(AutoCameraOrbit, Component)
protected:
    void OnFrame() override {
        yRot += speed * sensitivity * Clock::FrameTime();
        // The offset is added outside the rotation, so it shifts the circle and does not turn with
        // it. target must be set.
        GetTransform().SetPosition(target->Position() + offset +
                                   Quaternion::Euler(xRot, yRot, 0) * Vector3(0, 0, distance));
        // After the move, since the direction depends on the new position. It looks at the target
        // itself, without the offset.
        GetTransform().LookAt(target->Position());
    }

private:
    Ref<Transform> target;
    Vector3 offset;
    float xRot = 0, yRot = 0; // degrees
    float speed = 5, sensitivity = 1000, distance = 5;
};

COMPONENT_FIELDS(AutoCameraOrbit) {
    FIELD(xRot, "xRot");
    FIELD(yRot, "yRot");
    FIELD(speed, "speed");
    FIELD(distance, "distance");
    FIELD(sensitivity, "sensitivity");
    FIELD(target, "target");
    FIELD(offset, "offset");
}

} // namespace game
