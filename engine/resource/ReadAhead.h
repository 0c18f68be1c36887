#pragma once

#include <string>

namespace engine {

// For the worker: reads a file of content and all that it names, and that these name. The system keeps them
// in memory, so that a frame that needs one does not wait for the disk. Each is read once in a program.
void ReadAhead(const std::string& path);

} // namespace engine
