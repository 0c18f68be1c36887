/*
 * Answers what the Dize states ask about their surroundings: ground below, drop so far, strong
 * wind. It also passes their sounds and effects on. The helpers keep nothing between calls and
 * read the character, its motor and its data afresh.
 */
#include "game/states/dize/DizeState.h"

#include <algorithm>

#include "engine/physics/Physics.h"
#include "engine/type/Fields.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/CharacterData.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kProbeRise = 0.1f, kProbeLength = 1, kProbeSpread = 0.2f;

COMPONENT_FIELDS(DizeState) {}

Ref<CharacterAIController> DizeState::Enemy() const { return m_Character.As<CharacterAIController>(); }
Ref<ZephAIBrain> DizeState::AIBrain() const { return Character().m_Input.As<ZephAIBrain>(); }

// Casts three rays down, from the middle and from off to both sides, and one hit is enough. A ray
// longer than 0.1 starts 0.1 higher, so a length of 1 reaches 0.9 below the position.
bool DizeState::RayGroundCast(float dis, float off) const {
    const Vector2 origin = Vector2(Character().Position()) + Vector2(0, dis > kProbeRise ? kProbeRise : 0);
    return std::ranges::any_of(std::array{0.0f, -off, off}, [&](float x) {
        return bool(Physics::RayCast(origin + Vector2(x, 0), Vector2::Down, dis, LayerMgr::Ground2Mask()));
    });
}

// Predicts the whole drop: with a highGrounding of 6, the ground must be within the probe and less
// than 5 fallen so far, so the total stays under 6.
bool DizeState::IsAboutToLandLow(float highGrounding) const {
    return RayGroundCast(kProbeLength, kProbeSpread) &&
           Motor().GetCurDropHeight() < highGrounding - kProbeLength;
}

bool DizeState::IsInStrongWind() const {
    return Data().IsInWindArea() && Data().WindSpeedIsLargeThanThreshold();
}

void DizeState::ShowInWindOr(AnimaStateId animation) const {
    Show(IsInStrongWind() ? SpriteAnimators::GetWindAreaMoveAnimaId(Motor(), Data()) : animation);
}

void DizeState::Silence(Util::AiAudioType sound) const {
    Util::AudioTool::Instance().PostSound(Object(), sound, false);
}

void DizeState::ShowEffects(std::initializer_list<Ref<SceneObject>> effects, bool show) {
    for (const Ref<SceneObject>& effect : effects)
        if (effect) effect->SetActive(show);
}

} // namespace game
