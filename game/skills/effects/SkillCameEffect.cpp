/*
 * Keeps one coloured screen border that the magnetic and the exchange arm share. Add() makes it
 * when it is missing, and Del() removes it. The hang's countdown widens and flashes it through a
 * timed lerp, but yields to the exchange arm's colour while isExchangeCameEffect is set.
 */
#include "game/skills/effects/SkillCameEffect.h"

#include "engine/picture/effects/Volume.h"
#include "game/effects/screen/SuperComputerEffect.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/skills/magnetic/MagneticSkill.h"

namespace game {

constexpr int kBorderLayer = 31;
constexpr float kBorderPriority = 100;
constexpr Colour kMagneticBorder{0, 159 / 255.0f, 1, 1}, kExchangeBorder{1, 0, 1, 1},
    kWarningBorder{1, 0, 0, 1};
constexpr float kBorderRadius = 0.7f, kBorderGrowth = 0.4f;
constexpr float kFlashingFrom = 0.6f; // of the hang
constexpr float kTicksPerSecond = 10;

SkillCameEffect::SkillCameEffect() = default;
// The countdown's calls hold this object's address, so they must end with it.
SkillCameEffect::~SkillCameEffect() { HangCameEffectCD.Cancel(); }

Volume& SkillCameEffect::QuickVolume() {
    if (!quickVolume) quickVolume = Volume::Quick(kBorderLayer, kBorderPriority);
    return *quickVolume;
}

void SkillCameEffect::Init(Skill& skill) {
    // Other skills leave the stored magnet as it is, so the order of the Init() calls does not
    // matter.
    if (const Ref<MagneticSkill> magnet = Ref<Skill>(skill).As<MagneticSkill>()) magnetic = magnet;
}

void SkillCameEffect::Add() {
    // Both must still exist: the volume goes with its scene, and the border has to be built again
    // on a new one.
    if (SuperComputer && quickVolume) return;
    SuperComputerEffect& border = QuickVolume().Profile()->Add<SuperComputerEffect>();
    SuperComputer = border;
    border.enabled.Override(true);
    border.AlphaHexa.Override(1);
    border.ShapeFormula.Override(10);
    border.Shape.Override(1);
    border.BorderSize.Override(1);
    border.BorderColor.Override(kMagneticBorder);
    border.SpotSize.Override(8);
    border.center.Override({0, 0});
    border.Radius.Override(kBorderRadius);
}

void SkillCameEffect::Del() {
    // The reference is emptied first, so a second Del() does nothing.
    if (std::exchange(SuperComputer, nullptr) && quickVolume)
        quickVolume->Profile()->Remove<SuperComputerEffect>();
}

void SkillCameEffect::SetColour(Colour colour) {
    if (SuperComputer) SuperComputer->BorderColor.Override(colour);
}

void SkillCameEffect::ShowMagneticCameEffect(bool isShow) {
    if (!isShow) {
        HangCameEffectCD.Cancel();
        // While the exchange arm still needs the border, it only changes colour instead of going.
        return isExchangeCameEffect ? SetColour(kExchangeBorder) : Del();
    }
    Add();
    SetColour(kMagneticBorder);
    SuperComputer->Radius.Override(kBorderRadius);
}

void SkillCameEffect::ShowExchangeCameEffect(bool isShow) {
    isExchangeCameEffect = isShow;
    // This removes the border even during a hang; the next step of CountDown() adds it again.
    if (!isShow) return Del();
    Add();
    SetColour(kExchangeBorder);
}

void SkillCameEffect::HangCameEffect() {
    if (!magnetic) return;
    // A new hang starts from the beginning: the old countdown would otherwise go on and remove the
    // border too soon.
    HangCameEffectCD.Cancel();
    if (SuperComputer) SuperComputer->Radius.Override(kBorderRadius);
    SetColour(kMagneticBorder);
    m_LastTick = m_Flashes = 0;
    HangCameEffectCD = Util::ExtendTool::DoLerp(
        magnetic, magnetic->HangMaxTimer, [this](float progress) { CountDown(progress); },
        [this] { ShowMagneticCameEffect(false); });
}

void SkillCameEffect::CountDown(float progress) {
    // The countdown itself runs on, so the border returns at the width that fits the time passed.
    if (isExchangeCameEffect) return;
    Add();
    // Grows from 0.7 at the start over 0.9 halfway to 1.1 at the end.
    SuperComputer->Radius.Override(kBorderRadius + progress * kBorderGrowth);
    if (progress <= kFlashingFrom) return SetColour(kMagneticBorder);
    Flash(int(magnetic->HangMaxTimer * progress * kTicksPerSecond));
}

void SkillCameEffect::Flash(int tick) {
    // Several frames can fall into one tick of 0.1 s, so a tick counts once, and odd ones change
    // nothing. With a limit of 5 s, flashing starts just past 3 s: tick 30 turns red, 32 blue, 34
    // red.
    if (std::exchange(m_LastTick, tick) == tick || tick % 2 != 0) return;
    SetColour(m_Flashes++ % 2 == 0 ? kWarningBorder : kMagneticBorder);
}

} // namespace game
