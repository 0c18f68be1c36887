/*
 * Refreshes a developer panel each frame: frame rate, gravity, time scale and the gauges of two
 * skills. TakePlayer fetches the skills at the start and again at each MSG_PLAYER_INIT, and
 * OnFrame reads them as long as they exist. Gravity goes both ways, from the slider to the global
 * value and back; m_ShownGravity holds what was shown last and so reveals a change made elsewhere.
 */
#include "game/ui/dev/DevUI.h"

#include "engine/base/Text.h"
#include "engine/message/Messages.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/resource/SceneLoader.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "engine/ui/Slider.h"
#include "engine/ui/UiImage.h"
#include "game/characters/CharacterController.h"
#include "game/characters/hero/Robot.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/GlobalData.h"
#include "game/skills/SkillManager.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"

namespace game {

COMPONENT_FIELDS(DevUI) {
    FIELD(fpsText, "fpsText");
    FIELD(gravityPercentText, "gravityPercentText");
    FIELD(gravityPercentSlider, "gravityPercentSlider");
    FIELD(updateFrameInterval, "updateFrameInterval");
    FIELD(MagneticFill, "MagneticFill");
    FIELD(ExchangeFill, "ExchangeFill");
    FIELD(MagneticInFill, "MagneticInFill");
    FIELD(ExchangeInFill, "ExchangeInFill");
    FIELD(TimeSlider, "TimeSlider");
    FIELD(isSetTime, "isSetTime");
    CALL(OnGravitySliderChange);
    CALL(LoadScene);
}

// The share of the cooldown still to run: maxcd 4 and cd 1 give (4 - 1) / 4 = 0.75. A missing or
// finished clock gives 0.
static float CoolDownLeft(const Timer::ClockHandle& clock) {
    return Util::UtilSys::isNull(clock) || clock->isok ? 0 : (clock->maxcd - clock->cd) / clock->maxcd;
}

// Held 1 of needed 4 gives 0.25. The test of needed also keeps a zero out of the division.
static float Charge(float held, float needed) { return held > 0 && needed > 0 ? held / needed : 0; }

void DevUI::OnStart() {
    FollowGravity();
    _lastInterval = Clock::RealTime();
    Messages::Add("MSG_PLAYER_INIT", Bind<&DevUI::TakePlayer>(*this));
    TakePlayer(); // he may be there already
}

void DevUI::TakePlayer() {
    const Ref<ZephrinCharacterController> player = Robot();
    if (!player || !player->m_skill) return;
    Msk = player->m_skill->FinAbility<MagneticSkill>(SkillType::Magnetic);
    Esk = player->m_skill->FinAbility<ExchangeSkill>(SkillType::Exchange);
}

void DevUI::OnFrame() {
    // Repeated each frame, so while isSetTime is on the slider overrides a time scale set
    // elsewhere.
    if (isSetTime) Timer::SetTimeScale(TimeSlider->Value());
    if (Util::GlobalData().GravityPercent() != m_ShownGravity) FollowGravity();
    ShowFrameRate();
    if (Msk) {
        MagneticFill->SetFill(CoolDownLeft(Msk->tc));
        MagneticInFill->SetFill(Charge(Msk->ccd, Msk->inCd));
    }
    if (Esk) {
        ExchangeFill->SetFill(CoolDownLeft(Esk->Tc));
        ExchangeInFill->SetFill(Charge(Esk->ccd, Esk->inCd));
    }
}

void DevUI::ShowFrameRate() {
    ++_frameCount;
    const double passed = Clock::RealTime() - _lastInterval;
    // Averages over the whole interval: 31 frames in 0.52 s show as 59, since the fraction is cut
    // off. The count restarts with each text.
    if (passed <= updateFrameInterval) return;
    fpsText->SetText("FPS: " + ToText(int(std::exchange(_frameCount, 0) / passed)));
    _lastInterval = Clock::RealTime();
}

void DevUI::OnGravitySliderChange() {
    Util::GlobalData().SetGravityPercent(Util::MathTool::toRound(gravityPercentSlider->Value(), 2));
    ShowGravity();
}

// Rooms and consoles change it too.
void DevUI::FollowGravity() {
    // Read before the slider moves, because its callback stores a rounded value over this one.
    const float gravity = Util::GlobalData().GravityPercent();
    gravityPercentSlider->SetValue(gravity);
    Util::GlobalData().SetGravityPercent(gravity); // the slider's own call has cut it
    ShowGravity();
}

void DevUI::ShowGravity() {
    // Read back from the global data, not taken from the slider, so that OnFrame compares like
    // with like and does not call FollowGravity every frame.
    m_ShownGravity = Util::GlobalData().GravityPercent();
    gravityPercentText->SetText("重力百分比：" + ToText(m_ShownGravity));
}

void DevUI::LoadScene() { SceneLoader::Load("Dev3D"); }

} // namespace game
