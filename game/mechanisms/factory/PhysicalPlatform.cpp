/*
 * Runs platforms that "Power" colliders push along, and the feeder that puts them on the belt. A
 * platform is two objects: a body with the physics and a deck, which is detached at the start and
 * copies the body's place and rotation at each step. The deck is shown, hidden and destroyed along
 * with its body. The feeder fills its starting places once and then sets the interval at which its
 * producer goes on.
 */
#include "game/mechanisms/factory/PhysicalPlatform.h"

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/interactives/items/ItemPools.h"

namespace game {

COMPONENT_FIELDS(PhysicalPlatformBurnArea) {}

void PhysicalPlatformBurnArea::OnTriggerEnter(Collider& other) {
    if (!_isBurning) return;
    // The controller is looked for on the parents too, as the collider that enters may belong to a
    // part of the robot.
    const auto robot = other.Object().GetOnParent<ZephrinCharacterController>();
    if (robot && !robot->IsDie()) robot->Die(DieType::Burning);
}

// The platform

COMPONENT_FIELDS(PhysicalPlatform) {
    FIELD(speed, "speed");
    FIELD(platform, "platform");
    FIELD(burningEffect, "burningEffect");
    FIELD(burnArea, "burnArea");
}

void PhysicalPlatform::OnCreated() {
    _rigidbody2D = Get<RigidBody>();
    // The box maker counts the platforms on its way from this list. Disabled ones stay in it, so a
    // reader has to ask whether each is active; OnDestroyed takes them out.
    PhysicalPlatformMgr::Instance().list.push_back(*this);
}

void PhysicalPlatform::OnStart() {
    platform->GetTransform().SetParent({});
    KeepAcrossScenes(*platform); // it ends with its body, not with a room
    FetchDeck();
}

void PhysicalPlatform::OnEnabled() {
    // Undoes the hold that the box maker put on the platform, so a reused one is dynamic and
    // starts without contacts.
    SetIsActivate(true);
    powerCount = 0;
    _platformTransform = nullptr;
    if (!platform) return;
    // The deck is brought to the body before it is shown, or it would appear where it was last
    // left.
    FetchDeck();
    platform->SetActive(true);
}

void PhysicalPlatform::OnDisabled() {
    // A deck that still has a parent has not been detached by OnStart yet, and is left as it is.
    if (platform && !platform->Parent()) platform->SetActive(false);
}

void PhysicalPlatform::OnDestroyed() {
    std::erase_if(PhysicalPlatformMgr::Instance().list,
                  [this](const Ref<PhysicalPlatform>& listed) { return !listed || listed == this; });
    if (platform) Destroy(*platform);
}

void PhysicalPlatform::FetchDeck() const { Carriage(platform, false).PutAt(GetTransform().Position()); }

void PhysicalPlatform::SetIsActivate(bool value) {
    isActivate = value;
    if (!_rigidbody2D) return;
    // Cleared before the type changes, since a kinematic body would keep its velocity and glide
    // on.
    _rigidbody2D->SetVelocity({});
    _rigidbody2D->SetType(value ? BodyType::Dynamic : BodyType::Kinematic);
}

void PhysicalPlatform::OnContactBegin(const Contact& contact) {
    if (!contact.other || !Util::ExtendTool::IsPower(*contact.other)) return;
    ++powerCount;
    _platformTransform = contact.other->GetTransform();
}

void PhysicalPlatform::OnContactEnd(const Contact& contact) {
    if (!contact.other || !Util::ExtendTool::IsPower(*contact.other)) return;
    powerCount = std::max(powerCount - 1, 0);
    // The direction is that of the collider touched last, and it holds until no contact is left.
    // Touching A, then B, and leaving A takes the count from 2 to 1 and keeps B's.
    if (powerCount == 0) _platformTransform = nullptr;
}

void PhysicalPlatform::OnStep() {
    // The collider's own right is the direction, so a tilted belt pushes along its slope. The deck
    // follows below in any case, also while a tween moves the body.
    if (isActivate && _platformTransform)
        _rigidbody2D->SetVelocity(Vector2(_platformTransform->Right()) * speed);
    platform->GetTransform().SetPosition(GetTransform().Position());
    platform->GetTransform().SetRotation(GetTransform().Rotation());
}

void PhysicalPlatform::Burn() {
    burnArea->Burn();
    burningEffect->SetActive(true);
}

void PhysicalPlatform::OnEnterPool() {
    burnArea->ResetState();
    burningEffect->SetActive(false);
}

// The feeder

COMPONENT_FIELDS(PhysicalConveyorController) {
    FIELD(platformSpeed, "platformSpeed");
    FIELD(platformDistance, "platformDistance");
    FIELD(bornPos, "bornPos");
    FIELD(itemProducer, "itemProducer");
    FIELD(autoStart, "autoStart");
    CALL(StartMove);
}

void PhysicalConveyorController::OnCreated() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&PhysicalConveyorController::ActivateHandle>(*this));
}

void PhysicalConveyorController::OnStart() { ActivateHandle(autoStart); }

void PhysicalConveyorController::ActivateHandle(bool isActive) {
    // A false has no effect here: it does not halt a feeder that is running.
    if (isActive) StartMove();
}

void PhysicalConveyorController::StartMove() {
    // Later calls do nothing until ResetState clears the flag, so the starting places are not
    // filled twice.
    if (std::exchange(_started, true)) return;
    Log::Note("[PhysicalConveyorController]StartMove");
    for (const Ref<Transform>& place : bornPos) itemProducer->ProduceOn(*place);
    // Distance over speed gives seconds: 6 units at 2 units a second make 3 s between platforms.
    // The speed must not be 0, and the spacing comes out right only if it matches that of the
    // platforms.
    itemProducer->produceInterval = platformDistance / platformSpeed;
}

void PhysicalConveyorController::ResetState() {
    itemProducer->RecycleAll();
    itemProducer->produceInterval = 0;
    // Cleared before StartMove, which would otherwise return at once. The feeder then starts again
    // whether or not autoStart is set.
    _started = false;
    StartMove();
}

} // namespace game
