#pragma once

#include "game/characters/senses/Detection.h"

namespace game {

// Senses of the walking machine's size.
class MechaDetection : public Detection {
    COMPONENT(MechaDetection, Detection)
public:
    void GetModule() override;
};

} // namespace game
