#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "engine/run/Tween.h"
#include "game/characters/interact/IHighlight.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/core/InteractiveItem.h"

namespace engine {
class BoxCollider;
class Light2D;
class LightBeam;
class SpriteRenderer;
} // namespace engine

namespace game {

class ChainObject;
class MagneticSkill;

// What the magnetic arm takes hold of. It pulls the hero to its hang point and keeps him there; at the end of
// a chain it swings with him.
class MagneticLampInteract : public InteractiveItem, public IPendant, public IHighlight {
    COMPONENT(MagneticLampInteract, InteractiveItem)
public:
    enum class LampType { Ordinary, ChainLamp };
    enum class SwingState { Null, SwingStr, SwingIn };

    void InitModule(CharacterController& character) override;
    void ResetState() override { Switch(isAutoOn); }
    void StartInteract(InteractiveType request, Sender sender) override;
    using InteractiveItem::CanInteract;
    bool CanInteract(InteractiveType question, Sender) override { return question == GetInteractiveType(); }
    InteractiveType GetInteractiveType() override { return InteractiveType::MagneticExec; }
    void OnEventActivate(bool on) override { Switch(on == isPositiveOn); }
    void PendantInteract(InteractiveType, Sender) override { HangOver(); }
    Ref<Transform> GetHighlightObj() override { return HighilghtObj; }

    bool isChainLamp() const { return lampType == LampType::ChainLamp; }
    bool IsOn() const { return isActivate; }

protected:
    virtual void MoveOver(); // he has arrived
    virtual void HangOver();
    void OnStart() override;
    void OnStep() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void Switch(bool on);
    void Grab(CharacterController& hero);
    void BeginSwing();
    void LoadChain();
    void Swing();
    void PlaceHero();
    void RaiseArm(Vector3 localPoint) const;
    void EndSwing();
    void Release();
    void Fling();
    void SetHangIn(bool hangs) const;
    bool HoldsHero() const;

    LampType lampType = LampType::Ordinary;
    Ref<Transform> HangPos, HighilghtObj;
    float DowSpeed = 1, MaxDowSpeed = 4; // of the fling off a chain: a factor, and units a second
    float m_InitSwingVelocity = 2;       // for each unit that he came from the side
    float m_AddMiss = 15;                // his mass on the chain
    bool isAutoOn = true;
    bool isPositiveOn = true; // false: "MSG_ACTIVATE" means the opposite
    std::vector<Ref<LightBeam>> vlbs;
    std::vector<Ref<Light2D>> lights;
    std::vector<Ref<SpriteRenderer>> spriteLights;
    std::vector<Ref<SceneObject>> lightObjs;
    Colour spriteLightActvieColor{0.224f, 0.82f, 1, 1}, spriteLightInactvieColor{0.5f, 0.5f, 0.5f, 1};
    Ref<BoxCollider> _collier;

    bool isActivate = false;
    Ref<IBearing> m_bearing; // what it hangs from; may be empty
    Ref<ChainObject> ChainNode;

    // From the grab to the release
    Ref<CharacterController> _zeph;
    Ref<MagneticSkill> _ms;
    SwingState m_swingState = SwingState::Null;
    bool _ismove = false; // he is being pulled
    float StrDir = 0;     // how far to the right he began
    Tween line;
    PendingCall _tp; // ends the hang
};

} // namespace game
