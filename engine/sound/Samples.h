#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

// What a track plays: pairs of left and right, 44100 a second.
namespace engine::sound {

class Source {
public:
    virtual ~Source() = default;
    virtual size_t Count() const = 0;                          // pairs
    virtual void Read(size_t from, std::span<int16_t> to) = 0; // all of it inside the source
};

// A short sound, whole in memory.
struct Samples final : Source, std::vector<int16_t> {
    using vector::vector;
    size_t Count() const override { return size() / 2; }
    void Read(size_t from, std::span<int16_t> to) override;
};

// A long one, decoded while it is heard. Null when its kind of file cannot be read so.
std::shared_ptr<Source> OpenStream(std::string file);

} // namespace engine::sound
