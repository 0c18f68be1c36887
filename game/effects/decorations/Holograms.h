#pragma once

#include <optional>

#include "engine/base/Colour.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

// Signs and tapes of light. They show their fields anew in every frame.
namespace engine {
class Material;
class Texture;
} // namespace engine

namespace game {

// A symbol behind a moving pattern, in a frame. Signs whose frames have one material show the same frame.
class HoloSign final : public Component {
    COMPONENT(HoloSign, Component)
public:
    // clang-format off
    enum class Frame {
        NoFrame, Reticle, Barrier01, Barrier02, Caution01, Caution02, Danger, Quarantine,
        Static01, Static02, Static03, Static04
    };
    enum class Sign {
        NoSign, BioHazard, ElectricShock, Flamable, DeathDanger, Danger, Radiation, NuclearHazard,
        ChemicalHazard, Explosives, IonizingHazard, StrongMagnet, VirusHazard, MedicalCenter, MedicalKit,
        MedicalStaff, EPI_Kit, COVID_01, COVID_02, COVID_03, COVID_04, CCTV_01, CCTV_02, CCTV_03, CCTV_04,
        TrainStation, MagneticArm, SwapArm
    };
    // clang-format on
    enum class Pattern { plain, lines, squares };

    Frame frame = Frame::NoFrame;
    float frameSpeed = 0;
    Colour frameColor;
    Sign sign = Sign::NoSign;
    Colour signColor;
    Pattern pattern = Pattern::plain;
    float scrollSpeed = 0, glowIntensity = 1, patternScale = 1;

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void ShowPictures();

    std::vector<Ref<Texture>> signs, patterns, frames;
    Ref<Material> m_Symbol, m_Frame;
    std::optional<Pattern> oldPattern;
    std::optional<Frame> oldFrame;
    std::optional<Sign> oldSign;
};

// A running tape between two stands that blink.
class HoloBanner final : public Component {
    COMPONENT(HoloBanner, Component)
public:
    // clang-format off
    enum class Banner {
        Barrier01, Barrier02, Quarantine01, Quarantine02, Quarantine03, Quarantine04, Caution01, Caution02,
        UnderConstruction, DoNotCross, Stop, DoNotEnter, Warning, Police, PoliceLine, CrimeScene
    };
    // clang-format on

    Banner banner = Banner::Barrier01;
    float bannerSpeed = 0;
    Colour bannerColor;
    bool leftStand = true, rightStand = true;
    Colour standColor;
    float blinksPerSecond = 0, blinkIntensity = 2;

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void ShowStand(const char* name, bool isShown, Colour light) const;

    std::vector<Ref<Texture>> banners;
    Ref<Material> m_Tape;
    double phase = 0; // the time of its start
};

} // namespace game
