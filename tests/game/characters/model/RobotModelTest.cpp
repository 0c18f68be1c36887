/*
 * Checks what the player sees of the robot: his steps, clips, face, hands, arms and pieces.
 * RobotOnRamp starts a player in a level with a slope and reaches the parts of the model by their
 * path. Tests that pose him call HoldStill first, as his own states would otherwise compete with
 * them for the animation, and then step the world before they look. The last test needs no robot
 * and runs in an empty world.
 */
#include <doctest/doctest.h>

#include <set>

#include "engine/animation/Animator.h"
#include "engine/animation/SpriteMeshInstance.h"
#include "engine/base/Maths.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/resource/Resources.h"
#include "game/characters/model/ArmAppearanceCtr.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/LayerModel.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/Ragdoll.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/GlobalData.h"
#include "tests/journey/Player.h"

using namespace game;
using journey::Player;

namespace {

struct RobotOnRamp : Player {
    explicit RobotOnRamp(int framesPerSecond = 50) : Player("model/ramp", framesPerSecond) {}

    ModelController& Model() const { return *Robot().m_ModelController; }
    Transform& Part(std::string_view path) const { return *Model().GetTransform().FindChild(path); }
    Animator& Clips() const { return *Model().Get<Animator>(); }
    void HoldStill() const { Robot().Lock(Locked::State | Locked::Ability, true); } // the test poses him
};

} // namespace

TEST_CASE("the robot's planted foot stays where it is, at each walking speed") {
    for (const auto& [gravity, injured] :
         {std::pair(0.0f, false), {0.5f, false}, {1.0f, false}, {1.0f, true}}) {
        CAPTURE(gravity);
        CAPTURE(injured);
        // At 144 frames a second the loop below watches exactly one second, after 1.5 seconds to
        // get up to speed.
        RobotOnRamp player(144);
        Util::GlobalData().SetGravityPercent(gravity);
        player.Robot().isInjured = injured;
        player.Steer(journey::kRight);
        player.Wait(1.5f);

        Vector3 last = player.Part("Bones/Feet/FootNear").Position();
        float slid = 0;
        int planted = 0;
        for (int frame = 0; frame < 144; ++frame) {
            player.World().Step();
            const Vector3 toe = player.Part("Bones/Feet/FootNear").Position();
            // The foot counts as planted only if it was down in this frame and in the last, so the
            // frames in which it lands or lifts add nothing to the slide.
            const bool isPlanted = std::max(toe.y, last.y) < 0.0005f + player.Part("Bones").Position().y;
            if (isPlanted) slid += std::abs(toe.x - last.x);
            planted += isPlanted;
            last = toe;
            // The foot is placed apart from the leg, so the end of the shin has to be compared
            // with the ankle to see that the leg reaches it.
            const Vector3 shinEnd = player.Part("Bones/Hip/ThighNear/ShinNear").ToWorld({0.16f, 0});
            CHECK(Distance(shinEnd, player.Part("Bones/Feet/FootNear/Ankle").Position()) < 0.04f);
        }
        // Without this a foot that never came down would pass, having slid by 0.
        CHECK(planted > 15);
        CHECK(slid < 0.03f);
    }
}

TEST_CASE("on a slope both of the robot's soles are on the ground, whichever way he faces") {
    RobotOnRamp player;
    // From 36 to 33 he walks left, so the second round sees him face the other way.
    for (const double x : {36.0, 33.0}) {
        player.WalkTo(x);
        player.Wait(1);
        CHECK(player.Clips().State().name == "Stand");
        for (const char* foot : {"Bones/Feet/FootNear", "Bones/Feet/FootFar"}) {
            const Vector3 toe = player.Part(foot).Position();
            // The slope begins at x = 30 and rises by half: the ground is at 3 under x = 36 and at
            // 1.5 under x = 33.
            CHECK(std::abs(toe.y - (toe.x - 30) / 2) < 0.015f);
        }
    }
}

TEST_CASE("the robot has a clip for all that his states ask for, and each finds its bones") {
    RobotOnRamp player;
    player.HoldStill();
    player.Robot().isActive = false;
    // clang-format off
    const int asked[] = {0, 1, 2, 3, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 28, 32, 33, 34, 35, 36,
        37, 38, 39, 40, 41, 42, 43, 44, 45, 46, 47, 48, 51, 52, 61, 67, 68, 71, 72, 76, 78, 79, 86, 87, 88, 90, 91,
        92, 94, 95, 96, 102, 152, 167, 168, 169, 186, 187, 194, 213, 214, 234, 242, 243};
    // clang-format on
    for (const int id : asked)
        for (const float speed : {0.0f, 3.0f}) {
            CAPTURE(id);
            CAPTURE(speed);
            // Each round starts again from Stand. Otherwise an id without a clip would go
            // unnoticed, because the clip of the round before would still be playing.
            player.Clips().SetInt("StateId", -1);
            player.Clips().Play("Stand");
            player.World().Step();
            player.Clips().SetInt("StateId", id);
            player.Clips().SetFloat("GroundSpeed", speed);
            player.World().Step(2);
            // Only these four ids may show Stand, and only at speed 0. The comparison works both
            // ways, so at speed 3 they must leave it too.
            const bool stands = speed == 0 && std::set{0, 1, 51, 152}.contains(id);
            CHECK((player.Clips().State().name == "Stand") == stands);
        }
    for (const ExpressionId id : AllOf<ExpressionId>()) {
        player.Model().expressionCtr->SetExpression(id);
        player.World().Step();
    }
}

TEST_CASE("the robot's clips send the events that his states listen for") {
    RobotOnRamp player;
    player.Robot().isActive = false;
    using enum AnimaStateId;
    for (const auto& [id, event] : {std::pair(RunFast, "armUp"),
                                    {RopeUp, "climb"},
                                    {CrawlMove, "crawlMove"},
                                    {ParalysisCreep, "crawlMoveSlow"}}) {
        // The callback stays registered after this round, so it shares the count instead of
        // pointing to a local.
        const auto heard = std::make_shared<int>();
        player.Model().Get<AnimationTransferEvents>()->AddMonitorEvent(event, [heard] { ++*heard; });
        player.Model().m_Animats->SetAnimatorState(id);
        player.Clips().SetFloat("GroundSpeed", 3);
        player.Wait(1.5f);
        // Two events in 1.5 seconds show that the clip repeats and goes on sending them.
        CHECK_MESSAGE(*heard >= 2, NameOf(id));
    }
}

TEST_CASE("an animation chooses the skin, and only a coerced one passes the lock") {
    RobotOnRamp player;
    player.HoldStill();
    SpriteAnimators& animators = *player.Model().m_Animats;
    const Transform& eyes = player.Part("Bones/Hip/Neck/Head/Shell/Visor/Lit");
    const auto sideFace = eyes.FindChild("Side/Face")->Get<Animator>();

    animators.SetAnimatorState(AnimaStateId::Push);
    player.Model().expressionCtr->SetExpression(ExpressionId::Hard);
    player.Wait(0.1f);
    CHECK(sideFace->State().name == "Hard");
    // Pushing shows him from the side, so the front face is switched off.
    CHECK(!eyes.FindChild("Front")->IsActive());

    player.Robot().Lock(Locked::Animat, true);
    animators.SetAnimatorState(AnimaStateId::Walk);
    // The lock drops the request altogether: the state is still Push, and the side face stays.
    CHECK(animators.CurStateId() == AnimaStateId::Push);
    CHECK(sideFace->IsActive());
    // The second argument forces the change through the lock, and the skin follows along with the
    // clip.
    animators.SetAnimatorState(AnimaStateId::Die, true);
    CHECK(player.Clips().GetInt("StateId") == 28);
    CHECK(!sideFace->IsActive());
}

TEST_CASE("a face that a zone gave the robot relaxes, also when the zone is gone") {
    RobotOnRamp player;
    player.HoldStill();
    const auto face = player.Part("Bones/Hip/Neck/Head/Shell/Visor/Lit/Side/Face").Get<Animator>();
    player.Robot().m_Motor2D->Teleport({-5, 0});
    player.Wait(0.5f);
    CHECK(face->GetInt("ExpressionId") == int(ExpressionId::Hard));
    // He is still inside when the zone goes, so he never walks out of it, and the face has to
    // relax without that.
    Destroy(player.Find("Joy"));
    player.Wait(0.7f);
    CHECK(face->GetInt("ExpressionId") == 0);
}

TEST_CASE("the robot's hand goes to a point and back, and his head looks only ahead") {
    RobotOnRamp player;
    player.HoldStill();
    player.Robot().m_Motor2D->LookToTheLeft();
    player.Wait(0.3f);
    IKManager& ik = *player.Model().m_ikMgr;
    const Vector3 feet = player.Place(), handle = feet + Vector3(-0.3f, 0.7f);

    ik.SetIkAct(IKType::Left, true); // facing left, that is the far hand
    ik.SetIkPos(IKType::Left, handle, 1);
    player.World().Step(2);
    // The weight grows by 0.2 a step: 0.4 after two, and full after five. The four steps that
    // follow are therefore enough for the palm to reach the handle.
    CHECK(ik.GetIk(IKType::Left)->Weight() == doctest::Approx(0.4));
    player.World().Step(4);
    CHECK(Distance(ik.RightPalm->Position(), handle) < 0.001f);

    // Measures how far the head leans from upright, which is 0 degrees.
    const auto tilt = [&] {
        return SignedAngle(Vector2::Up, Vector2(player.Model().head()->LocalToWorld().Direction({1, 0})));
    };
    // He faces left and this point is to his right, so the head must stay upright. The next one is
    // as high but ahead of him.
    ik.HeadSee(feet + Vector3(3, 3), true, 1);
    player.World().Step();
    CHECK(std::abs(tilt()) < 5);
    ik.HeadSee(feet + Vector3(-3, 3), true, 1);
    player.World().Step();
    CHECK(tilt() < -15); // back, to look up

    ik.ResetAllIks();
    player.World().Step();
    // One step is enough, so the reset does not fade out as the reach faded in. The palm is back
    // below the handle's height of 0.7.
    CHECK(std::abs(tilt()) < 5);
    CHECK(ik.RightPalm->Position().y - feet.y < 0.4f);
}

TEST_CASE("a skill's arm changes sides when the robot turns, and glows while it works") {
    RobotOnRamp player;
    // Names the near arm first and then the far one. It compares mesh addresses, which works
    // because loading the same path again gives the same mesh.
    const auto arms = [&] {
        std::string names;
        for (const char* side : {"Meshes/Near", "Meshes/Far"})
            for (const std::string name : {"Plain", "Magnet", "Exchange"})
                if (player.Part(side).Get<SpriteMeshInstance>()->GetSpriteMesh() ==
                    Resources::Load<SpriteMesh>("Character/Zephrin/Arms/" + name))
                    names += name;
        return names;
    };
    ArmAppearanceCtr& looks = *player.Model().appearanceCtr;
    player.Robot().SetZephCom(SkillType::Magnetic, true);
    CHECK(arms() == "MagnetPlain");
    CHECK(looks.magico->IsActive());

    player.Robot().m_Motor2D->LookToTheLeft();
    looks.SetMagActive(true);
    player.World().Step();
    // The magnet keeps to its own side of the body, so after the turn it is on the far arm.
    CHECK(arms() == "PlainMagnet");
    CHECK(!looks.magico->IsActive());
    CHECK(player.Part("Bones/Hip/ArmFar/ForearmFar/Palm/Magnet").IsActive());

    player.Robot().SetZephCom(SkillType::Exchange, true);
    player.Robot().SetZephCom(SkillType::Magnetic, false);
    // He still faces left, and this arm is the near one, so it sits opposite the magnet's. Taking
    // the magnet away afterwards must leave it alone.
    CHECK(arms() == "ExchangePlain");
}

TEST_CASE("the robot's own box does not throw his pieces about") {
    RobotOnRamp player;
    const Ref<Ragdoll> ragdoll = Ragdoll::ZephCreate();
    const Vector3 head = ragdoll->head->Position();
    // The explosion has no power of its own, so if the head moves within three steps, something
    // else has pushed it. The pieces start out inside the robot's box.
    ragdoll->Explode(Ragdoll::ExplodeType::Fixation, {});
    player.World().Step(3);
    CHECK(Distance(ragdoll->head->Position(), head) < 0.05f);
    player.Wait(1);
    for (const Ref<RigidBody>& piece : ragdoll->AllRig) CHECK(piece->GetTransform().Position().y > -0.05f);
}

TEST_CASE("a layer model moves all pictures in the drawing order, and back") {
    TestWorld world;
    SceneObject& root = SceneObject::Create("Thing");
    auto& picture = SceneObject::Create("Picture", &root).Add<SpriteRenderer>();
    picture.SetSortingOrder(7);
    auto& layers = root.Add<LayerModel>();
    layers.extentLayer = *ValueOf<LayerModel::ExtentLayer>("UL2");
    layers.UpdataLayer();
    // A second call must not add the shift again: 7 + 400 gives 407, not 807.
    layers.UpdataLayer();
    CHECK(picture.SortingOrder() == 407);
    layers.UpdataBaseLayer();
    CHECK(picture.SortingOrder() == 7);
}
