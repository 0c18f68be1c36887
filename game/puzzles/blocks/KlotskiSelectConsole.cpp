/*
 * Lets one user at a time work the sliding blocks. StartInteract takes and locks him, OnFrame then
 * feeds buttons and stick to the hand, and either Leave or the map's onOver sets him free. Both
 * coming and going start m_Rest, and the console takes nobody until that has run out.
 */
#include "game/puzzles/blocks/KlotskiSelectConsole.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/blocks/KlotskiMap.h"

namespace game::Puzzle {

constexpr Locked kConsoleLocks =
    Locked::Ability | Locked::State | Locked::Skill | Locked::Physics | Locked::Input | Locked::Collide;
constexpr float kConsoleRest = 1; // s after he has come or gone

COMPONENT_FIELDS(KlotskiSelectConsole) {
    FIELD(send, "send");
    FIELD(map, "map");
    CALL(MouseSelect);
}

void KlotskiSelectConsole::OnCreated() {
    InteractiveComponent::OnCreated();
    m_Hand.Begin(map);
    map->onOver.Add(Bind<&KlotskiSelectConsole::Over>(*this));
    Messages::Add("MSG_CHECK_POINT_RESET", Callback<void(int)>(*this, [this](int) { Leave(); }));
    Messages::Add("MSG_PLAYER_SEIZED", Callback<void()>(*this, [this] { Leave(); }));
}

void KlotskiSelectConsole::StartInteract(InteractiveType request, Sender sender) {
    if (request != InteractiveType::Activate || !sender || m_User || !IsReady()) return;
    m_User = ConsoleUser(sender);
    m_User.Lock(kConsoleLocks);
    m_Rest.Start(kConsoleRest);
    send.Send_ACTIVATE(true);
}

// His state of using it lasts until it hears this.
InteractiveObjState KlotskiSelectConsole::GetInteractiveObjState() {
    return m_User ? InteractiveObjState::Null : InteractiveObjState::Finished;
}

void KlotskiSelectConsole::OnFrame() {
    if (!m_User || IsPaused()) return;
    InputMgr& input = InputMgr::Instance();
    // The HUD's button only tells that it is held.
    const bool wasHeld = std::exchange(m_IsUseHeld, input.GetButton(InputBtnType::Interact));
    // The press that started the use can still look new in the first frame, as m_IsUseHeld is not
    // updated without a user. The rest begun in StartInteract keeps it from ending the use at
    // once.
    if (m_IsUseHeld && !wasHeld && m_Rest.IsOver()) return Leave();
    m_Hand.SelectByButton();
    m_Hand.Step(input.GetAxis(InputAxisType::Move));
}

void KlotskiSelectConsole::Leave() {
    // Resets and messages also come when nobody is here; they must not start a rest then.
    if (!m_User) return;
    m_User.Leave();
    m_Hand.LetGo();
    m_Rest.Start(kConsoleRest);
}

void KlotskiSelectConsole::Over() {
    // isOver is set even without a user, so that IsReady refuses everyone from then on.
    if (std::exchange(isOver, true) || !m_User) return;
    m_User.Leave();
    send.Send_ACTIVATE(false);
}

} // namespace game::Puzzle
