#pragma once

#include <vector>

#include "game/mechanisms/derricks/Derrick.h"

namespace game {

class ControlInteractive;
class KlotskiShelf;
class RotateIndicatorInteract;

// Two buttons pick one of its shelves; a crank or a stick pushes that one along its rope.
class SelectConsole final : public Derrick {
    COMPONENT(SelectConsole, Derrick)
public:
    Ref<KlotskiShelf> curShelf;

    void init() override;
    void Index(int id); // 1 the previous shelf, 2 the next, else the first
    void Change(float x, float y) override;
    void Change(float v, int) override { Change(v, 0.0f); }
    void ResetState() override;

    void NoActivate() { SetUsable(false); }
    void StopCrank() const;

protected:
    void OnStart() override;

private:
    void Pick(const Ref<KlotskiShelf>& shelf);
    void SetUsable(bool usable) const;

    std::vector<Ref<KlotskiShelf>> Shelf; // by their ids
    float MoveSpeed = 5;
    Ref<Transform> lightL, lightR;
    Ref<ControlInteractive> L, R;
    Ref<RotateIndicatorInteract> rotate; // optional
    Ref<KlotskiShelf> initShelf;
};

} // namespace game
