#pragma once

#include "game/ui/windows/UIBase.h"

namespace engine {
class UiGroup;
}

namespace game {

// A window inside another one, which it hands back to.
class UISubBase : public UIBase {
    COMPONENT(UISubBase, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void ReturnToParent() override {} // subclasses decide
    virtual void GainFocus();
    virtual void DoBlock(bool block); // takes no input

protected:
    void OnFrame() override;

    Ref<UIBase> Parent;
    Ref<UiGroup> canvas;
};

} // namespace game
