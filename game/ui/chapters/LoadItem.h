#pragma once

#include "game/ui/lists/QvUiScrollItem.h"

namespace engine {
class UiImage;
}

namespace game {

// A checkpoint's picture in the load screen. Choosing the selected one restarts there.
class LoadItem final : public QvTool::QvUiScrollItem {
    COMPONENT(LoadItem, QvTool::QvUiScrollItem)
public:
    int Order = 0; // its place in the strip

    void InitData(int order, int ckpId);
    void SetPic();
    void SetToSelect() override;
    void SetToUnselect() override { ShowSelected(false); }

protected:
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

private:
    void ShowSelected(bool selected);
    void EnterLevel();

    Ref<SceneObject> NotCur, Cur;
    Ref<UiImage> Pic;
    int m_ckpId = 0;
    bool m_picLoaded = false, m_IsSelected = false;
};

} // namespace game
