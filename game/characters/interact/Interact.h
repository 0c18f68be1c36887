#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/base/Layers.h"
#include "game/characters/ModelClueInfo.h"
#include "game/characters/interact/IInteractive.h"
#include "game/foundation/callbacks/ActionList.h"

namespace game {

class ChainObject;

// Knows the interactive objects that a character touches, and chooses the one to use.
class Interact : public ModelClueInfo {
    COMPONENT(Interact, ModelClueInfo)
public:
    ActionList<IInteractive&> Event_Enter, Event_Exit; // of their areas
    ActionList<> Event_OnChainCollision;               // the body hit interactChainObj
    std::vector<Ref<IInteractive>> Interacts;          // in the order in which they were entered
    Ref<IInteractive> curInteractObj;                  // the last choice; states clear it when the use ends
    Ref<ChainObject> interactChainObj;

    // Each chooses curInteractObj afresh: of those that can be used now, the first with the highest priority.
    bool UpdateCurrentInteractObj();
    bool FindInteractType(InteractiveType type);
    bool FindInteractCharacter(CharacterType type);

    // The body touches something solid there.
    bool IsCollisionLayerMask(LayerMask mask) const;
    bool IsCollisionLayerMask(std::string_view layer) const;

    // For level makers: keeps what is touched now for 15 s.
    void ShowInteractName();
    bool isInteractName = false;
    std::vector<Ref<Component>> InteractName;

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnContactBegin(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;

private:
    bool Choose(const std::function<bool(IInteractive&)>& fits);
    bool IsOnlyUnsolid(const Collider& area) const;
    void NoticeChain(const Collider& hit);

    std::vector<Ref<SceneObject>> Collision2DAll; // one entry a contact
};

} // namespace game
