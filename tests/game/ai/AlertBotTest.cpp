/*
 * Plays a patrolling bot, a gun and a scan light against a robot who is put from place to place.
 * The bot checks whom it sees, and if he stays it raises an alarm that sets the gun on him; the
 * ring around it shows the phase, white, orange or red. BotRoom loads the room, waits for the bot
 * and counts the alarms. Tests with subcases run from the start for each of them, with a new room,
 * so none sees what another has done.
 */
#include <doctest/doctest.h>

#include "engine/base/Maths.h"
#include "engine/message/Messages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/script/BehaviourTree.h"
#include "engine/sound/Player.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/AIComponent.h"
#include "game/ai/enemies/AlertBotLightRefCtr.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/areas/HidingPlaces.h"
#include "game/interactives/items/DestructableObj.h"
#include "game/interactives/security/ScanLight.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/skills/scans/AlertCheckSkill.h"
#include "game/states/hero/ZephCrawlStates.h"
#include "tests/engine/script/FromText.h"
#include "tests/journey/PlayerInMech.h"

using namespace game;

namespace {

// The bot walks from 16 to 5 and back, past the booth at 9. A scan light sweeps from -15 to -5.
struct BotRoom : journey::Player {
    BotRoom() : Player("tryout/alert_bot", 50) {
        Wait({"the bot is there", [&] { return bool(bot = CharacterMgr::Instance().Find(921)); }}, 2);
        // What the checkpoint manages is put back when he comes back to life. One test below takes
        // the lookout out again to see it recover without that.
        for (const char* name : {"Gun", "Lookout"})
            LevelManager::Instance().CurrentCheckPoint->AddObjectIntoManage(Find(name));
        Messages::Add("MSG_AI_BECOME_ALERT", Callback<void()>(gun, [this] { ++alarms; }));
    }

    void PutRobotAt(float x) { Robot().m_Motor2D->Teleport({x, 0.02f}), Wait(0.06f); }
    // The alpha is set to 1, so that only the hue is compared and a ring that fades or pulses
    // still matches.
    Colour Ring() const { return bot->Get<AlertBotLightRefCtr>()->rangeSprite->GetColour().WithAlpha(1); }
    bool IsChecking() const { return bot->m_StateManager->IsIn(StateType::AlertCheck); }
    bool IsFiring(const char* name) const { return Find<LineRenderer>(name).Enabled(); }
    void AwaitCheck() {
        PutRobotAt(6);
        Wait({"it checks him", [&] { return IsChecking(); }}, 6);
    }

    // A Ref, because the bot arrives only after the room has loaded and one test destroys it: it
    // is then empty and can be asked.
    Ref<CharacterController> bot;
    ScanLight& gun = Find<ScanLight>("Gun");
    ScanLight& lookout = Find<ScanLight>("Lookout");
    int alarms = 0;
};

} // namespace

TEST_CASE_FIXTURE(BotRoom, "alert bot: it walks past a hidden robot, and finds him when he steps out") {
    PutRobotAt(9);
    Wait({"it is at the booth", [&] { return bot->Position().x < 10.5f; }}, 6);
    Picture("missed");
    Wait({"it has passed", [&] { return bot->Position().x < 7; }}, 3);
    CHECK(Ring() == Colour::White);
    CHECK(!gun.IsWatching());

    PutRobotAt(6);
    Wait(0.5f);
    Picture("checked");
    CHECK(Ring() == Colour{1, 0.52f, 0, 1});
    const Transform& tracker = *bot->GetTransform().FindChild("Tracker/Beam");
    CHECK(tracker.Object().IsActive());
    CHECK(tracker.Forward().x < 0);
    CHECK(alarms == 0);

    // Up to here the check was still running, with no alarm. His death is allowed only 0.3 s after
    // the gun's line appears, so the line has to come as a warning first.
    Wait({"the gun fires", [&] { return IsFiring("Gun"); }}, 1.5f);
    Wait(0.3f);
    Picture("found");
    CHECK(Ring() == Colour::Red);
    MayDie();
    Wait({"he is dead", [&] { return Robot().IsDie(); }}, 0.5f);
}

TEST_CASE_FIXTURE(BotRoom, "alert bot: who gets away in time is forgotten") {
    AwaitCheck();
    Wait(0.5f);
    // He leaves half a second into the check, before it is complete. A second later the bot must
    // have given up and be walking again.
    SUBCASE("out of the ring") { PutRobotAt(0); }
    SUBCASE("into the booth") { PutRobotAt(9); }
    Wait(1);
    CHECK(alarms == 0);
    CHECK(Ring() == Colour::White);
    CHECK(bot->m_StateManager->IsIn(StateType::Move));
}

TEST_CASE_FIXTURE(BotRoom, "alert bot: after a death in any phase all is as it began") {
    AwaitCheck();
    MayDie();
    SUBCASE("while it checks") { Robot().Die(DieType::DirArea); }
    SUBCASE("at the alarm") { Wait(1), Robot().Die(DieType::DirArea); }
    // Nothing is done here: he stays where he is until the gun kills him. This is the longest way,
    // and the reason for the 10 s below.
    SUBCASE("by the gun") {}
    // The bot walks from 16, so beyond 15.5 it has been put back to its start.
    Wait({"it is back", [&] { return bot->Position().x > 15.5f; }}, 10);
    AwaitRevival();
    MayDie(false);
    CHECK(Ring() == Colour::White);
    CHECK(!bot->Get<AIComponent>()->GetPlayerSpottedStatus());
    CHECK(!gun.IsWatching());
    CHECK(!IsFiring("Gun"));
    AwaitCheck();
    Wait({"the gun fires again", [&] { return IsFiring("Gun"); }}, 2);
}

TEST_CASE_FIXTURE(BotRoom, "alert bot: a room that goes in the middle of a check leaves nothing") {
    lookout.TurnOff();
    AwaitCheck();
    const Ref<Component> model = bot->m_ModelController;
    const size_t sounds = sound::Player::Current().VoiceCount();
    Destroy(Find("Room"));
    // Long enough for the check to have ended in an alarm, had it gone on without its bot.
    Wait(2);
    CHECK(!bot);
    CHECK(!model);
    CHECK(alarms == 0);
    CHECK(sound::Player::Current().VoiceCount() <= sounds - 2); // its hum and its ticking
}

TEST_CASE_FIXTURE(BotRoom, "alert bot: it watches the nearest of its targets, and nobody below it") {
    const auto byId = FromText<TreeAsset>(
        R"({ "Root": { "type": "AlertCheckByIdAction", "targetId": [1, 921], "checkTime": 5 } })");
    AIComponent& ai = *bot->Get<AIComponent>();
    ai.SetAIState({2, 0}, StateType::Idle, 0, false);
    Wait(0.2f);
    AlertCheckSkill& skill = *bot->GetBelow<AlertCheckSkill>();
    // The skill hangs above the robot's height, first by 0.25 and then by 0.15, and only the
    // second is low enough to find him. The comparison reads as a number: alarms must be 0 after
    // the first round and 1 after the second. No character has to answer to the id 55.
    for (const float above : {0.25f, 0.15f}) {
        skill.GetTransform().SetPosition({2, Place().y + above});
        skill.StartCheck(0.1f, 3, {55, 1}, nullptr);
        Wait(0.3f);
        CHECK(alarms == (above < 0.2f));
    }
    ai.exBehaviors = {*byId};
    ai.SetAiActiveState(true, 0);
    Wait(0.1f);
    // The bot is itself among the targets and stands at 2, right by its skill, so it is nearer
    // than the robot.
    CHECK(skill.FindTarget() == bot);
    ai.Stop();
}

TEST_CASE_FIXTURE(BotRoom, "scan light: it shoots who stays in its cone, unless it is stopped in time") {
    PutRobotAt(-7);
    Wait({"it sees him", [&] { return lookout.DoScan(); }}, 10);
    Wait(0.3f);
    // Counted from the moment it sees him: cover after 0.3 s saves him, after 0.6 s it does not.
    // Switching the light off at 0.3 s does not help either, but a reset at 0.9 s, in the middle
    // of its fire, does.
    bool dies = false;
    SUBCASE("he takes cover") { PutRobotAt(-10); }
    SUBCASE("too late") { Wait(0.3f), PutRobotAt(-10), dies = true; }
    SUBCASE("switched off too late") { lookout.TurnOff(), dies = true; }
    SUBCASE("reset while it fires") { Wait(0.6f), PutRobotAt(0), lookout.ResetState(); }
    MayDie(dies);
    Wait(1.1f);
    CHECK(Robot().IsDie() == dies);
    CHECK(!IsFiring("Lookout"));
}

TEST_CASE_FIXTURE(BotRoom, "scan light: it shoots again who comes back where no checkpoint lists it") {
    // Without the checkpoint nothing resets the light at his revival, so it has to get ready for
    // the second shot by itself.
    LevelManager::Instance().CurrentCheckPoint->RemoveObjectFromManage(lookout.Object());
    MayDie();
    for (int death = 0; death < 2; ++death) {
        PutRobotAt(-7);
        Wait({"it shoots him", [&] { return IsFiring("Lookout"); }}, 12);
        AwaitRevival();
    }
}

TEST_CASE_FIXTURE(BotRoom, "scan light: it sweeps, rests and sweeps back") {
    const Transform& head = *lookout.GetTransform().FindChild("Head");
    // The times below count from the reset, since the light has been sweeping while the room got
    // ready.
    lookout.ResetState();
    // The numbers fit 24 degrees a second between -40 and 40, with a rest of about 1.5 s at the
    // end. From -40 it is at -16 after 1 s and rests at 40 after 4. It sets out again at about
    // 4.85, so at 5.85 it is back at 16, and at 8.85 it rests at -40.
    const std::pair<float, float> kAngles[] = {
        {1, -16}, {3, 40}, {1.85f, 16}, {3, -40}}; // after so many s more
    for (const auto& [seconds, angle] : kAngles) {
        Wait(seconds);
        // The difference is taken around the circle, so an angle given as 344 counts as -16.
        CHECK(std::abs(DeltaAngle(head.EulerAngles().z, angle)) < 2);
    }
}

TEST_CASE_FIXTURE(BotRoom, "scan light: broken, it stays out until a reset") {
    SUBCASE("by its id") { LevelManager::Instance().GetDestructableObj(7)->Destruct(); }
    SUBCASE("by a huge box") { Instantiate(*Resources::Load<Template>("Blueprints/HugeBox"), {-10, 5}, {}); }
    Wait(0.1f);
    // Switching on must not mend a broken light; only the reset does.
    lookout.TurnOn();
    CHECK(!lookout.IsWatching());
    lookout.ResetState();
    CHECK(lookout.IsWatching());
}

TEST_CASE_FIXTURE(BotRoom, "scan light: the mech does not shield its pilot") {
    Instantiate(*Resources::Load<Template>("Character/Vehicles/Mecha_B"), {-2, 0.1f}, {});
    Wait(5);
    BoardMech(*this);
    DriveTo(*this, -6);
    Wait({"it fires", [&] { return IsFiring("Lookout"); }}, 12);
    MayDie();
    Wait({"he is dead", [&] { return Robot().IsDie(); }}, 1);
    AwaitRevival();
    WalkTo(1);
}

TEST_CASE_FIXTURE(BotRoom, "hiding: the boss's bed hides who lay in it at the landing, until it is torn up") {
    // Three landings: the first comes before he is in the bed, the second is undone by the reset,
    // and only the third may hide him.
    Messages::Send("MSG_BOSS_GROUNDING");
    PutRobotAt(-20);
    CHECK(!AIBlackBoard::IsPlayerHidden);
    Messages::Send("MSG_BOSS_GROUNDING");
    Find<HideBossZone>("Bed").ResetState(); // as when he comes back in it
    CHECK(!AIBlackBoard::IsPlayerHidden);
    Messages::Send("MSG_BOSS_GROUNDING");
    Wait(1);
    CHECK(Robot().IsLock(Locked::Skill)); // until his tree gives him back
    Wait(6.2f);
    CHECK(AIBlackBoard::IsPlayerHidden);
    MayDie();
    Messages::Send("MSG_DESTRUCT_FLOWER_BED");
    Wait({"he is dead", [&] { return Robot().IsDie(); }}, 0.2f);
    AwaitRevival();
    CHECK(!AIBlackBoard::IsPlayerHidden);
    CHECK(!Robot().IsLock(Locked::Skill));
    CHECK(!ZephCrawlState::toIdle); // he has only cowered
    WalkTo(2);
}
