// Tasks by which an enemy takes a posture, handles something or watches, where it stands.
#include "engine/run/Clock.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/ZephrinEnemyAIBrain.h"
#include "game/ai/tasks/EnemyTask.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/text/ValueTables.h"
#include "game/frame/audio/AudioTool.h"
#include "game/states/mecha/MechaAIStates.h"

namespace game {

// Postures

class FaceToAction final : public AITask {
    TREE_TASK(FaceToAction, AITask)
    bool isFaceToLeft = false;

    // Look is given true for the right, so the flag is turned round.
    void Start() override { Owner<CharacterController>().m_Motor2D->Look(!isFaceToLeft); }
};
TASK_SETTINGS(FaceToAction, isFaceToLeft)

class JumpBackAction final : public EnemyTask {
    TREE_TASK(JumpBackAction, EnemyTask)
    static constexpr float kHopTime = 1; // s

    void Start() override { Enemy().JumpBack(); }
    // JumpBack is given no callback, so a fixed second stands in for the end of the hop.
    TaskStatus Tick() override { return RunFor(kHopTime); }
};
TASK_SETTINGS(JumpBackAction)

class SuspensionAction final : public EnemyTask {
    TREE_TASK(SuspensionAction, EnemyTask)
    float rotateSpeedFactor = 1;

    void Start() override { Enemy().Suspension(rotateSpeedFactor); }
};
TASK_SETTINGS(SuspensionAction, rotateSpeedFactor)

// A mech's

class HoldAction final : public EnemyTask {
    TREE_TASK(HoldAction, EnemyTask)
    static constexpr float kLiftTime = 1.5f; // s, also without a box

    void Start() override { Enemy().Hold(); }
    // The time alone ends the task; what came of Hold is not asked.
    TaskStatus Tick() override { return RunFor(kLiftTime); }
};
TASK_SETTINGS(HoldAction)

class DropAction final : public EnemyTask {
    TREE_TASK(DropAction, EnemyTask)
    void Start() override { Enemy().Drop(); }
};
TASK_SETTINGS(DropAction)

class MechaThrowBoxAction final : public EnemyTask {
    TREE_TASK(MechaThrowBoxAction, EnemyTask)
    void Start() override { Enemy().ThrowBox(); }
};
TASK_SETTINGS(MechaThrowBoxAction)

// It jumps, and holds its jet from jumpTime on.
class MechaAirJetAction final : public EnemyTask {
    TREE_TASK(MechaAirJetAction, EnemyTask)
    float jumpTime = 0.1f, airJetTime = 1.5f; // s
    float xAccelerationFactor = 1;
    float _takeTime = 0;

    void Start() override {
        // With the last run's total left in it, Tick would succeed at once, without any jet.
        _takeTime = 0;
        const StateManager& states = Owner<StateManager>();
        // Each of the two states has a factor of its own, so both are set, and before the jump
        // that may lead into them.
        states.FinState<MechaAIAirJetState>(StateType::AirJet)->xAccelerationFactor = xAccelerationFactor;
        states.FinState<MechaAIHoldAirJetState>(StateType::HoldAirJet)->xAccelerationFactor =
            xAccelerationFactor;
        Enemy().Jump(true);
        // Tick keeps the jump pressed, so it has to be let go however the task ends, also when the
        // tree leaves it in the middle of the jet.
        AtEnd({Enemy(), [enemy = Ref(Enemy())] { enemy->JumpPressed(false); }});
    }
    // Time is summed up by steps, and Tick does no more than compare the total.
    void OnStep() override { _takeTime += Clock::StepTime(); }
    TaskStatus Tick() override {
        // With the defaults the jump is pressed again in each frame past 0.1 s, and the task
        // succeeds at 0.1 + 1.5 = 1.6 s. The end comes first in the order, so the last frame does
        // not press once more.
        if (_takeTime >= jumpTime + airJetTime) return TaskStatus::Success;
        if (_takeTime > jumpTime) Enemy().JumpPressed(true);
        return TaskStatus::Running;
    }
};
TASK_SETTINGS(MechaAirJetAction, jumpTime, airJetTime, xAccelerationFactor)

// Those of the robot's hostile copy

class ZephEnemyFaceToAction final : public AITask {
    TREE_TASK(ZephEnemyFaceToAction, AITask)
    static constexpr float kTurnTime = 0.5f; // s
    bool isLeft = false;

    void Start() override { Owner<ZephrinEnemyAIBrain>().LookAt(!isLeft); }
    // LookAt reports nothing back here, so the tree is held for half a second to give the turn its
    // time.
    TaskStatus Tick() override { return RunningUntil(Elapsed() > kTurnTime); }
};
TASK_SETTINGS(ZephEnemyFaceToAction, isLeft)

class ZephEnemyOpenCabinDoorAction final : public AITask {
    TREE_TASK(ZephEnemyOpenCabinDoorAction, AITask)
    float openTime = 2; // s

    // Interact and up go together, and one function sets and clears both, so that neither can stay
    // pressed without the other.
    static void Pull(CharacterBrain& brain, bool pulls) {
        brain.SetInteractAction(pulls);
        brain.SetUpAction(pulls);
    }
    void Start() override {
        const Ref<CharacterBrain> brain = Owner<ZephrinEnemyAIBrain>();
        // Tick presses both inputs up to the end and does not release them itself; without this
        // the copy would go on pulling after the task.
        AtEnd({brain, [brain] { Pull(*brain, false); }});
    }
    // The inputs are set anew in each frame until openTime has passed. The time alone decides:
    // whether the door has opened is not asked.
    TaskStatus Tick() override {
        Pull(Owner<ZephrinEnemyAIBrain>(), true);
        return RunningUntil(Elapsed() > openTime);
    }
};
TASK_SETTINGS(ZephEnemyOpenCabinDoorAction, openTime)

// Watching

// With willAbort it fails when it spots the robot meanwhile.
class LookAroundAction final : public EnemyTask {
    TREE_TASK(LookAroundAction, EnemyTask)
    static constexpr float kLookTime = 3.3f; // s
    bool willAbort = false;

    void Start() override {
        // Laid out as in ScenarioTask::Start: forced, back to idle at the end, then the animation
        // and its 3.3 s.
        const Util::BagData look{
            {true, true, false, false}, {int(AnimaStateId::Lookaround)}, {kLookTime}, {}};
        Owner<ZephAIBrain>().PlayScenarioAnima(ScenarioType::Animators, look, AwaitCall());
        Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizeLookAround);
        AtEnd(Bind<&ZephAIBrain::LeaveScenario>(Owner<ZephAIBrain>()));
    }
    TaskStatus Tick() override {
        // The scenario's callback sets this status. It is looked at first, so a look that has run
        // its full time succeeds even if the robot comes into view in that same frame.
        if (Status() == TaskStatus::Success) return Status();
        const Ref<SceneObject> player = FindCharacter();
        // Without a player the look fails whether or not willAbort is set. Spots is called just
        // with willAbort, as it can change the enemy's state.
        return !player || (willAbort && Spots(player)) ? TaskStatus::Failure : TaskStatus::Running;
    }
    bool Spots(const Ref<SceneObject>& player) const {
        // An enemy that had spotted the robot before this frame is stopped. One that has him in
        // its scan zone or shoot range is first set to Spotted.
        if (AI().GetPlayerSpottedStatus())
            Enemy().StopMove();
        else if (Enemy().IsInScanZone(player) || Enemy().IsInShootRange(player))
            Enemy().SetAIState(AIState::Spotted);
        // Read again rather than kept from above, because SetAIState may have changed it in
        // between.
        return AI().GetPlayerSpottedStatus();
    }
};
TASK_SETTINGS(LookAroundAction, willAbort)

// Waits until the robot is near, and fails when he is no longer spotted.
class FindPlayerAction final : public EnemyTask {
    TREE_TASK(FindPlayerAction, EnemyTask)
    float findRange = 0;

    TaskStatus Tick() override {
        const Ref<SceneObject> player = FindCharacter();
        // No player means waiting on, not failure, so the task outlasts a time in which he is
        // absent.
        if (!player) return TaskStatus::Running;
        if (!AI().GetPlayerSpottedStatus()) return TaskStatus::Failure;
        const Vector2 way(player->GetTransform().Position() - Object().GetTransform().Position());
        // Squares are compared, which spares the root. With a findRange of 3, a robot 2 across and
        // 2 up is near enough, as 4 + 4 = 8 is within 9. With the default of 0 the two would have
        // to be at the very same place.
        return RunningUntil(way.LengthSquared() <= findRange * findRange);
    }
};
TASK_SETTINGS(FindPlayerAction, findRange)

} // namespace game
