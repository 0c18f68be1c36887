/*
 * Holds a camera's lens and range and converts between world, viewport and pixels. The pixel
 * conversions go through the viewport ones, which share HalfSize for the picture's extent at a
 * distance, and ScreenRay builds on them in turn. Main searches the sorted list of AllActive.
 * Capture draws into a target of its own.
 */
#include "engine/picture/Camera.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/Screen.h"
#include "engine/picture/drawing/Drawing.h"
#include "engine/picture/drawing/Window.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::Camera::Lens, 0, 1);

namespace engine {

COMPONENT_FIELDS(Camera) {
    FIELD(m_Lens, "Lens");
    PROPERTY(FieldOfView);
    PROPERTY(HalfHeight);
    FIELD(m_Aspect, "Aspect");
    FIELD(m_Near, "Near");
    FIELD(m_Far, "Far");
    PROPERTY(Order);
    PROPERTY(Background);
    FIELD(m_Layers, "Layers");
    FIELD(m_Effects, "Effects");
    FIELD(m_Main, "Main");
}

Ref<Camera> Camera::Main() {
    // The list is sorted, so among several cameras marked main the one with the lowest order is
    // found.
    for (const Ref<Camera>& camera : AllActive())
        if (camera->m_Main) return camera;
    return {};
}

std::vector<Ref<Camera>> Camera::AllActive() {
    std::vector<Ref<Camera>> cameras;
    for (Camera* camera : Listed<Camera>::All())
        if (camera->IsActive()) cameras.push_back(camera);
    // Stable, so cameras of equal order stay in the order in which they are listed.
    std::ranges::stable_sort(cameras, {}, [](const Ref<Camera>& camera) { return camera->m_Order; });
    return cameras;
}

void Camera::SetFieldOfView(float degrees) {
    // Negating the whole condition refuses NaN too, which fails every comparison.
    if (!(degrees > 0 && degrees < 180))
        throw Error(Path() + ": the field of view cannot be " + std::to_string(degrees));
    m_FieldOfView = degrees;
}

void Camera::SetHalfHeight(float units) {
    if (!(units > 0 && std::isfinite(units)))
        throw Error(Path() + ": half the height cannot be " + std::to_string(units));
    m_HalfHeight = units;
}

void Camera::SetRange(float near, float far) {
    // A perspective lens divides by depth, so its range has to start in front of the camera. An
    // orthographic one may start behind: -5 to 5 passes there, and is an error for perspective.
    if (!(near < far) || (m_Lens == Lens::Perspective && near <= 0))
        throw Error(Path() + ": cannot see from " + std::to_string(near) + " to " + std::to_string(far));
    m_Near = near;
    m_Far = far;
}

float Camera::Aspect() const { return m_Aspect > 0 ? m_Aspect : Screen::Aspect(); }

Matrix4 Camera::View() const {
    const Transform& place = GetTransform();
    // The object's scale is left out, so it does not stretch the picture. ViewportToWorld uses
    // just position and rotation as well, and so undoes this.
    return Matrix4::Trs(place.Position(), place.Rotation(), Vector3::One).Inverse();
}

Matrix4 Camera::Projection(float aspect) const {
    if (m_Aspect > 0) aspect = m_Aspect;
    if (m_Lens == Lens::Perspective) return Matrix4::Perspective(m_FieldOfView, aspect, m_Near, m_Far);
    return Matrix4::Orthographic(m_HalfHeight, aspect, m_Near, m_Far);
}

// Half the picture's size at this distance. Negative behind a perspective camera, which turns points there
// round; so the way back gives the same point.
Vector2 Camera::HalfSize(float distance) const {
    // At 60 degrees and a distance of 10, half the height is tan(30°) · 10 ≈ 5.77. An orthographic
    // picture has the same size at every distance.
    const float half =
        m_Lens == Lens::Orthographic ? m_HalfHeight : std::tan(m_FieldOfView / 2 * kDegToRad) * distance;
    return {half * Aspect(), half};
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
    const Vector3 seen = View().Point(point);
    const Vector2 half = HalfSize(seen.z);
    // In the plane of a perspective camera the picture has no size to divide by, so the middle
    // stands for every point there.
    if (half.y == 0) return {0.5f, 0.5f, seen.z};
    // From -half..half to 0..1: with half a height of 5, a point 5 above the axis gives 0.5 + 5 /
    // 5 / 2 = 1, the upper edge.
    return {0.5f + seen.x / half.x / 2, 0.5f + seen.y / half.y / 2, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 place) const {
    const Vector2 half = HalfSize(place.z);
    const Vector3 seen((place.x - 0.5f) * 2 * half.x, (place.y - 0.5f) * 2 * half.y, place.z);
    return GetTransform().Position() + GetTransform().Rotation() * seen;
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    const Vector3 place = WorldToViewport(point);
    return {place.x * Screen::Size().x, place.y * Screen::Size().y, place.z};
}

Vector3 Camera::ScreenToWorld(Vector3 pixel) const {
    return ViewportToWorld({pixel.x / Screen::Size().x, pixel.y / Screen::Size().y, pixel.z});
}

Ray Camera::ScreenRay(Vector2 pixel) const {
    // Two points under the same pixel, one unit of depth apart, give the direction for either
    // lens: parallel rays when orthographic, spreading ones in perspective. The ray starts at the
    // near distance, not at the camera.
    const Vector3 near = ScreenToWorld({pixel.x, pixel.y, m_Near});
    const Vector3 far = ScreenToWorld({pixel.x, pixel.y, m_Near + 1});
    return {near, (far - near).Normalised()};
}

Image Camera::Capture(int width, int height) {
    // Without drawing, the caller still gets a picture of the size asked for, with all its bytes
    // 0.
    if (Screen::Mode() == DrawingMode::Off) return Image(width, height, Image::Kind::Rgb);
    gpu::Target target(width, height);
    // A camera with a clear background keeps what is already in the target, so that has to be
    // something known.
    target.Clear(Colour::Black);
    Drawing::Draw(*this, target);
    return picture::ToImage(target);
}

} // namespace engine
