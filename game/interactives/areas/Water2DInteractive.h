#pragma once

#include "engine/base/Curve.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/areas/EffectArea.h"
#include "game/interactives/core/InteractiveComponent.h"

namespace game {

// A pool of water or molten iron, whose surface rises with its volume. The robot drowns in it.
class Water2DInteractive final : public InteractiveComponent, public IResetable {
    COMPONENT(Water2DInteractive, InteractiveComponent)
public:
    float Volume = 0; // at the start
    float curVolume = 0;
    Ref<Transform> Top; // the surface
    float CurY = 0;     // how far it has risen

    void AddPressLv(float v) { curVolume = v; }
    void ResetState() override;

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void Scorch(const CharacterController& character) const;

    engine::Curve Curve; // the rise by the volume
    float speed = 3;     // units a second
    Vector3 boxIntoWaterEffectOffset{0, -1, 0};
    bool isWater = true;

    Vector3 strPos;
    PendingCall m_Settling; // meanwhile the surface hurries
    Visitors<CharacterController> m_Inside;
};

} // namespace game
