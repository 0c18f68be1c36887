/*
 * Moves the human player with a rigid body and finds the ground with a circle test around her
 * position. Speed, facing and animation are set through small methods, with sideways speed counted
 * along the way she faces. HumanInteractComp remembers the thing whose trigger she has entered and
 * shows its prompt, and GetInteractiveObj passes that thing on, for example to her brain.
 */
#include "game/characters/human/HumanPlayerController.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/interact/IInteractive.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioTool.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

constexpr float kHumanScale = 0.16f;
constexpr float kHumanDampTime = 0.05f; // s

COMPONENT_FIELDS(HumanPlayerController) {
    FIELD(groundMask, "groundMask");
    FIELD(GroundCheckRadius, "GroundCheckRadius");
}

void HumanPlayerController::ModuleAddInit() {
    // Content may leave the state manager out, but each step needs one. The brain may be missing:
    // UpdateBehaviour asks for it first.
    if (!Get<StateManager>()) Object().Add<StateManager>();
    m_StateManager = Get<StateManager>();
    m_Input = Get<CharacterBrain>();
    m_rigidbody = Get<RigidBody>();
    animator = Get<Animator>();
    InitModules();
}

// The states act on what the step before has seen.
void HumanPlayerController::UpdateBehaviour(float dt) {
    m_StateManager->Updata(dt);
    if (m_Input) m_Input->UpdateInput(dt);
    CheckGround();
}

void HumanPlayerController::CheckGround() {
    const auto around = Physics::OverlapCircle(Vector2(Position()), GroundCheckRadius, groundMask);
    // The circle can touch her own collider too, which must not count as ground, or she would seem
    // to stand even in mid-air.
    m_IsGrounded =
        std::ranges::any_of(around, [this](const auto& other) { return &other->Object() != &Object(); });
    // Keeps only the peak: over heights of 2, 3 and 2.5 it ends at 3.
    if (!m_IsGrounded) _maxInAirHeight = std::max(_maxInAirHeight, Position().y);
}

void HumanPlayerController::Face(bool isRight) {
    _isFaceRight = isRight;
    // A negative x mirrors the picture, and here that is the side for facing right: x is -0.16
    // then, and 0.16 for left.
    const Vector3 scale{isRight ? -kHumanScale : kHumanScale, kHumanScale, 1};
    if (GetTransform().LocalScale() != scale) GetTransform().SetLocalScale(scale);
}

void HumanPlayerController::SetVelocityX(float vx, bool needDamp) {
    // A vx of 2 means 2 to the right when she faces right and -2 when she faces left. The target
    // keeps her present vertical speed, so a fall goes on undisturbed.
    const Vector2 now = m_rigidbody->Velocity(), target{_isFaceRight ? vx : -vx, now.y};
    const float anySpeed = std::numeric_limits<float>::infinity();
    // SmoothDamp carries its rate of change in _velocity from one call to the next, so that has to
    // be a field.
    m_rigidbody->SetVelocity(
        needDamp ? SmoothDamp(now, target, _velocity, kHumanDampTime, anySpeed, Clock::FrameTime()) : target);
}

void HumanPlayerController::AddForce(Vector2 force) { m_rigidbody->AddForce(force); }
void HumanPlayerController::Show(AnimaStateId id) const { animator->SetInt("StateId", int(id)); }
void HumanPlayerController::Sit() { m_StateManager->SwitchState(StateType::Sit); }

Ref<IInteractive> HumanPlayerController::GetInteractiveObj() const {
    const Ref<HumanInteractComp> hands = Get<HumanInteractComp>();
    return hands ? hands->GetInteractiveObj() : nullptr;
}

COMPONENT_FIELDS(HumanInteractComp) {}

static void ShowHumanPrompt(bool isShow, InteractiveType type) {
    // Without a HUD only the prompt is missing; the thing is remembered all the same and can be
    // used.
    if (const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>()) hud->ShowInteractBtn(isShow, type);
}

// What has a character of its own, as a console or a seat has, is made for the robot's body.
static bool IsForHer(IInteractive& thing) {
    const InteractiveType offer = thing.GetInteractiveType();
    return offer == InteractiveType::Press ||
           (offer == InteractiveType::Activate && !thing.GetCharacterInfo());
}

void HumanInteractComp::OnTriggerEnter(Collider& other) {
    const Ref<IInteractive> thing = other.Get<IInteractive>();
    // A new thing takes the place of the one before, even if she hasn't left that yet.
    if (!thing || thing == _interactiveObj || !IsForHer(*thing)) return;
    debug::log("Interactive Obj", other.Object().Name());
    _interactiveObj = thing;
    ShowHumanPrompt(true, thing->GetInteractiveType());
}

void HumanInteractComp::OnTriggerExit(Collider& other) {
    const Ref<IInteractive> thing = other.Get<IInteractive>();
    // If she has entered B before leaving A, the exit from A must not forget B or hide its prompt.
    if (!thing || thing != _interactiveObj) return;
    debug::log("Interactive Obj End", other.Object().Name());
    _interactiveObj = nullptr;
    ShowHumanPrompt(false, InteractiveType::Null);
}

// Her clips call these at each step.
class HumanPlayerSoundComp final : public Component {
    COMPONENT(HumanPlayerSoundComp, Component)
public:
    void PlayRunSound() { Post(Util::CharacterAudioType::humanFootRun); }
    void PlayWalkSound() { Post(Util::CharacterAudioType::humanFootWalk); }

private:
    void Post(Util::CharacterAudioType sound) const {
        Util::AudioTool::Instance().PostSound(Object(), sound);
    }
};
COMPONENT_FIELDS(HumanPlayerSoundComp) {
    CALL(PlayRunSound);
    CALL(PlayWalkSound);
}

} // namespace game
