/*
 * Runs one room twice with the same recorded keys and compares where every transform ends. A
 * Drifter is moved by a key and by random pushes at random times and scaled by an endless tween,
 * so input, chance and the order of steps must all repeat in each new TestWorld.
 */
#include <doctest/doctest.h>

#include <cstring>

#include "engine/base/Random.h"
#include "engine/input/Feed.h"
#include "engine/input/Keyboard.h"
#include "engine/loop/TestWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Routine.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

// Walks by keys, is pushed about by chance, and blows itself up and down.
class Drifter : public Component {
    COMPONENT(Drifter, Component)
protected:
    void OnStart() override {
        Tween::Scale(GetTransform(), {1.2f, 1.2f, 1}, 0.3f)
            .InStep()
            .Loop(Tween::kEndless, LoopKind::ToAndFro);
        StartRoutine(Drift());
    }
    void OnStep() override {
        if (Keyboard::Held(Key::D)) Get<RigidBody>()->AddForce({20, 0});
    }

private:
    Routine Drift() {
        while (true) {
            co_await Seconds(Random::Float(0.05f, 0.4f));
            Get<RigidBody>()->AddForce({Random::Float(-200, 200), 100});
        }
    }
};
COMPONENT_FIELDS(Drifter) {}

std::vector<Matrix4> Run() {
    TestWorld world("rooms/drifters");
    Recording recording;
    // D changes every 40 frames: down at 0, 80, 160 and so on, up at 40, 120 and so on.
    for (int frame = 0; frame < 500; frame += 40) recording.Add(frame, KeyInput{Key::D, frame % 80 == 0});
    recording.Play();
    world.Step(500);
    std::vector<Matrix4> places;
    for (const Ref<Transform>& transform : SceneObject::FindAll<Transform>())
        places.push_back(transform->LocalToWorld());
    return places;
}

} // namespace

TEST_CASE("the same room with the same input ends the same, to the bit") {
    const std::vector<Matrix4> first = Run(), second = Run();
    REQUIRE(first.size() == second.size());
    // Bytes are compared, so even 0 and -0 would differ. Equal sizes are required first, or memcmp
    // could read past the shorter list.
    CHECK(std::memcmp(first.data(), second.data(), first.size() * sizeof(Matrix4)) == 0);
    CHECK(first[1].Point({}) != Vector3(-3, 1)); // something happened
}
