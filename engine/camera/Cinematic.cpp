#include "engine/camera/Cinematic.h"

#include "engine/base/Maths.h"
#include "engine/camera/CameraRig.h"
#include "engine/object/Transform.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace engine {

RECORD_FIELDS(Cinematic::Stop) {
    FIELD(m_Target, "Target");
    FIELD(m_TravelTime, "TravelTime");
    FIELD(m_HoldTime, "HoldTime");
    FIELD(m_Zoom, "Zoom");
}

COMPONENT_FIELDS(Cinematic) {
    FIELD(m_Stops, "Targets");
    CALL(Toggle);
    CALL(Next);
}

constexpr float kHomeTime = 1; // s in which the view takes its old size again

static float Smooth(float t) { return t * t * (3 - 2 * t); }

void Cinematic::Toggle() {
    if (IsPlaying()) return End();
    const Ref<CameraRig> rig = CameraRig::Current();
    if (!rig || m_Stops.empty()) return;
    m_HalfHeight = rig->HalfHeightAfterResize();
    GoTo(0);
}

void Cinematic::Next() {
    if (IsPlaying()) GoTo(m_Stop + 1);
}

void Cinematic::GoTo(int stop) {
    const Ref<CameraRig> rig = CameraRig::Current();
    if (!rig || stop >= int(m_Stops.size())) return End();
    m_Stop = stop;
    m_Time = 0;
    m_From = rig->Place();
    if (m_Stops[stop].m_Zoom > 0)
        rig->Resize(m_HalfHeight / m_Stops[stop].m_Zoom, m_Stops[stop].m_TravelTime, Smooth);
}

void Cinematic::End() {
    m_Stop = -1;
    const Ref<CameraRig> rig = CameraRig::Current();
    if (!rig) return;
    rig->Lead({});
    rig->EaseOver(kHomeTime);
    rig->Resize(m_HalfHeight, kHomeTime, Smooth);
}

void Cinematic::OnFrame() {
    if (!IsPlaying()) return;
    const Ref<CameraRig> rig = CameraRig::Current();
    const Stop& stop = m_Stops[m_Stop];
    if (!rig) return End();
    if (!stop.m_Target) return Next();
    m_Time += Clock::FrameTime();
    const float part = stop.m_TravelTime > 0 ? Clamp01(m_Time / stop.m_TravelTime) : 1;
    rig->Lead(Lerp(m_From, Vector2(stop.m_Target->Position()), Smooth(part)));
    if (stop.m_HoldTime >= 0 && m_Time >= stop.m_TravelTime + stop.m_HoldTime) Next();
}

void Cinematic::OnDisabled() {
    if (IsPlaying()) End();
}

} // namespace engine
