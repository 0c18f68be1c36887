#pragma once

#include "game/characters/ModelClueInfo.h"

namespace game {

enum class FacingDirectionMode { NegativeLocalScale, Rotation };
enum class YawRotationMode { FacingPositiveZ, FacingNegativeZ, Positive, Negative, Random };

// Makes the model follow its character: place, facing, lean, and squash. The model leaves the character's
// object at the start and lives beside it.
class CharacterGraphics final : public ModelClueInfo {
    COMPONENT(CharacterGraphics, ModelClueInfo)
public:
    static constexpr int FrameOrder = -100; // what poses the model late in the frame finds it in its place

    bool enableRoll = true; // it turns towards the character's up
    bool enablePos = true;  // it follows the character's place and facing

    void InitModule(CharacterController& character) override;
    void GetModule() override;
    void Updata(float dt) override;

    void EnableRoll(bool on) { enableRoll = on; }
    void EnablePos(bool on) { enablePos = on; }
    bool IsInited() const { return m_IsInited; }
    bool IsFacingRight() const { return m_IsFacingRight; } // as last shown

protected:
    void OnFrame() override;
    void OnLateFrame() override;

private:
    void Follow();
    void Mirror();
    void BeginTurn();
    void Yaw(float dt);
    void Squeeze();

    bool m_LerpRoll = true;
    float m_GroundedRollRate = 20, m_AirRollRate = 10; // shares a second
    FacingDirectionMode m_FacingMode = FacingDirectionMode::NegativeLocalScale;
    bool m_EnableYaw = true;
    float m_GroundedYawRate = 20, m_AirYawRate = 10;
    YawRotationMode m_YawMode = YawRotationMode::FacingNegativeZ;
    bool m_EnableSmashSqueeze = false;
    float m_SmashSqueezeRate = 0.15f;
    float m_MaxVerticalSpeed = 10; // at which the squash is whole

    Vector3 m_PositionOffset, m_InitialScale;
    bool m_IsFacingRight = true;
    float m_YawLeft = 0; // degrees
    bool m_IsInited = false;
};

} // namespace game
