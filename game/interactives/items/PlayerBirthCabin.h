#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// A hanging pod in which the robot is carried.
class PlayerBirthCabin final : public Component {
    COMPONENT(PlayerBirthCabin, Component)
public:
    static Ref<PlayerBirthCabin> GetPlayerBirthCabinInstance() { return _instance; } // the one made last

    void PutPlayerIn(float activeTime); // s until he can rock it
    void PutPlayerOut();
    void MuteSound();

protected:
    void OnCreated() override { _instance = *this; }

private:
    static Ref<PlayerBirthCabin> _instance;
};

} // namespace game
