/*
 * Passes walking orders to a root motion navigation action and colours three lists of lights. Init
 * has to come first, since MoveTo and CallOff both go through the controller that it stores.
 */
#include "game/ai/enemies/BossLandAIBrain.h"

#include "engine/animation/SpriteMeshInstance.h"
#include "engine/type/Fields.h"
#include "game/ai/enemies/BossLandAIController.h"
#include "game/ai/navigation/GroundNavActions.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

COMPONENT_FIELDS(BossLandAIBrain) {
    FIELD(spriteMeshLights, "spriteMeshLights");
    FIELD(headLights, "headLights");
    FIELD(bodyLights, "bodyLights");
}

static void TintBossLights(const std::vector<Ref<SpriteMeshInstance>>& lights, Colour colour) {
    for (const Ref<SpriteMeshInstance>& light : lights) light->SetColour(colour);
}

// Off is opaque black, not a disabled sprite. On is plain white, so switching also replaces a
// colour given earlier by SetBodyLightColor.
static void SwitchBossLights(const std::vector<Ref<SpriteMeshInstance>>& lights, bool isOn) {
    TintBossLights(lights, isOn ? Colour{1, 1, 1, 1} : Colour{0, 0, 0, 1});
}

void BossLandAIBrain::Init(BossLandAIController& controller) { _bossAIController = controller; }

void BossLandAIBrain::CallOff() {
    ZephAIBrain::CallOff();
    // Whoever waits for the head to turn is called back from here, after the base class has called
    // off its own business.
    _bossAIController->StopGaze();
    _bossAIController->EnableElectrifiedEffect(false);
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::bossNoise, false);
}

void BossLandAIBrain::MoveTo(Vector2 target, float speed, float distSqr, Done callback) {
    // The action is given bottomPos, the point at the feet, along with the target and distSqr.
    StartNavAction(std::make_shared<BossRootMotionNavAction>(
        target, speed, distSqr, *_bossAIController->bottomPos, *this, std::move(callback)));
}

void BossLandAIBrain::EnableLight(bool isOn) { SwitchBossLights(spriteMeshLights, isOn); }
void BossLandAIBrain::EnableHeadLights(bool isOn) { SwitchBossLights(headLights, isOn); }
void BossLandAIBrain::EnbaleBodyLights(bool isOn) { SwitchBossLights(bodyLights, isOn); }

void BossLandAIBrain::SetBodyLightColor(Colour colour) {
    TintBossLights(bodyLights, colour);
    TintBossLights(headLights, colour);
}

} // namespace game
