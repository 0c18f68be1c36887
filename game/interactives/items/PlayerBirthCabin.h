#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/Names.h"

namespace engine {
class RigidBody;
}

namespace game {

class CharacterController;

// A hanging pod in which the robot is carried, and which the player can rock.
class PlayerBirthCabin final : public Component, public IResetable {
    COMPONENT(PlayerBirthCabin, Component)
public:
    static Ref<PlayerBirthCabin> GetPlayerBirthCabinInstance() { return _instance; } // the one made last

    void PutPlayerIn(float activeTime); // s until he wakes; a second later he can rock it
    void PutPlayerOut();
    void MuteSound();
    void PlaySound(bool isPlay);
    void ResetState() override; // who is inside stays there

    // For trying it out
    void InTest() { PutPlayerIn(5); }
    void OutTest() { PutPlayerOut(); }
    void ResetTest();

protected:
    void OnCreated() override;
    void OnStep() override;

private:
    Routine Wake(float activeTime);
    void Rock(float stick);
    void Detach();
    void OnPlayerDie(bool isDead);

    Vector3 playerPos; // local
    Ref<Transform> initPos;
    float LForce = 5, RForce = 5; // against the stick: while it points right, and left
    float pressTime = 1;          // s for which a held direction pushes

    Ref<CharacterController> _player;
    Ref<RigidBody> _r2d;
    int _preDir = 0;
    float _pressedTime = 0;
    bool _isPlayingSound = false, _isMuted = false, _playerActive = false;
    static Ref<PlayerBirthCabin> _instance;
};

} // namespace game
