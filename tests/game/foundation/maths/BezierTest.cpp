/*
 * Checks the cubic curve and the chain of joints that stretches towards a target. The curve is
 * tested with numbers that can be worked out by hand. The chain runs as a component: its setup
 * function fills in joints, limbs and target, and each step of the world then lets it move.
 */
#include "game/foundation/maths/Bezier.h"

#include <doctest/doctest.h>

#include "engine/base/Maths.h"
#include "engine/loop/TestWorld.h"
#include "game/foundation/maths/FabrikIK.h"

using namespace game;
using namespace game::Util;

TEST_CASE("a curve runs from its first point to its last, and its tangent shows the way") {
    const Vector3 a(0, 0), b(0, 2), c(4, 2), d(4, 0);
    // Values outside 0 to 1 are clamped, so -1 gives the first point and 2 below gives the last.
    CHECK(Bezier::GetPoint(a, b, c, d, -1) == a);
    // At one half the weights are 1, 3, 3 and 1 eighths: x = (3·4 + 4) / 8 = 2 and y = (3·2 + 3·2)
    // / 8 = 1.5.
    CHECK(Bezier::GetPoint(a, b, c, d, 0.5f) == Vector3(2, 1.5f));
    CHECK(Bezier::GetPoint(a, b, c, d, 2) == d);
    CHECK(Bezier::GetTangent(a, b, c, d, 0) == Vector3::Up);
    CHECK(Bezier::GetTangent(a, b, c, d, 0.5f) == Vector3::Right);
    // Four equal points have no direction; the result is zero and not a division by zero.
    CHECK(Bezier::GetTangent(a, a, a, a, 0.5f) == Vector3::Zero);

    TestWorld world;
    BezierTransCurve& curve = SceneObject::Create("Curve").Add<BezierTransCurve>();
    // A curve component without any points set still answers, with zero.
    CHECK(curve.GetPoint(0.5f) == Vector3::Zero);
}

TEST_CASE("a chain reaches for its target and keeps its lengths") {
    TestWorld world;
    FabrikIK& chain = SceneObject::Create("Chain").Add<FabrikIK>([](FabrikIK& ik) {
        for (int i = 0; i < 3; ++i) {
            ik.controlPoints.push_back(SceneObject::Create("Joint").GetTransform());
            // The joints stand at heights 0, 1 and 2, so both links have length 1 and the chain
            // reaches 2 at most.
            ik.controlPoints[size_t(i)]->SetPosition({0, float(i)});
        }
        // A limb may be missing; the second one belongs to the link between joints 1 and 2.
        ik.limbs = {nullptr, SceneObject::Create("Limb").GetTransform()};
        ik.ikPos = SceneObject::Create("Target").GetTransform();
        ik.applyIK = true;
    });
    const auto& joints = chain.controlPoints;
    chain.ikPos->SetPosition({0.05f, 2});
    world.Step();
    CHECK(joints[2]->Position() == Vector3(0, 2)); // near enough
    chain.ikPos->SetPosition({9, 0});              // too far away
    // The chain approaches its final pose over many frames, hence the 50 steps and the margin of
    // one per cent below.
    world.Step(50);
    CHECK(joints[0]->Position() == Vector3::Zero);
    CHECK(Distance(joints[0]->Position(), joints[1]->Position()) == doctest::Approx(1));
    CHECK(Distance(joints[1]->Position(), joints[2]->Position()) == doctest::Approx(1));
    CHECK(joints[2]->Position().x == doctest::Approx(2).epsilon(0.01));
    // The limb sits halfway between its joints, at about x = 1 and x = 2.
    CHECK(chain.limbs[1]->Position().x == doctest::Approx(1.5).epsilon(0.01));
}
