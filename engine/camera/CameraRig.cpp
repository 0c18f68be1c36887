#include "engine/camera/CameraRig.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/type/Fields.h"

namespace engine {

ENUM_NAMES(CameraRig::UpdateMode, 0, 2);

RECORD_FIELDS(CameraRig::ShakePreset) {
    FIELD(m_Name, "Name");
    FIELD(m_Strength, "Strength");
    FIELD(m_Time, "Time");
    FIELD(m_Frequency, "Frequency");
}

RECORD_FIELDS(CameraRig::Target) {
    FIELD(m_Transform, "Transform");
    FIELD(m_Influence, "Influence");
    FIELD(m_Offset, "Offset");
}

COMPONENT_FIELDS(CameraRig) {
    FIELD(m_Targets, "Targets");
    FIELD(m_Mode, "Mode");
    FIELD(m_Smoothness, "Smoothness");
    PROPERTY(Window);
    PROPERTY(LeftFocus);
    PROPERTY(RightFocus);
    FIELD(m_Shakes, "Shakes");
}

Ref<CameraRig> CameraRig::Current() { return SceneObject::FindFirst<CameraRig>(); }

void CameraRig::AddTarget(Transform& target, Vector2 influence, Vector2 offset, float) {
    m_Targets.push_back({target, influence, offset});
}
void CameraRig::RemoveAllTargets() { m_Targets.clear(); }

void CameraRig::ReplaceFirstTarget(Transform& target) {
    if (m_Targets.empty()) return AddTarget(target);
    m_Targets[0].m_Transform = target;
}

void CameraRig::SetFirstTargetHeight(float offset) {
    if (!m_Targets.empty()) m_Targets[0].m_Offset.y = offset;
}

void CameraRig::MoveTo(float x, float y) { GetTransform().SetPosition({x, y, GetTransform().Position().z}); }

void CameraRig::Move(float) { NotBuilt("CameraRig::Move"); }

float CameraRig::ScreenHeight() const {
    const Ref<Camera> camera = Get<Camera>();
    if (!camera) return 0;
    const float depth = -GetTransform().Position().z;
    return (camera->ViewportToWorld({0, 1, depth}) - camera->ViewportToWorld({0, 0, depth})).Length();
}

void CameraRig::Resize(float, float, std::function<float(float)>) { NotBuilt("CameraRig::Resize"); }
void CameraRig::Shake(const std::string&) { NotBuilt("CameraRig::Shake"); }
void CameraRig::Shake(int) { NotBuilt("CameraRig::Shake"); }
void CameraRig::OnLateFrame() { NotBuilt("CameraRig::OnLateFrame"); }

} // namespace engine
