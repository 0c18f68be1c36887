#pragma once

#include <functional>
#include <string>

// Benchmarks register themselves and print what they measure:
//
//     BENCHMARK("frame") {
//         const double seconds = bench::Measure("an empty frame", [] { Frame::Run(0.02); });
//         bench::Limit("an empty frame", seconds, 0.001);
//     }
#define BENCHMARK(name) BENCHMARK_NUMBERED(name, __COUNTER__)
#define BENCHMARK_NUMBERED(name, number) BENCHMARK_JOINED(name, number)
#define BENCHMARK_JOINED(name, number)                                                \
    static void Benchmark##number();                                                  \
    static const bool benchmark##number = ::bench::Register(name, Benchmark##number); \
    static void Benchmark##number()

namespace bench {

bool Register(std::string name, std::function<void()> benchmark);

// Prints the seconds that one call takes and returns them: the median of many.
double Measure(const std::string& what, const std::function<void()>& code);

// Of this thread on a processor, so that other work on the machine does not count. Without a graphics card it
// also waits for threads that draw.
double BusySeconds();
double SecondsBeforeMain(); // of the processor, to load the program and register its types

// Prints whether the value keeps to its limit. When one does not, the program ends with an error.
void Limit(const std::string& what, double value, double limit);

} // namespace bench
