/*
 * Drives the engine frame by frame for a test, with the same real time for each frame until
 * SetFrameTime changes it, and ends the run on destruction.
 */
#include "engine/run/TestWorld.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/run/Frame.h"

namespace engine {

std::function<void(const std::string&)> TestWorld::Fail;

TestWorld::TestWorld(std::string_view room) {
    if (!room.empty()) NotBuilt("TestWorld with a room");
}

TestWorld::~TestWorld() { EndRun(); }

void TestWorld::Step(int frames) {
    while (frames-- > 0) Frame::Run(m_FrameTime);
}

int TestWorld::RunUntil(const std::function<bool()>& condition, int maxFrames) {
    // The condition is asked before each frame: one that already holds gives 0, and one that holds
    // after two frames gives 2.
    for (int frame = 0; frame <= maxFrames; ++frame) {
        if (condition()) return frame;
        Step();
    }
    throw Error("it did not come true within " + std::to_string(maxFrames) + " frames");
}

SceneObject& TestWorld::Find(std::string_view name) const {
    const Ref<SceneObject> found = SceneObject::Find(name);
    if (!found) throw Error("there is no object " + std::string(name));
    return *found;
}

void TestWorld::ExpectError(std::string part) { m_Expected.push_back(std::move(part)); }

} // namespace engine
