/*
 * Pulses the opacity of a picture or the intensity of a light on the fader's own object. OnStart
 * binds each entry to the component and notes the value it shows at first; DoFade, run after a
 * delay or by a caller, then writes a wave between a low and a high value every frame. Shown and
 * Show reduce the four kinds of component to one number, so the wave need not know them.
 */
#include "game/effects/colours/AutoFade.h"

#include <cmath>

#include "engine/base/Maths.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/run/Clock.h"
#include "engine/run/Stream.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiImage.h"

ENUM_NAMES(game::AutoFadeType, 0, 3);

namespace game {

constexpr float kAutoStartDelay = 1; // s

RECORD_FIELDS(AutoFadeObject) {
    FIELD(objectType, "objectType");
    FIELD(autoStart, "autoStart");
    FIELD(fadeFactor, "fadeFactor");
    FIELD(timeDelta, "timeDelta");
}
COMPONENT_FIELDS(AutoFade) { FIELD(Objects, "Objects"); }

void AutoFade::OnStart() {
    // The callbacks hold the address of their entry, so the list must not grow, shrink or be
    // reordered after this.
    for (AutoFadeObject& pulse : Objects) pulse.Start(*this);
}

// Calls with the component of this type, when the object has one.
static void WithPulsing(AutoFadeType type, const Component& fader, const auto& picture, const auto& light) {
    const auto call = [](const auto& found, const auto& use) {
        if (found) use(*found);
    };
    if (type == AutoFadeType::Sprite) call(fader.Get<SpriteRenderer>(), picture);
    if (type == AutoFadeType::Image) call(fader.Get<UiImage>(), picture);
    if (type == AutoFadeType::Light2D) call(fader.Get<Light2D>(), light);
    if (type == AutoFadeType::LightBeam) call(fader.Get<LightBeam>(), light);
}

std::optional<float> AutoFadeObject::Shown() const {
    std::optional<float> value;
    WithPulsing(
        objectType, *m_Fader, [&](auto& picture) { value = picture.GetColour().a; },
        [&](auto& light) { value = light.Intensity(); });
    return value;
}

void AutoFadeObject::Show(float value) const {
    WithPulsing(
        objectType, *m_Fader, [&](auto& picture) { picture.SetColour(picture.GetColour().WithAlpha(value)); },
        [&](auto& light) { light.SetIntensity(value); });
}

void AutoFadeObject::Start(Component& fader) {
    m_Fader = fader;
    beginValue = Shown();
    if (autoStart) m_Running = CallAfter(fader, kAutoStartDelay, [this] { DoFade(); });
}

void AutoFadeObject::DoFade() {
    Reset();
    const bool isLight = objectType == AutoFadeType::Light2D || objectType == AutoFadeType::LightBeam;
    // Stop clears the first value, so a light is turned away here until Start runs again, while a
    // picture can still pulse. The pulse divides by timeDelta, so zero must not get through.
    if (!m_Fader || !Shown() || timeDelta <= 0 || (isLight && !beginValue)) return;
    // With a factor of 0.25, a light that began at 2 swings between 2 and 0.5, a picture between 1
    // and 0.25.
    const float high = isLight ? *beginValue : 1, low = high * fadeFactor;
    // "halves" runs from 0 over the low point at 1 to 2; a picture begins from what it shows.
    m_Running =
        Streams::EveryFrame(m_Fader, [=, this, from = isLight ? high : *Shown(), halves = 0.0f]() mutable {
            // With timeDelta 2, a frame of 0.5 s adds 0.25, which shows three quarters of the way
            // from low to the top. A picture that began at 0.4 goes down from there, and from the
            // low point on climbs to 1.
            halves += Clock::FrameTime() / timeDelta;
            if (halves >= 1) from = high;
            halves = std::fmod(halves, 2.0f);
            Show(Lerp(low, from, std::abs(halves - 1)));
        });
}

void AutoFadeObject::Reset() { m_Running.Cancel(); }

void AutoFadeObject::Stop() {
    beginValue.reset();
    Reset();
}

} // namespace game
