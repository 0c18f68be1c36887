/*
 * Passes the player's input on to one current shelf out of a list. Index turns a button's id into
 * a shelf, Pick moves the selection there, and Change sends the crank's or stick's value to that
 * shelf as a speed. The buttons and their lights go on and off together through SetUsable, which a
 * starting ride uses to close the console.
 */
#include "game/puzzles/shelves/SelectConsole.h"

#include <algorithm>

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/interactives/consoles/ControlInteractive.h"
#include "game/interactives/consoles/RotateIndicatorInteract.h"
#include "game/puzzles/shelves/KlotskiShelf.h"

namespace game {

constexpr float kShelfPush = 10; // times MoveSpeed
constexpr int kPreviousShelf = 1, kNextShelf = 2;

COMPONENT_FIELDS(SelectConsole) {
    FIELD(Shelf, "Shelf");
    FIELD(curShelf, "curShelf");
    FIELD(MoveSpeed, "MoveSpeed");
    FIELD(lightL, "lightL");
    FIELD(lightR, "lightR");
    FIELD(L, "L");
    FIELD(R, "R");
    FIELD(rotate, "rotate");
    CALL(NoActivate);
}

void SelectConsole::init() {
    Messages::AddTo(*this, "MSG_ACTIVATE_MULTI", Bind<&SelectConsole::Index>(*this));
    initShelf = curShelf;
}

void SelectConsole::OnStart() {
    curShelf->Select(true);
    // A shelf restored as arrived has isMove set, so the console then starts switched off.
    SetUsable(std::ranges::none_of(Shelf, [](const auto& shelf) { return shelf->isMove; }));
}

void SelectConsole::Index(int id) {
    // Going back is count - 1 steps forward, which keeps the sum from going negative: with 4
    // shelves, from id 0, (0 + 3) % 4 gives 3.
    const int count = int(Shelf.size()), step = id == kPreviousShelf ? count - 1 : 1;
    Pick(Shelf.at(id == kPreviousShelf || id == kNextShelf ? (curShelf->id + step) % count : 0));
}

void SelectConsole::Pick(const Ref<KlotskiShelf>& shelf) {
    // Deselecting comes first, so that picking the current shelf again leaves it selected.
    curShelf->Select(false);
    curShelf = shelf;
    curShelf->Select(true);
}

void SelectConsole::Change(float x, float) {
    curShelf->Rope(MoveSpeed * x * kShelfPush);
    state = curShelf->isMove || curShelf->IsCollision() ? DerrickState::Stop : DerrickState::L;
}

void SelectConsole::ResetState() {
    // One restored shelf bars the reset for the whole list, which keeps its arrived state.
    if (std::ranges::any_of(Shelf, [](const auto& shelf) { return shelf->IsRestored(); })) return;
    for (const Ref<KlotskiShelf>& shelf : Shelf) shelf->ResetState();
    // Needs the shelves reset before it: Select makes a body dynamic only when isMove is false.
    Pick(initShelf);
    SetUsable(true);
    if (rotate) rotate->ResetState();
}

void SelectConsole::SetUsable(bool usable) const {
    lightL->Object().SetActive(usable);
    lightR->Object().SetActive(usable);
    L->isInteractive = R->isInteractive = usable;
}

void SelectConsole::StopCrank() const {
    if (rotate) rotate->OnActivate(false);
}

} // namespace game
