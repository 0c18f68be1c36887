#pragma once

#include "game/mechanisms/ropes/RopeScript.h"

namespace game {

class BoxInteractive;

// A rope that lets go of its box, for good, once that hangs more than Length below it.
class RopeBox final : public RopeScript {
    COMPONENT(RopeBox, RopeScript)
public:
    RopeBox() { ropeType = RopeType::RopeBox; }

    bool isDrop = false;

protected:
    void OnFrame() override;

private:
    Ref<BoxInteractive> box;
    Ref<ChainObject> EndChain; // its joint holds the box
};

} // namespace game
