/*
 * Asks a yes-or-no question and sees to it that the callback gets at most one answer. Show stores
 * the callback and adds the handlers; yes answers at once through DoYesAct, while any other
 * closing leaves the callback for FinishClosing, which answers no. Both take it out of m_cb with
 * std::exchange, so whoever comes second finds it empty.
 */
#include "game/ui/windows/ConfirmPop.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/ui/windows/ClosingTime.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"

namespace game {

constexpr float kPopKeepTime = 5; // s until it is destroyed

COMPONENT_FIELDS(ConfirmPop) {}

void ConfirmPop::OnGetComp() {
    UIBase::OnGetComp();
    const auto child = [this](const char* path) { return GetTransform().FindChild(path); };
    m_text = child("Content/Text")->Get<LocalizationText>();
    m_yesBtn = child("Content/yesBtn")->Get<MyTouchButton>();
    m_noBtn = child("Content/noBtn")->Get<MyTouchButton>();
    m_anim = Get<Animator>();
}

void ConfirmPop::Show(int content, Callback<void(bool)> cb, int yesTxt, int noTxt,
                      Ref<SceneObject> parentObj) {
    // The window may be a reused one that was left in the middle of its last closing state.
    m_IsLeaving = false;
    if (m_anim) m_anim->Play("ConfirmPop in");
    m_text->SetData(content);
    m_yesBtn->SetText(yesTxt);
    m_noBtn->SetText(noTxt);
    m_cb = std::move(cb);
    m_parentObj = std::move(parentObj);
    Focus::Select(m_yesBtn->Object());
    // Added at each Show and removed in Close, so a reused window does not answer twice.
    m_yesBtn->ButtonPressedFirstTime.Add({Ref<Referable>(*this), [this] {
                                              DoYesAct();
                                              Close(kPopKeepTime);
                                          }});
    m_noBtn->ButtonPressedFirstTime.Add({Ref<Referable>(*this), [this] {
                                             PlayUiSound(Util::UiAudioType::uiClick);
                                             Close(kPopKeepTime);
                                         }});
}

void ConfirmPop::DoYesAct() {
    PlayUiSound(Util::UiAudioType::uiClick);
    // Cleared before Close runs, which would otherwise select that object again.
    m_parentObj = nullptr; // the answer mostly leads away from here
    // Emptied before the call, so the answer may itself open or close windows without being given
    // again.
    if (const Callback<void(bool)> answer = std::exchange(m_cb, {})) answer(true);
}

void ConfirmPop::Close(float time) {
    // beClose turns true only in UIBase::Close, after the animation; m_IsLeaving covers the time
    // until then.
    if (beClose() || std::exchange(m_IsLeaving, true)) return;
    if (m_anim) m_anim->Play("ConfirmPop out");
    m_yesBtn->ButtonPressedFirstTime.RemoveAll();
    m_noBtn->ButtonPressedFirstTime.RemoveAll();
    if (m_parentObj) Focus::Select(m_parentObj);
    // The object must stay active while it plays its way out, so UIBase::Close, which hides it,
    // comes 0.34 s later.
    AfterClosingAnimation(*this, [this, time] { FinishClosing(time); });
}

void ConfirmPop::FinishClosing(float time) {
    UIBase::Close(time);
    // After a yes m_cb is empty and nothing happens here.
    if (const Callback<void(bool)> answer = std::exchange(m_cb, {})) answer(false);
}

void ShowConfirmUI(int title, Callback<void(bool)> cb, int yesTxt, int noTxt, Ref<SceneObject> parentObj) {
    if (const Ref<ConfirmPop> pop = UIManager::Instance().LoadUI<ConfirmPop>())
        pop->Show(title, std::move(cb), yesTxt, noTxt, std::move(parentObj));
}

} // namespace game
