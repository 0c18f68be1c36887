#pragma once

#include <optional>

#include "engine/object/Component.h"
#include "game/characters/interact/IInteractive.h"
#include "game/foundation/IResetable.h"

namespace game {

// The base of machines that a crank or a stick drives. Each gives the commands their meaning.
class Derrick : public Component, public IBearing, public IResetable {
    COMPONENT(Derrick, Component)
public:
    enum class DerrickState { Stop, L, R };

    DerrickState state = DerrickState::Stop;
    float RotateSpeed = 3; // degrees a second, of the crank; that reads it once, at its start

    virtual void init();
    // From a crank, in each step: v is 1, -1, or 0 to stop; accurateValue tells how strong the turn is.
    virtual void Change(float v, int accurateValue);
    // From a stick, in each step: its deflection, then where its handle is.
    virtual void Change(float x, float y);
    virtual void ChangeIKPos(float x, float y);
    void BearingInteract(InteractiveType, IInteractive::Sender) override {}
    void ResetState() override {}
    // Asked after each command. False at the end of its travel: the console then stands still too.
    virtual bool IsRotate() { return state != DerrickState::Stop; }

protected:
    void OnCreated() override { init(); }

    static DerrickState Opposite(DerrickState drive);
    // What a command means where 1 is "forward". Empty for any but 1, -1 and 0.
    static std::optional<DerrickState> DriveOf(float v, DerrickState forward);
};

} // namespace game
