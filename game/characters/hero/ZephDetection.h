#pragma once

#include "game/characters/senses/PushDetection.h"

namespace game {

class ExchangeSkill;
class MagneticSkill;

// The hero's senses: whether he may use what is in front of him, and whether he pushes or pulls it. Every
// question casts anew.
class ZephDetection : public PushDetection {
    COMPONENT(ZephDetection, PushDetection)
public:
    void GetModule() override;
    bool IsGround() override;
    bool FrontInteract() override;
    void SyncPos(); // puts him onto the ground below

    // They also show and hide the buttons on the screen.
    bool IsInPrepareInteractState(bool needCheckGround) override;
    bool IsInPullAndPushState() override;
    void UpdateInteractUI(bool isShow, InteractiveType iType);
    void UpdateBoxInteractUI(bool isShow);
    void HideButtons(); // when he leaves the ground or his life, where nobody asks these questions

    // His arms; empty while he has none.
    Ref<MagneticSkill> Magnetic() const;
    Ref<ExchangeSkill> Exchange() const;
    bool skill1() const; // the magnet is at work
    bool skill2() const; // the exchange is
    bool isSkill() const { return skill1() || skill2(); }

protected:
    CharacterActionInfo AskingActions() const override;

private:
    bool IsBusy() const { return IsLock(Locked::Interact) || isSkill(); }
    void PreferWhatHeStandsAt();
    bool Prompt(IInteractive& found);
};

} // namespace game
