/*
 * Answers questions about axes and buttons by putting together what the player's mapped devices
 * and the touch screen report. Init loads the mapping, Start looks up the ids of the actions a
 * frame later, and until that has succeeded the questions get zero or false. Update refreshes the
 * touch state and checks which device was used last; a change goes into GlobalData and out as a
 * message. GameLogicFuncs puts the player's vibration setting in front of SetVibration.
 */
#include "game/characters/input/InputMgr.h"

#include "engine/input/Cursor.h"
#include "engine/input/Pads.h"
#include "engine/message/Messages.h"
#include "engine/picture/images/Texture.h"
#include "engine/resource/Resources.h"
#include "engine/script/ActionFields.h"
#include "engine/script/ScriptAction.h"
#include "game/characters/input/TouchRecognizer.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/resources/ResourceManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/start/StartUpError.h"

namespace game {

using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

namespace InputModule {

namespace {

constexpr const char* kMappingPath = "Input/MappedInputMgr";
constexpr const char* kPlayerName = "Player1";

// A button without a line here gets -1 from ButtonId, as Pull does.
constexpr std::pair<InputBtnType, const char*> kButtons[] = {
    {InputBtnType::Jump, "Jump"},
    {InputBtnType::Interact, "Interact"},
    {InputBtnType::Hold, "Hold"},
    {InputBtnType::Pause, "Pause"},
    {InputBtnType::Select, "Select"},
    {InputBtnType::JoystickSelect, "Joystick Select"},
    {InputBtnType::SwitchRight, "Switch Right"},
    {InputBtnType::SwitchLeft, "Switch Left"},
    {InputBtnType::Select2, "Select2"},
    {InputBtnType::Quit, "Quit"},
    {InputBtnType::Confirm, "Confirm"},
    {InputBtnType::Screenshot, "Screenshot"},
};

} // namespace

// Defined here and not in the header, because the unique_ptr can only be destroyed where
// TouchRecognizer is a complete type.
InputMgr::InputMgr() = default;
InputMgr::~InputMgr() = default;

// Starting

void InputMgr::Init(Callback<void()> callback) {
    _touchRecoginzer = std::make_unique<TouchRecognizer>();
    ResourceManager::Instance().LoadInstantiate(kMappingPath, [this, callback](Ref<SceneObject> mapping) {
        // If the mapping, or later the player, is missing, the error is reported, callback is not
        // called and init stays false.
        if (!mapping) return ReportStartUpError(std::string(kMappingPath) + " is missing");
        KeepAcrossScenes(*mapping);
        ListenToPads();
        // The lambdas hold copies of callback, as Init's own parameter is gone when Start runs.
        Timer::Instance().NextFrame([this, callback] { Start(callback); });
    });
}

void InputMgr::Start(const Callback<void()>& callback) {
    m_PlayerInput = InputPlayer::Find(kPlayerName);
    if (!m_PlayerInput)
        return ReportStartUpError(std::string(kMappingPath) + " has no player \"" + kPlayerName + "\"");
    AxisId = {
        {InputAxisType::Move,
         {m_PlayerInput->ActionId("Move Horizontal"), m_PlayerInput->ActionId("Move Vertical")}},
        {InputAxisType::Secondary,
         {m_PlayerInput->ActionId("Secondary Horizontal"), m_PlayerInput->ActionId("Secondary Vertical")}}};
    for (const auto& [button, action] : kButtons) BtnID[button] = m_PlayerInput->ActionId(action);
    ResetKeysOnce();
    // Set after AxisId and BtnID, since the questions read them as soon as it is true; callback
    // may ask right away.
    init = true;
    if (callback) callback();
}

// The keyboard gets its default keys at the first start on this device, and keeps the player's own
// afterwards.
void InputMgr::ResetKeysOnce() {
    SaveMgr& saves = SaveMgr::Instance();
    if (saves.GetData(SaveMgr::SaveKey::ResetKey, false, DataDefine::SavePath_Setting))
        return m_PlayerInput->LoadMaps();
    m_PlayerInput->LoadDefaults(InputKind::Keyboard);
    m_PlayerInput->SaveMaps();
    // The flag is saved after the maps: if the start breaks off in between, the defaults are
    // loaded again next time.
    saves.SaveData(SaveMgr::SaveKey::ResetKey, true, DataDefine::SavePath_Setting);
    debug::log("Reset Keybord Mapping");
}

void InputMgr::Update() {
    if (!init) return;
    _touchRecoginzer->Update();
    FollowDevice();
}

// Devices

void InputMgr::ListenToPads() {
    // Makes a listener for each hint. FollowDevice runs first, so whoever gets the hint finds
    // GlobalData up to date. It does not use m_PlayerInput, so a pad may come or go before Start.
    const auto tell = [this](int hint) {
        return [this, hint](const PadInfo&) {
            FollowDevice();
            Messages::Send("MSG_SHOW_HINT", hint);
        };
    };
    Pads::Connected().Add(tell(DataDefine::Hint_ConConnect));
    Pads::Disconnected().Add(tell(DataDefine::Hint_ConDisconnect));
}

static bool IsDualShock(const PadInfo& pad) {
    // The search minds upper and lower case, so both spellings are listed. A name without any of
    // them still counts if the type begins with PS.
    for (const char* part : {"Sony", "DualS", "SONY", "DUALS"})
        if (pad.name.find(part) != std::string::npos) return true;
    return pad.type.starts_with("PS");
}

static std::string Describe(const PadInfo& pad) {
    return "控制器：Name = " + pad.name + ", Id = " + std::to_string(pad.id) + ", Type = " + pad.type +
           ", hardwareTypeGuid = " + pad.hardware;
}

// What the player has used last decides which pictures show.
void InputMgr::FollowDevice() {
    const PadInfo pad = Pads::LastUsed();
    const InputDevice device = input::LastUsed();
    // Both are compared, so that a change from one pad to another is noticed though the kind of
    // device stays the same.
    if (device == m_Device && pad.id == m_Pad) return;
    m_Device = device;
    m_Pad = pad.id;
    // An id of 0 means no pad: the text is then empty and DualShock false. Both are set before the
    // message, so that its receivers read the new values.
    GlobalData().Controller = pad.id ? Describe(pad) : "";
    GlobalData().DualShock = pad.id && IsDualShock(pad);
    Messages::Send("MSG_INPUT_CHANGE");
}

// Questions

Vector2 InputMgr::AddTouch(InputAxisType axisType, Vector2 axis) {
    // With the D-pad on, the recognizer's own axis is not asked. The sum is not limited: 1 from a
    // key and 1 from the D-pad give 2.
    if (GlobalData().IsDpadOn) return axis + _touchRecoginzer->GetDpad();
    _touchRecoginzer->Update(); // steps come before the frame's own call
    return _touchRecoginzer->IsTouching() ? axis + _touchRecoginzer->GetAxis(axisType) : axis;
}

Vector2 InputMgr::GetAxis(InputAxisType axisType) {
    if (!init || !m_PlayerInput) return {};
    const auto [x, y] = AxisId[axisType];
    return AddTouch(axisType, m_PlayerInput->Axis(x, y));
}

Vector2 InputMgr::GetAxisRaw(InputAxisType axisType) {
    if (!init || !m_PlayerInput) return {};
    const auto [x, y] = AxisId[axisType];
    return AddTouch(axisType, m_PlayerInput->AxisRaw(x, y));
}

int InputMgr::ButtonId(InputBtnType btnType) const {
    // Uses find, as operator[] would add a missing button with the id 0.
    const auto found = BtnID.find(btnType);
    return found == BtnID.end() ? -1 : found->second;
}

bool InputMgr::GetButton(InputBtnType btnType) {
    if (!init || !m_PlayerInput) return false;
    return m_PlayerInput->Held(ButtonId(btnType)) || _touchRecoginzer->GetButton(btnType);
}

bool InputMgr::GetButtonDown(InputBtnType btnType) {
    if (!init || !m_PlayerInput) return false;
    return m_PlayerInput->WentDown(ButtonId(btnType)) || _touchRecoginzer->GetButtonDown(btnType);
}

bool InputMgr::GetButtonUp(InputBtnType btnType) {
    if (!init || !m_PlayerInput) return false;
    return m_PlayerInput->WentUp(ButtonId(btnType)) || _touchRecoginzer->GetButtonUp(btnType);
}

// Vibration and cursor

void InputMgr::SetVibration(float motorLevel, float duration) {
    if (m_PlayerInput) Pads::Vibrate(0, motorLevel, duration);
}
void InputMgr::SetVibration(float motorLevel) {
    if (m_PlayerInput) Pads::Vibrate(0, motorLevel);
}

void InputMgr::ShowCursor(bool isShow) {
    // The cursor is hidden only by its picture: it gets a transparent one, and an empty Ref when
    // it is to show.
    Cursor::SetPicture(isShow ? Ref<Texture>() : Resources::Load<Texture>("Textures/Transparent"));
}

} // namespace InputModule

void GameLogicFuncs::SetJoyStickVibration(float level, float duration) {
    // The setting is read at each call, so a change counts from the next vibration on.
    if (!SaveMgr::Instance().JoystickVibrationOff())
        InputModule::InputMgr::Instance().SetVibration(level, duration);
}
void GameLogicFuncs::SetJoyStickVibration(float level) {
    if (!SaveMgr::Instance().JoystickVibrationOff()) InputModule::InputMgr::Instance().SetVibration(level);
}

namespace {

class SetJoyStickVibrationAct final : public ScriptAction {
    SCRIPT_ACTION(SetJoyStickVibrationAct, ScriptAction)
public:
    void OnEnter() override {
        GameLogicFuncs::SetJoyStickVibration(level, duration);
        // Does not wait for the duration to pass: the action is over as soon as the vibration has
        // been started.
        Finish();
    }

private:
    float level = 1, duration = 1; // s
};
SCRIPT_ACTION_FIELDS(SetJoyStickVibrationAct) {
    FIELD(level, "level");
    FIELD(duration, "duration");
}

} // namespace

} // namespace game
