/*
 * Fades groups of 2D lights between stored sets, single room values and earlier states, and keeps
 * the whole rig on the main camera. Init has to come first, as it sorts the lights into layers;
 * within a layer, lights and values match by index. All fades go through Blend, which cancels the
 * running one, so only one is at work. An interrupted change is kept here, while the state from
 * before a sub-room lies in BaseLightController.
 */
#include "game/effects/lights/BaseLight.h"

#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/GameSystemManager.h"

namespace game {

using Util::BaseLightType;

COMPONENT_FIELDS(BaseLight) {}

void BaseLight::Init(int id) {
    Id = id;
    InitLights(id);
}

void BaseLight::InitLights(int id) {
    // Creates an entry for each layer, even one without lights, and keeps a second call from
    // listing lights twice.
    for (int i = 0; i < int(BaseLightType::Max); ++i) lights[BaseLightType(i)].clear();
    for (const Ref<Light2D>& light : GetAllBelow<Light2D>())
        if (const auto layer = LayerOfLight(*light)) lights[*layer].push_back(light);
    const LightSet set = SetOf(id);
    // At progress 1 the starting values are not read, so the set can stand in for both and shows
    // at once.
    Show(set, set, 1);
}

void BaseLight::Dispose() {
    lightDispose.Cancel();
    lights.clear();
}

LightSet BaseLight::GetCurData() const {
    LightSet now;
    for (const auto& [layer, members] : lights) {
        std::vector<LightData>& values = now[layer];
        for (const Ref<Light2D>& light : members) values.emplace_back(*light);
    }
    return now;
}

// What the set lacks is reported; those lights stay as they are.
LightSet BaseLight::SetOf(int id) const {
    const auto& all = GameSystemManager::Instance().AllLight;
    const std::string name = "the light set " + std::to_string(id);
    if (!all.contains(id)) {
        Log::Error(Object(), name + " is missing");
        return {};
    }
    // A copy, because set[layer] below adds an empty entry for a layer that the set lacks.
    LightSet set = all.at(id);
    for (const auto& [layer, members] : lights)
        if (set[layer].size() < members.size())
            Log::Error(Object(), name + " has too few lights for " + NameOf(layer));
    return set;
}

// Blending

void BaseLight::Show(const LightSet& from, const LightSet& to, float progress) {
    for (const auto& [layer, goals] : to) {
        const std::vector<Ref<Light2D>>& members = lights[layer];
        // Stops at the shorter list, so surplus lights keep their state and surplus values are
        // ignored. A layer without lights never gets to from.at, which would throw for a layer
        // that the start lacks.
        for (size_t i = 0; i < std::min(members.size(), goals.size()); ++i) {
            const LightData& start = progress < 1 ? from.at(layer)[i] : goals[i];
            members[i]->SetIntensity(Lerp(start.Val, goals[i].Val, progress));
            members[i]->SetColour(Lerp(start.Col, goals[i].Col, progress));
        }
    }
}

void BaseLight::Blend(LightSet to, float time, Callback<void(float)> progressed, Callback<void()> finishAct) {
    lightDispose.Cancel();
    // The start is captured now, after the cancel, so a fade cut off halfway from 1 to 3 continues
    // from 2 without a jump.
    const auto step = [=, this, from = GetCurData()](float t) {
        // Written so that a NaN, like a value above 1, ends up as 1 and shows the exact goals.
        const float progress = t < 1 ? t : 1;
        Show(from, to, progress);
        progressed(progress);
    };
    lightDispose = Util::ExtendTool::DoLerp(*this, time, step, std::move(finishAct));
}

void BaseLight::LightsChange(const LightSet& data, float time, Callback<void()> finishAct) {
    // Keeps restTime current for TempStopLightChange: a 4 s change at progress 0.25 has 3 s left.
    // Fades to room values do not update it.
    Blend(
        data, time, [=, this](float progress) { restTime = time * (1 - progress); }, std::move(finishAct));
}

void BaseLight::SetLights(int id, float time, Callback<void()> finishAct) {
    Id = id;
    LightsChange(SetOf(id), time, std::move(finishAct));
}

// Rooms

void BaseLight::SetLights(const RoomLights& values, float time) {
    LightSet goal;
    // One value serves all lights of its layer; layers that are not named stay as they are.
    for (const auto& [layer, value] : values) goal[layer].assign(lights[layer].size(), value);
    Blend(std::move(goal), time, {}, {});
}

void BaseLight::TempStopLightChange() {
    // Call this before the fade that interrupts, since it saves the lights as they are now. With
    // no time left it saves nothing, and an earlier save remains.
    if (restTime > 0) m_Interrupted = Interrupted{GetCurData(), SetOf(Id), restTime};
}

// Goes back in two stages: first to the lights as they were when interrupted, then on to the goal
// in the time that was left. With nothing saved it returns without calling finishAct.
void BaseLight::RestoreTempLight(float time, Callback<void()> finishAct) {
    if (!m_Interrupted) return;
    // The save must last until the second stage has begun from it. It is cleared before finishAct,
    // so an interruption saved in there survives.
    const auto last = [=, this] {
        m_Interrupted.reset();
        finishAct();
    };
    LightsChange(m_Interrupted->reached, time,
                 [=, this] { LightsChange(m_Interrupted->goal, m_Interrupted->restTime, last); });
}

void BaseLight::SetSubLights(const RoomLights& values, float time) {
    // There is room for one state only: a second call before RestoreSubLights replaces the first.
    BaseLightController::Instance().CurRoomLightData = GetCurData();
    SetLights(values, time);
}

void BaseLight::RestoreSubLights(float time) {
    // Blend takes its goal by value, so clearing the stored state at the end does not disturb the
    // fade.
    Blend(BaseLightController::Instance().CurRoomLightData, time, {},
          [] { BaseLightController::Instance().CurRoomLightData.clear(); });
}

// Following the camera

bool BaseLight::NeedFixedUpdate() const {
    const Ref<CharacterController> player = Player();
    return player && player->isInit && player->IsEnvironment(Environment::Car);
}

// Keeps its own z. With needLerp it covers half of the remaining way in each call: a gap of 8
// becomes 4, then 2.
void BaseLight::UpdatePos(bool needLerp) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    const Vector3 here = GetTransform().Position(), seen = camera->GetTransform().Position();
    const Vector3 goal(seen.x, seen.y, here.z);
    GetTransform().SetPosition(needLerp ? Lerp(here, goal, 0.5f) : goal);
}

// In a car the rig moves here, right onto the camera; otherwise OnLateFrame lets it glide. Both
// ask the same question, so the two do not pull at the position together.
void BaseLight::OnStep() {
    if (NeedFixedUpdate()) UpdatePos(false);
}

void BaseLight::OnLateFrame() {
    if (!NeedFixedUpdate()) UpdatePos(true);
}

} // namespace game
