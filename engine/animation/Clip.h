#pragma once

#include <vector>

#include "engine/animation/ClipCall.h"
#include "engine/animation/ClipTrack.h"
#include "engine/type/Asset.h"
#include "engine/type/Content.h"

namespace engine {

// Moves fields of objects along curves, and calls operations on the way:
//     { "type": "Clip", "Length": 0.6, "Loop": true, "Tracks": { "Lamp:SpriteRenderer.Colour": [ keys ] },
//       "Calls": [ { "At": 0.3, "Call": "AnimationEvent", "Arg": "OnFootDown" } ] }
class Clip final : public Asset {
    ASSET(Clip, Asset)
public:
    float Length() const { return m_Length; } // seconds
    bool Loops() const { return m_Loop; }
    bool HasRootMotion() const { return m_RootMotion; } // adds the changes of the own object's position
    const std::vector<ClipTrack>& Tracks() const { return m_Tracks.all; }
    const std::vector<ClipCall>& Calls() const { return m_Calls; }

    void CheckFields(ContentReader& reader) const;

    struct TrackList {
        std::vector<ClipTrack> all;
    };

private:
    float m_Length = 0;
    bool m_Loop = false;
    bool m_RootMotion = false;
    TrackList m_Tracks;
    std::vector<ClipCall> m_Calls;
};

} // namespace engine
