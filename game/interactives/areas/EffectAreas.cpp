/*
 * Gives trigger areas their effects on robots, boxes, pods, ragdolls and scenery. Each area names
 * in VisitorOf whom a collider stands for, or takes the component on the collider itself;
 * EffectArea then calls Enter for a visitor's first collider and Leave after its last. Where the
 * visitor is the collider, each collider counts by itself. Switching an area off also calls Leave
 * for those still inside, so state that Leave clears does not stay behind.
 */
#include "game/interactives/areas/EffectAreas.h"

#include "engine/physics/RigidBody.h"
#include "engine/sound/SoundEvent.h"
#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/items/ItemController.h"
#include "game/characters/model/Ragdoll.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/time/PendingCall.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/items/PlayerBirthCabin.h"
#include "game/interactives/movables/BoxInteractive.h"
#include "game/interactives/powered/DamageZeph.h"
#include "game/mechanisms/factory/PhysicalPlatform.h"
#include "game/mechanisms/switches/ActivationRestoreChildTool.h"

namespace game {

// An empty result means that the collider does not count: EffectArea then calls neither Enter nor
// Leave for it.
static Ref<Collider> OnlyIf(bool counts, Collider& other) { return counts ? &other : nullptr; }

COMPONENT_FIELDS(BlockDetectArea) { FIELD(hasBlock, "hasBlock"); }

Ref<Collider> BlockDetectArea::VisitorOf(Collider& other) const {
    return OnlyIf(other.Object().Tag() == "Walks", other);
}

COMPONENT_FIELDS(DirArea) {
    FIELD(dieType, "dieType");
    FIELD(dir, "dir");
    FIELD(CaptureBox, "CaptureBox");
}

void DirArea::Enter(Collider& other) {
    // Characters that are not yet initialised are passed over. A hidden player is not killed
    // either, and the code goes on to the doll below.
    if (const Ref<CharacterController> character = other.Get<CharacterController>();
        character && character->isInit) {
        if (character->m_Type == CharacterType::Box) StopBox(*character);
        if (character->m_Type == CharacterType::Zephrin && !AIBlackBoard::IsPlayerHidden)
            return Kill(*character);
    }
    // Asked apart from the character, because a doll need not have a CharacterController; only the
    // type Dismember breaks it.
    if (const Ref<DamageZeph> doll = other.Get<DamageZeph>(); doll && isDismember()) doll->Dismember(dir);
}

void DirArea::Kill(CharacterController& robot) const {
    // Must be set before Die, so that the direction is there when the death is dealt with.
    if (isDismember()) robot.Data->DieForce = dir;
    robot.Die(dieType);
}

void DirArea::StopBox(CharacterController& box) const {
    // Capturing locks the box's movement; otherwise its velocity is set to zero once, and it may
    // be moved again afterwards.
    if (CaptureBox) return box.Lock(Locked::Move, true);
    if (box.m_rigidbody) box.m_rigidbody->SetVelocity({});
}

// Molten iron: burns the robot, boxes and the factory's platforms.
class IronLiqiudArea final : public EffectArea<Collider> {
    COMPONENT(IronLiqiudArea, Component)
protected:
    Ref<Collider> VisitorOf(Collider& other) const override {
        return OnlyIf(layerMask.Has(other.Object().Layer()), other);
    }
    void Enter(Collider& other) override {
        // The first match ends the search: robot, then box, then platform. A collider that is none
        // of these enters without effect.
        if (const auto robot = RobotIn(other)) return robot->Die(DieType::Burning);
        if (const Ref<BoxInteractive> box = other.Get<BoxInteractive>()) return Burn(*box);
        if (const Ref<PhysicalPlatform> platform = other.Get<PhysicalPlatform>()) platform->Burn();
    }

private:
    static void Burn(BoxInteractive& box) {
        // A cast of the pointer gives null when the box has data of another type; that step is
        // then left out, and the box still burns and sounds.
        if (auto* const data = dynamic_cast<ItemCharacterData*>(&box.Data())) data->Burning();
        box.Burning();
        Util::AudioTool::Instance().PostSound(box.Object(), Util::ObjectAudioType::boxOnFire);
    }

    LayerMask layerMask;
};
COMPONENT_FIELDS(IronLiqiudArea) { FIELD(layerMask, "layerMask"); }

class ItemDestoryArea final : public EffectArea<Collider> {
    COMPONENT(ItemDestoryArea, Component)
protected:
    Ref<Collider> VisitorOf(Collider& other) const override {
        return OnlyIf(destroyLayerMask.Has(other.Object().Layer()), other);
    }
    // Takes away the whole object, not just the collider that touched the area.
    void Enter(Collider& other) override { Destroy(other.Object()); }

private:
    LayerMask destroyLayerMask;
};
COMPONENT_FIELDS(ItemDestoryArea) { FIELD(destroyLayerMask, "destroyLayerMask"); }

// Lets the robot out of the pod that carries him.
class BirthCabinBreakArea final : public EffectArea<PlayerBirthCabin> {
    COMPONENT(BirthCabinBreakArea, Component)
protected:
    void Enter(PlayerBirthCabin& pod) override {
        // The pod is the visitor, so several colliders of one pod start one timer. Leaving the
        // area does not stop it, as Leave is not overridden here.
        Timer::Adds(breakDely, Bind<&PlayerBirthCabin::PutPlayerOut>(pod));
    }

private:
    float breakDely = 2; // s
};
COMPONENT_FIELDS(BirthCabinBreakArea) { FIELD(breakDely, "breakDely"); }

class MuteBirthCabinArea final : public EffectArea<PlayerBirthCabin> {
    COMPONENT(MuteBirthCabinArea, Component)
protected:
    // Happens on the way in only; leaving does not turn the sound on again.
    void Enter(PlayerBirthCabin& pod) override { pod.MuteSound(); }
};
COMPONENT_FIELDS(MuteBirthCabinArea) {}

// Drives a ragdoll to the right.
class RagdollVelocityArea final : public EffectArea<Ragdoll> {
    COMPONENT(RagdollVelocityArea, Component)
protected:
    // Its colliders are those of its bones.
    Ref<Ragdoll> VisitorOf(Collider& other) const override { return other.Object().GetAbove<Ragdoll>(); }
    // Comes with the first bone and not with each one, since all bones stand for the same ragdoll;
    // Leave follows when the last bone is out.
    void Enter(Ragdoll& ragdoll) override { _ragdollRigidbody = ragdoll.body; }
    void Leave(Ragdoll&) override { _ragdollRigidbody = nullptr; }
    void OnStep() override {
        // Replaces the whole velocity at every step, so the ragdoll neither falls nor slows down
        // inside: a speed of 3 gives (3, 0).
        if (_ragdollRigidbody) _ragdollRigidbody->SetVelocity(Vector2::Right * ragdollMoveSpeed);
    }

private:
    float ragdollMoveSpeed = 1;
    Ref<RigidBody> _ragdollRigidbody;
};
COMPONENT_FIELDS(RagdollVelocityArea) { FIELD(ragdollMoveSpeed, "ragdollMoveSpeed"); }

// Shows its effects for a while when anything comes in.
class EnterAreaEffectController final : public EffectArea<Collider> {
    COMPONENT(EnterAreaEffectController, Component)
protected:
    // The effects may be active in the scene, so they are hidden until the first visitor comes.
    void OnStart() override { Show(false); }
    Ref<Collider> VisitorOf(Collider& other) const override { return other; }
    void Enter(Collider&) override {
        // Arrivals during the show neither restart nor lengthen it: with a duration of 1 s, one
        // that comes after 0.6 s still sees the end at 1 s.
        if (m_Playing.IsPending()) return;
        Show(true);
        Util::ExtendTool::PostSound(Sound, Object());
        m_Playing.Start(effectDuration, {*this, [this] { Show(false); }});
    }

private:
    void Show(bool show) const { SetEachActive(effects, show); }

    std::vector<Ref<SceneObject>> effects;
    float effectDuration = 1; // s
    SoundEvent Sound;
    PendingCall m_Playing;
};
COMPONENT_FIELDS(EnterAreaEffectController) {
    FIELD(effects, "effects");
    FIELD(effectDuration, "effectDuration");
    FIELD(Sound, "Sound");
}

// Scenery that an enemy or a powered thing knocks loose: from then on it counts as boxes.
class AttackAIArea final : public EffectArea<Collider>, public IResetable, public IRestoreBase {
    COMPONENT(AttackAIArea, Component)
public:
    // Makes the pieces scenery again and resets the tool, if one is set, so that the next hit can
    // knock them loose anew.
    void ResetState() override {
        SetLoose(false);
        if (activationRestore) activationRestore->ResetState();
    }
    // Only the layers are set here; Activation is left to a real hit in Enter.
    void RestoreToSavedStatus(int) override { SetLoose(true); }

protected:
    void OnStart() override {
        // Collected once, at and below this object; colliders that are added later do not change
        // their layer.
        colliders = GetAllBelow<Collider>();
        SetLoose(m_IsLoose); // a restore may have come first
    }
    Ref<Collider> VisitorOf(Collider& other) const override {
        return OnlyIf(Util::ExtendTool::IsPower(other) || Util::ExtendTool::IsAI(other), other);
    }
    // There is no Leave to match: once loose, the pieces stay so until ResetState, even when the
    // one who hit them has gone.
    void Enter(Collider&) override {
        if (activationRestore) activationRestore->Activation();
        SetLoose(true);
    }

private:
    void SetLoose(bool isLoose) {
        // Noted even while the list is still empty, because OnStart applies the flag after it has
        // collected the colliders.
        m_IsLoose = isLoose;
        // The layer that an object had before is not kept: going back puts each of them on
        // SceneObject, and so does a start that is not loose.
        for (const Ref<Collider>& collider : colliders)
            if (collider) collider->Object().SetLayer(isLoose ? LayerMgr::Box() : LayerMgr::SceneObject());
    }

    Ref<ActivationRestoreChildTool> activationRestore;
    std::vector<Ref<Collider>> colliders;
    bool m_IsLoose = false;
};
COMPONENT_FIELDS(AttackAIArea) { FIELD(activationRestore, "activationRestore"); }

} // namespace game
