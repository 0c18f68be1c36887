/*
 * Loads a whole room and lets its scripts run for set times, then compares the states and
 * positions they have reached. Run turns seconds into frames, and Place finds an object's
 * transform by its name.
 */
#include <doctest/doctest.h>

#include "engine/loop/Frame.h"
#include "engine/object/Transform.h"
#include "engine/resource/SceneLoader.h"
#include "engine/script/ScriptMachine.h"
#include "engine/script/TreeTask.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

// Moves the character, which stands above the tree's object.
class Step final : public TreeTask {
    TREE_TASK(Step, TreeTask)
public:
    TaskStatus OnTick() override {
        // The way is covered once per tick, whatever the length of the frame.
        Object().Parent()->GetTransform().Translate({m_Way, 0});
        return TaskStatus::Success;
    }

private:
    float m_Way = 0;
};
TREE_TASK_FIELDS(Step) { FIELD(m_Way, "way"); }

// The object must exist, since the result of Find is used unchecked.
Transform& Place(std::string_view name) { return SceneObject::Find(name)->GetTransform(); }

void Run(double seconds) {
    // Rounding keeps the count whole: 0.52 seconds make 26 frames.
    for (int frame = 0; frame < std::lround(seconds * 50); ++frame) Frame::Run(0.02);
}

} // namespace

TEST_CASE("a room's scripts open a door, light its lamp and let a guard walk") {
    SceneLoader::Load("rooms/workshop");
    Run(0.1);
    ScriptMachine& machine = *ScriptMachine::Find(*SceneObject::Find("Switch"), "main");
    CHECK(machine.ActiveState() == "Closed");
    CHECK(Place("Guard").Position().x == 2);
    machine.Send("TriggerActive");
    Run(0.52);
    CHECK(Place("Leaf").Position().y == doctest::Approx(1.5));
    CHECK(!SceneObject::Find("Lamp"));
    Run(1.8);
    CHECK(machine.ActiveState() == "Open");
    CHECK(Place("Leaf").Position().y == doctest::Approx(3));
    CHECK(SceneObject::Find("Lamp"));
    machine.Send("ResetSm");
    // One frame is enough for the leaf to be back at 0.
    Run(0.02);
    CHECK(Place("Leaf").Position().y == 0);
    EndRun();
}
