/*
 * Turns the order of a panel's children into what the player sees. Cycling moves one child to the
 * other end; then the children glide to their slots, child 0 becomes curNode, and a delayed call
 * hides the rest. The lamps of a piece follow a table of the pieces that must show beside it,
 * which is asked through the tube.
 */
#include "game/puzzles/tubes/EnergyTubePanel.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/puzzles/tubes/EnergyTube.h"
#include "game/puzzles/tubes/EnergyTubeDot.h"

namespace game::Puzzle {

// Pieces

namespace {

// This lamp of this piece is on while one of those pieces shows; without any, always.
struct Mouth {
    int piece;
    size_t lamp;
    std::vector<int> meets;
};
// Each pairing stands here from both sides: lamp 1 of piece 1 names 6, and lamp 0 of piece 6 names
// 1. Change both entries together.
const Mouth kMouths[] = {
    {1, 0, {}},       {1, 1, {6}},    {2, 0, {8}},    {2, 1, {5}},     {3, 0, {6}},
    {3, 1, {6}},      {4, 0, {6}},    {4, 1, {7, 8}}, {5, 0, {2}},     {5, 1, {10}},
    {6, 0, {1, 3}},   {6, 1, {3, 4}}, {7, 0, {4}},    {7, 1, {9, 12}}, {8, 0, {2}},
    {8, 1, {11, 12}}, {8, 2, {4}},    {8, 3, {9}},    {9, 0, {7}},     {9, 1, {8}},
    {10, 0, {5}},     {10, 1, {}},    {11, 0, {8}},   {12, 0, {7}},    {12, 1, {8}},
};

} // namespace

COMPONENT_FIELDS(EnergyTubePanelNode) { FIELD(id, "id"); }

void EnergyTubePanelNode::Init(EnergyTube& tube) {
    et = tube;
    _light.clear();
    // The order in which the lamps are found is the index that kMouths uses, so reordering them in
    // the scene lights the wrong mouths.
    for (const Ref<Transform>& part : GetAllBelow<Transform>(true))
        if (part->Object().Name() == "Pluzz_Light_07") _light.push_back(part->Object());
    ShutLight();
}

void EnergyTubePanelNode::ShutLight() {
    for (const Ref<SceneObject>& lamp : _light) lamp->SetActive(false);
}

void EnergyTubePanelNode::ShowLight() {
    const auto shows = [&](int piece) { return et->Shows(piece); };
    for (const auto& [piece, lamp, meets] : kMouths)
        if (piece == id && lamp < _light.size())
            _light[lamp]->SetActive(meets.empty() || std::ranges::any_of(meets, shows));
}

// Panels

COMPONENT_FIELDS(EnergyTubePanel) {
    FIELD(NodePos, "NodePos");
    FIELD(EndId, "EndId");
    FIELD(time, "time");
    FIELD(m_animation, "m_animation");
    FIELD(SelectName, "SelectName");
    FIELD(NoSelectName, "NoSelectName");
    FIELD(selectLight, "selectLight");
}

void EnergyTubePanel::Init(EnergyTube& tube, int index) {
    et = tube;
    id = index;
    Node = GetAllBelow<EnergyTubePanelNode>(true);
    curNode = Node.at(0);
    for (const Ref<EnergyTubePanelNode>& piece : Node) piece->Init(tube);
}

void EnergyTubePanel::Select(bool isSelect) {
    selectLight.Send_ACTIVATE(isSelect);
    // Deselecting ends here, so the calls to the other panels below do not call back.
    if (!isSelect) return;
    for (const Ref<EnergyTubePanel>& other : et->Panel)
        if (other.Get() != this) other->Select(false);
}

void EnergyTubePanel::DotSelect(bool isSelect) {
    if (m_animation) m_animation->Play(isSelect ? SelectName : NoSelectName);
}

// A positive dir turns the order 1, 2, 3, 4 into 2, 3, 4, 1, a negative one into 4, 1, 2, 3. The
// new piece stays dark when the orb is two panels away, as with the orb in 0 and this panel 2.
void EnergyTubePanel::SelectMove(int dir) {
    const int last = GetTransform().ChildCount() - 1;
    if (dir > 0) GetTransform().Child(0).SetSiblingIndex(last);
    if (dir < 0) GetTransform().Child(last).SetSiblingIndex(0);
    MoveToSlots();
    if (std::abs(id - et->dot->curPanelId) != 2) curNode->ShowLight();
}

void EnergyTubePanel::ResetState() {
    // Going upwards matters: each piece is put behind those already placed, so the first order
    // returns.
    for (size_t k = 0; k < Node.size(); ++k) Node[k]->GetTransform().SetSiblingIndex(int(k));
    MoveToSlots();
}

void EnergyTubePanel::MoveToSlots() {
    // Moves still under way would pull the same pieces towards their old slots.
    StopMoves();
    for (int k = 0; k < GetTransform().ChildCount(); ++k) Move(GetTransform().Child(k), size_t(k));
    curNode->ShutLight();
    curNode = GetTransform().Child(0).Get<EnergyTubePanelNode>();
    UpShow();
}

void EnergyTubePanel::GoToEndState() {
    StopMoves();
    // The order of the children stays untouched, so a later MoveToSlots shows child 0 again, not
    // the end piece.
    for (const Ref<EnergyTubePanelNode>& piece : Node) {
        Move(*piece, piece->id == EndId ? 0 : 2);
        if (piece->id == EndId) curNode = piece;
    }
    UpShow();
}

void EnergyTubePanel::Move(const Component& piece, size_t slot) {
    m_Moves.push_back(Util::ExtendTool::toMoveDt(piece, *NodePos.at(slot), time));
}

void EnergyTubePanel::StopMoves() {
    for (const Tween& move : std::exchange(m_Moves, {})) move.Kill();
}

bool EnergyTubePanel::IsMoving() const { return std::ranges::any_of(m_Moves, &Tween::IsPlaying); }

void EnergyTubePanel::UpShow() {
    // With a time of 0.2 this waits 0.05 s. curNode is read when the call runs, not when it is
    // started.
    m_Showing.Start(time * 0.25f, {*this, [this] {
                                       for (const auto& piece : Node)
                                           piece->Object().SetActive(piece == curNode);
                                   }});
}

} // namespace game::Puzzle
