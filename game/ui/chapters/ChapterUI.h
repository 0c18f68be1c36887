#pragma once

#include "game/ui/lists/Scrolling.h"
#include "game/ui/windows/UIBase.h"

namespace engine {
class ScrollArea;
class Toggle;
} // namespace engine

namespace game {

class ScrollView;

// A strip of the checkpoints that the player has reached, with a marker for each. The middle one is current.
class ChapterUI final : public UIBase {
    COMPONENT(ChapterUI, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Uninit() override;

protected:
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void InitAllCkpData();
    void InitCkpList();
    void RefreshCkpData(int index, Ref<Transform> item);
    void JumpToSpecCkp(int i);
    void ScrollFinish(int line);
    void GoTo(int marker);

    Ref<SceneObject> CkpNode;
    float ScrollSpd = 0.4f; // s that the way to a marker's checkpoint takes

    Ref<ScrollView> m_view;
    Ref<ScrollArea> m_ckpList;
    std::vector<int> m_savedCkps;
    std::vector<Ref<Toggle>> m_ckpNodes;
    int m_curIndex = 0; // from 1; 0: none
    int m_Goal = 0;     // the marker that the strip is at, or on its way to
    SideSteps m_Steps;
};

} // namespace game
