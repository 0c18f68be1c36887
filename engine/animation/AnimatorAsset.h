#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/script/ScriptVariables.h"

namespace engine {

// What a parameter has to be: 11, one of [11, 35], true, { "Above": 0.5 } or { "Below": 0.5 }.
struct ParameterTest {
    Value equal;
    std::vector<int> oneOf;
    std::optional<float> above, below;
};

// A factor: a number, or the name of a float parameter.
struct StateSpeed {
    float value = 1;
    std::string parameter;
};

struct AnimatorState {
    RECORD(AnimatorState)
    struct Share {
        const Clip* clip;
        float weight; // of all: 1
    };

    std::string m_Name;
    Ref<Clip> m_Clip;
    std::string m_Blend;                              // a float parameter that mixes the clips
    std::vector<std::pair<float, Ref<Clip>>> m_Clips; // by its value, ascending
    std::map<std::string, ParameterTest> m_When; // entered when all become true; none: never by parameters
    StateSpeed m_Speed;
    float m_Fade = 0;   // s, when parameters or "Then" enter it
    std::string m_Then; // follows at the end; empty: holds the last frame

    // The clips that show now, at most two. They may be gone: the list is then empty.
    std::vector<Share> Shares(const ScriptVariables& parameters) const;
    float Length(const ScriptVariables& parameters) const; // s
    bool Loops() const;
    float Speed(const ScriptVariables& parameters) const;
    bool Holds(const ScriptVariables& parameters) const;
};

// The states of an animator and the parameters that choose between them.
class AnimatorAsset final : public Asset {
    ASSET(AnimatorAsset, Asset)
public:
    const std::vector<AnimatorState>& States() const { return m_States; }
    int Find(std::string_view state) const; // -1 when there is none
    int Start() const { return Find(m_Start); }
    const ScriptVariables& Parameters() const {
        return m_Parameters;
    } // int, float, bool, with their first values
    void CheckFields(ContentReader& reader) const;

private:
    std::string m_Start;
    ScriptVariables m_Parameters;
    std::vector<AnimatorState> m_States;
};

} // namespace engine
