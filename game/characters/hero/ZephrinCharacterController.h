#pragma once

#include <vector>

#include "game/characters/CharacterController.h"
#include "game/characters/states/ScenarioType.h"
#include "game/frame/audio/AudioNames.h"

namespace engine {
class BoxCollider;
}

namespace game {

class ZephHorizontalMove;
class ZephrinCharacterData;
enum class ExpressionId;
namespace Util {
struct BagData;
}

// The robot whom the player is.
class ZephrinCharacterController : public CharacterController {
    COMPONENT(ZephrinCharacterController, CharacterController)
public:
    Ref<BoxCollider> interactCollider;
    float injuredMoveFactor = 0.57f; // of his walking speed
    Ref<ZephHorizontalMove> _horizontalMove;
    Ref<ZephrinCharacterData> _zephrinData;

    void UpdateBehaviour(float dt) override;

    using CharacterController::Lock;
    void Lock(Locked locked, bool set) override; // Collide switches his solid colliders off
    void LockNoAll() override;
    void SetEnvironment(Environment environment, bool set) override; // water kills him
    void SetZephCom(SkillType skillType, bool set) override;
    void AddExternalVelocity(Vector3 v) override; // only while he stands
    void SetParent(Ref<Transform> parent) override;
    void EnableGraphicRoll(bool enable); // whether his picture leans with the ground

    bool IsDie() const override;
    void Die(DieType dieType) override; // of two deaths at once the first counts
    bool beAttackable() const override;
    bool IsHelpless() const; // dead, caught or at the wheel
    void SetAttackable(bool value) override { _canBeAttackable = value; }
    virtual void FallDown();
    void BackToIdle();
    void Scenario(ScenarioType scenarioType, const Util::BagData& data, ExpressionId expId,
                  Callback<void()> callback);

    // Call it as often as you like: the footsteps change only when the ground or his health did.
    void PlayWalkSound(bool isPlay, Util::GroundType groundType);

    // For calls from content.
    void ActM() { SetZephCom(SkillType::Magnetic, true); }
    void ActE() { SetZephCom(SkillType::Exchange, true); }
    void TextUseDie() { Die(DieType::DirArea); }

protected:
    void InitData() override;
    void ModuleAddInit() override;
    void StartModule() override;
    virtual void Announce(); // the end of the start

private:
    void UpdateWalkSpeed();
    void PostFootsteps(bool isPlay);

    std::vector<Ref<BoxCollider>> _collider2Ds;
    bool _canBeAttackable = true;

    bool _isPlaying = false; // his footsteps
    bool _playingInjured = false;
    Util::GroundType _playingGoundType = Util::GroundType::Ground;
};

} // namespace game
