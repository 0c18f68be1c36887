/*
 * Gives character-based interactives a full set of default answers, so that a subclass overrides
 * only those in which it differs. Both reset paths end in ResetState, which does nothing here.
 */
#pragma once

#include "game/characters/ModelClueInfo.h"
#include "game/characters/interact/InteractiveDefaults.h"
#include "game/foundation/IResetable.h"

namespace game {

// The base of interactive objects that are characters themselves: they have a type, move or are carried.
class InteractiveItem : public ModelClueInfo, public InteractiveDefaults, public IResetable {
    COMPONENT(InteractiveItem, ModelClueInfo)
public:
    void InitModule(CharacterController& character) override;
    // A subclass puts its reset in ResetState alone; overriding this instead would miss direct
    // calls to ResetState.
    void ModelReset() override { ResetState(); }
    void ResetState() override {}

    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return true; }
    // Unlike the form above, which takes the asker and his action, a request by type is refused
    // until a subclass allows it.
    bool CanInteract(InteractiveType, Sender) override { return false; }
    Vector3 InteractPos(const Ref<Interact>&, Sender) override { return GetTransform().Position(); }
    InteractiveObjState GetInteractiveObjState() override { return InteractiveObjState::Finished; }
    Ref<CharacterController> GetCharacterInfo() override { return m_Character; }
    InteractiveType GetInteractiveType() override { return InteractiveType::Activate; }
    bool PlayDefaultAnima() override { return true; }
};

} // namespace game
