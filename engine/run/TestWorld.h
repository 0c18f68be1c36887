#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/SceneObject.h"

namespace engine {

// The whole engine without window, sound device and disk: a test loads a room, lets time go on and asks
// objects.
//
//     TestWorld world("rooms/plate_and_door");
//     world.RunUntil([&] { return world.Find<Plate>("Plate").IsPressed(); });
//
// An error in the log that the test did not announce fails it.
class TestWorld {
public:
    explicit TestWorld(std::string_view room = {}); // empty world without one
    ~TestWorld();                                   // ends the run
    TestWorld(const TestWorld&) = delete;

    // One frame is one physics step, unless set otherwise.
    void SetFrameTime(double realSeconds) { m_FrameTime = realSeconds; }
    void Step(int frames = 1);
    // Throws when it does not come true within so many frames. Gives the number of frames that it took.
    int RunUntil(const std::function<bool()>& condition, int maxFrames = 1000);

    // By name or path, inactive ones too. They throw when there is none: the test cannot go on.
    SceneObject& Find(std::string_view name) const;
    template <class T>
    T& Find(std::string_view name) const {
        return *Find(name).Get<T>();
    }

    void ExpectError(
        std::string part); // an error whose text holds this is due; it fails the test when none comes

    // How a failure reaches the test's framework; set once, by the test program.
    static std::function<void(const std::string&)> Fail;

private:
    double m_FrameTime = 0.02;
    uint64_t m_LogSubscription = 0;
    std::vector<std::string> m_Expected; // not yet come
    std::vector<std::string> m_Seen;     // announced errors may come more than once
};

} // namespace engine
