#pragma once

#include "game/ui/lists/Scrolling.h"
#include "game/ui/windows/UIBase.h"

namespace engine {
class Slider;
class Toggle;
} // namespace engine

namespace game {

class LoadItem;

namespace QvTool {
class QvUiScrollCtrl;
class QvUiScrollItem;
} // namespace QvTool

// The checkpoints that the player has reached: pictures, numbered markers and a slider, all in step.
class LoadUI final : public UIBase {
    COMPONENT(LoadUI, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Uninit() override;

protected:
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    void InitChapters(const std::vector<int>& checkPoints);
    void InitNodes();
    Routine LoadPictures(int first);
    void OnNodeChange(Ref<QvTool::QvUiScrollItem> item);
    void OnMarker(int index, bool on);
    int Selected() const;
    void FollowStrip();
    void LeftRight(int index);

    Ref<SceneObject> CkpNode, Left, Right;
    float JoyStickThreshold = 0.5f, BtnPressingDelta = 0.3f; // s between two steps of a held stick

    Ref<QvTool::QvUiScrollCtrl> m_chapterScroll;
    Ref<ScrollArea> m_nodeScroll;
    Ref<Slider> m_slider;
    std::vector<Ref<LoadItem>> m_items;
    std::vector<Ref<Toggle>> m_ckpNodes;
    float m_lastSliderValue = 0;
    SideSteps m_Steps;
};

} // namespace game
