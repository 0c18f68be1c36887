/*
 * Keeps the child objects switched off until the main camera is there, then switches on the one
 * for this kind of device and all that are neither "Phone" nor "Pad". The camera may be loaded
 * before or after this object starts, so both the message and OnStart lead to ActiveConfigs.
 */
#include "game/frame/camera/CameraConfigController.h"

#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"

namespace game {

COMPONENT_FIELDS(CameraConfigController) {}

void CameraConfigController::OnCreated() {
    for (int i = 0; i < GetTransform().ChildCount(); ++i) {
        SceneObject& child = GetTransform().Child(i).Object();
        if (child.Name() == "Phone")
            Phone = child;
        else if (child.Name() == "Pad")
            Pad = child;
        else
            Other.push_back(child);
        child.SetActive(false);
    }
    Messages::Add("MSG_GAME_CAMERA_LOADED", Bind<&CameraConfigController::ActiveConfigs>(*this));
}

void CameraConfigController::OnStart() {
    if (GameCameraManager::Instance().HasLoadMainCamera()) ActiveConfigs();
}

void CameraConfigController::ActiveConfigs() {
    // Both ways may be taken; the second call must not switch on again what has been switched off
    // since.
    if (std::exchange(_configActived, true)) return;
    if (const Ref<SceneObject> fitting = Util::GlobalData().IsPad ? Pad : Phone) fitting->SetActive(true);
    for (const Ref<SceneObject>& other : Other)
        if (other) other->SetActive(true);
}

} // namespace game
