#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Layers.h"
#include "engine/object/Transform.h"
#include "engine/type/CallList.h"
#include "game/foundation/Names.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class ZephrinCharacterController;

// A button overhead, which each jump of the hero below it bumps.
class JumpButton final : public Component {
    COMPONENT(JumpButton, Component)
public:
    static constexpr int FrameOrder = 20; // after the hero has read the input of this step

    void Activate(bool active);

protected:
    void OnStart() override;
    void OnStep() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void Travel(float dt);

    LayerMask detectMask;
    Ref<Transform> buttonTrans;
    Ref<SpriteRenderer> buttonSprite;
    CallList jumpEvent;
    Colour activeColor, inactiveColor;
    float keyOffset = 0.1f;
    float keyMoveTime = 0.5f; // s, each way
    bool isActive = false;

    Ref<ZephrinCharacterController> _charactor;
    bool _jumpKeyPressed = false, _hasSendEvent = false;
    float _pressedTime = 0;
    Vector3 _buttonOriginalPos;
};

} // namespace game
