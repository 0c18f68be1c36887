/*
 * Script actions that lock a character, interrupt him, fetch him or wait for his input. The base's
 * OnEnter is final: it puts the player into an empty Character and calls Begin, so derived actions
 * do their work there or, when they wait, in OnFrame. Those that act once finish on entry even
 * without a character, so that the script goes on; those that wait finish only when the input
 * comes.
 */
#include "game/levels/scenes/CharacterFsmAction.h"

#include "engine/script/ActionFields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/skills/SkillManager.h"

FLAG_NAMES(game::InputModule::InputBtnType, 13);

// The script actions that reach into characters.
namespace game {

SCRIPT_ACTION_FIELDS(CharacterFsmAction) { FIELD(Character, "_Character"); }

void CharacterFsmAction::OnEnter() {
    // A character named in content is left alone. While there is no player either, the field stays
    // empty and Begin has to cope with that.
    if (!Character) Character = Player();
    Begin();
}

namespace {

class CharacterLocked final : public CharacterFsmAction {
    SCRIPT_ACTION(CharacterLocked, CharacterFsmAction)
    void Begin() override {
        // The flags are joined into one mask, so that a single call locks or unlocks them
        // together: Physics and Input in the list become Physics | Input.
        Locked all{};
        for (const Locked flag : Lockeds) all = all | flag;
        if (Character) Character->Lock(all, isLockeds);
        Finish();
    }

    std::vector<Locked> Lockeds;
    bool isLockeds = false;
};
SCRIPT_ACTION_FIELDS(CharacterLocked) {
    FIELD(Lockeds, "_Lockeds");
    FIELD(isLockeds, "isLockeds");
}

class ZephGetKeyDown final : public CharacterFsmAction {
    SCRIPT_ACTION(ZephGetKeyDown, CharacterFsmAction)
    void OnFrame() override {
        // A script that starts with its room is there before the player.
        if (!Character) Character = Player();
        // No character, no input and no press are treated alike: the state stays, and the next
        // frame tests again.
        if (!Character || !Character->m_Input || !Character->m_Input->GetButtonDown(inputBtn)) return;
        Send(Overs);
        Finish();
    }

    InputBtnType inputBtn{};
    std::string Overs;
};
SCRIPT_ACTION_FIELDS(ZephGetKeyDown) {
    FIELD(inputBtn, "inputBtn");
    FIELD(Overs, "Overs");
}

// The lock is the named character's, the arms are always the player's.
class LockPlayerSkillAction final : public CharacterFsmAction {
    SCRIPT_ACTION(LockPlayerSkillAction, CharacterFsmAction)
    void Begin() override {
        if (Character) Character->Lock(Locked::Skill, isLock);
        // The flag is turned round for the arms: isLock true passes false for both, and false
        // passes true.
        if (const Ref<CharacterController> player = Player())
            for (const SkillType arm : {SkillType::Magnetic, SkillType::Exchange})
                player->SetZephCom(arm, !isLock);
        Finish();
    }

    bool isLock = false;
};
SCRIPT_ACTION_FIELDS(LockPlayerSkillAction) { FIELD(isLock, "isLock"); }

class InterruptPlayerSkillAction final : public CharacterFsmAction {
    SCRIPT_ACTION(InterruptPlayerSkillAction, CharacterFsmAction)
    void Begin() override {
        // With no skill to interrupt the action still finishes.
        if (Character && Character->m_skill) Character->m_skill->Interrupt();
        Finish();
    }
};
SCRIPT_ACTION_FIELDS(InterruptPlayerSkillAction) {}

class GetCharacterObj final : public ScriptAction {
    SCRIPT_ACTION(GetCharacterObj, ScriptAction)
    void OnReset() override { storedCharacterObj.Unbind(); }
    void OnEnter() override {
        const Ref<CharacterController> player = Player();
        // Without a player an empty object is stored and the script goes on, so the steps that use
        // the variable have to allow for that.
        storedCharacterObj.Set(player ? &player->Object() : nullptr);
        Finish();
    }

    Var<Ref<SceneObject>> storedCharacterObj;
};
SCRIPT_ACTION_FIELDS(GetCharacterObj) { FIELD(storedCharacterObj, "storedCharacterObj"); }

// Waits until the player steers otherwise than "left" and "right" say.
class PlayerIsInptAction final : public ScriptAction {
    SCRIPT_ACTION(PlayerIsInptAction, ScriptAction)
    void OnFrame() override {
        const Ref<CharacterController> player = Player();
        if (!player || !player->m_Input) return;
        const CharacterActionInfo& input = player->m_Input->characterAction;
        // Both have to match for the wait to go on. With both false, a press to either side ends
        // it; with left true and right false, letting go of left ends it, and so does pressing
        // right.
        if (input.left == left && input.right == right) return;
        Send(overEvent);
        Finish();
    }

    bool left = false, right = false;
    std::string overEvent;
};
SCRIPT_ACTION_FIELDS(PlayerIsInptAction) {
    FIELD(left, "left");
    FIELD(right, "right");
    FIELD(overEvent, "overEvent");
}

} // namespace
} // namespace game
