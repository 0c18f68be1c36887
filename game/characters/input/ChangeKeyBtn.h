#pragma once

#include "game/characters/input/MyTouchButton.h"
#include "game/characters/input/TarvikKeyLogic.h"
#include "game/frame/texts/LocalizationText.h"

namespace game {

// One row of a list of keys: shows a function and its key, and waits for another one when it is pressed.
class ChangeKeyBtn final : public MyTouchButton {
    COMPONENT(ChangeKeyBtn, MyTouchButton)
public:
    void GetComp();
    // "blockAct" keeps the panel from taking input meanwhile.
    void InitData(InputModule::TarvikKeyLogic& _mgr, const InputModule::KeyContext& context,
                  const std::string& btnName, Callback<void(bool)> blockAct);
    void EnterChangeState();
    void ExitChangeState();

protected:
    void OnLateFrame() override;

private:
    Ref<LocalizationText> funcTxt;
    Ref<TextMesh> keyTxt;
    InputModule::TarvikKeyLogic* m_mgr = nullptr; // of the panel that the row stands in
    InputModule::KeyContext m_context;
    std::string m_keyName;
    int m_keyId = 0; // text of the function
    bool m_inChangeState = false;
    int64_t m_enteredAt = 0; // frame
    Callback<void(bool)> m_blockAct;
};

} // namespace game
