#pragma once

#include <optional>

#include "game/skills/attacks/LaserSkill.h"

namespace engine {
struct CastHit;
}

namespace game {

class IKManager;

// An enemy's laser: a second of charging, a beam that kills through whatever lies before the robot, and a
// fade. It reports nothing, and a new shot takes the place of one under way.
class ShootSkill final : public LaserSkill {
    COMPONENT(ShootSkill, LaserSkill)
public:
    static constexpr float kChargeTime = 1; // s

    void InitModule(CharacterController& character) override;
    void InitSkill() override;
    void Updata(float dt) override;

    void Shoot(Ref<SceneObject> target, float timer); // the beam follows it
    // Degrees from straight up, against the clock as it faces right: -90 is ahead. With the flag the beam
    // ends by destroying the object of this id; with an id below 1, any.
    void ShootFixation(float Angle, float timer, float dis, bool isTriggerDestroy, int DestroyId);
    void ShootOver();

private:
    bool Begin();
    Routine Fire(float timer, std::optional<Vector2> angleAndDistance);
    void PlaceMarker(float angle, float distance);
    void Strike(const CastHit& hit);
    void PutOut() override;
    IKManager& Iks() const;

    float r = 1; // of the beam

    Ref<SceneObject> baseTag; // what a shot at a fixed angle aims at
    Ref<SceneObject> _target;
    bool IsTriggerDestroy = false; // aimed shots keep it from the last one at a fixed angle
    int _DestroyId = -1;
};

} // namespace game
