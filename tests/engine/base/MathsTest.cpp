/*
 * Pins down the arithmetic that the engine's movement, rotation, projection, curve, bounds and
 * random functions share. Most tests feed tables or short sequences of values to one group of
 * functions and compare the results with numbers that can be worked out by hand. Comparisons allow
 * for single precision, through Approx or Near, except where a result has to be exact, such as a
 * goal that is reached.
 */
#include <doctest/doctest.h>

#include "engine/base/Curve.h"
#include "engine/base/Maths.h"
#include "engine/base/Matrix4.h"
#include "engine/base/Random.h"
#include "engine/base/Rect.h"

using namespace engine;
using doctest::Approx;

// Equal as far as single precision goes; == on vectors is stricter than that for large ones.
static bool Near(Vector3 a, Vector3 b) { return Distance(a, b) < 1e-4f; }

TEST_CASE("vectors are equal below a distance of 0.00001, and lengths up to that have no direction") {
    CHECK(Vector2(1, 2) == Vector2(1.000009f, 2));
    CHECK(Vector2(1, 2) != Vector2(1.000011f, 2));
    CHECK(Vector3(0, 0, 0.9e-5f) == Vector3::Zero);
    CHECK(Vector3(0, 0, 1e-5f).Normalised().z == 0);
    // The limit itself still counts as no length; a little above it the vector gets its full
    // direction of length 1.
    CHECK(Vector3(0, 0, 1.1e-5f).Normalised().z == 1);
    CHECK(Vector2(Vector3(1, 2, 3)) == Vector2(1, 2));
}

TEST_CASE("numbers move, repeat and interpolate as agreed") {
    // Results that are vectors are turned into their distance from the expected place, so they fit
    // the table with 0 as the expected number. An empty range gives 0 in InverseLerp(2, 2, 3)
    // instead of a division by zero. Angles take the short way: from 350 to 10 is +20, so a
    // quarter of it is 355.
    struct Case {
        float result, expected;
    } const cases[] = {
        {Lerp(2, 4, 0.5f), 3},
        {Lerp(2, 4, 7.0f), 4},
        {Lerp(2, 4, -1.0f), 2},
        {LerpUnclamped(2, 4, 2.0f), 6},
        {InverseLerp(2, 4, 3), 0.5f},
        {InverseLerp(2, 2, 3), 0},
        {Repeat(-1, 360), 359},
        {Repeat(720, 360), 0},
        {PingPong(3, 2), 1},
        {PingPong(-0.5f, 2), 0.5f},
        {DeltaAngle(350, 10), 20},
        {DeltaAngle(10, 350), -20},
        {LerpAngle(350, 10, 0.25f), 355},
        {MoveTowards(1, 2, 0.25f), 1.25f},
        {MoveTowards(1, 2, 5), 2},
        {MoveTowards(2, 1, 0.25f), 1.75f},
        {MoveTowardsAngle(350, 10, 5), 355},
        {MoveTowardsAngle(350, 10, 30), 10},
        {Angle(Vector2::Right, Vector2::Up), 90},
        {Angle(Vector2::Right, Vector2::Down), 90},
        {Angle(Vector2::Right, Vector2::Zero), 0},
        {SignedAngle(Vector2::Right, Vector2::Up), 90},
        {SignedAngle(Vector2::Right, Vector2::Down), -90},
        {SignedAngle(Vector2::Right, Vector2::Left), 180},
        {SignedAngle(Vector3::Right, Vector3::Up, Vector3::Forward), 90},
        {SignedAngle(Vector3::Right, Vector3::Up, Vector3::Back), -90},
        {Distance(MoveTowards(Vector2(0, 0), Vector2(3, 4), 2.5f), Vector2(1.5f, 2)), 0},
        {Distance(MoveTowards(Vector2(0, 0), Vector2(3, 4), 6), Vector2(3, 4)), 0},
        {Distance(Rotate(Vector2(2, 0), 90), Vector2(0, 2)), 0},
    };
    for (const Case& c : cases) {
        // The index of the row, which doctest prints when a check fails.
        CAPTURE(&c - cases);
        CHECK(c.result == Approx(c.expected));
    }
}

TEST_CASE("damped movement arrives without passing its goal, and no time changes nothing") {
    float velocity = 3;
    // With a time step of 0 both the value and the velocity must come back as they were; a
    // velocity worked out as way / time would divide by zero.
    CHECK(SmoothDamp(1, 5, velocity, 0.3f, 100, 0) == 1);
    CHECK(velocity == 3);
    float value = 0, last = 0;
    velocity = 0;
    // last takes the value after each pass, so the first check compares neighbouring frames: the
    // value may not fall back, nor go beyond 10.
    for (int i = 0; i < 200; ++i, last = value) {
        value = SmoothDamp(value, 10, velocity, 0.3f, 100, 0.02f);
        CHECK(value >= last);
        CHECK(value <= 10);
    }
    CHECK(value == Approx(10));
    Vector2 speed;
    // The goal is 50 away, but a top speed of 5 allows at most 5 * 0.02 = 0.1 in this step.
    CHECK(SmoothDamp(Vector2(0, 0), Vector2(30, 40), speed, 1, 5, 0.02f).Length() < 5 * 0.02f);
}

TEST_CASE("Euler angles turn about z, then x, then y, and read back as 0 to 360") {
    const Quaternion turned = Quaternion::Euler(90, 90, 90);
    // Right turns to up about z, to forward about x and back to right about y. Another order of
    // the three turns would lead elsewhere.
    CHECK(Near(turned * Vector3::Right, Vector3::Right));
    CHECK(Near(turned * Vector3::Up, Vector3::Forward));
    CHECK(Near(turned * Vector3::Forward, Vector3::Down));
    struct Case {
        // With x at 90 or 270, y and z turn about the same line and cannot be told apart. The rows
        // for it expect the whole turn in y and 0 in z.
        Vector3 set, read;
    } const cases[] = {
        {{0, 180, 30}, {0, 180, 30}}, // a sprite that looks the other way keeps its z
        {{0, 0, -30}, {0, 0, 330}},   {{0, 0, 390}, {0, 0, 30}},    {{-20, 40, 250}, {340, 40, 250}},
        {{90, 40, 0}, {90, 40, 0}},   {{-90, 40, 0}, {270, 40, 0}}, {{0, 0, 180}, {0, 0, 180}},
        {{0, 180, 0}, {0, 180, 0}},
    };
    for (const Case& c : cases) {
        CAPTURE(&c - cases);
        const Vector3 read = Quaternion::Euler(c.set).EulerAngles();
        CHECK(read.x == Approx(c.read.x).epsilon(0.001));
        CHECK(read.y == Approx(c.read.y).epsilon(0.001));
        CHECK(read.z == Approx(c.read.z).epsilon(0.001));
    }
}

TEST_CASE("rotations lead one direction into another") {
    // The list holds exact opposites, a near opposite of right and lengths other than 1, where a
    // turn built from the cross product alone becomes inexact or has no axis.
    const Vector3 directions[] = {Vector3::Right,   Vector3::Left, Vector3::Up,
                                  Vector3::Forward, Vector3::Back, {3, 4, 0},
                                  {-1, 0.0005f, 0}, {1, 1, 1},     {-0.2f, -3, 0.1f}};
    for (const Vector3& from : directions)
        for (const Vector3& to : directions) {
            CAPTURE(&from - directions);
            CAPTURE(&to - directions);
            const Quaternion turn = Quaternion::FromTo(from, to);
            CHECK(Near(turn * from.Normalised(), to.Normalised()));
            // Between two directions in the picture plane the turn must be about z. Opposites
            // could also be joined by a turn about an axis in the plane, but that would flip a
            // sprite to its back.
            if (from.z == 0 && to.z == 0) CHECK(Near(turn * Vector3::Forward, Vector3::Forward));
        }
    for (const Vector3 forward : directions) {
        const Quaternion look = Quaternion::LookRotation(forward);
        CHECK(Near(look * Vector3::Forward, forward.Normalised()));
        // Leaves out the direction straight up, for which no side is upright.
        if (forward.y < forward.Length())
            CHECK(std::abs((look * Vector3::Right).y) < 1e-5f); // stands upright
    }
    const Quaternion quarter = Quaternion::Euler(0, 0, 90);
    CHECK(Near(Slerp({}, quarter, 1 / 3.0f).EulerAngles(), {0, 0, 30}));
    CHECK(Near(SlerpUnclamped({}, quarter, 2).EulerAngles(), {0, 0, 180}));
    CHECK(Near(Lerp({}, quarter, 0.5f).EulerAngles(), {0, 0, 45}));
    CHECK(Near(RotateTowards({}, quarter, 30).EulerAngles(), {0, 0, 30}));
    // The goal is 90 degrees away, less than the 100 allowed, so the result is the goal itself and
    // not a turn beyond it.
    CHECK(RotateTowards({}, quarter, 100) == quarter);
    CHECK(Near((quarter * Quaternion::Euler(0, 0, 30)).EulerAngles(), {0, 0, 120}));
}

TEST_CASE("matrices place, undo and project") {
    const Matrix4 place = Matrix4::Trs({10, 20, 3}, Quaternion::Euler(0, 0, 90), {2, 3, 1});
    // Scale comes first, then rotation, then the move: (1, 1, 1) becomes (2, 3, 1), then (-3, 2,
    // 1), then (7, 22, 4). A direction leaves out the move.
    CHECK(Near(place.Point({1, 1, 1}), {7, 22, 4}));
    CHECK(Near(place.Direction({1, 0, 0}), {0, 2, 0}));
    CHECK(Near(place.Inverse().Point({7, 22, 4}), {1, 1, 1}));
    CHECK(Near((place * place.Inverse()).Point({5, 6, 7}), {5, 6, 7}));
    // Half the height is 5 and the width is twice the height, so x = 10 and y = -5 lie on the
    // edges. Depth 1 becomes -1.
    CHECK(Near(Matrix4::Orthographic(5, 2, 1, 11).Point({10, -5, 1}), {1, -1, -1}));
    // At 90 degrees half the height equals the depth, and half the width is twice that. So (2, 1)
    // at depth 1 and (-22, 11) at depth 11 are both corners.
    const Matrix4 view = Matrix4::Perspective(90, 2, 1, 11);
    CHECK(Near(view.Point({2, 1, 1}), {1, 1, -1}));
    CHECK(Near(view.Point({-22, 11, 11}), {-1, 1, 1}));
}

TEST_CASE("curves and gradients keep their end values outside") {
    // The keys are given out of order on purpose of the check and still work by time. At 1.5 a
    // quarter of the way has passed: 3 * 0.0625 - 2 * 0.015625 = 0.15625, times 8, plus 2, is
    // 3.25.
    const Curve curve({{3, 10}, {1, 2}}); // slopes 0
    struct Case {
        float time, value;
    } const cases[] = {{0, 2}, {1, 2}, {1.5f, 3.25f}, {2, 6}, {3, 10}, {9, 10}};
    for (const Case& c : cases) CHECK(curve.At(c.time) == Approx(c.value));
    CHECK(curve.EndTime() == 3);
    const Curve plateau({{0.15f, 1}, {0.85f, 1}});
    for (int i = 0; i <= 100; ++i) CHECK(plateau.At(float(i) / 100) == 1);
    CHECK(Curve().At(1) == 0);
    CHECK(Curve().EndTime() == 0);
    CHECK(Curve::Line(0, 1, 2, 5).At(0.5f) == Approx(2));
    CHECK(Curve({{0, 0, 0, 2}, {1, 0}}).At(0.5f) == Approx(0.25f)); // leaves upwards

    const Gradient gradient({{1, Colour::Black}, {3, Colour::White}});
    CHECK(gradient.At(0) == Colour::Black);
    CHECK(gradient.At(1.5f) == Colour{0.25f, 0.25f, 0.25f, 1});
    CHECK(gradient.At(4) == Colour::White);
    // 0.5 * 255 = 127.5 rounds up to 128, and parts outside 0 to 1 are clamped.
    CHECK(Colour32(Colour{0.5f, 2, -1, 1}) == Colour32(128, 255, 0));
}

TEST_CASE("bounds grow around what they include") {
    // The second vector is half the size, so this box reaches from -1 to 1.
    Bounds bounds{{0, 0, 0}, {1, 1, 1}};
    bounds.Include({3, 0, 0});
    CHECK(bounds.Min() == Vector3(-1, -1, -1));
    CHECK(bounds.Max() == Vector3(3, 1, 1));
    CHECK(bounds.Contains({2.5f, 1, 0}));
    CHECK(!bounds.Contains({2.5f, 1.1f, 0}));
    CHECK(bounds.ClosestPoint({5, 0, -4}) == Vector3(3, 0, -1));
    // This box begins at x = 3, just where the other ends: touching counts as overlapping.
    CHECK(bounds.Overlaps({{4, 0, 0}, {1, 1, 1}}));
    CHECK(!bounds.Overlaps({{4.1f, 0, 0}, {1, 1, 1}}));
}

TEST_CASE("random numbers repeat with their seed and stay in their range") {
    Random::Seed(7);
    // Values in braces are worked out from left to right, so the array keeps the order of the
    // draws.
    const int first[] = {Random::Int(0, 1000), Random::Int(0, 1000), Random::Int(0, 1000)};
    Random::Seed(7);
    for (const int number : first) CHECK(Random::Int(0, 1000) == number);
    int counts[5] = {};
    for (int i = 0; i < 5000; ++i) {
        ++counts[Random::Int(-2, 3) + 2]; // -2 to 2
        const float f = Random::Float(0.7f, 1.3f);
        CHECK((f >= 0.7f && f <= 1.3f));
    }
    // About 1000 draws fall on each of the five numbers. The seed above fixes the sequence, so
    // this check cannot fail by chance.
    for (const int count : counts) CHECK(count > 800);
    CHECK(Random::Int(4, 4) == 4);
    CHECK(Random::Float(2, 2) == 2);
}
