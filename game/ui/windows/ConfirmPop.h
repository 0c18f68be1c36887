#pragma once

#include "engine/run/Stream.h"
#include "game/characters/input/MyTouchButton.h"
#include "game/ui/windows/UIBase.h"

namespace game {

class LocalizationText;

// A question with two answers. Every way to close it but yes means no; the answer comes once.
class ConfirmPop final : public UIBase {
    COMPONENT(ConfirmPop, UIBase)
public:
    using UIBase::Show;
    void Show(int content, Callback<void(bool)> cb, int yesTxt, int noTxt, Ref<SceneObject> parentObj);
    void OnGetComp() override;
    void Close(float time) override;
    void DoYesAct();

private:
    void FinishClosing(float time);

    Ref<LocalizationText> m_text;
    Ref<MyTouchButton> m_yesBtn, m_noBtn;
    Ref<Animator> m_anim;
    Callback<void(bool)> m_cb;
    Ref<SceneObject> m_parentObj; // selected again afterwards
    bool m_IsLeaving = false;
};

// Text ids 10101 and 10102 are the words for yes and no.
void ShowConfirmUI(int title, Callback<void(bool)> cb, int yesTxt = 10101, int noTxt = 10102,
                   Ref<SceneObject> parentObj = {});

} // namespace game
