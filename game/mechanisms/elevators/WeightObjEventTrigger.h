#pragma once

#include "engine/base/Layers.h"
#include "game/characters/CharacterController.h"
#include "game/foundation/callbacks/SendEvent.h"

namespace game {

// Weighs the characters in its trigger, and tells its targets whether they are heavy enough.
class WeightObjEventTrigger final : public Component {
    COMPONENT(WeightObjEventTrigger, Component)
public:
    void SendMsg() { send.Send_ACTIVATE(IsSuccess()); }
    bool IsSuccess();
    const std::vector<Ref<CharacterController>>& GetCharacters(); // those that still exist
    void AddToCharacterList(Collider& collider);
    void RemoveFromCharacterList(Collider& collider);

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Util::SendEvent send;
    PressLv targetPressLv = PressLv::Lv0;
    LayerMask detectMask;
    std::vector<Ref<CharacterController>> _characters;
};

} // namespace game
