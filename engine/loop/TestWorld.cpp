/*
 * Runs the engine frame by frame for a test and turns errors in the log into failures. The
 * constructor listens to the log before it loads the room; Hear sorts errors into announced and
 * unexpected ones, and the destructor reports the unexpected and the announced that did not come.
 * RunUntil moves time on through Step, which runs whole frames of m_FrameTime.
 */
#include "engine/loop/TestWorld.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/loop/Frame.h"
#include "engine/object/Transform.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"
#include "engine/store/Saves.h"

namespace engine {

std::function<void(const std::string&)> TestWorld::Fail = [](const std::string& text) { throw Error(text); };

TestWorld::TestWorld(std::string_view room) {
    m_Subscription = Log::Subscribe([this](const LogEntry& entry) {
        if (entry.kind == LogKind::Error) Hear(entry.text);
    });
    Random::Seed(1);
    Saves::StayInMemory();
    Resources::SetExactLoads(true);
    if (room.empty()) return;
    SceneLoader::Load(room);
    // Scenes change at the end of a frame, so one frame without time brings the room in.
    Frame::Run(0);
    if (SceneLoader::Loaded().empty()) Fail("the room " + std::string(room) + " was not loaded");
}

TestWorld::~TestWorld() {
    // The run ends while the log is still heard, so errors on the way out count too.
    EndRun();
    Log::Unsubscribe(m_Subscription);
    for (const std::string& error : m_Unexpected) Fail("an error in the log: " + error);
    for (const Expected& expected : m_Expected)
        if (!expected.came) Fail("this error did not come: " + expected.part);
}

void TestWorld::ExpectError(std::string part) { m_Expected.push_back({std::move(part)}); }

void TestWorld::Hear(const std::string& error) {
    std::lock_guard lock(m_Hearing);
    bool isExpected = false;
    // There is no break: one error can fulfil several expectations.
    for (Expected& expected : m_Expected)
        if (error.find(expected.part) != std::string::npos) isExpected = expected.came = true;
    if (!isExpected) m_Unexpected.push_back(error);
}

void TestWorld::Step(int frames) {
    while (frames-- > 0) Frame::Run(m_FrameTime);
}

int TestWorld::RunUntil(const std::function<bool()>& condition, int maxFrames) {
    // With maxFrames 2 the condition is checked up to three times and at most two frames run.
    for (int frame = 0; frame <= maxFrames; ++frame) {
        if (condition()) return frame;
        if (frame < maxFrames) Step();
    }
    throw Error("it did not come true within " + std::to_string(maxFrames) + " frames");
}

SceneObject& TestWorld::Find(std::string_view name) const {
    for (const Ref<Transform>& transform : SceneObject::FindAll<Transform>(true))
        if (transform->Object().Name() == name || transform->Object().Path() == name)
            return transform->Object();
    throw Error("there is no object " + std::string(name));
}

} // namespace engine
