#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/animation/Stretch.h"
#include "engine/type/Describe.h"
#include "engine/type/Value.h"

namespace engine {

class Component;
class ContentReader;
class SceneObject;

// { "At": 0.3, "Call": "AnimationEvent", "Arg": "OnFootDown" } calls the operation on every component of an
// object that has it, with no argument or one.
struct ClipCall {
    RECORD(ClipCall)
    float m_At = 0; // s
    std::string m_Call;
    Value m_Arg;

    void CheckFields(ContentReader& reader) const;
};

// Calls what these stretches cover, in the order of the way. It ends early when "goesOn" says no.
void DeliverCalls(const Component& caller, SceneObject& target, const std::vector<ClipCall>& calls,
                  const std::vector<Stretch>& way, const std::function<bool()>& goesOn);

} // namespace engine
