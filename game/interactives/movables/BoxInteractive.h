#pragma once

#include <optional>

#include "game/characters/interact/IHighlight.h"
#include "game/foundation/IRestoreBase.h"
#include "game/frame/audio/AudioNames.h"
#include "game/interactives/core/PullAndPushObj.h"

namespace game {

class BoxShape;
class ZephrinCharacterController;

// The ordinary box: pushed, pulled, stood on and stacked. Its place is its middle.
class BoxInteractive : public PullAndPushObj, public IHighlight, public IRestoreBase {
    COMPONENT(BoxInteractive, PullAndPushObj)
public:
    Callback<void(InteractiveType, Sender)> OnStartInteract; // hears every request
    bool isPullAndPush = true;                               // he can move it at all
    bool isExchangeLock = false;                             // the exchange arm holds it still

    void GetModule() override;
    void ResetState() override;
    void RestoreToSavedStatus(int step) override;
    void SetParAndPos(const Ref<Transform>& parent, Vector3 localPosition); // where a reset puts it

    void StartInteract(InteractiveType request, Sender sender) override;
    void StartTrigger(InteractiveType contact, Sender sender) override;
    InteractiveType GetInteractiveType() override { return InteractiveType::ExchangeExec; }
    Ref<Transform> GetHighlightObj() override { return Highlight; }
    virtual void Burning() {} // shows it

    // BoxInteractivePush.cpp
    using PullAndPushObj::CanInteract;
    using PullAndPushObj::Follow;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    bool IsMove() override;
    void Move() override;
    Vector3 GetInteractPos() override;
    Vector3 IkPos() override;
    void CollideWall() override;
    void HangPull() override;
    void Follow(const Ref<Transform>& mover, Vector2 delta) override;
    void AddExternalVelocity(Vector3 v) override;

protected:
    virtual void PutOut() {}
    void OnFrame() override;
    void OnStep() override;
    void OnTriggerStay(Collider& other) override;
    void OnDisabled() override { PlayWalkSound(false); }
    void CollideZeph() override;
    void AddForceImp(Vector2 force) override;

private:
    BoxShape Shape() const;
    void PutBack();
    void HoldForExchange();
    void EndExchangeLock();
    void ExchangeWith(CharacterController& other);
    void Bear(CharacterController& load, bool isOnTop);
    void OnPressLvChange();
    void TouchHeroOnlyFromAbove();
    void Rebound(ZephrinCharacterController& hero);
    void FeelGround();
    void Land();
    void PlayWalkSound(bool on);

    // BoxInteractivePush.cpp
    float UserSide() const; // -1: he stands to its left
    std::optional<Vector2> StandingPlace() const;
    void PlaceDust(bool isMoving);
    float SpeedShareUnderLoad(Vector2 ahead) const;
    void Slide(Vector2 way); // with what rides on it
    void ThrowOffUser();

    Ref<Transform> Highlight;
    bool isWood = false;  // it sounds so on every ground
    bool alertAI = false; // its landing alerts enemies
    float alertRange = 0, alertTime = 0;
    bool dontUpdateGroundingHeight = false;
    float AddAddForce = 1;  // its speed when he jumps against it
    float TriggerSpeed = 1; // his speed when it slides into him

    bool dontReset = false, restored = false;
    Ref<Transform> par, initPosTrans, restorePosTrans;
    Vector3 initpos; // below "par"; counts where a marker is missing

    float width = 0;
    std::optional<Vector2> UpIkPos;
    Vector2 _boxVeloctiyBeforeLock;
    Ref<ZephrinCharacterController> TriggerZeph; // he touched it in the last step
    Vector2 m_HangPullVelocity;
    int m_HangPullSteps = 0; // left
    Util::GroundType m_Ground = Util::GroundType::Sand;
    std::optional<Util::GroundType> m_Scraping; // the sound that plays
    uint32_t PlayingId = 0;
    bool m_IsWeighing = false;
};

} // namespace game
