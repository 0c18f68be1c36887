#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Error.h"
#include "engine/object/SceneObject.h"

namespace engine {

// The whole engine without window, sound device and disk: a test loads a room, lets time go on and asks
// objects. The same test always runs the same way.
//
//     TestWorld world("rooms/plate_and_door");
//     world.RunUntil([&] { return world.Find<Plate>("Plate").IsPressed(); });
//
// An error in the log that the test did not announce fails it.
class TestWorld {
public:
    explicit TestWorld(
        std::string_view room = {}); // rooms of content/ and tests/content/; an empty world without one
    ~TestWorld();                    // ends the run
    TestWorld(const TestWorld&) = delete;

    // One frame is one physics step, unless set otherwise.
    void SetFrameTime(double realSeconds) { m_FrameTime = realSeconds; }
    void Step(int frames = 1);
    // Gives the number of frames that it took; throws when it does not come true within so many.
    int RunUntil(const std::function<bool()>& condition, int maxFrames = 1000);

    // The first of this name or path, inactive ones too. Throws when there is none: the test cannot go on.
    SceneObject& Find(std::string_view name) const;
    template <class T>
    T& Find(std::string_view name) const {
        const Ref<T> found = Find(name).Get<T>();
        if (!found) throw Error(std::string(name) + " has no such component");
        return *found;
    }

    // Errors whose text holds this are due; when none comes, the test fails.
    void ExpectError(std::string part);

    // How a failure reaches the test's framework; the test program sets it.
    static std::function<void(const std::string&)> Fail;

private:
    struct Expected {
        std::string part;
        bool came = false;
    };
    void Hear(const std::string& error);

    double m_FrameTime = 0.02;
    uint64_t m_Subscription = 0;
    std::vector<Expected> m_Expected;
    std::vector<std::string> m_Unexpected;
    std::mutex m_Hearing; // the log speaks on the thread that logs
};

} // namespace engine
