/*
 * Draws a family of screen effects with one renderer template, since they differ just in their
 * shader, their clock and the values they send. While the program's statics are set up, the table
 * kShaderEffects calls Draws for each effect, which stores its row in the template and registers a
 * factory. Later Init makes the material that the row names. Render then advances the time, lets
 * the row's write function fill the material through a Sheet, and draws.
 */
#include "game/effects/screen/ShaderEffects.h"

#include "engine/picture/Material.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/effects/EffectRenderer.h"
#include "engine/resource/Resources.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/effects/screen/SuperComputerEffect.h"

namespace game {

EFFECT_SETTINGS_FIELDS(FX_DigitalMatrixDistortion) {
    FIELD(Size, "Size");
    FIELD(Speed, "Speed");
    FIELD(Distortion, "Distortion");
}
EFFECT_SETTINGS_FIELDS(FX_DrunkEffect) {
    FIELD(Value, "Value");
    FIELD(Speed, "Speed");
    FIELD(Wavy, "Wavy");
    FIELD(Distortion, "Distortion");
    FIELD(DistortionWave, "DistortionWave");
    FIELD(Fade, "Fade");
    FIELD(ColoredSaturate, "ColoredSaturate");
    FIELD(ColoredChange, "ColoredChange");
    FIELD(ChangeRed, "ChangeRed");
    FIELD(ChangeGreen, "ChangeGreen");
    FIELD(ChangeBlue, "ChangeBlue");
}
EFFECT_SETTINGS_FIELDS(FX_Glitch1Effect) { FIELD(Glitch, "Glitch"); }
EFFECT_SETTINGS_FIELDS(FX_ScreensEffect) {
    FIELD(Tiles, "Tiles");
    FIELD(Speed, "Speed");
    FIELD(color, "color");
    FIELD(PosX, "PosX");
    FIELD(PosY, "PosY");
}
EFFECT_SETTINGS_FIELDS(NewGlitch4Effect) {
    FIELD(Speed, "Speed");
    FIELD(Fade, "Fade");
}
// The quoted name is separate from the member's: Fade goes by "_Fade" here. The name that the
// shader gets is a third one, given in the table below.
EFFECT_SETTINGS_FIELDS(ColoGrayScaleEffect) { FIELD(Fade, "_Fade"); }
EFFECT_SETTINGS_FIELDS(DistortionAspirationEffect) {
    FIELD(Value, "Value");
    FIELD(PosX, "PosX");
    FIELD(PosY, "PosY");
    FIELD(Value4, "Value4");
}
EFFECT_SETTINGS_FIELDS(DistortionDream2Effect) {
    FIELD(Distortion, "Distortion");
    FIELD(Speed, "Speed");
}
EFFECT_SETTINGS_FIELDS(Vision_SniperScoreEffect) {
    FIELD(Fade, "Fade");
    FIELD(Size, "Size");
    FIELD(Smooth, "Smooth");
    FIELD(Cible, "_Cible");
    FIELD(Distortion, "_Distortion");
    FIELD(ExtraColor, "_ExtraColor");
    FIELD(ExtraLight, "_ExtraLight");
    FIELD(StretchX, "StretchX");
    FIELD(StretchY, "StretchY");
    FIELD(PosX, "_PosX");
    FIELD(PosY, "_PosY");
    FIELD(Tint, "_Tint");
}
EFFECT_SETTINGS_FIELDS(SuperComputerEffect) {
    FIELD(AlphaHexa, "_AlphaHexa");
    FIELD(ShapeFormula, "ShapeFormula");
    FIELD(Shape, "Shape");
    FIELD(BorderSize, "_BorderSize");
    FIELD(BorderColor, "_BorderColor");
    FIELD(SpotSize, "_SpotSize");
    FIELD(center, "center");
    FIELD(Radius, "Radius");
}
EFFECT_SETTINGS_FIELDS(TV_CompressionFXEffect) { FIELD(Parasite, "Parasite"); }
EFFECT_SETTINGS_FIELDS(TV_MovieNoiseEffect) { FIELD(Fade, "Fade"); }
EFFECT_SETTINGS_FIELDS(TV_VignettingEffect) {
    FIELD(Vignetting, "Vignetting");
    FIELD(VignettingFull, "VignettingFull");
    FIELD(VignettingDirt, "VignettingDirt");
    FIELD(VignettingColor, "VignettingColor");
}

namespace {

// How an effect's "_TimeX" advances; in real time it moves on during a pause.
enum class EffectTime { None, Scaled, Real, SlowReal };

// For a real frame of 0.06 s, Real gives 0.06 and SlowReal 0.01. None would count as Real here,
// but Render does not ask for the time of such an effect.
float Passed(EffectTime time) {
    constexpr float kSlowness = 6;
    if (time == EffectTime::Scaled) return Clock::FrameTime();
    return Clock::RealFrameTime() / (time == EffectTime::SlowReal ? kSlowness : 1);
}

// Takes the values for a shader: to("_Fade", 1)("_Tint", colour).
struct Sheet {
    const Sheet& operator()(const char* name, float value) const {
        // The comma runs the setter first and then yields the sheet itself, which is what lets the
        // calls be chained.
        return material.SetFloat(name, value), *this;
    }
    const Sheet& operator()(const char* name, Colour value) const {
        return material.SetColour(name, value), *this;
    }
    // The third number is up to the effect: one row sends 0, another the inverse of the aspect.
    void Resolution(Vector2 size, float third) const {
        material.SetVector("_ScreenResolution", {size.x, size.y, third, 0});
    }

    // A reference, so a sheet must not outlive the call to write that it is made for.
    Material& material;
    Vector2 pixels; // of the picture
};

template <class Settings>
struct EffectRow {
    const char* shader;
    EffectTime time;
    // A plain function pointer, so the lambdas in the table can't capture anything; all they need
    // comes in through the two arguments.
    void (*write)(const Settings& settings, const Sheet& to);
    const char* vignette = nullptr; // a picture that the shader gets under that name
};

template <class Settings>
class ShaderEffectRenderer final : public EffectRendererOf<Settings> {
public:
    // Each Settings type has its own copy, so a second Draws for the same type would replace the
    // first row. Because of constinit the empty value is in place before any code runs at
    // start-up, and no later initialisation can wipe out what Draws has stored.
    static constinit inline EffectRow<Settings> row{};

    void Init() override {
        m_Sheet = Material::Make(row.shader);
        // Set once, as the picture does not change; a row without one skips this.
        if (row.vignette) m_Sheet->SetTexture("Vignette", Resources::Load<Texture>(row.vignette));
    }
    void Render(const Settings& settings, const EffectPass& pass) override {
        // The time has to be in the material before the draw. Effects with None never get a
        // "_TimeX" from here.
        if (row.time != EffectTime::None) Advance();
        row.write(settings, {*m_Sheet, {float(pass.width), float(pass.height)}});
        pass.draw(*m_Sheet);
    }

private:
    void Advance() {
        constexpr float kLongest = 100; // s; shaders lose their precision with large numbers
        TimeX += Passed(row.time);
        // Starts over at 0 and drops the rest: 99.99 plus 0.02 gives 100.01 and so 0. With
        // SlowReal a full round takes about 600 s of real time.
        if (TimeX > kLongest) TimeX = 0;
        m_Sheet->SetFloat("_TimeX", TimeX);
    }

    Ref<Material> m_Sheet;
    // Each renderer counts for itself, so effects do not share a phase. The first round starts at
    // 1, later ones at 0.
    float TimeX = 1;
};

template <class Settings>
bool Draws(EffectRow<Settings> row) {
    using Drawer = ShaderEffectRenderer<Settings>;
    // Has to be stored before a renderer is made, since Init reads the shader's name from it. The
    // factory below needs no capture because it finds the row through the type.
    Drawer::row = row;
    return EffectRenderer::Register(Settings::StaticType(), []() -> std::unique_ptr<EffectRenderer> {
        return std::make_unique<Drawer>();
    });
}

// In the order in which they run.
// clang-format off
[[maybe_unused]] const bool kShaderEffects[] = {
    Draws<FX_DigitalMatrixDistortion>({"Hidden/Custom/FX_DigitalMatrixDistortion", EffectTime::Scaled,
      [](auto& s, auto& to) {
        // The shader's names are partly just numbered, and the numbers do not follow the order of
        // the members: Speed goes to "_Value5" and Distortion to "_Value2". Check each pair here
        // before changing one.
        to("_Value", s.Size)("_Value5", s.Speed)("_Value2", s.Distortion); }}),
    Draws<FX_DrunkEffect>({"Hidden/Custom/FX_Drunk", EffectTime::Scaled,
      [](auto& s, auto& to) {
        to("_Value", s.Value)("_Speed", s.Speed)("_Wavy", s.Wavy)("_Distortion", s.Distortion)
          ("_DistortionWave", s.DistortionWave)("_Fade", s.Fade)("_Colored", s.ColoredSaturate)
          ("_ColoredChange", s.ColoredChange)("_ColoredRed", s.ChangeRed)("_ColoredGreen", s.ChangeGreen)
          ("_ColoredBlue", s.ChangeBlue);
        // This effect gets the size of the picture being drawn, which comes from the pass and not
        // from the screen.
        to.Resolution(to.pixels, 0); }}),
    Draws<FX_Glitch1Effect>({"Hidden/Custom/FX_Glitch1", EffectTime::Scaled,
      [](auto& s, auto& to) {
        to("_Glitch", s.Glitch); }}),
    Draws<FX_ScreensEffect>({"Hidden/Custom/FX_Screens", EffectTime::Scaled,
      [](auto& s, auto& to) {
        // The type of a value picks the overload of Sheet: the colour goes through SetColour, the
        // others through SetFloat.
        to("_Value", s.Tiles)("_Value2", s.Speed)("_color", s.color)("_Value3", s.PosX)("_Value4", s.PosY); }}),
    Draws<NewGlitch4Effect>({"Hidden/Custom/NewClitch4", EffectTime::Scaled,
      [](auto& s, auto& to) {
        to("_Speed", s.Speed)("Fade", s.Fade); }}),
    Draws<ColoGrayScaleEffect>({"Hidden/Custom/Color_GrayScale", EffectTime::None,
      [](auto& s, auto& to) {
        to("_Fade", s.Fade); }}),
    Draws<DistortionAspirationEffect>({"Hidden/Custom/Distortion_Aspiration", EffectTime::Real,
      [](auto& s, auto& to) {
        // Value is turned round on its way: 0 is sent as 1, and 0.25 as 0.75. The other three go
        // out as they are.
        to("_Value", 1 - s.Value)("_Value2", s.PosX)("_Value3", s.PosY)("_Value4", s.Value4); }}),
    Draws<DistortionDream2Effect>({"Hidden/Custom/Distortion_Dream2", EffectTime::Scaled,
      [](auto& s, auto& to) {
        to("_Distortion", s.Distortion)("_Speed", s.Speed); }}),
    Draws<Vision_SniperScoreEffect>({"Hidden/Custom/Vision_SniperScore", EffectTime::Scaled,
      [](auto& s, auto& to) {
        to("_Fade", s.Fade)("_Value", s.Size)("_Value2", s.Smooth)("_Cible", s.Cible)
          ("_Distortion", s.Distortion)("_ExtraColor", s.ExtraColor)("_ExtraLight", s.ExtraLight)
          ("_PosX", s.PosX)("_PosY", s.PosY)("_Tint", s.Tint);
        // Takes the size of the screen, not of the picture, and adds the inverse of the aspect:
        // 1920 by 1080 gives 0.5625.
        to.Resolution(Screen::Size(), 1 / Screen::Aspect()); }}),
    Draws<SuperComputerEffect>({"Hidden/Custom/SuperComputerEffect", EffectTime::SlowReal,
      [](auto& s, auto& to) {
        // Sheet takes floats and colours but no vectors, so the centre is split into "_PositionX"
        // and "_PositionY".
        to("_AlphaHexa", s.AlphaHexa)("_Value", s.ShapeFormula)("_Value2", s.Shape)
          ("_BorderSize", s.BorderSize)("_BorderColor", s.BorderColor)("_SpotSize", s.SpotSize)
          ("_Radius", s.Radius)("_PositionX", s.center.value.x)("_PositionY", s.center.value.y); }}),
    Draws<TV_CompressionFXEffect>({"Hidden/Custom/TV_CompressionFX", EffectTime::Real,
      [](auto& s, auto& to) {
        to("_Parasite", s.Parasite); }}),
    Draws<TV_MovieNoiseEffect>({"Hidden/Custom/TV_MovieNoise", EffectTime::Real,
      [](auto& s, auto& to) {
        to("_Fade", s.Fade); }}),
    Draws<TV_VignettingEffect>({"Hidden/Custom/TV_Vignetting", EffectTime::None,
      [](auto& s, auto& to) {
        // The one row that also names a picture, which Init loads into the material. Its clock is
        // None, so what it draws depends on these four values and the picture, not on a running
        // time.
        to("_Vignetting", s.Vignetting)("_Vignetting2", s.VignettingFull)
          ("_VignettingDirt", s.VignettingDirt)("_VignettingColor", s.VignettingColor); },
        "Textures/PostProcessing/TV_Vignetting"}),
};
// clang-format on

} // namespace
} // namespace game
