/*
 * Supplies the steps from which an arm skill is built: checking that it may start, charging while
 * a button is held, choosing among the candidates of Selects, and sounds. InitModule has to come
 * before GetModule, which uses the Selects found or added there. In slow motion a skill that asks
 * for it is also updated from OnFrame, once per frame.
 */
#include "game/skills/ArmSkill.h"

#include <algorithm>

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/ArmAppearanceCtr.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/states/State.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/skills/SkillManager.h"
#include "game/skills/aiming/Selects.h"

namespace game {

constexpr float kChoosingDeflection = 0.2f;

COMPONENT_FIELDS(ArmSkill) { FIELD(inCd, "inCd"); }

void ArmSkill::InitModule(CharacterController& character) {
    Skill::InitModule(character);
    m_selects = Object().GetOrAdd<Selects>();
}

void ArmSkill::GetModule() { m_selects->init(*this); }
Selects& ArmSkill::Selection() const { return *m_selects; }

void ArmSkill::OnFrame() {
    // At normal speed or above nothing is done here, so the skill gets no additional update.
    if (!HurriesInSlowMotion() || Clock::TimeScale() >= Util::GlobalData().TimeScale) return;
    if (GameSystemManager::Instance().IsPause || IsLock(Locked::Skill)) return;
    Updata(Clock::FrameTime());
    // He may have turned to his target: show it now, without moving time on.
    Graphics().Updata(0);
    Model().m_ikMgr->Updata(0);
    if (Model().appearanceCtr) Model().appearanceCtr->Updata(0);
}

// Not while the screen is dark, white or shows a memory: slow motion would keep it so.
bool ArmSkill::IsReady(bool isCool) const {
    const FlashbackMgr& memories = FlashbackMgr::Instance();
    if (Util::GlobalData().ShowingMask || memories.IsRunning() || memories.IsFlashing()) return false;
    return Character().IsZephCom(m_type) && !IsLock(Locked::Skill) && isCool;
}

// Steps of 0.4 against an inCd of 1 give 0.4, 0.8 and 1.2, so the third begins the use. If the
// state forbids it, the charge is kept and the use begins in the first step that allows it. A
// released button is not noticed here; the caller has to clear ccd.
bool ArmSkill::Charge(float dt) {
    ccd += dt;
    if (ccd <= inCd || !States().CurState->IsUseSkill(m_type)) return false;
    ccd = 0;
    return true;
}

bool ArmSkill::IsHeld(InputBtnType button) const {
    return Brain().InputOrButton({button, InputBtnType::JoystickSelect});
}

void ArmSkill::SteerChoice() {
    const Vector2 stick = Brain().GetInputSecondary();
    // Only the vertical part counts, so moving sideways does not change the target.
    const float up = Brain().GetAxis(InputAxisType::Move).y;
    const bool isDeflected =
        std::max({std::abs(stick.x), std::abs(stick.y), std::abs(up)}) > kChoosingDeflection;
    // Acts on the change alone: deflections of 0, 0.5, 0.6, 0.1 and 0.3 switch at 0.5 and again at
    // 0.3. The flag has to be stored at rest too, or the next push would be ignored.
    if (!std::exchange(_hasSwitchTarget, isDeflected) && isDeflected) m_selects->SwitchSelectObj();
}

const Ref<IInteractive>& ArmSkill::Target() const { return m_selects->Interactive(); }
bool ArmSkill::IsHanging() const { return m_selects->IsHanging(); }
bool ArmSkill::IsDying() const { return States().IsIn(StateType::Die); }
void ArmSkill::RestoreTimeScale() const { SetTimeScale(Util::GlobalData().TimeScale); }

void ArmSkill::PostSound(Util::CharacterAudioType sound) const {
    Util::AudioTool::Instance().PostSound(Character().Object(), sound);
}

void ArmSkill::SwitchSound(Util::CharacterAudioType sound, bool& isPlaying, bool play) const {
    // The caller keeps the flag, one for each sound, so this may be called at every step and posts
    // only changes.
    if (std::exchange(isPlaying, play) != play)
        Util::AudioTool::Instance().PostSound(Character().Object(), sound, play);
}

} // namespace game
