#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/run/Tween.h"
#include "engine/type/TypeName.h"
#include "game/foundation/Singleton.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/ui/windows/TopWindow.h"
#include "game/ui/windows/UIBase.h"

namespace engine {
class TextMesh;
class UiGroup;
} // namespace engine

namespace game {

class LocalizationText;

// Opens windows by their class, and shows what lies over everything: the black mask, spinners, hints.
class UIManager : public Singleton<UIManager> {
public:
    static inline Ref<Transform> UIRoot; // plays the sounds of the user interface
    static inline std::array<Ref<Transform>, kUILayerCount> Layers;
    static inline Ref<SceneObject> ParentBtn; // of the pause menu: opened the present window
    static inline Ref<SceneObject> DocBtn;    // opened the document that is being read

    // Loads the root some frames later. When it is there already, "callback" comes at once.
    void Init(Callback<void()> callback);
    void Dispose();
    void ClearAllInterfaces(); // windows that are closing end too

    // The window of this class: a new one, or the one that still exists, begun afresh. Empty when it has no
    // template.
    template <class T>
    Ref<T> LoadUI() {
        return LoadUI(ShortTypeName<T>()).template As<T>();
    }
    template <class T>
    void LoadUI(Callback<void(Ref<T>)> OnLoad) {
        OnLoad(LoadUI<T>());
    }
    Ref<UIBase> LoadUI(const std::string& name);
    // The open one; empty while it is closing.
    template <class T>
    Ref<T> GetUI() const {
        for (const Ref<UIBase>& window : uiList)
            if (window && &window->DynamicType() == &T::StaticType() && !window->beClose())
                return window.As<T>();
        return {};
    }
    template <class T>
    void GetUI(Callback<void(Ref<T>)> OnGetAction) const {
        if (const Ref<T> window = GetUI<T>()) OnGetAction(window);
    }
    Ref<UIBase> GetUI(const std::string& name) const;
    Ref<UIBase> FindUI(const std::string& name) const;   // closing ones too
    Ref<UIBase> GetTopUI() const { return m_Top.Get(); } // the one that takes input; empty during play
    void CloseUI(const std::string& name);
    template <class T>
    void CloseUI(float time) {
        if (const Ref<T> window = GetUI<T>()) window->Close(time);
    }

    // Fades the black mask in or out; finishAct comes when it is there.
    void ShowMask(bool show, Callback<void()> finishAct = {}, bool showLoading = false);
    bool IsDark() const { return _maskState == MaskState::IsIn; } // nothing of the game is seen
    void ShowWhiteScreen(bool show, float dur, Callback<void()> finishAct = {});
    void ShowLoading();
    void HideLoading();
    void ShowSaving();
    void ShowHint(int id); // also "MSG_SHOW_HINT"

    void ShowGameUI(bool show);
    void ShowTouchUI(bool show);
    void LockGameUI(bool lock);

private:
    enum class MaskState { IsOut, FadeOut, IsIn, FadeIn };
    using Actions = std::vector<Callback<void()>>;

    void InitLayer(Transform& uiRoot);
    void ShowFrameRate(const Ref<Transform>& text); // in debug builds
    void CountFrame();
    Ref<UIBase> Create(const std::string& name);
    void OnUIClosed(UIBase& window);
    void EndPause();
    void FadeMask(bool show, bool showLoading);
    void RunActions(Actions& actions);

    std::vector<Ref<UIBase>> uiList; // in the order of their making, until they are destroyed
    TopWindow m_Top;
    Ref<UiGroup> m_whiteScreen, m_mask, m_loading, m_saving, m_hint;
    Ref<LocalizationText> m_hintText;
    Callback<void(int)> m_hintHandler;
    Ref<TextMesh> fpsTxt;
    float time = 0; // s
    int frameCount = 0;
    Tween m_loadingTween, m_loadingFade, m_savingSeq, m_hintSeq, m_maskTween;
    Util::UICongfig m_cfg;
    bool _inited = false;
    MaskState _maskState = MaskState::IsOut;
    Actions _maskInCallbacks, _maskOutCallbacks;
};

} // namespace game
