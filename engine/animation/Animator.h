#pragma once

#include <string>
#include <string_view>
#include <vector>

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
    void CrossFade(std::string_view state, float part, float from);

    void SetInt(std::string_view name, int value);
    void SetFloat(std::string_view name, float value);
    void SetFloat(std::string_view name, float value, float damp, float dt); // closes 1 - exp(-dt / damp)
    void SetBool(std::string_view name, bool value);
    int GetInt(std::string_view name) const; // 0 when there is none
    float GetFloat(std::string_view name) const;
    bool GetBool(std::string_view name) const;

    float Speed() const { return m_Speed; } // 0 holds the frame, negative values run backwards
    void SetSpeed(float speed) { m_Speed = speed; }
    bool RealTime() const { return m_RealTime; } // moves while time stands still
    void SetRealTime(bool realTime) { m_RealTime = realTime; }

    StateInfo State() const;
    std::vector<ClipInfo> Clips() const; // one a state

private:
    Ref<AnimatorAsset> m_Controller;
    float m_Speed = 1;
    bool m_RealTime = false;
};

} // namespace engine
