/*
 * Runs the title from its preparations to the loading of a level. Init waits for the preparations,
 * ShowMenu lifts the mask, and TakeInput opens the window to presses after the time of that fade.
 * A press reaches EnterGame through OnPressed, or the login service calls it; DoEnter then shows
 * the mask and loads behind it. The flags m_canEnter and m_entered mark the two ends of the span
 * in which input counts.
 */
#include "game/ui/start/EnterUI.h"

#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "engine/input/Keyboard.h"
#include "engine/input/Pads.h"
#include "engine/input/Touches.h"
#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/resource/Later.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/characters/input/InputMgr.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/store/LoginService.h"
#include "game/frame/store/SdkManager.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/lights/InhibitionMachineUtil.h"
#include "game/ui/controls/CtrlPop.h"
#include "game/ui/hud/KeyCaption.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"

namespace game {

using Util::GlobalData;

constexpr int kAllMachinesOn = 1004; // achievement
constexpr int kPromptId = 10111, kPadPromptId = 10145;

COMPONENT_FIELDS(EnterUI) {
    FIELD(t, "t");
    FIELD(m_Prompt, "Prompt");
    FIELD(m_ClientId, "ClientId");
    CALL(InitAntiAddiction);
}

EnterUI::EnterUI() = default;
EnterUI::~EnterUI() = default;

void EnterUI::OnGetComp() {
    UIBase::OnGetComp();
    m_enterPanel = GetTransform().FindChild("EnterPanel")->Get<Button>();
    // Added once here rather than in Init, which runs at each opening. The prompt then follows a
    // change of the input device.
    Messages::Add("MSG_INPUT_CHANGE", Bind<&EnterUI::ShowPrompt>(*this));
}

// Opening

void EnterUI::Init() {
    UIBase::Init();
    // Reset at each opening, since the same window can be initialised again after it was closed.
    m_canEnter = m_entered = false;
    m_enterPanel->Object().SetActive(true);
    GetTransform().FindChild("Chapters")->Object().SetActive(Util::SaveMgr::Instance().GetMaxCkpId() > 0);
    if (t) t->SetText(GlobalData().IsDebug ? GlobalData().Controller : "");
    ShowPrompt();
    const Callback<void()> show = Bind<&EnterUI::ShowMenu>(*this);
    Timer::Adds(*this, 1, [show] { AfterPreparations(show); }); // the backdrop may still be on its way
}

void EnterUI::ShowPrompt() {
    if (!GlobalData().ControllerInUse()) return m_Prompt->SetData(kPromptId, "");
    m_Prompt->SetData(kPadPromptId, " " + NameOn(PadElement::South));
}

void EnterUI::ShowMenu() {
    UIManager::Instance().ShowMask(false);
    if (InhibitionMachineUtil::IsAllMachineOn()) SdkManager::Instance().UnlockAchievement(kAllMachinesOn);
    const float fadeTime = GameSystemManager::Instance().globalConfig()->UI_CONFIG.MaskFadeOutTimer;
    // Waits as long as the mask takes to fade out, so that a press during the fade does not enter
    // the game.
    Timer::Adds(*this, fadeTime, Bind<&EnterUI::TakeInput>(*this));
}

void EnterUI::TakeInput() {
    m_canEnter = true;
    m_enterPanel->Clicked().Add(Bind<&EnterUI::OnPressed>(*this));
    // A window in front keeps its selection; OnFrame selects the panel once the title is uncovered
    // and nothing is selected.
    if (!IsCovered()) Focus::Select(m_enterPanel->Object());
}

// Entering

void EnterUI::OnFrame() {
    if (IsCovered()) m_LastSelected = nullptr; // who has looked at his keys begins next
    if (!m_canEnter || m_entered || IsCovered()) return;
    if (!Focus::Selected()) Focus::Select(m_enterPanel->Object());
    if (Keyboard::WentDown(Key::Escape)) return Application::Quit();
    // A pad's jump button is also its submit, and that has gone to the selected button already.
    const bool jumps = InputModule::InputMgr::Instance().GetButtonDown(InputModule::InputBtnType::Jump);
    // Without the check for submit, a pad's press would be handled twice: by the panel's click and
    // again here.
    if (jumps && !Focus::SubmitWentDown()) OnPressed();
}

void EnterUI::OnPressed() {
    PlayUiSound(Util::UiAudioType::uiSetting);
    // With a login service the press makes only its sound; EnterGame is then called from the
    // answer in InitAntiAddiction.
    if (!SdkManager::Instance().HasLogin()) EnterGame();
}

void EnterUI::EnterGame() {
    // The press and the login service can both get here; the first sets the flag and later ones
    // return.
    if (std::exchange(m_entered, true)) return;
    m_enterPanel->Clicked().RemoveAll();
    using Util::SaveMgr;
    const bool hasChosen =
        SaveMgr::Instance().GetData(SaveMgr::SaveKey::DpadSet, false, Util::DataDefine::SavePath_Setting);
    // A desktop counts as a touch device only while a finger is on the screen; other kinds count
    // without that.
    const bool touches = Device::Kind() != DeviceKind::Desktop || !Touches::All().empty();
    if (hasChosen || !touches || GlobalData().ControllerInUse()) return DoEnter();
    const Ref<CtrlPop> pop = UIManager::Instance().LoadUI<CtrlPop>();
    // If the window for the touch controls cannot be loaded, the game is entered without the
    // question.
    if (!pop) return DoEnter();
    m_enterPanel->Object().SetActive(false);
    pop->Show(Bind<&EnterUI::DoEnter>(*this));
}

void EnterUI::DoEnter() {
    // The last argument asks for the loading sign once the mask is in; the level is entered only
    // then, out of sight.
    UIManager::Instance().ShowMask(
        true, [] { LevelManager::Instance().EnterLevel(true); }, true);
}

void EnterUI::InitAntiAddiction() {
    // The service is made once and kept, so a second call does not start it again.
    if (m_Login) return;
    m_Login = LoginService::Make();
    const LoginService::Settings settings{
        .clientId = m_ClientId, .limitsTime = true, .limitsPayment = false, .showsAccountSwitch = false};
    m_Login->Start(settings,
                   {*this,
                    [this](int code) {
                        // With another code the title stays as it is, and a later answer may still
                        // let the player in.
                        if (code != LoginService::kMayPlay) return;
                        m_Login->EnterGame();
                        debug::log("玩家登录后判断当前玩家可以进行游戏");
                        EnterGame();
                    }},
                   [](std::string error) { debug::log("防沉迷初始化异常" + error); });
}

} // namespace game
