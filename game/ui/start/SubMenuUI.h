#pragma once

#include <map>

#include "engine/ui/Button.h"
#include "game/ui/windows/UIBase.h"

namespace game {

// The menu of the document categories.
class SubMenuUI final : public UIBase {
    COMPONENT(SubMenuUI, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Uninit() override;
    void Show(bool show) override;
    void Close(float time) override;
    bool Backable() const override { return !m_IsLeaving; }
    void OnBtnClick(int type); // the category's text id

protected:
    void UnregisterAllMessages() override;

private:
    void SetUsable(bool usable);

    Ref<SceneObject> Btn; // the buttons are copies of it
    Ref<Transform> m_btnNode;
    Ref<UiGroup> m_canvas;
    std::map<int, Ref<Button>> m_btns;
    int m_curType = 0; // 0: none is chosen
    bool m_IsLeaving = false;
};

} // namespace game
