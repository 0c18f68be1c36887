#pragma once

#include "game/foundation/Singleton.h"

namespace game {

// The coloured border of the screen while an arm is at work. Each level has its own.
class SkillCameEffect : public Singleton<SkillCameEffect> {
public:
    void Destroy(); // takes the border away

private:
    bool isSuperComputer = false; // the border is there
};

} // namespace game
