/*
 * Fits the general pushing code to the hero: it accepts only his controller type, keeps his
 * detection beside him and takes the unloaded speed from his walking speed. KnowUser sets both
 * references together, so they always speak of the same character. The start position stored in
 * GetModule is what ResetState returns to.
 */
#include "game/interactives/core/PullAndPushObj.h"

#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/items/ItemController.h"
#include "game/effects/decorations/ListParticleEffects.h"
#include "game/interactives/consoles/ConsoleUser.h"

ENUM_NAMES(game::PullAndPushObjType, 0, 1);

namespace game {

COMPONENT_FIELDS(PullAndPushObj) {
    FIELD(PPObjType, "PPObjType");
    FIELD(HangPullSpeed, "HangPullSpeed");
    FIELD(effects, "effects");
}

void PullAndPushObj::GetModule() {
    PushedObj::GetModule();
    // Effects set in the content win over the default dust. If the template fails to load, effects
    // stays null.
    if (!effects)
        if (const Ref<Template> dust = Resources::Load<Template>("Blueprints/Effect/MoveEff"))
            effects = Instantiate(*dust, &Object()).Get<ListParticleEffects>();
    Data().InitPos = GetTransform().Position(); // for a reset before it has settled
}

void PullAndPushObj::ResetState() {
    // This also calls ResetData, so InitPos must survive that call to be used in the next line.
    PutUpright();
    GetTransform().SetPosition(Data().InitPos);
}

// What others ask of it

void PullAndPushObj::KnowUser(Sender user) {
    zeph = user;
    zephDetection = user ? user->m_Detection.As<ZephDetection>() : nullptr;
}

bool PullAndPushObj::CanInteract(const Ref<Interact>&, const CharacterActionInfo&) {
    // It cannot be gripped while it is in the air.
    return Senses().IsGround();
}

Vector3 PullAndPushObj::InteractPos(const Ref<Interact>&, Sender sender) {
    // Asking for the place also records the sender as the user, since GetInteractPos works from
    // zeph. A null sender clears him, and the base then answers with the object's own position.
    KnowUser(sender);
    return GetInteractPos();
}

bool PullAndPushObj::IsUser(Sender character) const {
    return bool(character.As<ZephrinCharacterController>());
}
float PullAndPushObj::SpeedWithoutLoad() const { return zeph->Data->WalkSpeed(); }

void PullAndPushObj::SetIk() { ConsoleUser(zeph).Reach(IkPos()); }

} // namespace game
