#pragma once

#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/core/InteractiveComponent.h"

namespace game {

// A document in a room. It can be read again and again.
class DocumentItem final : public InteractiveComponent {
    COMPONENT(DocumentItem, InteractiveComponent)
public:
    void StartInteract(InteractiveType type, Sender character) override;
    InteractiveType GetInteractiveType() override { return InteractiveType::Activate; }
    InteractiveObjState GetInteractiveObjState() override { return objstate; }
    bool PlayDefaultAnima() override { return true; }

private:
    Routine Open();

    int DocumentID = 0; // a row of DRDocuments
    Util::SendFSmEvent send;
    InteractiveObjState objstate = InteractiveObjState::Null;
    bool m_IsOpening = false;
};

} // namespace game
