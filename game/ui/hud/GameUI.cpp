/*
 * Runs the touch controls and the skill displays during play. Input code asks it which buttons are
 * pressed, while other code shows and hides buttons through it. MSG_PLAYER_INIT hands it the
 * player, from whose two skills OnFrame draws cooldowns, hang time and icons. Scenarios and
 * puzzles hide the controls, and the flags they set keep OnEnabled from bringing the dpad back too
 * early.
 */
#include "game/ui/hud/GameUI.h"

#include <cmath>

#include "engine/base/Maths.h"
#include "engine/message/Messages.h"
#include "engine/picture/Sprite.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "engine/ui/OnScreenStick.h"
#include "engine/ui/UiGroup.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/interact/InteractiveType.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/DataDefine.h"
#include "game/frame/GlobalData.h"
#include "game/skills/SkillManager.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"
#include "game/ui/hud/TouchLayout.h"
#include "game/ui/hud/UseKeys.h"

namespace game {

using Util::DataDefine;
using Util::GlobalData;

constexpr float kButtonScaleOnPhone = 1.2f;
constexpr float kBusyArm = 0.25f; // how much of its sign is left
constexpr float kHangDigits = 10;
// These are indexes into interactIcons, so the sprites there must stand in this order and be four
// at least.
enum InteractIcon { kUseIcon, kRestIcon, kUpCarIcon, kDownCarIcon };

COMPONENT_FIELDS(GameUI) {
    FIELD(jumpBtn, "jumpBtn");
    FIELD(interactBtn, "interactBtn");
    FIELD(boxInteractBtn, "boxInteractBtn");
    FIELD(magBtn, "magBtn");
    FIELD(exchangeBtn, "exchangeBtn");
    FIELD(vehicleAttackBtn, "vehicleAttackBtn");
    FIELD(quitBtn, "quitBtn");
    FIELD(variableJoystick, "variableJoystick");
    FIELD(tubePuzzeJoystick, "tubePuzzeJoystick");
    FIELD(dpad, "dpad");
    FIELD(buttonsContainer, "buttonsContainer");
    FIELD(energyTubeButtons, "energyTubeButtons");
    FIELD(baguaButtons, "baguaButtons");
    FIELD(nPuzzleUI, "nPuzzleUI");
    FIELD(magIcon, "magIcon");
    FIELD(magCdIcon, "magCdIcon");
    FIELD(magCountDown, "magCountDown");
    FIELD(magCountDownImg, "magCountDownImg");
    FIELD(magCountDownNums, "magCountDownNums");
    FIELD(exchangeIcon, "exchangeIcon");
    FIELD(exchangeCdIcon, "exchangeCdIcon");
    FIELD(jumpImage, "jumpImage");
    FIELD(jumpSprite, "jumpSprite");
    FIELD(dropSprite, "dropSprite");
    FIELD(interactImage, "interactImage");
    FIELD(interactIcons, "interactIcons");
    FIELD(interactKeys, "interactKeys");
    FIELD(putDownIcon, "putDownIcon");
    FIELD(jumpIconImage, "jumpIconImage");
    FIELD(jumpSprites, "jumpSprites");
}

void GameUI::Init() {
    UIBase::Init();
    // Hidden at first. OnFrame shows the two skill buttons once the player has the skills, and
    // ShowInteractBtn the third.
    for (const auto& button : {magBtn, exchangeBtn, interactBtn}) button->Object().SetActive(false);
    const bool isPad = GlobalData().IsPad;
    dpad->Get<UiRect>()->SetAnchoredPosition(
        Vector2(isPad ? DataDefine::DpadPos_Pad : DataDefine::DpadPos_NoPad));
    buttonsContainer->GetTransform().SetLocalScale(Vector3::One * (isPad ? 1 : kButtonScaleOnPhone));
}

void GameUI::RegisterAllMessages() {
    UIBase::RegisterAllMessages();
    quitBtn->Clicked().Add([] { Messages::Send("MSG_QUIT_PUZZLE"); });
    Messages::Add("MSG_PLAYER_INIT", Bind<&GameUI::TakePlayer>(*this));
    Messages::Add("MSG_SCENARIO_START", Bind<&GameUI::BeginScenario>(*this));
    Messages::Add("MSG_SCENARIO_STOP", Bind<&GameUI::EndScenario>(*this));
}

// Mirrors RegisterAllMessages: each message added there must be removed here with the same method.
void GameUI::UnregisterAllMessages() {
    UIBase::UnregisterAllMessages();
    quitBtn->Clicked().RemoveAll();
    Messages::Remove("MSG_PLAYER_INIT", Bind<&GameUI::TakePlayer>(*this));
    Messages::Remove("MSG_SCENARIO_START", Bind<&GameUI::BeginScenario>(*this));
    Messages::Remove("MSG_SCENARIO_STOP", Bind<&GameUI::EndScenario>(*this));
}

// What is pressed

bool GameUI::IsJumpPressed() const { return jumpBtn->IsButtonPressed(); }
bool GameUI::IsJumpButtonDown() const { return jumpBtn->InButtonDown(); }
bool GameUI::IsInteractPressed() const {
    // There are two buttons for interacting, and either one counts.
    return interactBtn->IsButtonPressed() || boxInteractBtn->IsButtonPressed();
}
bool GameUI::IsMagPressed() const { return magBtn->IsButtonPressed(); }
bool GameUI::IsExchangePressed() const { return exchangeBtn->IsButtonPressed(); }
bool GameUI::IsVehicleAttackPressed() const { return vehicleAttackBtn->IsButtonPressed(); }
Vector3 GameUI::GetSelect1BtnScreenPosition() const { return magBtn->GetTransform().Position(); }
Vector3 GameUI::GetSelect2BtnScreenPosition() const { return exchangeBtn->GetTransform().Position(); }

// Single buttons

static InteractIcon IconOf(InteractiveType type) {
    if (type == InteractiveType::Rests) return kRestIcon;
    if (type == InteractiveType::UpCar) return kUpCarIcon;
    return type == InteractiveType::DownCar ? kDownCarIcon : kUseIcon;
}

// Also resets the key signs, so ShowWays must be called after it and not before.
void GameUI::ShowInteractBtn(bool isShow, InteractiveType iType) {
    interactBtn->Object().SetActive(isShow);
    interactImage->SetSprite(interactIcons.at(IconOf(iType)));
    interactKeys->Show(Ways::None, false);
}

void GameUI::ShowWays(Ways ways) { interactKeys->Show(ways, false); }

void GameUI::ShowPutDownBtn() {
    // First the general call, which sets a sprite and clears the keys; the lines below then
    // replace both.
    ShowInteractBtn(true, InteractiveType::Null);
    interactImage->SetSprite(putDownIcon);
    interactKeys->Show(Ways::None, true);
}

void GameUI::ShowSwitchToDownCarIcon() { interactImage->SetSprite(interactIcons.at(kDownCarIcon)); }
void GameUI::ShowBoxInteractBtn(bool isShow) { boxInteractBtn->Object().SetActive(isShow); }
void GameUI::ShowJumpButton(bool isShow) { jumpBtn->Object().SetActive(isShow); }

void GameUI::ShowSkillButton(bool isShow) {
    magBtn->Object().SetActive(isShow);
    exchangeBtn->Object().SetActive(isShow);
    // Hiding the skill buttons also means being in the car. OnFrame then stops, which it must,
    // since UpdateMagnet and UpdateExchange would show the buttons again in the next frame.
    _isInCar = !isShow;
}

void GameUI::ShowVehicleAttackButton(bool isShow) {
    vehicleAttackBtn->Object().SetActive(isShow);
    // Needs two sprites: the first without the vehicle's attack, the second with it.
    jumpIconImage->SetSprite(jumpSprites.at(isShow ? 1 : 0));
}

void GameUI::SwitchToDropIcon() {
    jumpImage->SetSprite(dropSprite);
    // Keeps UpdateMagnet from overwriting the icon until SwitchToJumpIcon hands it back.
    _manualSwitchJumpIcon = true;
}

void GameUI::SwitchToJumpIcon() {
    jumpImage->SetSprite(jumpSprite);
    _manualSwitchJumpIcon = false;
}

// All of them: pauses, puzzles and scripted scenes

void GameUI::Show(bool show) {
    // The lock stops showing alone; hiding still goes through.
    if (show && _showLock) return debug::log("GAME UI的隐藏状态被锁定，不予显示！");
    UIBase::Show(show);
}

void GameUI::OnEnabled() {
    // SetDpadScale can also switch the dpad on, so it must not run during a scenario or a puzzle.
    if (_isActive && !_isShowPuzzleUI) SetDpadScale(); // the settings may have changed in the pause
}

void GameUI::SetDpadScale() {
    dpad->GetTransform().SetLocalScale(Vector3::One * TouchLayout::Factor(TouchLayout::Scale()));
    // The player's setting has the last word: even when the buttons are shown, the dpad stays off
    // if it is turned off there.
    dpad->Object().SetActive(GlobalData().IsDpadOn);
}

void GameUI::ShowButtonsAlone(bool isShow) {
    buttonsContainer->SetActive(isShow);
    if (isShow)
        SetDpadScale();
    else
        dpad->Object().SetActive(false);
}

// Changes the quit button and the puzzle flag and leaves the other buttons as they are;
// ShowPuzzleUI swaps both.
void GameUI::ShowPuzzleUIAlone(bool isShow) {
    _isShowPuzzleUI = isShow;
    quitBtn->Object().SetActive(isShow);
}

void GameUI::ShowPuzzleUI(bool isShow) {
    ShowPuzzleUIAlone(isShow);
    ShowButtonsAlone(!isShow);
}

void GameUI::BeginScenario() {
    ShowButtonsAlone(false);
    // Stops the updates in OnFrame, which could otherwise change the buttons during the scene.
    _isActive = false;
}

void GameUI::EndScenario() {
    ShowButtonsAlone(true);
    _isActive = true;
}

// The displays of the two arms

void GameUI::TakePlayer() {
    player = Robot();
    if (!player || !player->m_skill) return;
    // Either skill may be missing; the updates test for that before they read it.
    Msk = player->m_skill->FinAbility<MagneticSkill>(SkillType::Magnetic);
    Esk = player->m_skill->FinAbility<ExchangeSkill>(SkillType::Exchange);
}

void GameUI::OnFrame() {
    UIBase::OnFrame();
    // Without a player, in a scenario or in the car, the displays stay as they were.
    if (!player || !_isActive || _isInCar) return;
    UpdateMagnet();
    UpdateExchange();
    PaleBusyArms();
}

// On a rope he holds fast with both. Below a lamp he hangs by the magnet, and can still trade places.
void GameUI::PaleBusyArms() const {
    const bool holdsRope = player->m_StateManager && player->m_StateManager->IsIn(StateType::OnChain);
    const bool hangs = Msk && Msk->state == MagneticState::HangIn;
    magIcon->SetAlpha(holdsRope || hangs ? kBusyArm : 1);
    exchangeIcon->SetAlpha(holdsRope ? kBusyArm : 1);
}

static float PartLeft(const Timer::ClockHandle& clock) {
    // The share of the cooldown still to come: with maxcd 4 and cd 1 it is (4 - 1) / 4 = 0.75. No
    // clock, a finished one or a maxcd of 0 gives 0, which also avoids the division by zero.
    return !clock || clock->isok || clock->maxcd <= 0 ? 0 : (clock->maxcd - clock->cd) / clock->maxcd;
}

void GameUI::UpdateMagnet() {
    _isSelect1Enable = player->IsZephCom(SkillType::Magnetic);
    magBtn->Object().SetActive(_isSelect1Enable);
    if (!_isSelect1Enable || !Msk) return;
    const bool hangs = Msk->state == MagneticState::ToHang || Msk->state == MagneticState::HangIn;
    // In other states of the magnet the countdown, jump icon and cooldown keep their last look.
    if (!hangs && Msk->state != MagneticState::Null) return;
    magCountDown->SetAlpha(hangs ? 1 : 0);
    if (!_manualSwitchJumpIcon) jumpImage->SetSprite(hangs ? dropSprite : jumpSprite);
    // While he hangs, the cooldown sign is left alone.
    if (hangs) return CountHangTime();
    magCdIcon->SetFill(PartLeft(Msk->tc));
    // The hang time starts again only when the cooldown is over. A hang begun before that goes on
    // counting from the old value.
    if (magCdIcon->Fill() == 0) _hangTime = 0;
}

void GameUI::CountHangTime() {
    _hangTime += Clock::FrameTime();
    // Rounded up, so the count starts at 10. With a HangMaxTimer of 5 s and 1.2 s gone, 1 - 0.24 =
    // 0.76 makes 7.6 and shows 8.
    const int digit = int(std::ceil(Clamp01(1 - _hangTime / Msk->HangMaxTimer) * kHangDigits));
    // At 0 the last digit stays, as there is no sprite for it. An unchanged digit needs no new
    // sprite.
    if (digit < 1 || digit == _curNum) return;
    _curNum = digit;
    // Digit 1 is at index 0, so ten sprites are needed.
    magCountDownImg->SetSprite(magCountDownNums.at(size_t(digit) - 1));
    magCountDownImg->SetNativeSize();
}

void GameUI::UpdateExchange() {
    _isSelect2Enable = player->IsZephCom(SkillType::Exchange);
    exchangeBtn->Object().SetActive(_isSelect2Enable);
    if (!_isSelect2Enable || !Esk) return;
    // Full while the exchange is in this state; in Null the sign follows the cooldown, and in
    // other states it stays as it is.
    if (Esk->state == ExchangeState::ExchangeStr) exchangeCdIcon->SetFill(1);
    if (Esk->state == ExchangeState::Null) exchangeCdIcon->SetFill(PartLeft(Esk->Tc));
}

} // namespace game
