#pragma once

#include <map>

#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/windows/UIPanel.h"

namespace engine {
class Toggle;
}

namespace game {

class DocBtn;

// The page of the documents: a tab for each kind, and the documents of the chosen one.
class DocPanel final : public UIPanel {
    COMPONENT(DocPanel, UIPanel)
public:
    void OnGetComp() override;
    void Init() override;

protected:
    void RegisterAllMessages() override;
    void UnregisterAllMessages() override;
    void OnDestroyed() override;

private:
    void ShowGenre(DocumentType type);
    void OnTab(DocumentType type, bool on);

    Ref<SceneObject> Gbtn, Dbtn; // what tabs and buttons are copied from
    Ref<SceneObject> m_docGrid;
    DocumentType m_curType = DocumentType::Max;
    std::map<DocumentType, Ref<Toggle>> m_genres;
    std::vector<Ref<DocBtn>> m_docBtns;
};

} // namespace game
