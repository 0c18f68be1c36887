/*
 * Turns one value, flow, into the place of two leaves, a stream and the state of a pool. With
 * AddWater the control runs from Change through Feed to the pool's volume. Without it, OnFrame
 * reads the pool's level back into flow. ShowStart draws the current flow in both cases, and init
 * notes baseflow before calling it because Feed places Up relative to that value.
 */
#include "game/mechanisms/derricks/WaterSluice.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/areas/Water2DInteractive.h"

namespace game {

using Util::UtilEngine::setActive;

constexpr float kFlowRate = 0.1f; // a second, at Speed 1
constexpr float kLeastStream = 0.1f, kLeastFollowedFlow = 0.01f;

COMPONENT_FIELDS(WaterSluice) {
    FIELD(Up, "Up");
    FIELD(R, "R");
    FIELD(L, "L");
    FIELD(flow, "flow");
    FIELD(width, "width");
    FIELD(AddWater, "AddWater");
    FIELD(water, "water");
    FIELD(finObj, "finObj");
    FIELD(effect, "effect");
    FIELD(m_Scope, "m_Scope");
    FIELD(cScope, "cScope");
    FIELD(Speed, "Speed");
    CALL(OpenFully);
}

void WaterSluice::init() {
    Derrick::init();
    baseflow = flow;
    ShowStart();
    if (AddWater) return Audio(flow > 0);
    if (Up) setActive(finObj, flow == 0);
}

void WaterSluice::ResetState() {
    flow = baseflow;
    ShowStart();
    if (AddWater) Audio(false);
}

void WaterSluice::OpenFully() {
    flow = m_Scope.y;
    ShowStart();
    // A gate that only follows a pool makes no sound.
    Audio(AddWater);
}

void WaterSluice::ShowStart() const {
    PlaceLeaves(flow);
    if (AddWater) return Feed();
    if (!Up) return;
    Up->Object().SetActive(flow != 0);
    Up->SetLocalScale({flow * width, 1, 1});
}

void WaterSluice::Change(float v, int) {
    // At Speed 1 and v at 1 the flow changes by 0.1 a second, so the way from 0.5 to 1.1 takes 6
    // seconds.
    flow = Clamp(flow + Speed * v * Clock::FrameTime() * kFlowRate, m_Scope.x, m_Scope.y);
    PlaceLeaves(flow);
    if (!AddWater) ShowStream();
    // L only means that flow lies between its bounds, whichever way it moves. At a bound it is
    // Stop, which makes IsRotate false.
    state = m_Scope.x < flow && flow < m_Scope.y ? DerrickState::L : DerrickState::Stop;
    if (!AddWater) return;
    Audio(flow > 0);
    Feed();
}

void WaterSluice::OnFrame() {
    if (AddWater || !water || water->CurY < cScope.x) return;
    const float level = water->CurY;
    const bool isOverflowing = level > cScope.y;
    // A level of 1.25 against 2.5 is half, which gives a flow of 0.8 between 0.5 and 1.1. Level 0
    // is handled apart, so that an upper level of 0 does not lead to 0 / 0.
    if (!isOverflowing) flow = m_Scope.x + (level == 0 ? 0 : level / cScope.y) * (m_Scope.y - m_Scope.x);
    // Above the upper level the gate is drawn fully open, while flow and what is shown or hidden
    // stay as they were.
    const float opening = isOverflowing ? m_Scope.y : flow;
    PlaceLeaves(opening);
    if (!Up) return;
    Up->SetLocalScale({opening, 1, 1});
    if (isOverflowing) return;
    Up->Object().SetActive(flow >= kLeastFollowedFlow);
    setActive(finObj, flow < kLeastFollowedFlow);
}

void WaterSluice::PlaceLeaves(float opening) const {
    if (R) R->SetLocalPosition({opening * width, 0, 0});
    if (L) L->SetLocalPosition({-opening * width, 0, 0});
}

void WaterSluice::ShowStream() const {
    if (effect) effect->GetTransform().SetLocalScale({flow, 1, 1});
    // Below 0.1 the stream is hidden, yet Feed shows finObj only at 0 or less, so a flow of 0.05
    // shows neither.
    setActive(effect, flow >= kLeastStream);
}

void WaterSluice::Feed() const {
    ShowStream();
    setActive(finObj, flow <= 0);
    Util::AudioTool::Instance().SetRTPCValue(Util::RTPCType::LiquidIronFall_Volume,
                                             Clamp(flow * 100, 0.0f, 100.0f));
    // Equal bounds would make the divisor 0. Otherwise the volume follows the flow's share of its
    // range: 0.8 between 0.5 and 1.1 fills half.
    if (water && m_Scope.y > m_Scope.x)
        water->curVolume = (flow - m_Scope.x) / (m_Scope.y - m_Scope.x) * water->Volume;
    // With a baseflow and a width of 1, a flow of 1 puts it at 1.1 and a flow of 0.5 at 0.1.
    if (Up) Up->SetLocalPosition({0, (flow - (baseflow - 0.1f) / 2) * 2 * width, 0});
}

void WaterSluice::Audio(bool ispl) {
    // Change calls this with each command, so only a switch between on and off is posted.
    if (std::exchange(isliquidIronTube, ispl) != ispl)
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::liquidIronTube, ispl);
}

} // namespace game
