#pragma once

#include <vector>

#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"

namespace game {

class ZpZipline;
enum class ExpressionId;

// He slides along a zipline, ever faster, until he is past its end or something solid stops him.
class ZephZipLineState final : public State {
    COMPONENT(ZephZipLineState, State)
public:
    ZephZipLineState() : State(StateType::ZipLine) {}

    void GetModule() override;
    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;
    Vector3 GetAttachPoint() const; // his point that hangs on the line
    bool IsFallingFrom(const Ref<IInteractive>& line) const;

private:
    void Land();
    bool MoveBy(Vector3 way) const;
    void ShowRide(bool isRiding) const;

    Ref<ZpZipline> _zipLine;
    std::vector<Ref<ZpZipline>> m_Ridden; // since he last stood: two could hand him to each other for ever
    Vector3 m_Direction;                  // the line's, which may be gone before he lets go
    float _speed = 0;
};

} // namespace game
