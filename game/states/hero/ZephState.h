#pragma once

#include "game/states/FootState.h"

namespace game {

class GameUI;
class PlayerModelController;
class ZephDetection;
class ZephrinCharacterController;
class ZephrinCharacterData;

// The base of states that need the hero's own classes.
class ZephState : public FootState {
    COMPONENT(ZephState, FootState)
public:
    using FootState::FootState;

    void GetModule() override; // overrides call it first

protected:
    Ref<GameUI> GetGameUIIfNeeds(); // empty while there is none
    void ShowButtons(bool show);    // but the pad for walking

    // Each is empty on a character that has another class there.
    Ref<ZephrinCharacterController> zeph;
    Ref<ZephrinCharacterData> zephdata;
    Ref<ZephDetection> zephDetection;
    Ref<PlayerModelController> model;

private:
    Ref<GameUI> _gameUI;
};

} // namespace game
