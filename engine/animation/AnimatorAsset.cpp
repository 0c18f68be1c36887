/*
 * Reads the states of an animator and answers, for the parameters a caller passes in, what a state
 * plays, how long and fast it is and whether its tests hold. Nothing about the playing itself is
 * kept here, so these answers can change from pass to pass with the parameters. Shares decides
 * which clips count, and Length builds on it. CheckFields compares names and order across the
 * fields, which the lookups by name and the search in Shares rely on.
 */
#include "engine/animation/AnimatorAsset.h"

#include <algorithm>
#include <set>

#include "engine/base/Maths.h"
#include "engine/type/Fields.h"

namespace engine {

template <>
struct FieldKind<ParameterTest> : ClosedKind<ParameterTest> {
    static std::string Name() {
        return "a value, a list of whole numbers, { \"Above\": number } or { \"Below\": number }";
    }
    static void Read(ParameterTest& field, const Content& content, ContentReader& reader) {
        // An empty list does not count as a list of numbers and goes on to the reading of a plain
        // value.
        if (!content.Items().empty()) return FieldKind<std::vector<int>>::Read(field.oneOf, content, reader);
        if (content.GetKind() != Content::Kind::Object)
            return FieldKind<Value>::Read(field.equal, content, reader);
        // Both may be given and then form a range without its ends: Above 1 and Below 3 let 2
        // pass, but neither 1 nor 3.
        FieldKind<std::optional<float>>::Read(field.above, content["Above"], reader);
        FieldKind<std::optional<float>>::Read(field.below, content["Below"], reader);
        if (!field.above && !field.below) detail::WrongKind(Name(), content, reader);
    }
};

template <>
struct FieldKind<StateSpeed> : ClosedKind<StateSpeed> {
    static std::string Name() { return "a number or the name of a float parameter"; }
    static void Read(StateSpeed& field, const Content& content, ContentReader& reader) {
        if (content.GetKind() == Content::Kind::Text)
            field.parameter = content.AsText();
        else
            FieldKind<float>::Read(field.value, content, reader);
    }
};

RECORD_FIELDS(AnimatorState) {
    FIELD(m_Name, "Name");
    FIELD(m_Clip, "Clip");
    FIELD(m_Blend, "Blend");
    FIELD(m_Clips, "Clips");
    FIELD(m_When, "When");
    FIELD(m_Speed, "Speed");
    FIELD(m_Fade, "Fade");
    FIELD(m_Then, "Then");
}

ASSET_FIELDS(AnimatorAsset) {
    FIELD(m_Start, "Start");
    FIELD(m_Parameters, "Parameters");
    FIELD(m_States, "States");
}

// States

std::vector<AnimatorState::Share> AnimatorState::Shares(const ScriptVariables& parameters) const {
    // A single clip takes the whole weight, and the blend is not looked at.
    if (const Clip* clip = m_Clip.Get()) return {{clip, 1}};
    const std::shared_ptr<float> blend = parameters.Find<float>(m_Blend);
    if (!blend || m_Clips.empty()) return {};
    // Finds the first clip whose number is above the parameter. With clips at 0, 2 and 6 and a
    // value of 3, low is 2, high is 6 and the weight 0.25, so the shares are 0.75 and 0.25. Below
    // the first number or from the last one on, low and high are the same entry.
    const auto next = std::ranges::upper_bound(m_Clips, *blend, {}, &std::pair<float, Ref<Clip>>::first);
    const auto& high = next == m_Clips.end() ? m_Clips.back() : *next;
    const auto& low = next == m_Clips.begin() ? high : next[-1];
    if (!low.second || !high.second) return {};
    const float weight = InverseLerp(low.first, high.first, *blend);
    if (weight == 0) return {{low.second.Get(), 1}};
    return {{low.second.Get(), 1 - weight}, {high.second.Get(), weight}};
}

float AnimatorState::Length(const ScriptVariables& parameters) const {
    float length = 0;
    // The weights sum to 1, so this is a mean: 1 s at 0.75 and 2 s at 0.25 give 1.25 s. Without
    // shares the length stays 0.
    for (const Share& share : Shares(parameters)) length += share.clip->Length() * share.weight;
    return length;
}

bool AnimatorState::Loops() const {
    // The first clip speaks for the whole blend, so a changing parameter cannot switch looping on
    // or off midway.
    const Clip* clip = m_Clip ? m_Clip.Get() : m_Clips.empty() ? nullptr : m_Clips.front().second.Get();
    return clip && clip->Loops();
}

float AnimatorState::Speed(const ScriptVariables& parameters) const {
    const std::shared_ptr<float> parameter = parameters.Find<float>(m_Speed.parameter);
    return parameter ? *parameter : m_Speed.value;
}

bool AnimatorState::Holds(const ScriptVariables& parameters) const {
    const auto holds = [&](const std::string& name, const ParameterTest& test) {
        // Limits are for float parameters alone; one that is missing or of another kind fails the
        // test.
        if (test.above || test.below) {
            const std::shared_ptr<float> number = parameters.Find<float>(name);
            return number && (!test.above || *number > *test.above) && (!test.below || *number < *test.below);
        }
        if (const std::shared_ptr<int> whole = parameters.Find<int>(name))
            return test.equal == Value(*whole) || std::ranges::count(test.oneOf, *whole) > 0;
        const std::shared_ptr<bool> flag = parameters.Find<bool>(name);
        return flag && test.equal == Value(*flag);
    };
    // A state without tests is left to Play, Start and Then. As all_of is true for an empty list,
    // Begin would otherwise take such a state for a match.
    return !m_When.empty() &&
           std::ranges::all_of(m_When, [&](const auto& test) { return holds(test.first, test.second); });
}

// The asset

int AnimatorAsset::Find(std::string_view state) const {
    const auto found = std::ranges::find(m_States, state, &AnimatorState::m_Name);
    return found == m_States.end() ? -1 : int(found - m_States.begin());
}

// Has to accept the same pairs of test and parameter kind that Holds can evaluate, so the two
// change together. A float fits limits only, never an exact value.
static bool Fits(const ParameterTest& test, const std::string& name, const ScriptVariables& parameters) {
    if (parameters.Find<float>(name)) return test.above || test.below;
    return (parameters.Find<int>(name) && (test.equal.As<int>() || !test.oneOf.empty())) ||
           (parameters.Find<bool>(name) && test.equal.As<bool>());
}

void AnimatorAsset::CheckFields(ContentReader& reader) const {
    const auto checkState = [&](const std::string& where, const std::string& state) {
        if (Find(state) < 0) reader.Error(where + " names the missing state \"" + state + "\"");
    };
    const auto checkFloat = [&](const std::string& where, const std::string& name) {
        if (!name.empty() && !m_Parameters.Find<float>(name))
            reader.Error(where + " names the missing float parameter \"" + name + "\"");
    };
    checkState("Start", m_Start);
    std::set<std::string> names;
    for (const AnimatorState& state : m_States) {
        // Find returns the first match, so a second state of the same name could not be reached by
        // it.
        if (!names.insert(state.m_Name).second) reader.Error("two states are called " + state.m_Name);
        if (!state.m_Then.empty()) checkState(state.m_Name + ".Then", state.m_Then);
        checkFloat(state.m_Name + ".Speed", state.m_Speed.parameter);
        checkFloat(state.m_Name + ".Blend", state.m_Blend);
        if (state.m_Blend.empty() != state.m_Clips.empty())
            reader.Error(state.m_Name + " wants Blend and Clips together");
        // The binary search in Shares needs ascending numbers; equal neighbours pass this test.
        if (!std::ranges::is_sorted(state.m_Clips, {}, &std::pair<float, Ref<Clip>>::first))
            reader.Error(state.m_Name + ".Clips have to be in the order of their numbers");
        for (const auto& [parameter, test] : state.m_When)
            if (!Fits(test, parameter, m_Parameters))
                reader.Error(state.m_Name + ".When: no parameter " + parameter + " fits this test");
    }
}

} // namespace engine
