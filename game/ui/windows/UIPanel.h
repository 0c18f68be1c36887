#pragma once

#include "engine/object/Component.h"
#include "engine/run/Stream.h"
#include "game/foundation/Names.h"

namespace engine {
class UiGroup;
}

namespace game {

// A page inside a window. It takes input, and gets updates when it wants some, only while its window gives it
// the focus.
class UIPanel : public Component {
    COMPONENT(UIPanel, Component)
public:
    virtual void OnGetComp();
    virtual void Init();
    virtual void Uninit();
    virtual void GainFocus();
    virtual void LostFocus();

protected:
    void OnCreated() override;
    virtual void RegisterAllMessages() {}
    virtual void UnregisterAllMessages() {}
    virtual void DoUpdate();
    virtual void UpdateBehavior() {} // in each frame while it has the focus and NeedUpdate is set
    virtual void SetBtnSelectable(bool enable);

    bool Inited = false;
    bool NeedUpdate = false;
    Ref<UiGroup> m_canvas;

private:
    Subscription m_updateDispose;
};

} // namespace game
