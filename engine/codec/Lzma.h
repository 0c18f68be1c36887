#pragma once

#include <cstdint>
#include <string>

// The ".lzma" format: 5 bytes of properties, the length in 8, the stream. Both throw Error, and have then
// written nothing.
namespace engine::codec {

void CompressFile(const std::string& from, const std::string& to);
void DecompressFile(const std::string& from, const std::string& to, uint64_t mostBytes = INT32_MAX);

} // namespace engine::codec
