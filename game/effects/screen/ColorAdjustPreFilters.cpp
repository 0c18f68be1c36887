/*
 * Recolours the picture with twelve coefficients taken from a table of presets. On each draw the
 * renderer copies the chosen row into its material under the names in kCoefficients, adds the fade
 * and draws. The settings carry just the row number and the fade, so the table and the list of
 * names have to agree in their column order.
 */
#include "game/effects/screen/ColorAdjustPreFilters.h"

#include "engine/picture/Material.h"
#include "engine/picture/effects/EffectRenderer.h"
#include "engine/type/Fields.h"

namespace game {

EFFECT_SETTINGS_FIELDS(ColorAdjustPreFilters) {
    FIELD(FadeFX, "FadeFX");
    FIELD(filterchoice, "filterchoice");
}

namespace {

constexpr const char* kCoefficients[] = {"_Red_R",  "_Red_G",  "_Red_B",  "_Green_R", "_Green_G", "_Green_B",
                                         "_Blue_R", "_Blue_G", "_Blue_B", "_Red_C",   "_Green_C", "_Blue_C"};

// In percent.
// clang-format off
constexpr float kColourPresets[][std::size(kCoefficients)] = {
    /*  0 Normal */ {100, 0, 0, 0, 100, 0, 0, 0, 100, 0, 0, 0},
    /*  1 BlueLagoon */ {100, 102, 0, 18, 100, 4, 28, -26, 100, -64, 0, 12},
    /*  2 BlueMoon */ {200, 98, -116, 24, 100, 2, 30, 52, 20, -48, -20, 12},
    /*  3 RedWhite */ {-42, 68, 108, -96, 100, 116, -92, 104, 96, 0, 2, 4},
    /*  4 NashVille */ {130, 8, 7, 19, 89, 3, -1, 11, 57, 10, 19, 47},
    /*  5 VintageYellow */ {200, 109, -104, 42, 126, -1, -40, 121, -31, -48, -20, 12},
    /*  6 GoldenPink */ {70, 200, 0, 0, 100, 8, 6, 12, 110, 0, 0, -6},
    /*  7 DarkPink */ {60, 112, 36, 24, 100, 2, 0, -26, 100, -56, -20, 12},
    /*  8 PopRocket */ {100, 6, -17, 0, 107, 0, 10, 21, 100, 40, 0, 8},
    /*  9 RedSoftLight */ {-4, 200, -30, -58, 200, -30, -58, 200, -30, -11, 0, 0},
    /* 10 YellowSunSet */ {117, -6, 53, -68, 135, 19, -146, -61, 200, 0, 0, 0},
    /* 11 Walden */ {99, 2, 13, 100, 1, 40, 50, 8, 71, 0, 2, 7},
    /* 12 WhiteShine */ {190, 24, -33, 2, 200, -6, -10, 27, 200, -6, -13, 15},
    /* 13 Fluo */ {100, 0, 0, 0, 113, 0, 200, -200, -200, 0, 0, 36},
    /* 14 MarsSunRise */ {50, 141, -81, -17, 62, 29, -159, -137, -200, 7, -34, -6},
    /* 15 Amelie */ {100, 11, 39, 1, 63, 53, -24, 71, 20, -25, -10, -24},
    /* 16 BlueJeans */ {181, 11, 15, 40, 40, 20, 40, 40, 20, -59, 0, 0},
    /* 17 NightVision */ {200, -200, -200, 195, 4, -160, 200, -200, -200, -200, 10, -200},
    /* 18 BlueParadise */ {66, 200, -200, 25, 38, 36, 30, 150, 114, 17, 0, 65},
    /* 19 Blindness_Deuteranomaly */ {80, 20, 0, 25.833f, 74.167f, 0, 0, 14.167f, 85.833f, 0, 0, 0},
    /* 20 Blindness_Protanopia */ {56.667f, 43.333f, 0, 55.833f, 44.167f, 0, 0, 24.167f, 75.833f, 0, 0, 0},
    /* 21 Blindness_Protanomaly */ {81.667f, 18.333f, 0, 33.333f, 66.667f, 0, 0, 12.5f, 87.5f, 0, 0, 0},
    /* 22 Blindness_Deuteranopia */ {62.5f, 37.5f, 0, 70, 30, 0, 0, 30, 70, 0, 0, 0},
    /* 23 Blindness_Tritanomaly */ {96.667f, 3.333f, 0, 0, 73.333f, 26.667f, 0, 18.333f, 81.667f, 0, 0, 0},
    /* 24 Blindness_Achromatopsia */ {29.9f, 58.7f, 11.4f, 29.9f, 58.7f, 11.4f, 29.9f, 58.7f, 11.4f, 0, 0, 0},
    /* 25 Blindness_Achromatomaly */ {61.8f, 32, 6.2f, 16.3f, 77.5f, 6.2f, 16.3f, 32, 51.6f, 0, 0, 0},
    /* 26 Blindness_Tritanopia */ {95, 5, 0, 0, 43.333f, 56.667f, 0, 47.5f, 52.5f, 0, 0, 0},
    /* 27 BlackAndWhite_Blue */ {0, 0, 100, 0, 0, 100, 0, 0, 100, 0, 0, 0},
    /* 28 BlackAndWhite_Green */ {0, 100, 0, 0, 100, 0, 0, 100, 0, 0, 0, 0},
    /* 29 BlackAndWhite_Orange */ {50, 50, 0, 50, 50, 0, 50, 50, 0, 0, 0, 0},
    /* 30 BlackAndWhite_Red */ {100, 0, 0, 100, 0, 0, 100, 0, 0, 0, 0, 0},
    /* 31 BlackAndWhite_Yellow */ {34, 66, 0, 34, 66, 0, 34, 66, 0, 0, 0, 0},
};
// clang-format on

class ColorAdjustPreFiltersRenderer final : public EffectRendererOf<ColorAdjustPreFilters> {
public:
    // Made once and kept, which is what lets coefficients last from one draw to the next when no
    // valid preset is chosen.
    void Init() override { m_Sheet = Material::Make("Hidden/Custom/Color_Adjust_PreFilters"); }
    void Render(const ColorAdjustPreFilters& settings, const EffectPass& pass) override {
        const int choice = settings.filterchoice;
        // Row 31 is the last that passes; 32 or -1 writes no coefficients. The division by 100
        // turns percent into factors: 200 becomes 2, and -68 becomes -0.68.
        if (choice >= 0 && choice < std::ssize(kColourPresets)) // any other keeps the last one
            for (size_t i = 0; i < std::size(kCoefficients); ++i)
                m_Sheet->SetFloat(kCoefficients[i], kColourPresets[choice][i] / 100);
        // Written on each draw, whether or not the preset was valid, so the fade can be animated
        // by itself.
        m_Sheet->SetFloat("_FadeFX", settings.FadeFX);
        pass.draw(*m_Sheet);
    }

private:
    Ref<Material> m_Sheet;
};

SCREEN_EFFECT(ColorAdjustPreFilters, ColorAdjustPreFiltersRenderer);

} // namespace
} // namespace game
