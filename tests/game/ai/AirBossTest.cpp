/*
 * Sets enemies on a robot and checks what their lasers, tasks and states do to him and to the
 * things around. The boss of the air is tested in AirYard, which starts it hovering; a test then
 * calls its laser directly or hands its AI tasks written as text. The mech, the copy and the chase
 * over the roofs play in rooms of their own, where the player walks and the enemy acts by itself.
 * Since much of this is a matter of time, the waits are part of what is checked.
 */
#include <doctest/doctest.h>

#include "engine/picture/SortingGroup.h"
#include "engine/picture/lines/LineRenderer.h"
#include "game/characters/CharacterData.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/items/DestructableObj.h"
#include "game/mechanisms/environment/WindArea.h"
#include "game/skills/attacks/ShootSkill.h"
#include "tests/game/ai/TaskStage.h"
#include "tests/journey/PlayerWithArms.h"

using namespace game;
using namespace journey;

namespace {

struct AirYard : TaskStage {
    AirYard() : TaskStage("air_boss_yard") { Run(R"({ "type": "SuspensionAction" })"); }
    bool Stands(const char* pillar) const { return Find(pillar).IsActive(); }

    // Both are bound after the base has loaded the yard and before the constructor's body runs its
    // task. The beam is looked up through the laser, so it has to stay below it.
    ShootSkill& laser = *enemy.GetBelow<ShootSkill>();
    LineRenderer& beam = *laser.GetBelow<LineRenderer>();
};

} // namespace

TEST_CASE("laser: a new shot takes the place of a charge, a beam or a fade, and keeps its lock") {
    AirYard yard;
    // The moments fall in the charge, the beam and the fade of the first shot. The second must
    // then run its full course: no beam at 0.9 s, a beam at 1.4, the lock still on at 2.4 and off
    // at 2.6. An end left over from a first shot cut at 0.5 s would come some 2 s into the second
    // and free the lock too early.
    for (const float moment : {0.5f, 1.2f, 2.2f}) {
        INFO(moment);
        yard.laser.ShootFixation(-90, 0.5f, 3, false, 0);
        yard.Wait(moment);
        yard.laser.ShootFixation(-90, 0.5f, 3, false, 0);
        yard.Wait(0.9f);
        CHECK(!yard.beam.Enabled());
        yard.Wait(0.5f);
        CHECK(yard.beam.Enabled());
        CHECK(yard.beam.StartWidth() == 0.8f);
        yard.Wait(1);
        CHECK(yard.enemy.IsLock(Locked::State));
        yard.Wait(0.2f);
        CHECK(!yard.enemy.IsLock(Locked::State));
        CHECK(!yard.beam.Enabled());
    }
}

TEST_CASE("laser: it destroys what has its id and then ends, an aimed shot only what its task names") {
    AirYard yard;
    for (const auto& [name, id] : {std::pair("NearPillar", 2), std::pair("FarPillar", 3)}) {
        yard.Find<DestructableObj>(name).Id = id;
        // Registered after the id is set, so that the pillar is known under the new one.
        yard.Find<DestructableObj>(name).Regist();
    }
    // The shot is given 9 s, yet the laser is free after 2.2: destroying what has its DestroyId
    // ends it. The near pillar has another id and stays.
    yard.Run(R"({ "type": "ShootFixationAction", "Angle": -100, "durationTime": 9, "dis": 12,
                  "isTriggerDestroy": true, "DestroyId": 3 })");
    yard.Wait(2.2f);
    CHECK(yard.Stands("NearPillar"));
    CHECK(!yard.Stands("FarPillar"));
    CHECK(!yard.laser.IsBusy());

    const char* const shot = R"({ "type": "ShootAction", "isPointTag": true, "pointId": 701,
                                  "isDestroyObject": true, "DestroyObjectId": 2 })";
    yard.Run(shot);
    yard.Wait(0.5f);
    // The reset has to call the shot off. The pillar gets 1.5 s to show it, while the same shot
    // left alone brings it down within 1.1.
    yard.ai.ResetState();
    yard.Wait(1);
    CHECK(yard.Stands("NearPillar"));
    yard.Run(shot);
    yard.Wait(1.1f);
    CHECK(!yard.Stands("NearPillar"));
}

TEST_CASE("air boss: its tasks choose its pose and its layer, and hide all of it") {
    AirYard yard;
    CHECK(yard.Run(R"({ "type": "BossAirSetFlyAniamtionAction", "useIdleFlyAnimation": true },
        { "type": "FlyToPointAction", "targetPoint": [3, 4], "speed": 9, "distSqr": 0.1, "isSuspension": true },
        { "type": "BossAirSetStoringLayerAction", "sortingLayer": "Close", "sortingOrder": 4 },
        { "type": "SetModelVisibleAction" })") == kSucceeds);
    const ModelController& model = *yard.enemy.m_ModelController;
    CHECK(model.m_Animats->CurStateId() == AnimaStateId::InTheAir);
    CHECK(model.Get<SortingGroup>()->SortingLayer() == SortingLayers::Number("Close"));
    CHECK(model.Get<SortingGroup>()->SortingOrder() == 4);
    for (const char* part : {"Body", "Aim"})
        CHECK(!model.GetTransform().FindChild(part)->Object().IsActive());
}

TEST_CASE("hostile mech: it lifts a box, throws it from its jet, jets ahead, and hunts the robot down") {
    Player player("tryout/hostile_mech");
    const auto& mech = player.Find<CharacterAIController>("AI_922");
    const Transform& box = player.Find("Box").GetTransform();
    using enum StateType;
    // The states are awaited in this order, each for up to 6 s after the one before, so a state
    // that is skipped fails by its number.
    for (const StateType state :
         {Take, Hold, HoldWalk, HoldJump, HoldAirJet, HoldToss, Idle, Jump, AirJet, Grounding})
        player.Wait({fmt::format("state {}", int(state)), [&] { return mech.m_StateManager->IsIn(state); }},
                    6);
    CHECK(!mech.Data->iHoldObject);
    CHECK(box.Position().x > 13);
    CHECK(mech.Position().x > 8);
    player.WalkTo(-6);
    player.MayDie();
    player.Wait({"it has killed him", [&] { return player.Robot().IsDie(); }}, 15);
    CHECK(player.Robot().Data->dieType == DieType::Ultrasonic);
}

TEST_CASE("roar: it blows his cover away") {
    TaskStage yard("roar_yard");
    yard.PutAt({9, 0});
    yard.Robot().m_Motor2D->Teleport({14, 0.05f});
    yard.Wait(1);
    const SceneObject& roof = yard.Find("Cover").GetTransform().FindChild("Roof")->Object();
    std::vector<bool> answers;
    // Each answer is kept, so the comparison below also fails if the callback comes twice or not
    // at all.
    yard.enemy.UseUltrasonicWeapon(yard.Robot().Object(), true, [&](bool hit) { answers.push_back(hit); });
    yard.Wait(2);
    CHECK_FALSE(roof.IsActive());
    CHECK(answers == std::vector{false}); // he is out of its range
}

TEST_CASE("laser: an aimed shot follows the robot") {
    AirYard yard;
    yard.MayDie();
    yard.Start(R"({ "type": "ShootAction" })");
    // He is already running when it fires, so a shot at the place where he stood would miss him.
    yard.Steer(kLeft);
    yard.Wait({"it has shot him", [&] { return yard.Robot().IsDie(); }}, 1.3f);
}

TEST_CASE("hostile copy: its laser kills as far as it reaches") {
    Player player("tryout/hostile_copy");
    player.WalkTo(0.8);
    // At 0.8 he must outlive five seconds, as his death is allowed only afterwards. At 2.5 he is
    // within reach.
    player.Wait(5);
    player.MayDie();
    player.WalkTo(2.5);
    player.Wait({"it has shot him", [&] { return player.Robot().IsDie(); }}, 5);
    CHECK(player.Robot().Data->dieType == DieType::Punctured);
}

TEST_CASE("air boss: it catches who lingers on the roofs, and after that waits until he runs again") {
    Player player(500203);
    for (int round = 0; round < 2; ++round) {
        // In the second round this wait comes after his revival, with death forbidden again: the
        // boss must leave him alone until he runs.
        player.Wait(6);
        PullTo(player, "DockLamp");
        DropTo(player, 167.5);
        player.WalkTo(182);
        player.MayDie();
        player.Wait({"he is shot", [&] { return player.Robot().IsDie(); }}, 6);
        player.AwaitRevival();
        player.MayDie(false);
    }
}

TEST_CASE("air boss: it struggles in a wind while it hovers along, and rolls level when it stays") {
    AirYard yard;
    StateManager& states = *yard.enemy.m_StateManager;
    states.SwitchState(StateType::SuspensionFly);
    yard.Wait(0.1f);
    Messages::Send("MSG_WIND_AREA", int(kWindStarts), -5.0f);
    yard.Wait(1);
    CHECK(yard.enemy.IsEnvironment(Environment::Wind));
    Transform& view = yard.enemy.m_ModelController->GetTransform();
    // This tilts the view by about 27 degrees, which makes the y of its right side 0.45. After 0.2
    // s it must be on its way down, between 0.4 and 0.1, and after 0.7 s level.
    view.SetRight(Vector3(1, 0.5f).Normalised());
    yard.Run(R"({ "type": "SuspensionAction", "rotateSpeedFactor": 2 })");
    CHECK(!yard.enemy.IsEnvironment(Environment::Wind));
    yard.Wait(0.2f);
    CHECK((view.Right().y > 0.1f && view.Right().y < 0.4f));
    yard.Wait(0.5f);
    CHECK(view.Right() == Vector3::Right);
}
