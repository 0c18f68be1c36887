/*
 * Checks screen effects on two levels. Probe runs a single effect renderer and reads the material
 * values it would draw with, while the other cases walk a player through rooms and look at the
 * camera's overlay and the blended volume settings. The graphics quality is global and decides
 * whether some effects appear, so the cases that depend on it set it before they trigger anything.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/picture/Camera.h"
#include "engine/picture/effects/BuiltInEffects.h"
#include "engine/picture/effects/EffectRenderer.h"
#include "engine/picture/effects/Volume.h"
#include "engine/run/Clock.h"
#include "engine/script/ScriptMachine.h"
#include "game/effects/ScreenEffectItem.h"
#include "game/effects/screen/ColorAdjustPreFilters.h"
#include "game/effects/screen/PortalEffect.h"
#include "game/effects/screen/ShaderEffects.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/settings/SettingTypes.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;
using doctest::Approx;

namespace screen_effect_tests {

// An effect with its renderer, which draws nothing.
template <class Settings>
struct Probe {
    // Settings must have a registered renderer, since the pointer is still null at Init if no type
    // matches.
    Probe() {
        for (const auto& [type, make] : EffectRenderer::Registered())
            if (type == &Settings::StaticType()) renderer = make();
        renderer->Init();
    }
    float Gives(const char* property) {
        // The lambda takes the place of drawing and keeps the material for reading. Each call
        // renders once, which also moves the effect's own clock on.
        renderer->Render(settings, {*camera, 16, 9, [&](Material& sheet) { drawnWith = sheet; }});
        return drawnWith->GetFloat(property);
    }

    Settings settings;
    Ref<Material> drawnWith;
    Ref<Camera> camera = SceneObject::Create("Camera").Add<Camera>();
    std::unique_ptr<EffectRenderer> renderer;
};

TEST_CASE("screen effects: shaders get their values, a clock that starts again at 100 s, and presets") {
    TestWorld world;
    world.SetFrameTime(0.07);
    world.Step();
    Probe<FX_DigitalMatrixDistortion> matrix;
    // The clock starts at 1 and adds the frame time of 0.07.
    CHECK(matrix.Gives("_TimeX") == Approx(1.07f));
    CHECK(matrix.Gives("_Value5") == 0.5f);
    float time = 1;
    // From 1.07 it takes about 1,414 calls of 0.07 each to pass 100, so 1,500 are enough. The loop
    // stops at the first value below 1, which is the restart at exactly 0.
    for (int frame = 0; frame < 1500 && time >= 1; ++frame) time = matrix.Gives("_TimeX");
    CHECK(time == 0);

    // With time stopped, the new effect still counts 0.07 and so runs on unscaled time, while the
    // matrix stays at 0.
    Clock::SetTimeScale(0);
    world.Step();
    Probe<DistortionAspirationEffect> pull;
    CHECK(pull.Gives("_TimeX") == Approx(1.07f));
    CHECK(pull.Gives("_Value") == Approx(0.2f));
    CHECK(matrix.Gives("_TimeX") == 0);

    Probe<TV_VignettingEffect> corners;
    // Called only to render, because drawnWith holds no material before that.
    corners.Gives("_Vignetting");
    CHECK(corners.drawnWith->GetTexture("Vignette"));

    Probe<ColorAdjustPreFilters> filter;
    for (const int choice : {24, 32}) { // the second is none
        filter.settings.filterchoice.Override(choice);
        // Having no preset of its own, 32 yields the same 0.587 that 24 gave just before.
        CHECK(filter.Gives("_Red_G") == Approx(0.587f));
    }
}

static Ref<ScreenEffectItem> Overlay() {
    // Empty while no overlay is shown, which the tests take as the sign that a fade-out has ended.
    return GameCameraManager::Instance().MainCam()->GetBelow<ScreenEffectItem>();
}
// Needs an overlay on show, as the first material is read without a check.
static float FadeOfOverlay() { return Overlay()->CurMats[0]->GetFloat("_SpriteFade"); }

TEST_CASE("screen effects: zones and scripts fade them in, on from where they are, and away") {
    Player player("tryout/screen");
    Util::GlobalData().CurQuality = GraphicQuality::High;
    player.Walk(kLeft, {"it glitches", [] { return bool(Overlay()); }});
    CHECK(FadeOfOverlay() < 0.05f);
    player.WalkTo(-3);
    player.Wait(1);
    CHECK(FadeOfOverlay() == 0.8f);
    player.WalkTo("GlitchOut");
    // The fade-out goes down from 0.8, so something is still left when he arrives.
    CHECK(FadeOfOverlay() > 0.2f);
    player.Wait({"it is gone", [] { return !Overlay(); }}, 1);

    player.WalkTo("BlurIn");
    player.Wait(0.5f);
    CHECK(Volume::Blended<Blur>().amount == 3);
    Messages::Send("MSG_DOCUMENT", false);
    // No frame passes between the message and this check, so the blur must go at once instead of
    // fading.
    CHECK(Volume::Blended<Blur>().amount == 0);
    Messages::Send("MSG_DOCUMENT", true);
    player.WalkTo("BlurOut");
    player.Wait(1);
    // The faded blur has left the shared profile altogether, not just dropped to an amount of 0.
    CHECK(!player.Find<Volume>("Shared").Profile()->Find<Blur>());

    player.WalkTo("Breach");
    player.Wait(0.9f);
    CHECK(FadeOfOverlay() == 1);
    player.Wait({"it is gone", [] { return !Overlay(); }}, 2);
}

TEST_CASE("screen effects: who comes back into a zone keeps the room's filter that came meanwhile") {
    Player player("tryout/screen");
    const Ref<Volume> volume = GameCameraManager::Instance().MainCam()->GetTransform().Child(0).Get<Volume>();
    player.WalkTo("FX_DigitalMatrixDistortion");
    const Ref<VolumeProfile> shown = volume->Profile();
    CHECK(shown->Find<FX_DigitalMatrixDistortion>());
    player.WalkTo(-0.5);
    player.WalkTo("FX_DigitalMatrixDistortion");
    // Compares identity, not contents: a profile made anew with the same filter would fail here.
    // The zone of another filter does bring a new profile.
    CHECK(volume->Profile() == shown);
    player.WalkTo("FX_DrunkEffect");
    CHECK(volume->Profile() != shown);
}

TEST_CASE("screen effects: low quality shows water, but no glitch") {
    Player player("tryout/screen");
    Util::GlobalData().CurQuality = GraphicQuality::Low;
    player.WalkTo(-3);
    CHECK(!Overlay());
    player.WalkTo("Water");
    CHECK(FadeOfOverlay() == 1);
}

TEST_CASE(
    "screen effects: on low quality a script goes on without its glitch, but for the one that insists") {
    Player player("levels/props");
    Util::GlobalData().CurQuality = GraphicQuality::Low;
    player.Find<ScriptMachine>("Script").Send("Glitch");
    // No frame passes after the event, so the script must get past the glitch action within the
    // call.
    CHECK(player.Find<ScriptMachine>("Script").ActiveState() == "Rest");
    CHECK(GameCameraManager::Instance().SetScreenEffect(Util::ScreenEffect::Glitch, true).second);
    CHECK(!GameCameraManager::Instance().SetScreenEffect(Util::ScreenEffect::NormalGlitch, true).second);
}

TEST_CASE("screen effects: a portal bends and blurs the picture step by step, and undoes it") {
    Player player("tryout/screen");
    PortalEffect& portal = player.Find<PortalEffect>("Portal");
    portal.Show();
    player.Wait(1);
    // The steps overlap but do not start together: after 1 s the lens has nearly reached 30, while
    // the blur has not begun.
    CHECK(Volume::Blended<LensDistortion>().intensity == Approx(30).epsilon(0.03));
    CHECK(Volume::Blended<RadialBlur>().amount == Approx(0.5f).epsilon(0.05));
    CHECK(Volume::Blended<Blur>().amount == 0);
    player.Wait(1.6f);
    CHECK(Volume::Blended<Blur>().amount == 5);
    portal.End();
    player.Wait(1.9f);
    // The way back runs in reverse: the blur, which came last, is gone while the lens still stands
    // at 30.
    CHECK(Volume::Blended<LensDistortion>().intensity == 30);
    CHECK(Volume::Blended<Blur>().amount == 0);
    player.Wait(1.2f);
    CHECK(Volume::Blended<LensDistortion>().intensity == 0);
    CHECK(Volume::Blended<ColorSplit>().offset == 0);
}

} // namespace screen_effect_tests
