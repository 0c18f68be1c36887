// Every blueprint in which something can be reset takes part by being there.
// BLUEPRINTS="Blueprints/Door Blueprints/Relay" in the environment tries only those.

#include <doctest/doctest.h>
#include <fmt/format.h>

#include <cstring>
#include <filesystem>
#include <set>

#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/resource/ObjectReader.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/TweenCount.h"
#include "engine/sound/Player.h"
#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/time/Timer.h"
#include "game/mechanisms/derricks/Derrick.h"
#include "tests/journey/PlayerAtConsoles.h"

using namespace game;

namespace reset_tests {

constexpr float kSettleTime = 4;    // s
constexpr float kStepUpTime = 0.2f; // s in which the tweens are the robot's own
constexpr float kClearance = 0.7f;  // from the floor to the middle of a body
constexpr Vector3 kPlace{6, 0.05f}, kHome{0, 0.05f};

// A use that means nothing to a blueprint does no harm.
struct Use {
    const char* name;
    float from; // where the robot begins, from the blueprint's place
    std::vector<Key> keys;
    float seconds; // at most: it ends sooner in the first tween, which may be short
};
const Use kUses[] = {
    {"switched on", -6, {}, 0.3f},
    {"walked into", -1.5f, {Key::D}, 0.7f},
    {"just taken hold of", -0.45f, {journey::kUseKey}, 0.4f},
    {"steered up", -0.45f, {journey::kUseKey, journey::kUpKey}, 1},
    {"steered down", -0.45f, {journey::kUseKey, journey::kDownKey}, 1},
    {"strained at", 0.45f, {journey::kUseKey, journey::kUpKey}, 3},
    {"jumped at", 0, {Key::Space}, 0.4f},
};

// They open a window or bring a vehicle, which is meant to outlast them.
const std::set<std::string> kOutlasted = {"Blueprints/Machines/MechArm", "Blueprints/Arms/ExchangeDevice",
                                          "Blueprints/Arms/MagneticDevice", "Blueprints/EndOfJourney",
                                          "Blueprints/Flashback"};
// They would kill the robot who tries them, and have tests of their own.
const std::set<std::string> kDeadly = {"Blueprints/Hazards/PulsingGround"};
// A reset is meant to leave these as they are. They must still come to rest.
const std::set<std::string> kKeepTheirState = {"Blueprints/Car/Barricade",
                                               "Blueprints/Car/Crane",
                                               "Blueprints/Transport/Portal",
                                               "Blueprints/Car/Grapnel",
                                               "Blueprints/Car/Lift",
                                               "Blueprints/Base/RepairRoom",
                                               "Blueprints/Platforms/Floating",
                                               "Blueprints/Platforms/Seesaw",
                                               "Blueprints/Consoles/Power",
                                               "Blueprints/Cranes/PowerCable",
                                               "Blueprints/Cranes/SaggingDeck",
                                               "Blueprints/EnergyCube",
                                               "Blueprints/Machines/InhibitionMachine",
                                               "Blueprints/Weight",
                                               "Blueprints/Works/BarBridge",
                                               "Blueprints/Works/Hammers",
                                               "Blueprints/Works/PodRide"};
const std::set<std::string> kKeepTheirBoard = {"Blueprints/Puzzles/RotatingCubes", "Blueprints/Puzzles/Gears",
                                               "Blueprints/Puzzles/Trigram", "Blueprints/Puzzles/PushedTubes",
                                               "Blueprints/Puzzles/EnergyTubes"}; // the tubes' lamps come on

// By themselves senders show nothing. Those of tests/content/Wired/ have targets, and like these blueprints
// they must be changed by some use, or their reset would prove nothing.
const std::set<std::string> kMustChange = {"Blueprints/Consoles/Crank",
                                           "Blueprints/Consoles/CrossStick",
                                           "Blueprints/Consoles/Hatch",
                                           "Wired/Toggle",
                                           "Wired/Tripwire",
                                           "Wired/Sensor",
                                           "Wired/CallButton",
                                           "Wired/Button",
                                           "Wired/HoistCall"};

// Stands above every blueprint, so that cranks and sticks have something to drive.
class WillingMachine final : public Derrick {
    COMPONENT(WillingMachine, Derrick)
public:
    bool IsRotate() override { return true; }
};
COMPONENT_FIELDS(WillingMachine) {}

struct Pose {
    Ref<SceneObject> object;
    bool isActive;
    Vector3 place;
    Quaternion rotation;
};

std::vector<std::string> ResetableBlueprints() {
    TestWorld world;
    std::set<std::string> found = kMustChange;
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/Blueprints")) {
        if (file.path().extension() != ".json") continue;
        const std::string path = file.path().lexically_relative("content").replace_extension().string();
        if (path.ends_with("/Stage")) continue;      // a whole room
        if (path.ends_with("/CheckPoint")) continue; // its music is meant to outlast it
        if (kOutlasted.contains(path) || kDeadly.contains(path)) continue;
        if (Resources::Load<Template>(path)->Make().Holder().GetBelow<IResetable>(true)) found.insert(path);
    }
    REQUIRE(found.size() > kMustChange.size());
    if (const char* only = std::getenv("BLUEPRINTS"))
        std::erase_if(found, [&](const std::string& path) { return !std::strstr(only, path.c_str()); });
    return {found.begin(), found.end()};
}

// One blueprint in a room of its own, on an empty stage.
struct Bench : journey::Player {
    explicit Bench(std::string path) : Player("empty_stage", 50), blueprint(std::move(path)) { FindHeight(); }

    void Load() {
        room = SceneObject::Create("Room");
        room->Add<WillingMachine>();
        thing = Instantiate(*Resources::Load<Template>(blueprint), kPlace + Vector3(0, lift), {}, room.Get());
    }

    // Boxes and what hangs must not begin in the floor.
    void FindHeight() {
        Load();
        Wait(0.02f);
        for (const Ref<RigidBody>& body : room->GetAllBelow<RigidBody>())
            if (body->Type() == BodyType::Dynamic)
                lift = std::max(lift,
                                kClearance - body->GetTransform().ToWorld(Vector3(body->CentreOfMass())).y);
        for (const Ref<Collider>& shape : room->GetAllBelow<Collider>())
            if (!shape->Trigger() && shape->Body() && shape->Body()->Type() == BodyType::Dynamic)
                lift = std::max(lift, -shape->Bounds().min.y);
        Destroy(*room);
        Wait(0.02f);
    }

    void Begin(const Use& use) {
        for (const Ref<Transform>& part : room->GetAllBelow<Transform>())
            if (part->Get<IResetable>()) Messages::SendTo(part->Object(), "MSG_ACTIVATE", true);
        Robot().m_Motor2D->Teleport(kPlace + Vector3(use.from, 0));
        Robot().m_Motor2D->Look(use.from <= 0);
        Wait(0.1f);
        for (const Key key : use.keys) Hold(key);
        const int tweens = PlayingTweenCount();
        for (float time = 0; time < use.seconds; time += 0.02f) {
            const bool isMoving = time > kStepUpTime && PlayingTweenCount() > tweens;
            Wait(0.02f);
            if (isMoving) return;
        }
    }

    // As a death does, but without the time that it takes.
    void TakeRobotAway(const Use& use) {
        for (const Key key : use.keys) Release(key);
        Robot().m_StateManager->SwitchState(StateType::Idle);
        Robot().m_Motor2D->Teleport(kHome);
        Wait(0.04f);
    }

    // A checkpoint lists the root, or else the parts that can be reset.
    void Reset() {
        const bool isWhole = bool(thing->Get<IResetable>());
        for (const auto& part : isWhole ? thing->GetAll<IResetable>() : thing->GetAllBelow<IResetable>(true))
            part->ResetState();
        Wait(kSettleTime);
    }

    std::vector<Pose> Poses() const {
        std::vector<Pose> poses;
        for (const Ref<Transform>& part : room->GetAllBelow<Transform>(true))
            if (!part->Get<ParticleSystem>()) // dust stays where it was last needed
                poses.push_back(
                    {part->Object(), part->Object().IsActive(), part->Position(), part->Rotation()});
        return poses;
    }

    bool IsFree() const { return IsIn(StateType::Idle) && Robot().Locks() == Locked::Null; }

    static std::string Running() {
        return fmt::format("{} sounds, {} tweens, {} timers", sound::Player::Current().VoiceCount(),
                           PlayingTweenCount(), Timer::Instance().Count());
    }

    // Gives what is short, as the robot's own sounds are, the time to end.
    void CheckRunning(const std::string& before) {
        for (int step = 0; step < 100 && Running() != before; ++step) Wait(0.02f);
        CHECK(Running() == before);
    }

    std::string blueprint;
    float lift = 0;
    Ref<SceneObject> room, thing;
};

// The paths of all that is no longer as it was.
std::string Changed(const std::vector<Pose>& poses) {
    std::string paths;
    for (const auto& [object, wasActive, place, rotation] : poses) {
        if (!object) {
            paths += "(gone) ";
            continue;
        }
        const Transform& now = object->GetTransform();
        const bool hasMoved = Distance(now.Position(), place) > 0.05f || Angle(now.Rotation(), rotation) > 1;
        if (object->IsActive() != wasActive || (wasActive && hasMoved)) paths += object->Path() + " ";
    }
    return paths;
}

TEST_CASE("resets: whatever is reset in mid-motion is as at the start, and leaves nothing running") {
    const std::vector<std::string> blueprints = ResetableBlueprints();
    for (const std::string& blueprint : blueprints) {
        CAPTURE(blueprint);
        Bench bench(blueprint);
        bench.Load();
        bench.Wait(kSettleTime);
        std::vector<Pose> start = bench.Poses();
        bench.Wait(2);
        if (!Changed(start)
                 .empty()) { // it moves by itself: the same time after a reset it is at the same place
            bench.Reset();
            start = bench.Poses();
        }
        const std::string running = Bench::Running();
        bool wasChanged = false;
        for (const Use& use : kUses) {
            INFO(std::string(use.name));
            bench.Begin(use);
            wasChanged |= !Changed(start).empty();
            bench.TakeRobotAway(use);
            bench.Reset();
            const bool keepsState =
                kKeepTheirState.contains(blueprint) || kKeepTheirBoard.contains(blueprint);
            if (!keepsState) CHECK(Changed(start) == "");
            bench.CheckRunning(running);
        }
        if (kMustChange.contains(blueprint)) CHECK(wasChanged);
    }
}

TEST_CASE("resets: a room can go in mid-motion, and leaves the robot free and nothing running") {
    for (const std::string& blueprint : ResetableBlueprints()) {
        CAPTURE(blueprint);
        Bench bench(blueprint);
        bench.Wait(2);
        const std::string running = Bench::Running();
        for (const Use& use : kUses) {
            INFO(std::string(use.name));
            bench.Load();
            bench.Wait(0.4f);
            bench.Begin(use);
            Destroy(*bench.room);
            bench.Wait(0.1f);
            for (const Key key : use.keys) bench.Release(key);
            bench.Wait({"he is free", [&] { return bench.IsFree(); }}, kSettleTime);
            bench.CheckRunning(running);
            bench.Robot().m_Motor2D->Teleport(kHome);
        }
    }
}

} // namespace reset_tests
