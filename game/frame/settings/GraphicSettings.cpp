#include "game/frame/settings/GraphicSettings.h"

#include "engine/base/Application.h"
#include "engine/message/Messages.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"

namespace game::Util {

void ExtendTool::SetQuality(GraphicQuality q) {
    GlobalData().CurQuality = q;
    SaveMgr::Instance().SaveData(SettingBtnType::Quality, q, DataDefine::SavePath_Setting);
    const int height = int(q);
    Application::SetSize(Application::Width() * height / Application::Height(), height, true);
    Messages::Send("MSG_QUALITY_CHANGE");
}

void ExtendTool::SetFrameRate(FrameRate f) {
    GlobalData().CurFrame = f;
    SaveMgr::Instance().SaveData(SettingBtnType::Frame, f, DataDefine::SavePath_Setting);
    Application::SetFrameRate(int(f));
}

} // namespace game::Util
