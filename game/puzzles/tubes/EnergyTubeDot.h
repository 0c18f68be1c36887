#pragma once

#include "engine/object/Transform.h"
#include "game/mechanisms/derricks/Derrick.h"

namespace game::Puzzle {

class EnergyTube;

// The orb of the energy tubes.
class EnergyTubeDot final : public Derrick {
    COMPONENT(EnergyTubeDot, Derrick)
public:
    int curPanelId = 0; // that it is in
    bool IsMoving = false;

    void init() override;
    void Init(EnergyTube& tube);
    void SetActive(bool isActive);
    using Derrick::Change;
    void Change(float x, float y) override;
    void ExistPanel(); // finds the panel that it is in, and selects it
    void ResetState() override;

protected:
    void OnStep() override;
    void OnDisabled() override { SoundMoving(false); }

private:
    void Stop();
    void SoundMoving(bool isMoving);
    bool IsBlocked(Vector2 dir) const;
    void CrossSeams(Vector2 dir);

    float boundary = 1; // how far it looks ahead, and half the width of a seam
    Ref<Transform> Strpos, Endpos;

    Ref<EnergyTube> m_et;
    float dis = 1; // its radius
    bool isOver = false, _isActive = false, ispuzzle1OrbMove = false;
};

} // namespace game::Puzzle
