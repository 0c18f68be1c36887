#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/object/Component.h"
#include "engine/object/Listed.h"
#include "engine/object/RoutineHandle.h"

namespace engine {

// Moves the camera on its object after targets.
class CameraRig final : public Component {
    COMPONENT(CameraRig, Component)
public:
    static constexpr int FrameOrder = 10000; // after everybody who moves a target

    struct ShakePreset {
        RECORD(ShakePreset)
        std::string m_Name;
        float m_Strength = 0.2f; // units
        float m_Time = 0.5f;     // seconds
        float m_Frequency = 20;  // per second
    };
    struct Target {
        RECORD(Target)
        Ref<Transform> m_Transform;
        Vector2 m_Influence{1, 1}, m_Offset;
        float m_Transition = 0, m_Age = 0; // seconds in which its influence grows, and since it came
    };

    // After all late hooks, at the end of each physics step, or only when Move is called.
    enum class UpdateMode { LateFrame, Step, ByHand };

    static Ref<CameraRig> Current(); // the active one, or empty

    // The camera goes to the weighted mean of its targets; without any it stands.
    void AddTarget(Transform& target, Vector2 influence = Vector2::One, Vector2 offset = {},
                   float seconds = 0);
    void RemoveAllTargets();
    void ReplaceFirstTarget(Transform& target); // adds one when there is none
    void SetFirstTargetHeight(float offset);    // upwards, in units
    int TargetCount() const { return int(m_Targets.size()); }
    void EaseOver(float seconds); // to targets that are suddenly elsewhere: it sets off gently

    void MoveTo(float x, float y); // at once
    UpdateMode Mode() const { return m_Mode; }
    void SetMode(UpdateMode mode) { m_Mode = mode; }
    void Move(float seconds); // by hand

    float ScreenHeight() const;          // full height at depth 0, in units
    float HalfHeightAfterResize() const; // half of what that will be when the present resizing ends
    // Takes half the height. "easing" turns 0..1 into 0..1; linear without one.
    void Resize(float halfHeight, float seconds = 0, std::function<float(float)> easing = {});

    // Inside the window the target does not move the camera. Units; height 0: off.
    Vector2 Window() const { return m_Window; }
    void SetWindow(Vector2 size) { m_Window = size; }
    // Units of view ahead when moving left and right; 0.001: off.
    float LeftFocus() const { return m_LeftFocus; }
    float RightFocus() const { return m_RightFocus; }
    void SetLeftFocus(float units) { m_LeftFocus = units; }
    void SetRightFocus(float units) { m_RightFocus = units; }
    void LookAside(Vector2 units) { m_Aside = units; } // beside its targets, until told otherwise

    void Shake(const std::string& preset); // an unknown one is logged once
    void Shake(int preset);

    // While it leads, somebody else decides where the camera is; afterwards it goes back to the targets.
    void Lead(std::optional<Vector2> place);
    Vector2 Place() const; // of the camera, without its shaking

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    struct Resizing {
        float from = 0, to = 0, seconds = 0, passed = 0;
        std::function<float(float)> easing;
    };
    Routine FollowSteps();
    void SetHalfHeight(float units);
    void GoOnResizing(float seconds);
    std::optional<Vector2> MeanOfTargets(float seconds);
    Vector2 LookAhead(Vector2 mean, float seconds);
    Vector2 Follow(Vector2 mean, float seconds);
    Vector2 Ease(Vector2 goal, float seconds);
    Vector2 ShakeOffset(float seconds);

    std::vector<Target> m_Targets;
    UpdateMode m_Mode = UpdateMode::LateFrame;
    float m_Smoothness = 0.2f; // seconds
    Vector2 m_Window;
    float m_LeftFocus = 0.001f, m_RightFocus = 0.001f;
    std::vector<ShakePreset> m_Shakes;

    RoutineHandle m_Steps;
    std::optional<Vector2> m_Lead;
    std::optional<Vector2> m_Followed; // what the window lets through of the targets' way
    std::optional<Vector2> m_LastMean;
    float m_AheadGoal = 0; // units of forward focus
    Vector2 m_Aside;
    Vector2 m_Ahead;               // what it has reached of both
    std::optional<Vector2> m_Goal; // where it went last, by itself
    bool m_EasesOver = false;      // from there to the next one
    Vector2 m_Behind;              // what is left of that way
    float m_EaseTime = 0;          // seconds that are left for it
    std::optional<Resizing> m_Resizing;
    ShakePreset m_Shaking;
    float m_ShakeTime = 0; // seconds that are left of it
    Vector2 m_ShakeOffset; // part of the transform's present position

    Listed<CameraRig> m_Listed{*this};
};

} // namespace engine
