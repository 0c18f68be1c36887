#pragma once

#include "game/characters/CharacterController.h"

namespace game {

// Puts its character at a marked place: at first, and when the machine that carries it is reset.
class CharacterInitPosComp final : public Component {
    COMPONENT(CharacterInitPosComp, Component)
public:
    void SetInitPos();
    void SetInitPos(Ref<Transform> node) { initPos = std::move(node); }
    void ResetState() { SetInitPos(); }

    void SetModeShow(bool show); // the character together with "mode"
    void ShowMode() { SetModeShow(true); }

protected:
    void OnCreated() override { _character = Get<CharacterController>(); }
    void OnStart() override { SetInitPos(); }

private:
    Ref<Transform> initPos;
    Ref<CharacterController> _character;
    Ref<Transform> mode;
};

} // namespace game
