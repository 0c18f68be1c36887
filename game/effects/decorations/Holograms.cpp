/*
 * Drives holographic signs and banners by copying their fields into materials in every frame. The
 * animators never touch a material: they write the public fields of a sign or banner, whose own
 * OnFrame then shows them. HoloShow gives the animators a common colour phase and a timer for
 * taking turns. Two helpers stand apart from this: one feeds real time to an interface material,
 * the other spawns a grid of copies.
 */
#include "game/effects/decorations/Holograms.h"

#include <numbers>

#include "engine/base/Curve.h"
#include "engine/object/Transform.h"
#include "engine/picture/Material.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/images/Texture.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiImage.h"

ENUM_NAMES(game::HoloSign::Frame, 0, 11);
ENUM_NAMES(game::HoloSign::Sign, 0, 27);
ENUM_NAMES(game::HoloSign::Pattern, 0, 2);
ENUM_NAMES(game::HoloBanner::Banner, 0, 15);

namespace game {

// Where each member's picture stands in its list.
constexpr int kHoloFrames[] = {10, 11, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
// Indexed by the number of the Sign, so enum and table must change together: Explosives is 9 and
// finds its picture at place 24.
constexpr int kHoloSigns[] = {0,  1,  2,  3,  4,  5,  6,  7,  8,  24, 14, 15, 9,  10,
                              11, 12, 13, 16, 17, 18, 19, 20, 21, 22, 23, 25, 26, 27};
constexpr int kHoloPatterns[] = {0, 1, 2};
constexpr int kHoloBanners[] = {4, 15, 0, 1, 2, 3, 5, 6, 8, 7, 12, 14, 13, 9, 10, 11};
constexpr float kRunningTapeSpeed = 5;

// A number that is no member changes nothing.
static void ShowHoloPicture(Material& material, const char* property, const std::vector<Ref<Texture>>& list,
                            std::span<const int> places, int member) {
    // The cast turns a negative number into a huge one, so this single test covers both ends of
    // the range. The list itself must reach the place looked up, or at() throws.
    if (size_t(member) < places.size())
        material.SetTexture(property, list.at(size_t(places[size_t(member)])));
}

// The path must lead to a child that has a renderer, since both results are used without a test.
static Renderer& HoloPart(const Transform& root, const char* path) {
    return *root.FindChild(path)->Get<Renderer>();
}

COMPONENT_FIELDS(HoloSign) {
    FIELD(frame, "frame");
    FIELD(frameSpeed, "frameSpeed");
    FIELD(frameColor, "frameColor");
    FIELD(sign, "sign");
    FIELD(signColor, "signColor");
    FIELD(pattern, "pattern");
    FIELD(scrollSpeed, "scrollSpeed");
    FIELD(glowIntensity, "glowIntensity");
    FIELD(patternScale, "patternScale");
    FIELD(signs, "signs");
    FIELD(patterns, "patterns");
    FIELD(frames, "frames");
}

void HoloSign::OnStart() {
    m_Symbol = HoloPart(GetTransform(), "HoloSign/holo_sign").OwnMaterial();
    // The frame keeps the shared material, so what this sign writes to it also shows on other
    // frames that use it.
    m_Frame = HoloPart(GetTransform(), "HoloSign/holo_frame").GetMaterial();
    ShowPictures();
}

void HoloSign::OnFrame() {
    m_Symbol->SetColour("_Color", signColor);
    m_Symbol->SetFloat("_ScrollSpeed", scrollSpeed);
    m_Symbol->SetFloat("_Scale", patternScale);
    m_Symbol->SetFloat("_GlowIntensity", glowIntensity);
    m_Frame->SetColour("_Color", frameColor);
    m_Frame->SetFloat("_HScrollSpeed", frameSpeed);
    ShowPictures();
}

void HoloSign::ShowPictures() {
    // The old value is an empty optional at first, which equals no member, so the first call sets
    // every picture. Later calls touch a texture only after its field has changed.
    if (const auto before = std::exchange(oldSign, sign); before != sign) {
        // A symbol that is switched off takes the picture of NoFrame, place 10 of the frames. One
        // that begins as NoSign has no value before it and takes place 0 of the signs instead.
        if (before && sign == Sign::NoSign)
            ShowHoloPicture(*m_Symbol, "_MainTex", frames, kHoloFrames, int(Frame::NoFrame));
        else
            ShowHoloPicture(*m_Symbol, "_MainTex", signs, kHoloSigns, int(sign));
    }
    if (std::exchange(oldPattern, pattern) != pattern)
        ShowHoloPicture(*m_Symbol, "_AlphaTexture", patterns, kHoloPatterns, int(pattern));
    if (std::exchange(oldFrame, frame) != frame)
        ShowHoloPicture(*m_Frame, "_MainTex", frames, kHoloFrames, int(frame));
}

COMPONENT_FIELDS(HoloBanner) {
    FIELD(banner, "banner");
    FIELD(bannerSpeed, "bannerSpeed");
    FIELD(bannerColor, "bannerColor");
    FIELD(leftStand, "leftStand");
    FIELD(rightStand, "rightStand");
    FIELD(standColor, "standColor");
    FIELD(blinksPerSecond, "blinksPerSecond");
    FIELD(blinkIntensity, "blinkIntensity");
    FIELD(banners, "banners");
}

void HoloBanner::OnStart() {
    m_Tape = HoloPart(GetTransform(), "HoloBanner/holo_frame").OwnMaterial();
    // Blinking counts from here, so the cosine begins at 1 and the stands start at their
    // brightest.
    phase = Clock::GameTime();
}

void HoloBanner::OnFrame() {
    m_Tape->SetColour("_Color", bannerColor);
    m_Tape->SetFloat("_HScrollSpeed", bannerSpeed);
    ShowHoloPicture(*m_Tape, "_MainTex", banners, kHoloBanners, int(banner));
    // At 0.5 blinks a second the wave is 1 at the start, -1 after one second and 1 again after
    // two. The next line maps that to 0 to 1 times blinkIntensity, so the default of 2 swings
    // between double light and none. At 0 blinks the light stays full.
    const double wave = std::cos(2 * std::numbers::pi * blinksPerSecond * (Clock::GameTime() - phase));
    const Colour light = standColor * (blinkIntensity * float(wave + 1) / 2);
    ShowStand("StandLeft", leftStand, light);
    ShowStand("StandRight", rightStand, light);
}

// Looks the stand up anew each time and leaves the materials of a hidden one alone. Its main part
// has the steady colour of the tape, and just the two ends blink.
void HoloBanner::ShowStand(const char* name, bool isShown, Colour light) const {
    const Transform& stand = *GetTransform().FindChild(name);
    stand.Object().SetActive(isShown);
    if (!isShown) return;
    HoloPart(stand, "Main").OwnMaterial().SetColour("_EmissionColor", bannerColor);
    for (const char* end : {"Top", "Bottom"})
        HoloPart(stand, end).OwnMaterial().SetColour("_EmissionColor", light);
}

// What both shows share: colours that go through three gradients, and pictures that take turns.
class HoloShow : public Component {
    COMPONENT(HoloShow, Component)
protected:
    struct Turns {
        double since = 0;
        int now = 0;

        // Moves on by one turn at most, and counts the next wait from now, so time lost in a long
        // frame is not caught up. The test of total also keeps the remainder from dividing by
        // zero.
        bool Advance(float seconds, int total) {
            if (Clock::GameTime() - since <= seconds || total <= 0) return false;
            since = Clock::GameTime();
            now = (now + 1) % total;
            return true;
        }
    };

    // Returns the phase from before this frame's advance, so a show begins at exactly 0. At 10 s
    // for each gradient a round takes 30 s, and t = 3.2 wraps to 0.2. A duration of zero or less
    // holds the colours still.
    float NextPhase() { // 0 to 3
        return std::fmod(std::exchange(t, duration > 0 ? t + Clock::FrameTime() / duration : t), 3.0f);
    }
    Colour ColourAt(float p) const {
        return p <= 1 ? gradient1.At(p) : p <= 2 ? gradient2.At(p - 1) : gradient3.At(p - 2);
    }
    // Walks the same path from its far end, so p here gives the colour that ColourAt has at 3 - p:
    // 0.25 reads gradient3 at 0.75.
    Colour ColourBackwardsAt(float p) const {
        return p <= 1 ? gradient3.At(1 - p) : p <= 2 ? gradient2.At(2 - p) : gradient1.At(3 - p);
    }

private:
    Gradient gradient1, gradient2, gradient3;
    float duration = 10; // s for each
    float t = 0;
};
COMPONENT_FIELDS(HoloShow) {
    FIELD(gradient1, "gradient1");
    FIELD(gradient2, "gradient2");
    FIELD(gradient3, "gradient3");
    FIELD(duration, "duration");
}

class AnimateIt final : public HoloShow {
    COMPONENT(AnimateIt, HoloShow)
protected:
    void OnStart() override {
        // Without this the wait would count from time 0, and a show that starts late in the game
        // would change its tape in its first frame.
        m_Tapes.since = Clock::GameTime();
        for (const Ref<HoloBanner>& each : banners) {
            each->banner = HoloBanner::Banner::Barrier01;
            each->bannerSpeed = kRunningTapeSpeed;
        }
    }
    void OnFrame() override {
        const Colour colour = ColourAt(NextPhase());
        const bool isNext = m_Tapes.Advance(changeSign, totalSign);
        for (const Ref<HoloBanner>& each : banners) {
            each->bannerColor = colour;
            // All banners change together. If totalSign exceeds the 16 members, the surplus
            // numbers leave the last picture standing for their turns.
            if (isNext) each->banner = HoloBanner::Banner(m_Tapes.now);
        }
    }

private:
    std::vector<Ref<HoloBanner>> banners;
    float changeSign = 2; // s
    int totalSign = 16;
    Turns m_Tapes;
};
COMPONENT_FIELDS(AnimateIt) {
    FIELD(banners, "banners");
    FIELD(changeSign, "changeSign");
    FIELD(totalSign, "totalSign");
}

class AnimateIt2 final : public HoloShow {
    COMPONENT(AnimateIt2, HoloShow)
protected:
    using Frame = HoloSign::Frame;

    void OnStart() override {
        // Signs and frames wait separately, each from the start, so with 1 s and 1.5 s their
        // changes coincide only now and then.
        m_Signs.since = m_Frames.since = Clock::GameTime();
        hs->frame = Frame::Reticle;
        hs->frameSpeed = 0;
        hs->sign = HoloSign::Sign::NoSign;
    }
    void OnFrame() override {
        const float p = NextPhase();
        hs->signColor = ColourAt(p);
        hs->frameColor = ColourBackwardsAt(p);
        if (m_Signs.Advance(changeSign, totalSign)) hs->sign = HoloSign::Sign(m_Signs.now);
        // Everything below depends on the frame alone, so it runs just when the frame changes.
        if (!m_Frames.Advance(changeFrame, totalFrame)) return;
        hs->frame = Frame(m_Frames.now);
        // Tests a range of the enum, Barrier01 to Quarantine, so those members must stay next to
        // each other. Their pictures run like tapes; the others stand still.
        hs->frameSpeed =
            hs->frame >= Frame::Barrier01 && hs->frame <= Frame::Quarantine ? kRunningTapeSpeed : 0;
    }

private:
    Ref<HoloSign> hs;
    float changeSign = 1, changeFrame = 1.5f; // s
    int totalSign = 24, totalFrame = 12;
    Turns m_Signs, m_Frames;
};
COMPONENT_FIELDS(AnimateIt2) {
    FIELD(hs, "hs");
    FIELD(changeSign, "changeSign");
    FIELD(changeFrame, "changeFrame");
    FIELD(totalSign, "totalSign");
    FIELD(totalFrame, "totalFrame");
}

// Keeps a hologram of the interface moving while the game is paused.
class UpdateHologramMat final : public Component {
    COMPONENT(UpdateHologramMat, Component)
protected:
    void OnStart() override { _mat = Get<UiImage>()->GetMaterial(); }
    void OnFrame() override {
        // Real time goes on when game time stands still. An unset material is skipped.
        if (_mat) _mat->SetFloat("_realtimeSinceStartup", float(Clock::RealTime()));
    }

private:
    Ref<Material> _mat;
};
COMPONENT_FIELDS(UpdateHologramMat) {}

// Lays copies of a template out in a grid below itself.
class ArraySpawner final : public Component {
    COMPONENT(ArraySpawner, Component)
protected:
    void OnStart() override { StartRoutine(SpawnAll()); }

private:
    // Waits until there is a template, then fills the grid with z running fastest. Without
    // spawnAtOnce, 2 by 3 by 4 copies take 24 frames. A count of zero in any direction spawns
    // nothing.
    Routine SpawnAll() {
        while (!m_Template) co_await NextFrame();
        for (int x = 0; x < xCount; ++x)
            for (int y = 0; y < yCount; ++y)
                for (int z = 0; z < zCount; ++z) {
                    if (!spawnAtOnce) co_await EndOfFrame();
                    Spawn(x, y, z);
                }
    }
    void Spawn(int x, int y, int z) const {
        // Counts in spacings from the spawner: of 4 copies the indices become -2, -1, 0 and 1 when
        // centered, otherwise 0 to 3.
        const auto along = [this](int index, int count) {
            return float(index) - (centered ? float(count) / 2 : 0);
        };
        const Vector3 offset{along(x, xCount) * spacing.x, along(y, yCount) * spacing.y,
                             along(z, zCount) * spacing.z};
        // The offset is added to a world position, so the grid lies along the world's axes even if
        // the spawner is turned.
        Instantiate(*m_Template, GetTransform().Position() + offset).GetTransform().SetParent(GetTransform());
    }

    Ref<Template> m_Template;
    int xCount = 0, yCount = 0, zCount = 0;
    Vector3 spacing{1, 1, 1};
    bool centered = true;
    bool spawnAtOnce = false; // else one a frame
};
COMPONENT_FIELDS(ArraySpawner) {
    FIELD(m_Template, "Template");
    FIELD(xCount, "xCount");
    FIELD(yCount, "yCount");
    FIELD(zCount, "zCount");
    FIELD(spacing, "spacing");
    FIELD(centered, "centered");
    FIELD(spawnAtOnce, "spawnAtOnce");
}

} // namespace game
