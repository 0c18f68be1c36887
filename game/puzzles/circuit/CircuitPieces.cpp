/*
 * Holds the pieces of the circuit: parts with typed contacts, slots that compare them with what
 * they expect, and wires that read the slots' contacts. A change to a part reaches the wires in
 * two steps: the slot first repaints its own contacts, then somebody has to call IsLink.
 */
#include "game/puzzles/circuit/CircuitPieces.h"

#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"

namespace game::R_PCB {

constexpr Colour kGrey{0.5f, 0.5f, 0.5f, 1}, kLit{0, 1, 1, 1};
constexpr std::pair<PortType, Colour> kPortColours[] = {
    {PortType::Null, Colour::Clear},
    {PortType::Add, Colour::Red},
    {PortType::Minu, Colour::Green},
    {PortType::Blank, kGrey},
};

COMPONENT_FIELDS(Port) {}
COMPONENT_FIELDS(Obe) { FIELD(ports, "Port"); }
COMPONENT_FIELDS(Slot) { FIELD(ports, "Port"); }
COMPONENT_FIELDS(Link) {}

static void Paint(const Component& piece, Colour colour) {
    piece.Get<Renderer>()->OwnMaterial().SetColour("_Color", colour);
}

void Port::SetType(PortType type) {
    m_Type = type;
    for (const auto& [known, colour] : kPortColours)
        if (known == type) Paint(*this, colour);
}

// Parts

void Obe::Rotate() {
    if (Lock) return;
    // Each type moves on to the next contact and the last goes to the first: {0, 1, 0, 2} becomes
    // {2, 0, 1, 0}. As the order is left, top, right, bottom, that is clockwise.
    PortType carried = ports.back()->Type();
    for (const Ref<Port>& port : ports) port->SetType(std::exchange(carried, port->Type()));
    Dir = (Dir + 1) % 4;
    if (slot) slot->InsertOrRotate(*this);
}

void Obe::TakeOut() {
    if (!Lock && slot) slot->TakeOut();
}

void Obe::SetPos(Vector3 place) {
    if (!Lock) GetTransform().SetPosition({place.x, place.y, GetTransform().Position().z});
}

// Slots

void Slot::Expect(const Obe& part) {
    types.clear();
    for (const Ref<Port>& port : part.ports) types.push_back(port->Type());
    ShowContacts();
}

void Slot::InsertOrRotate(Obe& part) {
    debug::log("插入或者旋转");
    obe = part;
    part.slot = *this;
    part.SetPos(GetTransform().Position());
    ShowContacts();
}

void Slot::TakeOut() {
    if (Lock) return;
    debug::log("取出");
    // The part and the slot point at each other, so both ends are cleared together.
    if (obe) obe->slot = nullptr;
    obe = nullptr;
    ShowContacts();
}

void Slot::ShowContacts() {
    for (size_t side = 0; side < types.size(); ++side) {
        // A side that expects Null counts as fitting even in an empty slot, so it never shows
        // Blank.
        const bool fits = types[side] == PortType::Null || (obe && obe->ports[side]->Type() == types[side]);
        ports.at(side)->SetType(fits ? types[side] : PortType::Blank);
    }
}

// Wires

void Link::SetPos() {
    Get<LineRenderer>()->SetPoints({strPort->GetTransform().Position(), endPort->GetTransform().Position()});
    Paint(*this, kGrey);
}

bool Link::IsLink() {
    // Only Add and Minu, 1 + 2, give 3; a pair with Null or Blank cannot.
    const bool isLit = strPort && endPort && int(strPort->Type()) + int(endPort->Type()) == 3;
    Paint(*this, isLit ? kLit : kGrey);
    return isLit;
}

} // namespace game::R_PCB
