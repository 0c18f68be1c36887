/*
 * Runs one row of a key list through two states: at rest it shows a function and its key, and
 * while it waits it shows a prompt and blocks the panel. GetComp must come first, as it finds the
 * texts that InitData fills through ExitChangeState. A press leads to EnterChangeState, which
 * hands the row's context to m_mgr; ExitChangeState puts everything back.
 */
#include "game/characters/input/ChangeKeyBtn.h"

#include "engine/input/Pointer.h"
#include "engine/object/Transform.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/frame/GameSystemManager.h"
#include "game/ui/windows/BackInput.h"

namespace game {

constexpr int kPressAKey = 10076; // text id
constexpr Colour kWaitingColour{1, 0.4f, 0.35f, 1};

COMPONENT_FIELDS(ChangeKeyBtn) {}

void ChangeKeyBtn::GetComp() {
    funcTxt = GetTransform().FindChild("funcTxt")->Get<LocalizationText>();
    keyTxt = GetTransform().FindChild("key/Text")->Get<TextMesh>();
    ButtonPressedFirstTime.Add(Bind<&ChangeKeyBtn::EnterChangeState>(*this));
}

void ChangeKeyBtn::InitData(InputModule::TarvikKeyLogic& _mgr, const InputModule::KeyContext& context,
                            const std::string& btnName, Callback<void(bool)> blockAct) {
    m_mgr = &_mgr;
    m_context = context;
    m_keyName = btnName;
    m_blockAct = std::move(blockAct);
    const auto& ids = GameSystemManager::Instance().GetKeyIds();
    const auto id = ids.find(context.name);
    // 0 means that there is no text id for the function; ExitChangeState then shows the context's
    // name instead.
    m_keyId = id == ids.end() ? 0 : id->second;
    ExitChangeState();
}

static void Tint(const Ref<LocalizationText>& text, Colour colour) {
    if (const Ref<TextMesh> mesh = text ? text->Get<TextMesh>() : nullptr) mesh->SetColour(colour);
}

void ChangeKeyBtn::EnterChangeState() {
    // A second press while waiting changes nothing. Without m_mgr the waiting does not begin, so
    // OnLateFrame can use m_mgr unchecked.
    if (!m_mgr || std::exchange(m_inChangeState, true)) return;
    m_enteredAt = Clock::FrameNumber();
    funcTxt->SetData(kPressAKey);
    Tint(funcTxt, kWaitingColour);
    keyTxt->SetText("<color=#ff0000>-</color>");
    if (m_blockAct) m_blockAct(true);
    m_mgr->TarvikKey(m_context);
}

void ChangeKeyBtn::ExitChangeState() {
    m_inChangeState = false;
    if (m_blockAct) m_blockAct(false);
    Tint(funcTxt, Colour::White);
    if (m_keyId != 0)
        funcTxt->SetData(m_keyId);
    else
        funcTxt->SetData(m_context.name);
    // m_keyName changes only in InitData, so a new key shows after that has been called again.
    keyTxt->SetText(m_keyName);
}

// Who has no keyboard leaves by another touch. That stops the waiting too, or the next key would be taken
// unseen.
void ChangeKeyBtn::OnLateFrame() {
    MyTouchButton::OnLateFrame();
    if (!m_inChangeState) return;
    // The touch that started the waiting must not end it: entered in frame 500, a touch counts
    // from 501 on.
    const bool isTouched = Clock::FrameNumber() > m_enteredAt && Pointer::WentDown(PointerButton::Left);
    if (!isTouched && !Util::ExtendTool::GetBackInput()) return;
    ExitChangeState();
    m_mgr->StopListening();
}

} // namespace game
