// What hangs until the level lets it fall, and what gives way when a boss comes.

#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"
#include "game/characters/CharacterMgr.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/objects/SaveTransformInfo.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/core/RobotsBody.h"
#include "game/interactives/items/Explodable.h"
#include "game/interactives/items/ExplosionForce.h"

namespace game {

// Up().x is the sine of the lean, so 0.1 allows about 5.7 degrees.
constexpr float kStraightPipeLean = 0.1f; // of its up axis, to either side
constexpr float kLandingReach = 25;

// Only the way across counts.
static bool IsCharacterNear(int id, const Component& thing, float distance) {
    // A character that cannot be found counts as not near, so callers need no check of their own.
    const Ref<CharacterController> character = CharacterMgr::Instance().Find(id);
    return character && std::abs(character->Position().x - thing.GetTransform().Position().x) <= distance;
}

// Shows its effect at the first thing that it hits. On the ground it is ground: nobody pushes it on.
class DropObject final : public Component, public IResetable {
    COMPONENT(DropObject, Component)
public:
    void ResetState() override {
        _playedEffect = false;
        effect->SetActive(false);
    }

protected:
    void OnContactBegin(const Contact& contact) override {
        // Stands before the early return, because the first hit may have been something other than
        // ground. The landing must still take effect when the splash has already been shown.
        if (contact.other->Object().Layer() == LayerMgr::Walks()) IgnoreRobotsBody(*this);
        if (std::exchange(_playedEffect, true)) return;
        // Moved before it is switched on, so that it does not show for a moment at its old place.
        effect->GetTransform().SetPosition(effectPos->Position());
        effect->SetActive(true);
    }

private:
    Ref<SceneObject> effect;
    Ref<Transform> effectPos;
    bool _playedEffect = false;
};
COMPONENT_FIELDS(DropObject) {
    FIELD(effect, "effect");
    FIELD(effectPos, "effectPos");
}

// Lets its child fall at "MSG_ACTIVATE".
class DropItem : public Component, public IResetable, public IRestoreBase {
    COMPONENT(DropItem, Component)
public:
    void ItemDrop() { EventHandler(true); }
    void EventHandler(bool isActive) {
        if (!isActive) return;
        dropObject->GetTransform().SetParent(nullptr);
        SetFalling(true);
    }
    // The parent is set first, since the zero position and rotation are meant relative to this
    // holder. The fallen object's own controller is reset as well, so that its next fall shows the
    // effect again.
    void ResetState() override {
        Transform& hanging = dropObject->GetTransform();
        hanging.SetParent(GetTransform());
        hanging.SetLocalPosition({});
        hanging.SetLocalRotation({});
        SetFalling(false);
        dropObjectController->ResetState();
    }
    void RestoreToSavedStatus(int) override {
        // Put at its resting place before it is let go, so that nobody sees the long fall again.
        // Going through ItemDrop also sets _isDroped, without which a DestructableDropItem would
        // not break after a restore.
        dropObject->GetTransform().SetPosition(lastPos->Position());
        ItemDrop(); // it is ground there, or shatters
    }

protected:
    void OnStart() override { Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&DropItem::EventHandler>(*this)); }
    // The reference is empty if the object has gone before its holder.
    void OnDestroyed() override {
        if (dropObject) Destroy(dropObject->Object()); // once fallen, it is no child any more
    }

    bool _isDroped = false;

private:
    // Keeps the flag and the body in step: hanging means kinematic and out of the simulation,
    // falling means dynamic and simulated. DestructableDropItem reads the flag each frame, so
    // change the body's state only through here.
    void SetFalling(bool isFalling) {
        _isDroped = isFalling;
        dropObject->SetType(isFalling ? BodyType::Dynamic : BodyType::Kinematic);
        dropObject->SetSimulated(isFalling);
    }

    Ref<RigidBody> dropObject;
    Ref<DropObject> dropObjectController;
    Ref<Transform> lastPos; // where it lies in a saved step
};
COMPONENT_FIELDS(DropItem) {
    FIELD(dropObject, "dropObject");
    FIELD(dropObjectController, "dropObjectController");
    FIELD(lastPos, "lastPos");
    CALL(ItemDrop);
}

// Once fallen, it shatters when a character comes near to where it hung.
class DestructableDropItem final : public DropItem {
    COMPONENT(DestructableDropItem, DropItem)
public:
    // ShowBroken comes first, because explode works on an object that is switched on and switches
    // it off again once its fragments are released. The force waits for the next physics step by
    // itself, so it finds those fragments although it is called in the same frame.
    void DoBreak() {
        ShowBroken(true);
        explodableObj->explode();
        explosionForce->doExplosion();
    }
    void ResetState() override {
        // The base class hangs the whole object up again and clears _isDroped, so OnFrame cannot
        // break it at once while a character still stands near.
        DropItem::ResetState();
        explodableObj->deleteFragments();
        ShowBroken(false);
    }

protected:
    void OnFrame() override {
        // Distance is taken from this holder, which stays where it is, and not from the fallen
        // body. _isBroken keeps the break from repeating in each frame that the character remains
        // there.
        if (_isDroped && !_isBroken && IsCharacterNear(characterId, *this, distance)) DoBreak();
    }
    void OnDestroyed() override {
        // Released fragments have no parent, so they would outlive this object if they were not
        // deleted here.
        if (explodableObj) explodableObj->deleteFragments();
        DropItem::OnDestroyed();
    }

private:
    // The whole object and the broken one are exclusive: exactly one of them is switched on, and
    // the effect goes with the broken one.
    void ShowBroken(bool isBroken) {
        _isBroken = isBroken;
        originalObj->SetActive(!isBroken);
        explodableObj->Object().SetActive(isBroken);
        effect->SetActive(isBroken);
    }

    int characterId = 0;
    float distance = 1;
    Ref<Explodable> explodableObj;
    Ref<ExplosionForce> explosionForce;
    Ref<SceneObject> originalObj, effect;
    bool _isBroken = false;
};
COMPONENT_FIELDS(DestructableDropItem) {
    FIELD(characterId, "characterId");
    FIELD(distance, "distance");
    FIELD(explodableObj, "explodableObj");
    FIELD(explosionForce, "explosionForce");
    FIELD(originalObj, "originalObj");
    FIELD(effect, "effect");
    CALL(DoBreak);
}

// On a falling pipe: raises dust where it meets the ground, at its lower end when it leans.
class DropPipeEffectController final : public Component, public IResetable {
    COMPONENT(DropPipeEffectController, Component)
public:
    void ResetState() override {
        // The place alone is not enough: the speed and spin of the last fall would carry the pipe
        // off again.
        m_Start.Restore();
        Get<RigidBody>()->SetVelocity({});
        Get<RigidBody>()->SetAngularVelocity(0);
    }

protected:
    // Saved at creation, before anything can have moved the pipe.
    void OnCreated() override { m_Start.Save(GetTransform()); }
    void OnTriggerEnter(Collider& other) override {
        if (other.Object().Layer() != LayerMgr::Walks()) return;
        const float lean = GetTransform().Up().x;
        const bool isStraight = std::abs(lean) <= kStraightPipeLean;
        // Half the box's width towards the side to which the up axis leans, where the lower end
        // is. With a width of 4, a lean of 0.5 puts the dust at x + 2 and a lean of -0.5 at x - 2.
        // A lean of 0.05 counts as straight and leaves it in the middle.
        const float aside = isStraight ? 0 : Sign(lean) * Get<BoxCollider>()->Size().x / 2;
        Instantiate(isStraight ? *straightEffect : *slantedEffect,
                    GetTransform().Position() + Vector3(aside, 0));
    }

private:
    Ref<Template> straightEffect, slantedEffect; // they destroy themselves
    Util::SaveTransformInfo m_Start;
};
COMPONENT_FIELDS(DropPipeEffectController) {
    FIELD(straightEffect, "straightEffect");
    FIELD(slantedEffect, "slantedEffect");
}

// Loose things that a boss's landing knocks over.
class BossGroundingObjectController final : public Component, public IResetable {
    COMPONENT(BossGroundingObjectController, Component)
public:
    void GroundingEffect() {
        const Ref<CharacterController> boss = CharacterMgr::Instance().Find(bossId);
        // Unlike IsCharacterNear, this is the full distance, so a boss landing far above or below
        // does not count either.
        if (!boss || Distance(boss->Position(), GetTransform().Position()) > kLandingReach) return;
        for (const Ref<RigidBody>& body : rBodys) {
            // Made dynamic first, since a kinematic body does not respond to forces.
            body->SetType(BodyType::Dynamic);
            body->AddForce(groundingForce);
        }
    }
    void ResetState() override {
        // Checked before any body is touched, so the group is reset whole or not at all. With
        // three bodies, three places and two rotations the smaller count is 2, and nothing moves.
        // Surplus entries are ignored.
        if (std::min(initPosList.size(), initRotateList.size()) < rBodys.size())
            return Log::Error(Path() + ": each body needs a place and a rotation to rest in");
        for (size_t i = 0; i < rBodys.size(); ++i) {
            // Kinematic again, so that the bodies rest where they are put until the next landing.
            rBodys[i]->SetType(BodyType::Kinematic);
            rBodys[i]->GetTransform().SetLocalPosition(initPosList[i]);
            rBodys[i]->GetTransform().SetLocalEulerAngles(initRotateList[i]);
        }
    }

protected:
    void OnStart() override {
        Messages::Add("MSG_BOSS_GROUNDING", Bind<&BossGroundingObjectController::GroundingEffect>(*this));
    }

private:
    std::vector<Ref<RigidBody>> rBodys;
    std::vector<Vector3> initPosList, initRotateList; // local; degrees
    Vector2 groundingForce{1, 0};
    int bossId = 1;
};
COMPONENT_FIELDS(BossGroundingObjectController) {
    FIELD(rBodys, "rBodys");
    FIELD(initPosList, "initPosList");
    FIELD(initRotateList, "initRotateList");
    FIELD(groundingForce, "groundingForce");
    FIELD(bossId, "bossId");
}

class BrokenDeskController final : public Component, public IResetable {
    COMPONENT(BrokenDeskController, Component)
public:
    void ResetState() override { _isBroken = false; } // it looks broken still, and breaks anew

protected:
    void OnFrame() override {
        // The flag is tested first, so once the desk is broken no character is looked up any more.
        if (_isBroken || !IsCharacterNear(characterId, *this, distance)) return;
        _isBroken = true;
        Get<Animator>()->Play("Maintenance_Desk_StageBroken", 0);
    }

private:
    int characterId = 0;
    float distance = 1;
    bool _isBroken = false;
};
COMPONENT_FIELDS(BrokenDeskController) {
    FIELD(characterId, "characterId");
    FIELD(distance, "distance");
}

} // namespace game
