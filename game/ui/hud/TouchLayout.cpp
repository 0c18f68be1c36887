/*
 * Stores the choice and size of the touch controls in the settings save, and switches the two
 * looks of an option. The choice between pad and joystick is also held in GlobalData, while the
 * size is read from the save at each request.
 */
#include "game/ui/hud/TouchLayout.h"

#include "engine/object/Transform.h"
#include "engine/type/Enum.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/ui/windows/UiSound.h"

ENUM_NAMES(game::Util::DpadScale, 0, 2);

namespace game {

using Util::DataDefine;
using Util::DpadScale;
using Util::GlobalData;
using Util::SaveMgr;

bool TouchLayout::Choose(bool isDpadOn) {
    // Choosing the same layout again makes no click and writes nothing.
    if (isDpadOn == GlobalData().IsDpadOn) return false;
    PlayUiSound(Util::UiAudioType::uiClick);
    GlobalData().IsDpadOn = isDpadOn;
    SaveMgr::Instance().SaveData(SettingBtnType::Dpad, isDpadOn, DataDefine::SavePath_Setting);
    return true;
}

DpadScale TouchLayout::Scale() {
    const int saved =
        SaveMgr::Instance().GetData(SaveMgr::SaveKey::DpadScale, 0, DataDefine::SavePath_Setting);
    // A saved number outside the enum, such as 3, falls back to One; Factor uses the value as an
    // index.
    return saved >= 0 && saved <= 2 ? DpadScale(saved) : DpadScale::One;
}

void TouchLayout::SetScale(DpadScale scale) {
    PlayUiSound(Util::UiAudioType::uiClick);
    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::DpadScale, int(scale), DataDefine::SavePath_Setting);
}

float TouchLayout::Factor(DpadScale scale) {
    return (GlobalData().IsPad ? DataDefine::DpadMul_Pad : DataDefine::DpadMul_NoPad)[int(scale)];
}

CtrlNode::CtrlNode(const Ref<Transform>& node) : m_Node(node) {
    if (node) Btn = node->Get<Button>();
}

void CtrlNode::Select(bool isSelect) {
    IsSelect = isSelect;
    if (!m_Node) return;
    // Select(true) turns on "bg_se" and "se" and turns off "bg_un" and "un"; children that are
    // absent are skipped.
    for (const char* name : {"bg_se", "se", "bg_un", "un"})
        if (const Ref<Transform> look = m_Node->FindChild(name))
            look->Object().SetActive(isSelect == std::string_view(name).ends_with("se"));
}

} // namespace game
