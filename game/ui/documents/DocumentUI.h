#pragma once

#include "game/ui/windows/UIBase.h"

namespace engine {
class ScrollArea;
}

namespace game {

class DocumentBtn;

// The documents of one category.
class DocumentUI final : public UIBase {
    COMPONENT(DocumentUI, UIBase)
public:
    void DoInit(int type); // a text id, 12001 to 12005
    void OnGetComp() override;
    void Uninit() override;
    void ReturnToParent() override;

protected:
    void OnFrame() override;

private:
    Ref<SceneObject> DocBtn;
    Ref<ScrollArea> m_scroll;
    std::vector<Ref<DocumentBtn>> m_docBtns;
};

} // namespace game
