/*
 * Checks how bones are turned towards a point and how a sprite mesh follows them. Skeleton hangs a
 * chain of bones under a model and gives a separate point object the solver, which is aimed at the
 * last bone. Tests move the point, let a frame or an explicit call solve, and compare angles or
 * the chain's end.
 */
#include "engine/animation/BoneIk.h"
#include "engine/animation/SpriteMeshInstance.h"
#include "engine/base/Maths.h"
#include "engine/loop/Frame.h"
#include "engine/object/Transform.h"
#include "tests/engine/script/FromText.h"

using namespace engine;

namespace {

// Bones of length 1 along x, each at the end of the one before.
struct Skeleton {
    SceneObject& model = SceneObject::Create("Model");
    std::vector<Ref<Bone>> bones;
    SceneObject& point = SceneObject::Create("Point");
    BoneIk* ik;

    explicit Skeleton(int count) {
        for (int i = 0; i < count; ++i) {
            SceneObject& object = SceneObject::Create("Bone", i ? &bones.back()->Object() : &model);
            object.GetTransform().SetLocalPosition({i ? 1.0f : 0.0f, 0});
            bones.push_back(AddFromText<Bone>(object, R"({ "Name": "b)" + std::to_string(i) + "\" }"));
        }
        // The solver gets the last bone and the length of the chain, so all bones built above take
        // part.
        ik = &point.Add<BoneIk>([&](BoneIk& made) {
            made.SetTarget(bones.back());
            made.SetBones(count);
        });
    }
    ~Skeleton() { EndRun(); }
    Vector2 End() const { return Vector2(bones.back()->GetTransform().ToWorld({1, 0})); }
    // Folds the angle around 0, so that 270 reads as -90.
    float Turn(int bone) const { return DeltaAngle(0, bones[bone]->GetTransform().LocalEulerAngles().z); }
};

} // namespace

TEST_CASE("bones reach their point, also in mirrored and turned models") {
    const struct {
        Vector3 scale, turn;
    } models[] = {
        {{1, 1, 1}, {}}, {{-1, 1, 1}, {0, 0, 30}}, {{1, 1, 1}, {0, 180, 0}}, {{-1.5f, 1.5f, 1}, {}}};
    for (const auto& [scale, turn] : models)
        for (const int count : {2, 4}) {
            CAPTURE(count);
            Skeleton skeleton(count);
            skeleton.model.GetTransform().SetPosition({3, 1});
            skeleton.model.GetTransform().SetLocalScale(scale);
            skeleton.model.GetTransform().SetLocalEulerAngles(turn);
            // The goals lie 1.2 to 1.4 from the root at (3, 1), within reach of even two bones.
            // They share one skeleton, so each is solved from the pose the last one left.
            for (const Vector2 goal : {Vector2(4.2f, 1.5f), Vector2(2, 0.3f), Vector2(3, 2.4f)}) {
                skeleton.point.GetTransform().SetPosition(goal);
                Frame::Run(0.02);
                CHECK(Distance(skeleton.End(), goal) < 0.01f);
            }
            skeleton.point.GetTransform().SetPosition({3, 50}); // out of reach
            Frame::Run(0.02);
            // The chain then points straight up at full length: four bones in the model of height
            // 1.5 end at y = 1 + 6 = 7.
            CHECK(Distance(skeleton.End(), {3, 1 + count * scale.y}) < 0.01f);
        }
}

TEST_CASE("half weight stays half, and switching off gives the pose back") {
    Skeleton skeleton(1);
    skeleton.point.GetTransform().SetPosition({0, 5});
    skeleton.ik->SetWeight(0.5f);
    // A full turn to the point would be 90. Many frames show that each one starts from the pose
    // beneath and not from the last result, which would creep from 45 to 67.5 and on towards 90.
    for (int frame = 0; frame < 100; ++frame) Frame::Run(0.02);
    CHECK(skeleton.Turn(0) == doctest::Approx(45));
    skeleton.bones[0]->GetTransform().SetLocalEulerAngles({0, 0, -30}); // as an animator does
    Frame::Run(0.02);
    // Halfway from the new pose of -30 to 90.
    CHECK(skeleton.Turn(0) == doctest::Approx(30));
    skeleton.ik->SetEnabled(false);
    CHECK(skeleton.Turn(0) == doctest::Approx(-30));
}

TEST_CASE("without Auto, code says when settings count and when bones move") {
    Skeleton skeleton(2);
    skeleton.ik->SetAuto(false);
    skeleton.point.GetTransform().SetPosition({1, 1});
    Frame::Run(0.02);
    skeleton.ik->UpdateIk();
    // UpdateIk takes over the settings but leaves the bones alone; they turn with SolveIk.
    CHECK(skeleton.Turn(1) == 0);
    skeleton.ik->SolveIk();
    // The point is the square root of 2 away, so two bones of length 1 meet at a right angle: the
    // elbow is at (0, 1), and flipped at (1, 0).
    CHECK(skeleton.Turn(0) == doctest::Approx(90)); // the elbow lies left of the way
    CHECK(skeleton.Turn(1) == doctest::Approx(-90));
    skeleton.ik->SetFlip(true);
    skeleton.ik->SolveIk();
    CHECK(skeleton.Turn(0) == doctest::Approx(0).epsilon(0.01));
}

TEST_CASE("a sprite mesh follows its bones by name") {
    Skeleton skeleton(2);
    skeleton.ik->SetEnabled(false);
    Texture texture;
    Sprite sprite(Ref<Texture>(texture), {{0, 0}, {200, 100}}, {0, 0.5f}, 1); // 2 by 1 units
    assets = {{"Leg", sprite}};
    // The middle vertex hangs half on each bone but lies on the joint, so a turn of b1 does not
    // move it. The last one belongs to b1 alone, 1 unit from it, and swings from (2, 0) to (1, 1).
    const auto leg = FromText<SpriteMesh>(R"({ "Sprite": "Leg",
        "Bones": [ { "Name": "b0" }, { "Name": "b1", "Position": [1, 0] } ],
        "Vertices": [[0, 0], [1, 0], [2, 0]], "Triangles": [[0, 1, 2]],
        "Weights": [[[0, 1]], [[0, 0.5], [1, 0.5]], [[1, 1]]] })");
    const auto plain = FromText<SpriteMesh>(R"({ "Sprite": "Leg", "Bones": [ { "Name": "b1" } ] })");
    auto& instance = SceneObject::Create("Leg").Add<SpriteMeshInstance>();
    instance.SetBoneRoot(skeleton.model.GetTransform());
    instance.SetSpriteMesh(*leg);
    skeleton.bones[1]->GetTransform().SetLocalEulerAngles({0, 0, 90});
    // No frame runs in this test: the vertices follow from where the bones are when they are asked
    // for.
    CHECK(instance.Vertices() == std::vector<Vector3>{{0, 0}, {1, 0}, {1, 1}});
    skeleton.model.GetTransform().SetPosition({0, 5});
    CHECK(instance.Vertices().back() == Vector3(1, 6));
    instance.SetSpriteMesh(*plain);
    // Without vertices of its own the mesh is the sprite's rectangle, from (0, -0.5) to (2, 0.5)
    // around its pivot. On b1, now at (1, 5) and turned by 90, the corner (0, -0.5) comes to (1.5,
    // 5), and width and height change places.
    CHECK(instance.Vertices() == std::vector<Vector3>{{1.5f, 5}, {1.5f, 7}, {0.5f, 7}, {0.5f, 5}});
    CHECK(instance.WorldBounds().Size() == Vector3(1, 2));
    assets.clear();
}
