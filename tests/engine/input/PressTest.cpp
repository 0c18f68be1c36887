#include <doctest/doctest.h>

#include "engine/input/Feed.h"
#include "engine/loop/TestWorld.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

// Writes down what steps and frames see of a button: D went down, H held, U went up, - nothing.
class Watcher : public Component {
    COMPONENT(Watcher, Component)
public:
    std::string m_Steps, m_Frames;

protected:
    void OnStep() override { Look(m_Steps); }
    void OnFrame() override { Look(m_Frames); }

private:
    void Look(std::string& seen) {
        CHECK(Pointer::WentDown(PointerButton::Left) ==
              Pointer::WentDown(PointerButton::Left)); // however often it is asked
        seen += Pointer::WentDown(PointerButton::Left) ? "D"
                : Pointer::WentUp(PointerButton::Left) ? "U"
                : Pointer::Held(PointerButton::Left)   ? "H"
                                                       : "-";
        if (Pointer::WentDown(PointerButton::Left)) CHECK(Pointer::Held(PointerButton::Left));
        if (Pointer::WentUp(PointerButton::Left)) CHECK(!Pointer::Held(PointerButton::Left));
    }
};
COMPONENT_FIELDS(Watcher) {}

} // namespace

TEST_CASE("a press counts in exactly one step and one frame, however many steps a frame has") {
    // Each letter of "frames": steps due in it; "s": time stands still. "p" presses before it, "r" releases.
    struct Case {
        const char *frames, *steps, *seen;
    };
    const Case cases[] = {
        {"1 p1 1 r1 1", "-DHU-", "-DHU-"},
        {"1 pr1 1 1", "-DU-", "-DU-"},        // a tap within a frame is held for one
        {"p0 0 1 1 r1", "DHU", "DHHHU"},      // waits for its step
        {"p0 r0 1 1 1", "DU-", "DU---"},      // released before the step came
        {"p3 3 r3", "DHHHHHU--", "DHU"},      //
        {"pr3 3", "DU----", "DU"},            //
        {"s pr s 1 1", "--", "-DU-"},         // what confirms a menu
        {"s ps 1 1 r1 1", "----", "-DHHU-"},  // the same, held beyond the resume
        {"p0 s 1 r1", "--", "DHHU"},          // it waited when time stopped
        {"p1 s rs 1 1", "DU-", "DHU--"},      // a release is told after the resume
        {"p1 s rs ps 1 r1", "DU-", "DHUDHU"}, // the second press came while time stood still
    };
    for (const Case& c : cases) {
        CAPTURE(std::string(c.frames));
        TestWorld world;
        Watcher& watcher = SceneObject::Create("Watcher").Add<Watcher>();
        for (const char* at = c.frames; *at; ++at) {
            if (*at == 'p' || *at == 'r') input::Feed(PointerButtonInput{PointerButton::Left, *at == 'p'});
            if (*at == 's' || (*at >= '0' && *at <= '3')) {
                Clock::SetTimeScale(*at == 's' ? 0 : 1);
                world.SetFrameTime(*at == 's' ? 0.02 : *at == '0' ? 0.001 : 0.02 * (*at - '0'));
                world.Step();
            }
        }
        CHECK(watcher.m_Steps == c.steps);
        CHECK(watcher.m_Frames == c.seen);
    }
}
