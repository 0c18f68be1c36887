/*
 * Swaps the hero's body material and fades its glow, mostly at the request of messages. A fade
 * request raises a flag and restarts the time that OnFrame then advances, frame by frame, until
 * Advance lowers the flag. The glow is written to the current entry of BodyMats, not to the
 * renderers one by one.
 */
#include "game/characters/hero/ZephMatHandle.h"

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/picture/Renderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ZephMatHandle) {
    FIELD(BodyRends, "BodyRends");
    FIELD(BodyMats, "BodyMats");
    FIELD(EmissionColor, "EmissionColor");
    FIELD(EmissionOnTime, "EmissionOnTime");
    FIELD(EmissionOffTime, "EmissionOffTime");
    FIELD(m_curMatIndex, "m_curMatIndex");
}

void ZephMatHandle::OnCreated() {
    if (!HasMaterial(m_curMatIndex)) m_curMatIndex = 0;
    // Only when no renderers were listed: takes those below that wear the first material.
    if (BodyRends.empty() && HasMaterial(0))
        for (const Ref<Renderer>& renderer : GetAllBelow<Renderer>(true))
            if (renderer->GetMaterial() == BodyMats[0]) BodyRends.push_back(renderer);
    SetGlow(1);
    Messages::Add("TurnOnEmissionIntepolate", Bind<&ZephMatHandle::TurnOnEmissionIntepolate>(*this));
    Messages::Add("TurnOffEmissionIntepolate", Bind<&ZephMatHandle::TurnOffEmissionIntepolate>(*this));
    Messages::Add("TurnOffEmissionImmediate", Bind<&ZephMatHandle::TurnOffEmissionImmediate>(*this));
    Messages::Add("ChangeBodyMaterial", Bind<&ZephMatHandle::OnChangeBodyMaterial>(*this));
}

// Scripts send whatever their variable holds.
void ZephMatHandle::OnChangeBodyMaterial(const Value& argument) {
    // A value that holds no int is ignored.
    if (const std::optional<int> index = argument.As<int>()) ChangeBodyMat(*index);
}

void ZephMatHandle::ChangeBodyMat(int index) {
    if (index == m_curMatIndex) return;
    // Checked before the index is stored, so a bad number leaves both the index and the material
    // as they were.
    if (!HasMaterial(index))
        return Log::Error(Object(), "there is no body material " + std::to_string(index));
    m_curMatIndex = index;
    for (const Ref<Renderer>& renderer : BodyRends) renderer->SetMaterial(BodyMats[index]);
}

void ZephMatHandle::TurnOnEmissionIntepolate() {
    m_emmisionInteOn = true;
    m_currentTime = 0;
}

void ZephMatHandle::TurnOffEmissionIntepolate() {
    m_emmisionInteOff = true;
    m_currentTime = 0;
}

void ZephMatHandle::OnFrame() {
    // Advance clears the flag through its reference and returns 1 on that last call, so the fade
    // ends exactly at full glow, and the one below at none.
    if (m_emmisionInteOn) SetGlow(Advance(m_emmisionInteOn, EmissionOnTime));
    if (m_emmisionInteOff) SetGlow(1 - Advance(m_emmisionInteOff, EmissionOffTime));
}

// How far the fade has come, 0 to 1.
float ZephMatHandle::Advance(bool& isFading, float duration) {
    m_currentTime += Clock::FrameTime();
    // A duration of 0 ends the fade at once and is never divided by. With 2 s, the share after 0.5
    // s is 0.25.
    isFading = duration > 0 && m_currentTime <= duration;
    return isFading ? m_currentTime / duration : 1;
}

void ZephMatHandle::SetGlow(float share) {
    Colour glow = EmissionColor;
    // Scales a copy, so EmissionColor keeps its full strength for the next call: an alpha of 0.8
    // at half share is written as 0.4.
    glow.a *= share;
    if (HasMaterial(m_curMatIndex)) BodyMats[m_curMatIndex]->SetColour("_EmissionColor", glow);
}

} // namespace game
