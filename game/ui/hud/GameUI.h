#pragma once

#include <vector>

#include "game/ui/windows/UIBase.h"

namespace engine {
class OnScreenStick;
class Sprite;
class UiGroup;
class UiImage;
} // namespace engine

namespace game {

class CharacterController;
class ExchangeSkill;
class MagneticSkill;
enum class InteractiveType;
enum class Ways;
class UseKeys;

namespace InputModule {
class DpadController;
class PressButton;
} // namespace InputModule

// The buttons and displays of a running level.
class GameUI final : public UIBase {
    COMPONENT(GameUI, UIBase)
public:
    Ref<InputModule::PressButton> jumpBtn, interactBtn, boxInteractBtn, magBtn, exchangeBtn, vehicleAttackBtn;
    Ref<InputModule::DpadController> dpad; // what the settings call the joystick
    // Puzzles switch these on and off themselves.
    Ref<OnScreenStick> variableJoystick, tubePuzzeJoystick;
    Ref<SceneObject> energyTubeButtons, baguaButtons, nPuzzleUI;

    void Init() override;
    void Show(bool show) override;
    void LockShow(bool lock) { _showLock = lock; } // while it is set, Show(true) does nothing

    bool IsJumpPressed() const;
    bool IsJumpButtonDown() const;
    bool IsInteractPressed() const;
    bool IsMagPressed() const;
    bool IsExchangePressed() const;
    bool IsVehicleAttackPressed() const;
    Vector3 GetSelect1BtnScreenPosition() const;
    Vector3 GetSelect2BtnScreenPosition() const;
    bool IsSelect1Enable() const { return _isSelect1Enable; } // the robot has the magnetic arm
    bool IsSelect2Enable() const { return _isSelect2Enable; } // the exchange arm

    void ShowInteractBtn(bool isShow, InteractiveType iType);
    void ShowWays(Ways ways); // the directions that belong to what the interact button offers
    void ShowPutDownBtn();    // in place of that: what he carries, with the key that puts it down
    void ShowSwitchToDownCarIcon();
    void ShowBoxInteractBtn(bool isShow);
    void ShowJumpButton(bool isShow);
    void ShowSkillButton(bool isShow); // hidden in a vehicle: their displays then stand still
    void ShowVehicleAttackButton(bool isShow);
    void SwitchToDropIcon(); // the jump button lets go, until SwitchToJumpIcon
    void SwitchToJumpIcon();

    void ShowPuzzleUI(bool isShow);      // the quit button in place of all others
    void ShowPuzzleUIAlone(bool isShow); // only the quit button
    void ShowButtonsAlone(bool isShow);  // only the action buttons and the pad
    void ShowActionButtons(bool isShow) { buttonsContainer->SetActive(isShow); } // the pad stays
    void SetDpadScale(); // shows the pad as the settings have it

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;

private:
    void TakePlayer();
    void BeginScenario();
    void EndScenario();
    void UpdateMagnet();
    void CountHangTime();
    void UpdateExchange();
    void PaleBusyArms() const;

    Ref<Button> quitBtn;
    Ref<SceneObject> buttonsContainer;
    Ref<UiImage> magCdIcon, exchangeCdIcon, magCountDownImg, jumpImage, interactImage, jumpIconImage;
    Ref<UiGroup> magCountDown, magIcon, exchangeIcon;
    Ref<UseKeys> interactKeys;
    Ref<Sprite> putDownIcon;
    Ref<Sprite> jumpSprite, dropSprite;
    std::vector<Ref<Sprite>> magCountDownNums; // 1 to 10
    std::vector<Ref<Sprite>> interactIcons;    // use, rest, get into the car, get out of it
    std::vector<Ref<Sprite>> jumpSprites;      // on foot, in the walker

    Ref<CharacterController> player;
    Ref<MagneticSkill> Msk;
    Ref<ExchangeSkill> Esk;
    float _hangTime = 0;   // s
    int _curNum = 0;       // the digit that shows
    bool _isActive = true; // not during a scripted scene
    bool _isShowPuzzleUI = false, _isInCar = false, _showLock = false, _manualSwitchJumpIcon = false;
    bool _isSelect1Enable = false, _isSelect2Enable = false;
};

} // namespace game
