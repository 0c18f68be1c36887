/*
 * Keeps a single mech across scenes and carries a rider in and out of it. Ins finds or makes it,
 * and Init claims the place in ins or removes a duplicate. Drive enters the Steer state both ways:
 * boarding seats the rider at once, while leaving starts m_SettingDown, which calls SetRiderDown
 * when its time is up. m_Rider is set from Seat until Unseat, and the timer, LoseRider and the
 * button display go by it.
 */
#include "game/vehicles/mecha/MechaController.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/interact/InteractiveType.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/vehicles/MechaInteract.h"
#include "game/states/hero/ZephSteerState.h"
#include "game/states/mecha/MechaBoardingStates.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

COMPONENT_FIELDS(MechaController) {
    FIELD(SteerPos, "SteerPos");
    FIELD(InteractsPos, "InteractsPos");
    FIELD(m_Pilot, "Pilot");
}

// Its making and its end

Ref<MechaController> MechaController::Ins() {
    // One that already stands in the scene is taken before a new one is made from the template.
    if (!ins) ins = SceneObject::FindFirst<MechaController>();
    if (ins) return ins;
    SceneObject& made = Instantiate(*Resources::Load<Template>("Character/Vehicles/Mecha_B"));
    made.SetName("Mecha");
    return ins = made.Get<MechaController>();
}

void MechaController::GameDestroy() {
    if (const Ref<MechaController> mech = std::exchange(ins, nullptr)) Destroy(mech->Object());
}

void MechaController::Init() {
    if (isInit) return;
    // Ins may have put this very object into ins before Init runs, so only a different one counts
    // as a duplicate.
    if (ins && ins != this) return Destroy(Object()); // the room that it came from is loaded again
    ins = this;
    Util::Physics2Dt::toIgnoreCollision2D(GetTransform());
    VehiclesController::Init();
    m_Type = CharacterType::Mecha;
    SetParent(nullptr);
    KeepAcrossScenes(Object());
}

void MechaController::ModuleAddInit() {
    VehiclesController::ModuleAddInit();
    m_IInteractive = interact = GetBelow<MechaInteract>(true);
    interact->InitModule(*this);
    m_ModelController->InitModule(*this);
    infos.push_back(m_ModelController);
}

void MechaController::StartModule() {
    VehiclesController::StartModule();
    m_rigidbody->SetType(BodyType::Dynamic);
    m_rigidbody->SetSimulated(true);
    RaiseShape();
    interact->GetModule();
}

// A skin above its feet. The motor moves a body that nothing can stop, which would press a box below it
// through the floor.
void MechaController::RaiseShape() const {
    const CharacterBody& body = *Get<CharacterBody>();
    const Ref<BoxCollider> shape = Get<BoxCollider>();
    // With height 2 and skinWidth 0.1 the box is 1.9 high and centred at 1.05. It reaches from 0.1
    // to 2, so only its lower edge is raised and the top stays at the body's height.
    shape->SetSize({body.width, body.height - body.skinWidth});
    shape->SetOffset({0, (body.height + body.skinWidth) / 2});
}

void MechaController::UpdateBehaviour(float dt) {
    if (!IsActivate() && IsLock(Locked::Physics)) m_Motor2D->Teleport(Position()); // it falls by its body
    VehiclesController::UpdateBehaviour(dt);
    StepModel(dt);
    SoundAfterJet();
    if (m_Rider) ShowWhatWorks();
}

// A jet ends in the air, in one of several states. A jump tells its own landing, also one that begins
// with a load after the jet.
void MechaController::SoundAfterJet() {
    const bool isJetting =
        m_StateManager->IsIn(StateType::AirJet) || m_StateManager->IsIn(StateType::HoldAirJet);
    // m_HasJetted carries the jet through the states that follow it. A jet, a fall and a landing
    // give one sound, since the exchange clears the flag as it reads it. A jet followed by
    // HoldJump gives none here.
    if (isJetting && !m_Motor2D->IsGrounded()) m_HasJetted = true;
    if (m_StateManager->IsIn(StateType::HoldJump)) m_HasJetted = false;
    if (m_Motor2D->IsGrounding() && std::exchange(m_HasJetted, false))
        Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::mechaGroundLow);
}

void MechaController::ShowWhatWorks() const {
    const auto offer = m_StateManager->CurState->Offers();
    if (const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>())
        hud->ShowInteractBtn(offer.has_value(), offer.value_or(InteractiveType::Null));
}

// His arms stay inside.
static void ShowArms(bool show) {
    if (const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>()) hud->ShowSkillButton(show);
}

// What others do to it

void MechaController::Park(Vector3 position, bool facesRight) {
    if (m_Rider) Die(DieType::Tumble); // throws him out
    Activate(true);
    m_StateManager->SwitchState(StateType::Activated);
    Data->RemoveHoldObj(InteractiveType::PutDown);
    // Presses and speed left over from before would otherwise move the mech away from its parking
    // place.
    isLeftPress = isRightPress = false;
    m_rigidbody->SetVelocity({});
    m_Motor2D->Look(facesRight);
    SetInitPos(position);
}

void MechaController::InRopeAstrict() {
    Data->RemoveHoldObj(InteractiveType::PutDown);
    Lock(Locked::Move, false);
    m_StateManager->SwitchState(StateType::Idle);
}

void MechaController::Die(DieType dieType) {
    debug::log("死亡", dieType);
    // The cause and the flag are written before the switch, so that the Die state can find them on
    // entering.
    Data->dieType = dieType;
    Data->IsDies = true;
    isLeftPress = isRightPress = m_HasJetted = false;
    m_StateManager->SwitchState(StateType::Die);
}

// Its rider

void MechaController::Drive(bool isActivate, Ref<CharacterController> character) {
    VehiclesController::Drive(isActivate, character);
    m_StateManager->SwitchState(StateType::Steer);
    if (isActivate) return Seat(*character);
    // The wait is taken from the Steer state itself, so the rider is set down in time with it.
    // Until then he stays in the mech and m_Rider stays set.
    const float seconds = m_StateManager->FinState<MechaSteerState>(StateType::Steer)->SteerDow;
    m_SettingDown.Start(seconds, Bind<&MechaController::SetRiderDown>(*this));
}

void MechaController::Seat(CharacterController& rider) {
    // Someone who boards again before the wait is over must not be put out by the old timer:
    // m_Rider would be set again, and the check in SetRiderDown would let it through.
    m_SettingDown.Cancel();
    m_Rider = rider;
    HideRider(true);
    ShowArms(false);
    ZephSteerState::Board(rider, *interact, CharacterType::Mecha);
    ZephSteerState::Seat(rider, *SteerPos);
}

// Not one who was thrown out: he may be back at his checkpoint by now.
void MechaController::SetRiderDown() {
    if (!m_Rider) return;
    // The transform and the motor each hold a position, so both are moved to the exit before he is
    // released.
    m_Rider->GetTransform().SetPosition(InteractsPos->Position());
    m_Rider->m_Motor2D->Teleport(InteractsPos->Position());
    Unseat();
}

void MechaController::Unseat() {
    // HideRider and SetPhase use m_Rider without a check, so it may be emptied only at the end.
    HideRider(false);
    ShowArms(true);
    ZephSteerState::SetPhase(*m_Rider, ZephSteerState::SteerType::Over);
    std::exchange(m_Rider, nullptr)->SetParent(nullptr);
}

void MechaController::LoseRider() {
    // Kept aside because Unseat empties m_Rider, while Drive still has to be given the rider.
    const Ref<CharacterController> rider = m_Rider;
    if (!rider) return;
    Unseat();
    // This starts the setting down as usual, but m_Rider is already empty, so SetRiderDown does
    // nothing when the time is up. That is why Unseat has to come first.
    if (IsDrive()) Drive(false, rider);
    Data->RemoveHoldObj(InteractiveType::PutDown); // or it would hold it for good
}

void MechaController::HideRider(bool hide) const {
    // The rider's own model and the figure in the mech take turns: one is shown when the other is
    // hidden. The figure may be absent, the rider may not.
    m_Rider->m_Animators()->Object().SetActive(!hide);
    if (m_Pilot) m_Pilot->SetActive(hide);
}

} // namespace game
