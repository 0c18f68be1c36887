/*
 * Moves a pool's surface with the volume of what enters or leaves it, and gives the simpler water
 * areas their effects. For the pool, the trigger methods only set curVolume and the character's
 * water flag; OnFrame then moves Top towards the height that Curve gives for that volume.
 * ResetState puts the surface back to its resting place and lets it climb again to the starting
 * level. The other components share the splash but not the moving level, and WaterRipple and
 * WaterController act without visitors.
 */
#include "game/interactives/areas/Water2DInteractive.h"

#include "engine/picture/scenery/WaterSurface.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephEffectsController.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/ModelController.h"
#include "game/effects/decorations/FollowXController.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/areas/EventRelays.h"

namespace game {

// The speed replaces the pool's own during the settling time: a frame of 0.02 s moves the surface
// up to 0.2 units instead of 0.06 at the default speed of 3.
constexpr float kPoolSettlingSpeed = 10, kPoolSettlingTime = 1; // units a second; s
constexpr char kSplash[] = "Blueprints/Effect/Zeph_Intothewater_Effect";
constexpr char kLavaGlow[] = "Blueprints/Effect/Item_IntoLava_Effect";
constexpr char kLavaSmoke[] = "Blueprints/Effect/Item_IntoLava_Effect2";

// Returns the new object, so that the caller can still set it up, as Scorch does with the smoke.
static SceneObject& SpawnPoolEffect(const char* path, Vector3 place) {
    return Instantiate(*Resources::Load<Template>(path), place);
}

COMPONENT_FIELDS(Water2DInteractive) {
    FIELD(Volume, "Volume");
    FIELD(Curve, "Curve");
    FIELD(Top, "Top");
    FIELD(speed, "speed");
    FIELD(boxIntoWaterEffectOffset, "boxIntoWaterEffectOffset");
    FIELD(isWater, "isWater");
    // Replaces curVolume and does not add to it: calls with 2 and then 3 leave 3.
    CALL(AddPressLv);
}

void Water2DInteractive::OnCreated() {
    InteractiveComponent::OnCreated();
    // The resting place has to be noted before ResetState, which moves Top there.
    if (Top) strPos = Top->LocalPosition();
    ResetState();
}

void Water2DInteractive::ResetState() {
    curVolume = Volume;
    CurY = 0;
    if (Top) Top->SetLocalPosition(strPos);
    // The call itself does nothing; OnFrame only asks whether it is still pending.
    m_Settling.Start(kPoolSettlingTime, {*this, [] {}});
}

void Water2DInteractive::OnFrame() {
    if (!Top) return;
    // The height is measured from the resting place, so Curve gives a rise and not a position.
    const Vector3 level = strPos + Vector3::Up * Curve.At(curVolume);
    if (Top->LocalPosition() == level) return;
    const float way = Clock::FrameTime() * (m_Settling.IsPending() ? kPoolSettlingSpeed : speed);
    Top->SetLocalPosition(Util::MathTool::toLine(Top->LocalPosition(), level, way));
    // Follows the real surface, not the level it is heading for.
    CurY = Top->LocalPosition().y - strPos.y;
}

// The robot never gets the flag, he drowns instead: so the pool keeps its own list too.
void Water2DInteractive::OnTriggerEnter(Collider& other) {
    const Ref<CharacterController> character = other.Get<CharacterController>();
    // The order counts: a character that already has the water flag still joins m_Inside, but
    // changes neither the level nor the effects.
    if (!character || !m_Inside.Enter(character) || character->IsEnvironment(Environment::Water)) return;
    curVolume = float(character->Volume);
    character->SetEnvironment(Environment::Water, true);
    if (!isWater) return Scorch(*character);
    SpawnPoolEffect(kSplash, character->Position());
}

void Water2DInteractive::OnTriggerExit(Collider& other) {
    const Ref<CharacterController> character = other.Get<CharacterController>();
    if (!character) return;
    m_Inside.Leave(character);
    // Leaving sets the negative volume, -3 for a character of 3, so Curve is read below zero as
    // well.
    curVolume = -float(character->Volume);
    character->SetEnvironment(Environment::Water, false);
}

void Water2DInteractive::Scorch(const CharacterController& character) const {
    const bool isBox = character.m_Type == CharacterType::Box;
    // Only a box gets the offset: with the default of -1, one at height 5 has its effects at 4.
    const Vector3 place = character.Position() + (isBox ? boxIntoWaterEffectOffset : Vector3());
    SpawnPoolEffect(kLavaGlow, place);
    // The smoke gets the character as its target, if its template has a follower at all.
    if (const auto follower = SpawnPoolEffect(kLavaSmoke, place).Get<FollowXController>())
        follower->target = character.GetTransform();
}

// The simpler kinds

static void Splash(const CharacterController& character) {
    Util::AudioTool::Instance().PostSound(character.Object(), Util::CharacterAudioType::zephToWater);
    SpawnPoolEffect(kSplash, character.Position());
}

// Water that keeps its level.
class WaterArea final : public EffectArea<CharacterController> {
    COMPONENT(WaterArea, Component)
protected:
    // The flag is set here for whoever enters, the robot too, and is taken back in Leave.
    void Enter(CharacterController& character) override {
        character.SetEnvironment(Environment::Water, true);
        Splash(character);
    }
    void Leave(CharacterController& character) override {
        character.SetEnvironment(Environment::Water, false);
    }
};
COMPONENT_FIELDS(WaterArea) {}

// Only looks and sounds like water.
class IntoWaterEffectArea final : public EffectArea<CharacterController> {
    COMPONENT(IntoWaterEffectArea, Component)
protected:
    // The water flag is left alone, so nobody counts as being in water here. Everyone gets the
    // splash, but only Zephrin's controller with a model and its effects gets the bubbles.
    void Enter(CharacterController& character) override {
        Splash(character);
        const Ref<ModelController> model = character.m_ModelController;
        if (character.Get<ZephrinCharacterController>() && model && model->ModelEffects)
            model->ModelEffects->PlayBubbleEffect(true);
    }
};
COMPONENT_FIELDS(IntoWaterEffectArea) {}

// Stirs a surface at its own place, again and again.
class WaterRipple final : public Component {
    COMPONENT(WaterRipple, Component)
protected:
    void OnFrame() override {
        // The wait has to exceed the interval, and what is over is dropped: with 2 s and frames of
        // 0.5 s it stirs at 2.5 s, then starts from 0.
        if ((cinter += Clock::FrameTime()) <= interval) return;
        cinter = 0;
        if (water) water->Ripple(GetTransform().Position(), rippleWidth, vertexVelocity);
    }

private:
    Ref<WaterSurface> water;
    float interval = 2, cinter = 0; // s
    float rippleWidth = 0, vertexVelocity = 0;
};
COMPONENT_FIELDS(WaterRipple) {
    FIELD(water, "water");
    FIELD(interval, "interval");
    FIELD(rippleWidth, "rippleWidth");
    FIELD(vertexVelocity, "vertexVelocity");
}

// Switches a room's waters on when it starts.
class WaterController final : public Component {
    COMPONENT(WaterController, Component)
protected:
    // Matters for waters that are laid out inactive; nothing here switches them off again.
    void OnStart() override { SetEachActive(water, true); }

private:
    std::vector<Ref<SceneObject>> water;
};
COMPONENT_FIELDS(WaterController) { FIELD(water, "water"); }

} // namespace game
