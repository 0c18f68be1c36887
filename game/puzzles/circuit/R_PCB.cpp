/*
 * Builds the circuit board from its tables and runs it by the pointer. Each slot learns the
 * contacts of its part before that part is turned at random, so the tables are the solution.
 * Dragging, dropping and turning change parts and slots, after which UpdataLink must run, since
 * wires do not notice changes by themselves. Once the board is won, OnFrame ignores the pointer.
 */
#include "game/puzzles/circuit/R_PCB.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/input/Pointer.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picking.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/foundation/maths/MathTool.h"
#include "game/puzzles/PuzzleTools.h"

namespace game::R_PCB {

constexpr float kPointerReach = 50;
constexpr float kPartDepth = -0.2f, kPartSpacing = 2;

// The contacts of each slot's part.
constexpr int kObeAtt[][4] = {{0, 1, 0, 2}, {1, 0, 2, 1}, {1, 0, 2, 0}, {1, 2, 2, 0}, {1, 2, 2, 2},
                              {1, 1, 2, 2}, {1, 0, 2, 0}, {0, 1, 2, 0}, {1, 1, 2, 0}, {2, 0, 0, 1},
                              {2, 1, 0, 2}, {2, 2, 1, 0}, {1, 0, 1, 0}};
// Slot, counted from 1, and side of each end.
constexpr size_t kLinkInfo[][4] = {{1, 3, 3, 0},   {3, 2, 4, 0},  {4, 1, 2, 0},   {2, 2, 6, 1},
                                   {2, 3, 5, 1},   {5, 2, 6, 0},  {5, 3, 8, 1},   {6, 2, 7, 0},
                                   {8, 2, 9, 0},   {9, 2, 11, 1}, {12, 2, 11, 0}, {11, 3, 13, 0},
                                   {10, 3, 12, 1}, {4, 2, 5, 0},  {6, 3, 9, 1}};

COMPONENT_FIELDS(R_PCB) {
    FIELD(m_ObeBase, "m_ObeBase");
    FIELD(m_SlotBase, "m_SlotBase");
    FIELD(m_LinkBase, "m_LinkBase");
    FIELD(Layer, "Layer");
    FIELD(SlotPos, "SlotPos");
    FIELD(SlotState, "SlotState");
    FIELD(successFsmEvent, "successFsmEvent");
}

R_PCB::R_PCB()
    : SlotPos{{0, 0},  {5, 0},  {1, -4}, {3, -2}, {5, -2}, {7, -2}, {9, -1},
              {5, -4}, {7, -4}, {7, -6}, {9, -6}, {7, -8}, {11, -8}},
      SlotState{1, 0, 0, 0, 0, 0, 0, 8, 9, 0, 0, 0, 13} {}

void R_PCB::CheckFields(ContentReader& reader) const {
    // OnCreated goes by the length of SlotPos and uses the same index in SlotState and kObeAtt, so
    // all three have to be equally long.
    if (SlotPos.size() != std::size(kObeAtt) || SlotState.size() != std::size(kObeAtt))
        reader.Error("SlotPos and SlotState need 13 entries each");
}

// Building

void R_PCB::OnCreated() {
    for (size_t index = 0; index < SlotPos.size(); ++index) AddSlotAndPart(index);
    LayOutParts();
    // The wires look up slots by number. That works after the shuffle in LayOutParts because it
    // reorders ObeAll and leaves SlotAll alone.
    AddLinks();
    UpdataLink();
}

template <class T>
static T& Make(const Template& original, SceneObject& board) {
    SceneObject& made = Instantiate(original, &board);
    made.SetActive(true);
    return *made.Get<T>();
}

void R_PCB::AddSlotAndPart(size_t index) {
    Obe& part = Make<Obe>(*m_ObeBase, Object());
    for (size_t side = 0; side < 4; ++side) part.ports.at(side)->SetType(PortType(kObeAtt[index][side]));
    Slot& slot = Make<Slot>(*m_SlotBase, Object());
    slot.GetTransform().SetLocalPosition(SlotPos[index]);
    // This has to come before the random turns below, or the slot would expect the turned
    // contacts.
    slot.Expect(part);
    SlotAll.push_back(slot);
    ObeAll.push_back(part);
    if (SlotState[index] == 0) {
        // A part can also start the right way round, as no turn and four turns come to the same.
        for (int turns = Random::Int(0, 5); turns > 0; --turns) part.Rotate();
        return;
    }
    slot.InsertOrRotate(part);
    // The locks come last because a locked part ignores SetPos, which the slot calls when it takes
    // the part in.
    slot.Lock = part.Lock = true;
}

void R_PCB::LayOutParts() {
    // Each place swaps with itself or a later one, so the row of loose parts does not give away
    // the order of the slots.
    for (int i = 0; i < int(ObeAll.size()); ++i)
        std::swap(ObeAll[i], ObeAll[Random::Int(i, int(ObeAll.size()))]);
    for (float loose = 0; const Ref<Obe>& part : ObeAll) {
        // Only loose parts advance the counter, so the row has no gaps: the third loose one lies
        // at x = 4, y = 1. Fixed ones go onto their slot.
        const Vector2 place = part->slot ? Vector2(part->slot->GetTransform().LocalPosition())
                                         : Vector2(kPartSpacing * loose++, 1);
        part->GetTransform().SetLocalPosition({place, kPartDepth});
    }
}

void R_PCB::AddLinks() {
    for (const auto& [fromSlot, fromSide, toSlot, toSide] : kLinkInfo) {
        Link& link = Make<Link>(*m_LinkBase, Object());
        // {1, 3, 3, 0} joins the bottom of SlotAll[0] to the left of SlotAll[2].
        link.strPort = SlotAll[fromSlot - 1]->ports[fromSide];
        link.endPort = SlotAll[toSlot - 1]->ports[toSide];
        link.SetPos();
        LinkAll.push_back(link);
    }
}

// Wires

bool R_PCB::IsWin() { return std::ranges::all_of(LinkAll, &Link::IsLink); }

void R_PCB::UpdataLink() {
    // IsWin stops at the first unlit wire, and the wires after it would keep an old colour. This
    // loop repaints all of them first.
    for (const Ref<Link>& link : LinkAll) link->IsLink();
    if (IsWin() && !std::exchange(m_IsWon, true)) successFsmEvent.Send_Fsm();
}

// The pointer

void R_PCB::OnFrame() {
    if (m_IsWon || Puzzle::IsPaused() || !Camera::Main()) return;
    if (Pointer::Held(PointerButton::Left)) return Drag();
    // inNo is false only from a press until the first frame without it, so Drop runs once for each
    // release.
    if (!inNo) return Drop();
    if (Pointer::WentUp(PointerButton::Right)) Turn();
}

// Fixed parts do not count: they would hide a loose one that lies on them. Nor do those of another board.
template <class T>
Ref<T> R_PCB::UnderPointer() const {
    Ref<T> found;
    for (const PickHit& hit : PickAll(Camera::Main()->ScreenRay(Pointer::Position()), kPointerReach, Layer)) {
        const Ref<T> piece = hit.collider->Get<T>();
        const bool isOwn = piece && piece->GetTransform().Parent() == GetTransform();
        // There is no early exit: of several pieces that qualify, the last in the order of PickAll
        // is returned.
        if (isOwn && !(std::is_same_v<T, Obe> && piece->Lock)) found = piece;
    }
    return found;
}

// A press that began beside a part takes the first one that it meets.
void R_PCB::Drag() {
    inNo = false;
    if (!CurObe) {
        CurObe = UnderPointer<Obe>();
        if (!CurObe) return;
        // The slot is emptied as the drag starts, so its contacts and wires go dark while the part
        // is in the hand.
        CurObe->TakeOut();
        UpdataLink();
    }
    const Ray ray = Camera::Main()->ScreenRay(Pointer::Position());
    CurObe->SetPos(Util::MathTool::toWorlPosToScreenInToWorldPos(ray.AtDepth(GetTransform().Position().z)));
}

void R_PCB::Drop() {
    inNo = true;
    // The drag ends here in any case; without a slot below, the part stays where it was let go.
    const Ref<Obe> part = std::exchange(CurObe, nullptr);
    const Ref<Slot> slot = UnderPointer<Slot>();
    if (!part || !slot) return;
    if (!slot->obe)
        slot->InsertOrRotate(*part);
    else
        part->SetPos(
            GetTransform().ToWorld(slot->GetTransform().LocalPosition() + Vector3::Left * kPartSpacing));
    UpdataLink();
}

void R_PCB::Turn() {
    // A part in a slot refreshes the slot's contacts as it turns, so the wires can be read right
    // after.
    if (const Ref<Obe> part = UnderPointer<Obe>()) part->Rotate();
    UpdataLink();
}

} // namespace game::R_PCB
