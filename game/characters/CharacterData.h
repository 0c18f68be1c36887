#pragma once

#include <memory>
#include <optional>

#include "engine/base/Vector.h"
#include "engine/object/Ref.h"
#include "game/characters/CharacterTypes.h"
#include "game/characters/GroundingConfig.h"
#include "game/characters/interact/InteractiveType.h"

namespace game {

class BuffBase;
class CharacterController;
class IInteractive;

// What a character's states, abilities and senses tell each other. Its controller owns it.
class CharacterData : public Referable {
public:
    explicit CharacterData(CharacterController& owner);

    Ref<CharacterController> Character;
    int basePressLv; // its own weight
    Vector3 InitPos; // where it was one second after its start

    bool IsDies = false;
    DieType dieType = DieType::Tumble;
    Vector2 DieForce; // with which the body falls apart

    CharacterType m_VehiclesType = CharacterType::Zephrin; // what it steers
    Ref<IInteractive> Visitor;                             // what the hero holds or steers
    Ref<IInteractive> iHoldObject;                         // see AddHoldObj
    bool IsFromZipLine = false;                            // cleared by the landing

    // Kept by Detection::UpGroundHeight.
    float MaxHeight = 0;      // the peak of this flight
    float UpMaxHeight = 0;    // the drop of the last landing
    float GroundHeight = 0;   // where it last stood
    float UpGroundHeight = 0; // where it took off

    float externalJumpFroce = 0;
    bool unfollowDynamicPlatformYSpeed = false; // jumps ignore how a platform rises
    Vector3 onDynamicPlatformSpeed;
    float WindAccelerate = 0.6f; // towards WindSpeed, while it hovers
    Vector3 WindSpeed;
    float DelayGraspAnimation = 0; // s, in a scripted flight

    virtual void Start(); // after the modules have started
    virtual void Update(float) {}
    virtual void ResetData() {}
    virtual float WalkSpeed() const { return 0; }
    virtual void SetDescendingGravityMultiplier(float) {}

    virtual void AddBuff(std::shared_ptr<BuffBase>) {}
    virtual void RemoveBuff(const std::shared_ptr<BuffBase>&) {}
    virtual void RemoveAllBuffs() {}

    void SetWindAreaInfo(bool isIn, float windDir);
    virtual bool IsInWindArea() const { return _isInWindArea; }
    virtual bool WindSpeedIsLargeThanThreshold() const { return false; }
    float WindDir = 0; // positive to the right

    void SetEscapeAreaInfo(bool isIn, float speedFactor);
    bool IsInEscapeArea() const { return _isInEscapeArea; }
    float EscapeSpeedFactor = 0;

    // How a landing from this height looks at the present gravity; none when it is too low to show.
    std::optional<GroundingConfig> GetGroundDisplayConfig(float dropHeight) const;

    // The object gets the request, and its weight counts to the holder's meanwhile.
    void AddHoldObj(IInteractive& obj, InteractiveType interactive);
    void RemoveHoldObj(InteractiveType interactive);

private:
    bool _isInWindArea = false, _isInEscapeArea = false;
};

} // namespace game
