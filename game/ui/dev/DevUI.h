#pragma once

#include "game/ui/windows/UIBase.h"

namespace engine {
class Slider;
class TextMesh;
class UiImage;
} // namespace engine

namespace game {

class ExchangeSkill;
class MagneticSkill;

// For developers, over the running game: the frame rate, sliders for gravity and time, the arms' gauges.
class DevUI final : public UIBase {
    COMPONENT(DevUI, UIBase)
public:
    bool Covers() const override { return false; }
    void OnGravitySliderChange();
    void LoadScene();

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void TakePlayer();
    void FollowGravity();
    void ShowGravity();
    void ShowFrameRate();

    Ref<TextMesh> fpsText, gravityPercentText;
    Ref<Slider> gravityPercentSlider, TimeSlider;
    Ref<UiImage> MagneticFill, ExchangeFill, MagneticInFill, ExchangeInFill;
    float updateFrameInterval = 0.5f; // s of real time
    bool isSetTime = false;

    float m_ShownGravity = 0;
    int _frameCount = 0;
    double _lastInterval = 0;
    Ref<MagneticSkill> Msk;
    Ref<ExchangeSkill> Esk;
};

} // namespace game
