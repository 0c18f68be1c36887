/*
 * Keeps the characters in its trigger in one list and uses it in two ways. In each physics step
 * the robot in it presses the board down where he stands. When a character lands, StartInteract
 * passes the sender on to Underdraught, which throws the listed characters on the other side. The
 * frame update only makes the sounds, from the board's tilt and its turning speed.
 */
#include "game/mechanisms/platforms/SeesawInteract.h"

#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/core/RobotsBody.h"

namespace game {

constexpr float kThrownWeightlessTime = 0.2f; // s
constexpr float kSeesawLevel = 3;             // degrees
constexpr float kSeesawCreaksFrom = 2;        // degrees a second

COMPONENT_FIELDS(SeesawInteract) {
    FIELD(xl, "xl");
    FIELD(xf, "xf");
    FIELD(xy, "xy");
    FIELD(yl, "yl");
    FIELD(yf, "yf");
    FIELD(R, "R");
    FIELD(Curve, "Curve");
    FIELD(maxYVelocity, "maxYVelocity");
    FIELD(m_AddForce, "AddForce");
    FIELD(SeesawGroundAudioAngle, "SeesawGroundAudioAngle");
}

static void ThrowFromSeesaw(CharacterController& thrown, Vector2 velocity) {
    // Other characters are thrown through their rigid body, the robot through his motor.
    if (thrown.m_Type != CharacterType::Zephrin) {
        if (thrown.m_rigidbody) thrown.m_rigidbody->SetVelocity(velocity);
        return;
    }
    if (thrown.IsDie()) return;
    thrown.Lock(Locked::Gravity, true);
    thrown.m_Motor2D->ForceNotGroundedState();
    thrown.m_Motor2D->SetVelocity(velocity);
    const auto giveBack = [robot = Ref(thrown)] {
        // He may have died in the meantime, and then the lock is left alone.
        if (!robot->IsDie()) robot->Lock(Locked::Gravity, false);
    };
    Timer::Adds(kThrownWeightlessTime, {thrown, giveBack}); // his own: the seesaw may be gone by then
}

void SeesawInteract::StartInteract(InteractiveType, Sender sender) {
    if (sender) Underdraught(*sender);
}

void SeesawInteract::Underdraught(const CharacterController& lander) {
    const float beyond = std::abs(ArmOf(lander)) - xy;
    // With the default values, a landing 4 from the pivot is 2 beyond xy, and x is 5 * 2 / 5 +
    // 0.15 * 2 = 2.3. A height of 3 gives y = 40 * 3 / 3 = 40. A landing nearer than xy makes x
    // negative, which throws towards the pivot.
    const Vector2 speed{xl * beyond / R + xf * beyond, yl * lander.Data->UpMaxHeight / yf};
    for (const Ref<CharacterController>& other : list.All()) {
        const float arm = ArmOf(*other);
        // This also leaves out the lander himself when he is in the list.
        if (Sign(arm) == Sign(ArmOf(lander))) continue;
        const Vector2 velocity = speed * Curve.At(std::abs(arm));
        // Sign(arm) turns x outwards on the thrown one's side. The limit comes after the curve: 40
        // at a curve value of 0.5 stays 20, at 1 it becomes 30.
        ThrowFromSeesaw(*other, {velocity.x * Sign(arm), Clamp(velocity.y, 0, maxYVelocity)});
    }
}

float SeesawInteract::ArmOf(const CharacterController& character) const {
    return character.Position().x - GetTransform().Position().x;
}

void SeesawInteract::OnTriggerEnter(Collider& other) {
    IgnoreRobotsBody(Rig());
    if (const Ref<CharacterController> character = other.Get<CharacterController>()) list.Enter(character);
}

void SeesawInteract::OnTriggerExit(Collider& other) {
    if (const Ref<CharacterController> character = other.Get<CharacterController>()) list.Leave(character);
}

// Boxes weigh on it by themselves; the robot's body has no weight.
void SeesawInteract::OnStep() {
    for (const Ref<CharacterController>& character : list.All())
        if (character->m_Type == CharacterType::Zephrin)
            Rig().AddForceAt(Vector2::Down * m_AddForce, Vector2(character->Position()));
}

void SeesawInteract::OnFrame() {
    if (!m_Character) return;
    const float tilt = std::abs(Rig().Rotation());
    // The exchange is reached only beyond the angle, so one strike gives one sound; the board has
    // to come back below 3 degrees before the next.
    if (tilt > SeesawGroundAudioAngle && std::exchange(isSeesawGround, false))
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::seesawGround);
    isSeesawGround |= tilt < kSeesawLevel;
    Creak(std::abs(Rig().AngularVelocity()) > kSeesawCreaksFrom && tilt < SeesawGroundAudioAngle);
}

void SeesawInteract::Creak(bool isPlay) {
    // Posts only on a change, so it can be called in each frame.
    if (std::exchange(_playSeesawSound, isPlay) != isPlay)
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::seesaw, isPlay);
}

} // namespace game
