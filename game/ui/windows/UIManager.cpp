/*
 * Owns the root of the user interface, its layers, the list of windows and the overlays on the top
 * layer. Init must have built the root before windows are loaded. LoadUI reuses a window that
 * still waits for its destruction and otherwise creates one; the window leaves uiList when it is
 * destroyed. The mask is a small state machine whose callbacks wait in two lists, one for each
 * direction. The loading, saving and hint signs each keep their tween, so that a new request can
 * tell whether one is running.
 */
#include "game/ui/windows/UIManager.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/run/Stream.h"
#include "engine/store/Saves.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/resources/ResourceManager.h"
#include "game/frame/start/StartUpError.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/hud/TouchUI.h"
#include "game/ui/windows/Fade.h"

namespace game {

using Util::GlobalData;

constexpr const char* kRootPath = "UI/UIManager";
constexpr float kSpinTime = 2; // s a turn

// The root and its layers

void UIManager::Init(Callback<void()> callback) {
    if (UIRoot) return callback();
    // Set before the loading begins, so the root is not loaded a second time while the first is on
    // its way.
    if (std::exchange(_inited, true)) return;
    ResourceManager::Instance().LoadInstantiate(kRootPath, [this, callback](Ref<SceneObject> root) {
        const Ref<Transform> uiRoot = root ? root->GetTransform().FindChild("UIRoot") : Ref<Transform>();
        if (!uiRoot) return ReportStartUpError(fmt::format("{} is missing or has no \"UIRoot\"", kRootPath));
        KeepAcrossScenes(*root);
        // The layers have to stand before the callback, which may load the first windows.
        InitLayer(*uiRoot);
        callback();
    });
}

static Ref<UiGroup> Overlay(const Transform& layer, const char* name) {
    const Ref<Transform> found = layer.FindChild(name);
    return found ? found->Get<UiGroup>() : Ref<UiGroup>();
}

void UIManager::InitLayer(Transform& uiRoot) {
    UIRoot = uiRoot;
    // The children of the root must be in the order of UILayerType: child 0 is BottomLayer, child
    // 5 TopLayer.
    for (size_t i = 0; i < kUILayerCount; ++i) Layers[i] = uiRoot.Child(int(i));
    const Transform& top = *Layers[size_t(UILayerType::TopLayer)];
    m_whiteScreen = Overlay(top, "WhiteScreen");
    m_mask = Overlay(top, "Mask");
    m_loading = Overlay(top, "Loading");
    m_saving = Overlay(top, "Saving");
    m_hint = Overlay(top, "Hint");
    if (const Ref<Transform> text = top.FindChild("Hint/Text")) m_hintText = text->Get<LocalizationText>();
    m_cfg = GameSystemManager::Instance().globalConfig()->UI_CONFIG;
    ShowFrameRate(top.FindChild("FpsTxt"));
    // Kept as a member because Dispose needs the same handler to remove it.
    m_hintHandler = {Ref<Referable>(uiRoot), [this](int id) { ShowHint(id); }};
    Messages::Add("MSG_SHOW_HINT", m_hintHandler);
    // Late in the frame, so that TopWindow sees the windows as this frame's openings and closings
    // left them.
    Streams::EveryLateFrame(uiRoot, [this] { m_Top.Follow(); });
    Streams::Watch(uiRoot, Saves::WorstTrouble, [this](Saves::Trouble trouble) {
        if (trouble != Saves::Trouble::None)
            ShowHint(trouble == Saves::Trouble::Lost ? Util::DataDefine::Hint_SaveLost
                                                     : Util::DataDefine::Hint_CannotSave);
    });
}

void UIManager::ShowFrameRate(const Ref<Transform>& text) {
    if (!text) return;
    text->Object().SetActive(GlobalData().IsDebug);
    // Outside debug builds no counting is set up at all.
    if (!GlobalData().IsDebug) return;
    fpsTxt = text->Get<TextMesh>();
    Streams::EveryFrame(text, [this] { CountFrame(); });
}

void UIManager::CountFrame() {
    time += Clock::RealFrameTime();
    ++frameCount;
    // Averages over at least a second: 30 frames in 1 s give "FPS: 30.00" in white, 18 would be
    // yellow and 15 red.
    if (time < 1) return;
    const float rate = float(frameCount) / time;
    time = 0;
    frameCount = 0;
    fpsTxt->SetText(fmt::format("FPS: {:.2f}", rate));
    fpsTxt->SetColour(rate >= 20 ? Colour::White : rate > 15 ? Colour::Yellow : Colour::Red);
}

void UIManager::Dispose() {
    Messages::Remove("MSG_SHOW_HINT", m_hintHandler);
    ClearAllInterfaces();
}

void UIManager::ClearAllInterfaces() {
    ParentBtn = nullptr;
    // The list is emptied before the windows go, so that OnUIClosed cannot erase from what is
    // being walked.
    for (const Ref<UIBase>& window : std::exchange(uiList, {})) {
        if (!window) continue;
        // Quit returns early for a window that is closed already, which is why the object is
        // destroyed here as well.
        window->Quit();
        Destroy(window->Object()); // also one that waits, hidden, to be opened again
    }
}

// Windows

Ref<UIBase> UIManager::FindUI(const std::string& name) const {
    // Finds closed windows too, as long as they are not destroyed; LoadUI relies on this to reopen
    // them.
    for (const Ref<UIBase>& window : uiList)
        if (window && window->Object().Name() == name) return window;
    return {};
}

Ref<UIBase> UIManager::GetUI(const std::string& name) const {
    // Leaves out closed windows, so callers do not act on one that merely waits for its end.
    for (const Ref<UIBase>& window : uiList)
        if (window && window->Object().Name() == name && !window->beClose()) return window;
    return {};
}

Ref<UIBase> UIManager::LoadUI(const std::string& name) {
    if (name.empty()) return {};
    // Before the new window can take the selection: the old one gets it back when it is uncovered.
    m_Top.NoteSelection();
    const Ref<UIBase> existing = FindUI(name);
    if (!existing) return Create(name);
    debug::log("拥有未销毁的", name, "重新初始化！");
    existing->GetTransform().MoveToLast(); // in front, as a new one would be
    existing->Object().SetActive(true);
    // Init also stops the pending destruction; OnGetComp is not repeated, since its references
    // still hold.
    existing->Init();
    return existing;
}

Ref<UIBase> UIManager::Create(const std::string& name) {
    const Ref<Template> original = Resources::Load<Template>("UI/Template/" + name);
    const Ref<UIBase> window = original ? Instantiate(*original).Get<UIBase>() : Ref<UIBase>();
    if (!window) {
        Log::Error("There is no window \"UI/Template/" + name + "\"");
        return {};
    }
    window->Object().GetOrAdd<DestroyAsset>();
    window->OnUIClosed = [](UIBase& closed) {
        // A window can be destroyed after the manager is gone.
        if (UIManager::Exists()) Instance().OnUIClosed(closed);
    };
    window->OnGetComp();
    window->Init();
    // Listed only after Init, so GetUI does not find a window from within its own first Init.
    uiList.push_back(window);
    return window;
}

// The name is free again from here on, and the next LoadUI creates a new window.
void UIManager::OnUIClosed(UIBase& window) { std::erase(uiList, Ref<UIBase>(window)); }

void UIManager::CloseUI(const std::string& name) {
    // Hidden at once but kept for 5 s, in which LoadUI can bring it back.
    if (const Ref<UIBase> window = GetUI(name)) window->Close(5);
}

void UIManager::ShowGameUI(bool show) {
    if (const Ref<GameUI> window = GetUI<GameUI>()) window->Show(show);
}
void UIManager::ShowTouchUI(bool show) {
    if (const Ref<TouchUI> window = GetUI<TouchUI>()) window->Show(show);
}
void UIManager::LockGameUI(bool lock) {
    if (const Ref<GameUI> window = GetUI<GameUI>()) window->LockShow(lock);
}

// The mask

void UIManager::ShowMask(bool show, Callback<void()> finishAct, bool showLoading) {
    if (m_mask.WasSet() && !m_mask) return; // the run is ending, and things give back what they held
    debug::log("Show Mask", show);
    if (show && GameSystemManager::Instance().IsPause) EndPause();
    // Only a show that starts from no mask sets the opacity to 0; one that interrupts a fade-out
    // goes on from the present value.
    if (show && !std::exchange(GlobalData().ShowingMask, true) && m_mask) m_mask->SetAlpha(0);
    if (!show) HideLoading();

    const MaskState done = show ? MaskState::IsIn : MaskState::IsOut;
    const MaskState running = show ? MaskState::FadeIn : MaskState::FadeOut;
    // Nothing to fade, so the caller gets its answer at once instead of waiting in a list.
    if (_maskState == done) {
        if (finishAct) finishAct();
        return;
    }
    Actions& waiting = show ? _maskInCallbacks : _maskOutCallbacks;
    if (finishAct) waiting.push_back(std::move(finishAct));
    // The fade under way will run the callback just added; starting again would only prolong it.
    if (_maskState == running) return;
    (show ? _maskOutCallbacks : _maskInCallbacks).clear(); // of a fade that is turned back
    FadeMask(show, showLoading);
}

// One that began in this very frame: behind the mask nobody could close its window.
void UIManager::EndPause() {
    GameSystemManager::Instance().TryResumeGame();
    CloseUI("CapScreenUI");
    CloseUI("CtrlUI");
}

void UIManager::FadeMask(bool show, bool showLoading) {
    m_maskTween.Kill();
    _maskState = show ? MaskState::FadeIn : MaskState::FadeOut;
    // Fading out starts from full cover, even if the fading in was stopped halfway, say at 0.4.
    if (!show) m_mask->SetAlpha(1);
    m_mask->SetCatchesPointer(show); // who sees the way plays on, also by touch
    m_maskTween = Fade(m_mask, show ? 1 : 0, show ? m_cfg.MaskFadeInTimer : m_cfg.MaskFadeOutTimer)
                      .OnEnd([this, show, showLoading] {
                          if (show) Messages::Send("MSG_MASK_SHOWN");
                          if (show && showLoading) ShowLoading();
                          if (!show) GlobalData().ShowingMask = false;
                          // The state is still the running one here, so a ShowMask in the same
                          // direction made by an action joins the list being run.
                          RunActions(show ? _maskInCallbacks : _maskOutCallbacks);
                          // An action may have turned the mask round: if it called
                          // ShowMask(false), the state is FadeOut by now and must not become IsIn.
                          if (_maskState == (show ? MaskState::FadeIn : MaskState::FadeOut))
                              _maskState = show ? MaskState::IsIn : MaskState::IsOut;
                      });
    // Showing must get on while the game stands still; hiding keeps the tween's ordinary time.
    if (show) m_maskTween.InRealTime();
}

// Those that come meanwhile run in the same pass.
void UIManager::RunActions(Actions& actions) {
    // Goes by index and copies each action, because an action may add to the list or, by turning
    // the mask round, clear it.
    for (size_t i = 0; i < actions.size(); ++i) {
        const Callback<void()> action = actions[i];
        debug::tryCatch([&] { action(); });
    }
    actions.clear();
}

void UIManager::ShowWhiteScreen(bool show, float dur, Callback<void()> finishAct) {
    Fade(m_whiteScreen, show ? 1 : 0, dur).OnEnd([finishAct] {
        if (finishAct) finishAct();
    });
}

// Spinners and hints; all in real time

static Transform& Round(const Ref<UiGroup>& group) {
    Transform& round = *group->GetTransform().FindChild("Round");
    // Each run starts upright, wherever the last one stopped.
    round.SetLocalRotation({});
    return round;
}

void UIManager::ShowLoading() {
    // A fade-out under way would otherwise go on and hide the sign that is wanted again.
    m_loadingFade.Kill();
    m_loading->SetAlpha(1);
    // A sign that still turns keeps its turning instead of jumping back to the start.
    if (m_loadingTween.IsPlaying()) return;
    m_loadingTween = Tween::TurnLocal(Round(m_loading), {0, 0, 360}, kSpinTime)
                         .Loop(Tween::kEndless, LoopKind::AddUp)
                         .InRealTime();
}

void UIManager::HideLoading() {
    if (!m_loadingTween.IsPlaying() || m_loadingFade.IsPlaying()) return;
    // The turning stops only when the sign has faded, so it does not freeze in sight.
    m_loadingFade = Fade(m_loading, 0, 1).InRealTime().OnEnd([this] { m_loadingTween.Kill(); });
}

void UIManager::ShowSaving() {
    // One run takes 2 s of turning and 1 s of fading; saves within those 3 s share the sign.
    if (m_savingSeq.IsPlaying()) return;
    m_saving->SetAlpha(1);
    m_savingSeq =
        Tween::Sequence({Tween::TurnLocal(Round(m_saving), {0, 0, 360}, kSpinTime), Fade(m_saving, 0, 1)})
            .InRealTime();
}

void UIManager::ShowHint(int id) {
    // The newest hint wins: the old one is cut off and the new one begins from nothing. A full run
    // takes 0.3 + 1.5 + 0.3 = 2.1 s.
    if (m_hintSeq.IsPlaying()) {
        m_hintSeq.Kill();
        m_hint->SetAlpha(0);
    }
    if (m_hintText) m_hintText->SetData(id);
    m_hintSeq =
        Tween::Sequence({Fade(m_hint, 1, 0.3f), Tween::Hold(1.5f), Fade(m_hint, 0, 0.3f)}).InRealTime();
}

} // namespace game
