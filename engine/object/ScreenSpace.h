#pragma once

namespace engine {

// Marks a component below which positions are screen pixels and no places in the world.
class ScreenSpace {
public:
    virtual ~ScreenSpace() = default;
};

} // namespace engine
