#pragma once

#include <array>
#include <cstdint>

namespace engine::physics {

class LiveCollider;

// Which layers meet.
class LayerTable {
public:
    LayerTable(); // from content
    void SetNeverMeet(int a, int b);
    bool DoMeet(int a, int b) const { return m_Masks[a] >> b & 1; }

private:
    std::array<uint32_t, 32> m_Masks;
};

// Whether their layers meet, and they are not parts of one thing: of one body, or of one object without a
// body.
bool MayMeet(const LiveCollider& a, const LiveCollider& b);
// For two solid ones: also whether they do not ignore each other.
bool MayTouch(const LiveCollider& a, const LiveCollider& b);
bool AreJoined(const LiveCollider& a, const LiveCollider& b); // joined bodies do not collide

} // namespace engine::physics
