/*
 * Decides what a fall costs once the character touches down. StartState weighs the drop, looks up
 * a matching landing in the character data and then kills, holds or slows him, or plays no more
 * than a step sound. StateUpdate waits out the time that was set there and hands over to jumping,
 * walking or standing. The base class carries the whole sequence; the hero's subclass bends it
 * through three hooks, for cushioning, for the animation and for a jump pressed slightly too
 * early.
 */
#include "game/states/hero/ZephGroundingState.h"

#include "engine/base/Log.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/CharacterData.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/hero/Buffs.h"
#include "game/characters/hero/ZephEnvEffect.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"
#include "game/vehicles/car/CarController.h"
#include "game/vehicles/car/UpDownCarInteract.h"

namespace game {

namespace {

constexpr float kSilentDrop = 0.5f;
constexpr float kLandingRumbleTime = 0.5f; // s
constexpr double kEarlyJumpTime = 0.1;     // s, real

void RaiseDust(int effectId, Vector3 position) {
    const std::string path = "Prefabs/Effect/Zeph_Grounding_Effect_" + std::to_string(effectId);
    const Ref<Template> effect = Resources::Load<Template>(path);
    if (!effect) return Log::Error("There is no landing effect " + path);
    Instantiate(*effect, position);
}

} // namespace

COMPONENT_FIELDS(ZephLandingState) {}
COMPONENT_FIELDS(ZephGroundingState) {}
COMPONENT_FIELDS(ZephEnemyGroundingState) {}

void ZephLandingState::StartState() {
    // Zero is the duration of a light landing, which the first update with a positive dt ends. A
    // value left over from an earlier hard landing would hold him again.
    _takeTime = stateDuration = 0;
    Unlock(Locked::Rotate);
    Motor().SetVelocityX(0);
    if (Motor().IsDieHighFalling()) return Character().Die(DieType::Tumble);

    const float drop = DropHeight();
    const std::optional<GroundingConfig> landing = Data().GetGroundDisplayConfig(drop);
    if (landing && !IsCushioned()) return LandHard(*landing);
    if (drop > kSilentDrop) PlaySound(0);
}

void ZephLandingState::StateUpdate(float dt) {
    // A jump or a ledge ends it too; the next landing would go unnoticed otherwise, however deadly.
    const bool stands = Motor().IsGrounded() && !Motor().IsSliding();
    if ((_takeTime += dt) <= stateDuration && stands) return;
    // Rising without ground means that a jump is already under way, so the state follows it.
    // TakeEarlyJump stands last because it sets a flag on the player's brain, which happens only
    // when the first two tests have failed.
    const bool hasJumped = !Motor().IsGrounded() && Motor().Velocity().y > 0;
    if (hasJumped || Actions().jumpPressed || TakeEarlyJump()) return SwitchState(StateType::Jump);
    WalkOrStand();
}

float ZephLandingState::DropHeight() const {
    // During a DowCar interaction the drop counts as exactly kSilentDrop, whatever the motor
    // measured. As 0.5 > 0.5 is false, StartState plays no step sound for it, unless a landing is
    // configured for that height.
    const Ref<UpDownCarInteract> door = CarController::ins ? CarController::ins->upDownCarInteract : nullptr;
    const bool leavesCar = door && door->interactType == UpDownCarInteract::InteractType::DowCar;
    return leavesCar ? kSilentDrop : Motor().airDropHeight;
}

void ZephLandingState::LandHard(const GroundingConfig& landing) {
    stateDuration = landing.AnimationDuration;
    if (landing.SpeedFactor != 0) {
        Data().AddBuff(std::make_shared<SpeedBuff>(landing.SpeedFactor, landing.AnimationDuration, true));
    } else {
        // A speed factor of zero holds him instead of slowing him. This class has no EndState of
        // its own, so the lock is paired with its release here.
        Lock(Locked::Input);
        AtEnd([this] { Unlock(Locked::Input); });
    }
    if (landing.VibrationLevel > 0)
        GameLogicFuncs::SetJoyStickVibration(landing.VibrationLevel, kLandingRumbleTime);
    RaiseDust(landing.EffectId, Character().Position());
    PlaySound(landing.SoundIndex);
    Show(AnimationOf(landing));
    Data().IsFromZipLine = false;
}

void ZephLandingState::PlaySound(int index) const {
    Util::AudioTool::Instance().PlayGroundSound(Character().Object(), true, index, GroundUnderfoot());
}

AnimaStateId ZephLandingState::AnimationOf(const GroundingConfig& landing) const {
    return landing.AnimationId;
}

bool ZephGroundingState::IsCushioned() const {
    // Wind spares him the hard landing but not a deadly one, which StartState tests earlier.
    const Ref<ZephEnvEffect> wind = Abilities().Find(AbilityType::EnviromentEffect).As<ZephEnvEffect>();
    return wind && wind->WindSpeedIsLargeThanThreshold();
}

AnimaStateId ZephGroundingState::AnimationOf(const GroundingConfig& landing) const {
    return Character().isInjured ? AnimaStateId::InjuredGround : landing.AnimationId;
}

bool ZephGroundingState::TakeEarlyJump() {
    const Ref<CharacterPlayerBrain> player = Character().m_Input.As<CharacterPlayerBrain>();
    // Without a player's brain there is no early jump. A press 0.06 s ago counts, one exactly 0.1
    // s ago does not.
    if (!player || Clock::RealTime() - player->lastPressJumpTime >= kEarlyJumpTime) return false;
    player->assistJump = true;
    return true;
}

} // namespace game
