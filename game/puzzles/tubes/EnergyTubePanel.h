#pragma once

#include "engine/run/Tween.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/PendingCall.h"

namespace engine {
class Animator;
}

namespace game::Puzzle {

class EnergyTube;

// A piece of tube. The lamps at its mouths show which of them meet a mouth of its neighbours.
class EnergyTubePanelNode final : public Component {
    COMPONENT(EnergyTubePanelNode, Component)
public:
    int id = 0; // 1 to 4 in the left panel, 5 to 8 in the middle, 9 to 12 in the right

    void Init(EnergyTube& tube);
    void ShutLight();
    void ShowLight();

private:
    Ref<EnergyTube> et;
    std::vector<Ref<SceneObject>> _light;
};

// A carousel of pieces, which are its children: the first one shows. Its place is its right edge.
class EnergyTubePanel final : public Component {
    COMPONENT(EnergyTubePanel, Component)
public:
    int id = 0;
    Ref<EnergyTubePanelNode> curNode;
    float time = 0.2f; // s of a move

    void Init(EnergyTube& tube, int index);
    void Select(bool isSelect);    // true deselects the others
    void DotSelect(bool isSelect); // the orb is in it
    void SelectMove(int dir);
    bool IsMoving() const;
    void UpShow(); // hides all pieces but the current one, a moment later
    void ResetState();
    void GoToEndState();

private:
    void MoveToSlots();
    void Move(const Component& piece, size_t slot);
    void StopMoves();

    std::vector<Ref<Transform>> NodePos; // the slots
    int EndId = 0;                       // the piece that shows when it is solved
    Ref<Animator> m_animation;
    std::string SelectName, NoSelectName;
    Util::SendEvent selectLight;

    Ref<EnergyTube> et;
    std::vector<Ref<EnergyTubePanelNode>> Node; // as they were at first
    std::vector<Tween> m_Moves;
    PendingCall m_Showing;
};

} // namespace game::Puzzle
