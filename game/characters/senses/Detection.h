#pragma once

#include <optional>
#include <vector>

#include "engine/physics/Physics.h"
#include "game/characters/ModelClueInfo.h"
#include "game/characters/interact/InteractiveType.h"
#include "game/frame/audio/AudioNames.h"

namespace game {

// What all senses answer; this one always says yes.
class BaseDetection : public ModelClueInfo {
    COMPONENT(BaseDetection, ModelClueInfo)
public:
    virtual bool IsWall(Vector3) { return true; } // in this direction
    virtual bool IsGround() { return true; }
    virtual bool FrontInteract() { return true; }
    virtual bool AdsorptionGround() { return true; } // snaps onto a moving platform
};

// Tells by casts what a character stands on, what is in front of it, and how far it fell.
class Detection : public BaseDetection {
    COMPONENT(Detection, BaseDetection)
public:
    using Hits = std::vector<CastHit>;
    // No list: no filter. An empty list takes whatever has a character.
    using CharacterTypes = std::optional<std::vector<CharacterType>>;
    // No list: what can be chosen now. An empty list takes nothing.
    using InteractiveTypes = std::optional<std::vector<InteractiveType>>;

    static constexpr float kNoFlight = -2147483648.0f; // CharacterData::MaxHeight while on the ground

    // What the last RayGroundCast found.
    bool isGround = false;
    Ref<Transform> Ground;
    CastHit GroundRayhit;              // stays when it finds nothing
    CastHit LRayhit, RRayhit, ZRayhit; // the last rays down: left, right, centre
    CastHit hit;                       // of the chosen interactive, or of a derived class's last cast

    bool IsWall(Vector3 dir) override;

    // "dis" is the reach below the feet, "off" the way to each side.
    bool RayGroundCast(float dis, float off);
    bool GroundTest(float xOffset, float dis);
    CastHit GetFrontGroundCast();
    // Once a step: keeps the heights of the character's data, and presses what it lands on.
    void UpGroundHeight(float dis);

    Util::GroundType RayTestGoundType(float dis, float off);
    Util::GroundType GetGroundType() const { return _groundType; } // by the last RayGroundCast that hit
    static Util::GroundType GetColliderGroundType(const Collider& collider);

    // True when there is something suitable. It replaces "current" only if its priority is higher.
    virtual bool FrontRayCast(float dis, LayerMask layerMask, Ref<IInteractive>& current);
    bool FrontCircleCast(float dis, LayerMask layerMask, Ref<IInteractive>& current,
                         const CharacterTypes& characters);
    bool FinHit(const Hits& hits, Ref<IInteractive>& current, const CharacterTypes& characters = {},
                const InteractiveTypes& types = {});
    bool FinHits(const Hits& hits, std::vector<Ref<IInteractive>>& list, const CharacterTypes& characters,
                 const InteractiveTypes& types); // adds all of them, each once
    Ref<IInteractive> IsSuitable(const CastHit& candidate, const CharacterTypes& characters,
                                 const InteractiveTypes& types) const; // empty when it is not
    static bool Priority(IInteractive& candidate, Ref<IInteractive>& current);
    bool IsInteractiveType(IInteractive& interactive, const std::vector<InteractiveType>& types) const;
    static bool IsCharacterType(IInteractive& interactive, const std::vector<CharacterType>& types);

    // Degrees.
    float rotateZ() const; // its roll, from the nearest quarter turn
    Quaternion rotateZq() const;
    static float RotateZ(float r);  // from the nearest quarter turn; negative ones stay
    static float RotateZ2(float r); // -180 to 180

protected:
    static constexpr float kWallReach = 0.4f;

    Vector2 Position() const { return Vector2(Character().Position()); }
    virtual CharacterActionInfo AskingActions() const { return Actions(); } // what is in front hears these

    Vector2 box{0.2f, 0.05f}; // the shape of the casts that snap to the ground

private:
    bool IsOwn(const CastHit& candidate) const;
    CastHit RayDown(Vector2 origin, float length) const;
    void PressGround(float dis);

    Util::GroundType _groundType = Util::GroundType::Ground;
};

} // namespace game
