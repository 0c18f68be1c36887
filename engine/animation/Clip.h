#pragma once

#include "engine/resource/Asset.h"

namespace engine {

// Moves fields of objects along curves, and calls operations on the way.
class Clip final : public Asset {
    ASSET(Clip, Asset)
public:
    float Length() const { return m_Length; } // seconds
    bool Loops() const { return m_Loop; }

private:
    float m_Length = 0;
    bool m_Loop = false;
};

} // namespace engine
