#pragma once

#include "engine/script/ScriptAction.h"
#include "game/characters/CharacterController.h"

namespace game {

// The base of script actions that work on a character: the one that content names, else the player.
class CharacterFsmAction : public ScriptAction {
    SCRIPT_ACTION(CharacterFsmAction, ScriptAction)
public:
    void OnEnter() final;

protected:
    virtual void Begin() {} // the entry, with the character found

    Ref<CharacterController> Character; // empty while there is no player either
};

} // namespace game
