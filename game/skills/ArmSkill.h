#pragma once

#include "game/characters/CharacterBrain.h"
#include "game/frame/audio/AudioNames.h"
#include "game/skills/Skill.h"

namespace game {

class IInteractive;
class Selects;

// What the hero's two arms share: a button charges them, and they choose their target in slow motion.
class ArmSkill : public Skill {
    COMPONENT(ArmSkill, Skill)
public:
    explicit ArmSkill(SkillType type = SkillType::Null) : Skill(type) {}

    float inCd = 1, ccd = 0; // s that the button must be held, and has been
    bool ShowArm = false;    // while its effect runs

    void InitModule(CharacterController& character) override;
    void GetModule() override;
    Selects& Selection() const;
    virtual bool IsInUse() const { return false; }

protected:
    // Slow motion leaves five steps a second. Where a player would feel that, the skill takes one in each
    // frame.
    virtual bool HurriesInSlowMotion() const { return false; }
    void OnFrame() override;
    void OnDisabled() override { RestoreTimeScale(); }

    bool IsReady(bool isCool) const; // he has this arm and may use it
    bool Charge(float dt);           // true when the use begins
    bool IsHeld(InputBtnType button) const;
    void SteerChoice();                      // each deflection of a stick chooses the next candidate
    const Ref<IInteractive>& Target() const; // may be empty
    bool IsHanging() const;
    bool IsDying() const;
    void RestoreTimeScale() const;
    void PostSound(Util::CharacterAudioType sound) const;
    void SwitchSound(Util::CharacterAudioType sound, bool& isPlaying, bool play) const;

private:
    Ref<Selects> m_selects;
    bool _hasSwitchTarget = false; // this deflection has chosen already
};

} // namespace game
