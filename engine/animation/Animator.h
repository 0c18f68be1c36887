#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Animation.h"
#include "engine/animation/AnimatorAsset.h"
#include "engine/object/Component.h"

namespace engine {

// Plays the states of its asset. Without one, all calls are harmless.
class Animator : public Component {
    COMPONENT(Animator, Component)
public:
    struct StateInfo { // empty and 0 without an asset
        std::string name;
        float length = 0;   // seconds
        float speed = 0;    // with all factors
        float progress = 0; // 0 to 1
        bool ended = false;
    };
    struct ClipInfo {
        std::string name; // of the state
        float length = 0;
    };

    Ref<AnimatorAsset> Controller() const { return m_Controller; }
    void SetController(Ref<AnimatorAsset> controller);

    // Takes effect in the call, also on objects that are off. A state under way goes on, an ended one starts
    // anew.
    void Play(std::string_view state);
    void Play(std::string_view state, float from);      // always starts there: 0 to 1
    void CrossFade(std::string_view state, float part); // blended over that part of its length

    void SetInt(std::string_view name, int value);
    void SetFloat(std::string_view name, float value);
    void SetFloat(std::string_view name, float value, float damp, float dt); // closes 1 - exp(-dt / damp)
    void SetBool(std::string_view name, bool value);
    int GetInt(std::string_view name) const; // 0 when there is none
    float GetFloat(std::string_view name) const;

    float Speed() const { return m_Speed; } // 0 holds the frame, negative values run backwards
    void SetSpeed(float speed) { m_Speed = speed; }
    bool RealTime() const { return m_RealTime; } // moves while time stands still
    void SetRealTime(bool realTime) { m_RealTime = realTime; }

    StateInfo State() const;
    std::vector<ClipInfo> Clips() const; // one a state

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend void animation::Advance();
    // A field that clips of this animator write.
    struct Slot {
        std::string name;
        std::shared_ptr<const ClipField> field;
        Ref<Referable> owner;
        bool isWritten = false;
        Value before, last; // from before the first state wrote it; as it was written last
        Value faded;        // where the fade began
        Value next;         // of the pass that runs; empty when the state does not write it
        float weight = 0;
    };

    void Advance();
    void Play(std::string_view state, float part, std::optional<float> from);
    void Enter(int state, float fade, double progress); // fade in seconds
    void Begin();
    void Choose();
    std::vector<bool> Truths() const;
    float FullSpeed() const;
    void MixPose(const AnimatorState::Share& share);
    void AddRootMotion(const AnimatorState::Share& share, const std::vector<Stretch>& way);
    void WritePose();
    const std::vector<int>& SlotsOf(const Clip& clip);
    int SlotFor(const ClipTrack& track);
    template <class T>
    T* Parameter(std::string_view name) const;
    const AnimatorState* Current() const;

    Ref<AnimatorAsset> m_Controller;
    float m_Speed = 1;
    bool m_RealTime = false;

    ScriptVariables m_Parameters;
    int m_State = -1;
    double m_Progress = 0; // of the state, 0 to 1
    bool m_Ended = false;
    bool m_IsNew = false;                 // entered since the last pass, which then shows its first frame
    bool m_Played = false;                // by code since the last pass: parameters wait
    bool m_Frozen = false;                // switched off by itself, not with its object
    int m_Changes = 0;                    // whatever ends a pass
    std::vector<bool> m_WasTrue;          // the states' tests in the last pass
    float m_FadeTime = 0, m_FadeLeft = 0; // s
    std::vector<Slot> m_Slots;
    std::map<uint64_t, std::vector<int>> m_SlotsOfClips; // by the clip's id, one for each track
};

} // namespace engine
