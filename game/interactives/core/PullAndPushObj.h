#pragma once

#include "game/interactives/core/PushedObj.h"

namespace game {

class ListParticleEffects;
class ZephDetection;

// The base of what the hero pushes and pulls.
class PullAndPushObj : public PushedObj {
    COMPONENT(PullAndPushObj, PushedObj)
public:
    PullAndPushObjType PPObjType = PullAndPushObjType::Box;

    void GetModule() override;
    void ResetState() override;

    using PushedObj::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    Vector3 InteractPos(const Ref<Interact>& asker, Sender sender) override;
    int Priority() override { return 1; }

    void SetIk() override; // puts both his hands at IkPos
    virtual Vector3 IkPos() { return GetTransform().Position(); }

protected:
    bool IsUser(Sender character) const override;
    void KnowUser(Sender user) override;
    float SpeedWithoutLoad() const override;

    Ref<ZephDetection> zephDetection;
    Ref<ListParticleEffects> effects; // the dust of its moving
    float HangPullSpeed = 3;
};

} // namespace game
