/*
 * Times a world step with 200 components that override OnFrame, then adds 20,000 objects whose
 * component overrides only OnCreated and times the step again. The spinners stay in the world, so
 * the second time includes their work, and the limit of 1.2 leaves a fifth of the first time for
 * all that was added.
 */
#include "bench/Bench.h"
#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

class Spinner : public Component {
    COMPONENT(Spinner, Component)
protected:
    void OnFrame() override { GetTransform().Rotate({0, 0, 1}); }
};
COMPONENT_FIELDS(Spinner) {}

class Still : public Component {
    COMPONENT(Still, Component)
protected:
    void OnCreated() override {}
};
COMPONENT_FIELDS(Still) {}

} // namespace

// Objects without frame hooks cost a frame next to nothing.
BENCHMARK("frame") {
    TestWorld world;
    for (int i = 0; i < 200; ++i) SceneObject::Create("Spinner").Add<Spinner>();
    const double few = bench::Measure("200 components with OnFrame", [&] { world.Step(); });
    for (int i = 0; i < 20000; ++i) SceneObject::Create("Still").Add<Still>();
    const double many = bench::Measure("and 20,000 objects without frame hooks", [&] { world.Step(); });
    bench::Limit("the second as a multiple of the first", many / few, 1.2);
}
