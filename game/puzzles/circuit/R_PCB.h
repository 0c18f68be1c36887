#pragma once

#include "engine/base/Layers.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/puzzles/circuit/CircuitPieces.h"

namespace engine {
class Template;
}

namespace game::R_PCB {

// The circuit board: parts are dragged into slots and turned until all wires are lit. It has no console, and
// answers the pointer whenever it is there.
class R_PCB final : public Component {
    COMPONENT(R_PCB, Component)
public:
    R_PCB();

    std::vector<Ref<Slot>> SlotAll;
    std::vector<Ref<Obe>> ObeAll;

    void UpdataLink(); // the first time that all are lit, play ends with successFsmEvent
    bool IsWin();
    void CheckFields(ContentReader& reader) const;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void AddSlotAndPart(size_t index);
    void LayOutParts();
    void AddLinks();
    template <class T>
    Ref<T> UnderPointer() const;
    void Drag();
    void Drop();
    void Turn();

    Ref<Template> m_ObeBase, m_SlotBase, m_LinkBase;
    LayerMask Layer;
    std::vector<Vector2> SlotPos;
    std::vector<int> SlotState; // not 0: its part is fixed in it
    Util::SendFSmEvent successFsmEvent;

    std::vector<Ref<Link>> LinkAll;
    Ref<Obe> CurObe;  // that is dragged
    bool inNo = true; // no drag has begun
    bool m_IsWon = false;
};

} // namespace game::R_PCB
