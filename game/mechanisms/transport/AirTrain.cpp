/*
 * Runs a train through two stages of destruction and back. The message breaks the whole form,
 * which shows the broken model, scatters debris and switches the motor over; Destruct on the wreck
 * then hides both models, plays the explosion and checks for the robot. Both stages share the
 * model switching, the delayed camera return and a flag against a second destruction. AirTrain
 * prepares both at its creation and, when enabled or reset, restores the form named by initState.
 */
#include "game/mechanisms/transport/AirTrain.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/physics/Physics.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/effects/decorations/ListParticleEffects.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/interactives/areas/EventRelays.h"
#include "game/interactives/items/ExplodableCombine.h"
#include "game/mechanisms/platforms/MovePlatformSpeedMotor.h"

ENUM_NAMES(game::AirTrain::AirTrainState, 0, 1);

namespace game {

constexpr float kCameraAfterReset = 0.1f, kCameraAfterBlast = 1; // s

COMPONENT_FIELDS(AirTrainForm) {
    FIELD(BrokenModel, "BrokenModel");
    FIELD(IntactModel, "IntactModel");
    FIELD(sr, "sr");
}

void AirTrainForm::Revoke() {
    isDestruct = false;
    // A camera return left over from the destruction would otherwise still fire after the reset.
    m_CameraReturn.Cancel();
    Object().SetActive(true);
}

// A part of both forms, such as the deck, is never off between them.
void AirTrainForm::ShowOnly(const Parts& shown) const {
    // Visits both models but sets a part by the wanted list alone, so a part in both gets the same
    // answer twice. An empty list hides everything.
    for (const Parts* const form : {&IntactModel, &BrokenModel})
        for (const Ref<Transform>& part : *form)
            part->Object().SetActive(std::ranges::count(shown, part) > 0);
}

void AirTrainForm::ReturnCameraAfter(float seconds) {
    m_CameraReturn.Start(seconds, {*this, [] { GameCameraManager::Instance().SwitchCameraToPlayer(); }});
}

// Whole

COMPONENT_FIELDS(AirTrainIntactDestruct) { FIELD(explodable, "explodable"); }

void AirTrainIntactDestruct::OnCreated() {
    Messages::Add("MSG_BREAK_TRAIN", Bind<&AirTrainIntactDestruct::BreakTrain>(*this));
}

void AirTrainIntactDestruct::Init() {
    // Has to run before Destruct or ResetState, which both use m_Debris unchecked.
    m_Debris = ExplodableMgr::Instance().Enroll(*explodable);
    m_Debris->Init(Object());
}

void AirTrainIntactDestruct::Destruct() {
    // A repeated message does nothing until Revoke clears the flag.
    if (std::exchange(isDestruct, true)) return;
    MovePlatformSpeedMotor& motor = *Object().GetOnParent<MovePlatformSpeedMotor>();
    Util::AudioTool::Instance().PlayMusic(Util::MusicType::Music_5_5);
    Util::AudioTool::Instance().PostSound(motor.Object(), Util::ObjectAudioType::trainDamage);
    GameLogicFuncs::SetJoyStickVibration(1, 1);
    ShowOnly(BrokenModel);
    m_Debris->Reset(); // the fragments of an earlier break may be there yet
    m_Debris->Destruction();
    // Switches off this form only. The motor sits on a parent, and Revoke switches the form on
    // again.
    Object().SetActive(false);
    motor.SwitchToBroken();
    motor.StopMoveAndResume();
    // The first entry of BrokenModel must carry the Animator. ShowOnly has switched that part on
    // by now.
    BrokenModel.at(0)->Get<Animator>()->Play("Train_broken", 0);
}

void AirTrainIntactDestruct::ResetState() {
    if (const auto motor = Object().GetOnParent<MovePlatformSpeedMotor>()) motor->SwitchToIntact();
    Revoke();
    // Must follow Revoke, which would cancel this call too.
    ReturnCameraAfter(kCameraAfterReset);
    if (sr) sr->ResetState();
    ShowOnly(IntactModel);
    m_Debris->ResetState();
}

// The wreck

COMPONENT_FIELDS(AirTrainDestruct) {
    FIELD(range, "range");
    FIELD(animator, "animator");
    FIELD(move, "move");
    FIELD(effects, "effects");
}

void AirTrainDestruct::Init() const {
    animator->Object().SetActive(false);
    effects->Object().SetActive(false);
}

void AirTrainDestruct::Destruct() {
    if (std::exchange(isDestruct, true)) return;
    effects->Object().SetActive(true);
    effects->play();
    animator->Object().SetActive(true);
    animator->Play("Train_explosion_1", 0);
    Util::AudioTool::Instance().PostSound(move->Object(), Util::ObjectAudioType::trainExplode);
    ShowOnly({});
    ReturnCameraAfter(kCameraAfterBlast);
    // Done while this object is still active, and measured from its own position.
    Blast();
    Object().SetActive(false);
    move->StopMove(true);
    GameLogicFuncs::SetJoyStickVibration(1, 1);
}

void AirTrainDestruct::Blast() const {
    const CastHit hit =
        Physics::CircleCast(Vector2(GetTransform().Position()), range, {}, 0.001f, LayerMgr::PlayerMask());
    const auto robot = hit ? RobotIn(*hit.collider) : nullptr;
    // One who is already dead does not die a second time.
    if (robot && !robot->IsDie()) robot->Die(DieType::Dismember);
}

void AirTrainDestruct::ResetState() {
    // Hides the explosion of the last run before the wreck is shown again.
    Init();
    Revoke();
    ShowOnly(BrokenModel);
    if (!sr) return;
    sr->Object().SetActive(true);
    sr->ResetState();
}

// Both

COMPONENT_FIELDS(AirTrain) {
    FIELD(initState, "initState");
    FIELD(BrokenDestruct, "BrokenDestruct");
    FIELD(IntactDestruct, "IntactDestruct");
}

void AirTrain::OnCreated() {
    BrokenDestruct->Init();
    IntactDestruct->Init();
}

// One that comes back whole has to be able to explode again.
void AirTrain::ResetState() {
    // An inactive train is skipped. OnEnabled makes up for it by calling this when the train is
    // switched on.
    if (!Object().IsActive()) return;
    if (initState == AirTrainState::BrokenModel) return BrokenDestruct->ResetState();
    // The wreck is only made ready, without ShowOnly, so that the reset of the whole form decides
    // which parts are seen. Its Revoke also drops a camera return still pending from the
    // explosion.
    BrokenDestruct->Init();
    BrokenDestruct->Revoke();
    IntactDestruct->ResetState();
}

} // namespace game
