#pragma once

#include <string>
#include <vector>

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"
#include "game/frame/resources/DestroyAsset.h"
#include "game/ui/windows/UIPanel.h"

namespace engine {
class Button;
}

namespace game {

// Where windows stand, from the back to the front.
enum class UILayerType { BottomLayer, MenuLayer, SubMenuLayer, MiddleLayer, PopLayer, TopLayer };
constexpr size_t kUILayerCount = 6;

// A window: stands on the root of the template "UI/Template/<class>". Closed, it is hidden and waits some
// seconds to be opened again before it is destroyed.
class UIBase : public Component {
    COMPONENT(UIBase, Component)
public:
    Callback<void(UIBase&)> OnUIClosed; // it is destroyed

    virtual void OnGetComp(); // once, before the first Init
    virtual void Init();      // each time it is opened
    virtual void Uninit();
    virtual void Close(float time); // destroyed after so many seconds, at once for 0
    void Quit();                    // destroyed at the frame's end; no other window comes back
    virtual void ReturnToParent();  // shows the pause menu again when it was opened from there
    virtual void Show(bool show);
    virtual bool Backable() const; // the back button closes it
    virtual bool Covers() const;   // while it shows, the windows behind it take no input
    bool IsCovered() const;        // as the last frame left it, so that one press reaches one window

    bool beClose() const { return m_beClose; }
    bool beShowing() const { return m_beShowing; }

    // Pages inside the window, from "UI/Template/Panels/<name>". One that exists is begun afresh.
    virtual Ref<UIPanel> LoadPanel(const std::string& name);
    Ref<UIPanel> FindPanel(const std::string& name) const;
    template <class T>
    void RemovePanel() { // the page itself stays
        RemovePanel(T::StaticType().Name());
    }

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

    virtual void RegisterAllMessages();
    virtual void UnregisterAllMessages();
    void RemovePanel(const std::string& name);
    bool WantsBack() const; // the back input of this frame is meant for this window
    virtual bool ClosesByUse() const { return false; } // also the key by which he takes things does

    Ref<Transform> myTrans;
    Ref<Button> closeBtn;
    UILayerType uiType = UILayerType::MiddleLayer;
    bool backToMenuUI = false; // closing it shows the pause menu again
    bool m_beShowing = false;
    Ref<SceneObject> m_LastSelected; // gets the focus again when the window is uncovered

private:
    friend class TopWindow;
    void CloseByButton();

    Ref<DestroyAsset> destroyAsset;
    std::vector<Ref<UIPanel>> panels;
    int64_t m_OpenedAt = 0; // frame
    bool m_beClose = false;
};

} // namespace game
