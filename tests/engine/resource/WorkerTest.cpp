/*
 * Queues a hundred 20 ms jobs and ends the world once one has begun, to check that begun jobs
 * finish and waiting ones are discarded.
 */
#include "engine/resource/Worker.h"

#include <doctest/doctest.h>

#include <atomic>
#include <chrono>

#include "engine/loop/TestWorld.h"

using namespace engine;

TEST_CASE("the run's end waits for what the worker is doing, and drops the rest") {
    // Declared outside the block because jobs still write to them while the world ends.
    std::atomic<int> begun = 0, ended = 0;
    {
        TestWorld world;
        for (int i = 0; i < 100; ++i)
            Worker::Run([&] {
                ++begun;
                std::this_thread::sleep_for(std::chrono::milliseconds(20));
                ++ended;
            });
        while (begun == 0) std::this_thread::yield();
    }
    CHECK(ended == begun);
    CHECK(begun < 100);
}
