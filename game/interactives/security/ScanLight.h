#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Layers.h"
#include "engine/object/Transform.h"
#include "game/foundation/IResetable.h"
#include "game/frame/audio/AudioNames.h"

namespace engine {
class Animator;
class LineRenderer;
} // namespace engine

namespace game {

// A search light with a gun. It sweeps to and fro, turns from orange to red while the robot is in its cone,
// and then shoots him wherever he is. "MSG_ACTIVATE" switches it; a shot that has begun goes on.
class ScanLight final : public Component, public IResetable {
    COMPONENT(ScanLight, Component)
public:
    void MsgHandle(bool isActive);
    void TurnOn() { MsgHandle(true); }
    void TurnOff() { MsgHandle(false); }
    void Destruct(); // until a reset
    void ResetState() override;

    bool DoScan() const; // it has the robot in its cone
    bool IsWatching() const { return _isActive; }

protected:
    void OnCreated() override;
    void OnStart() override { Hum(_isActive); }
    void OnFrame() override;

private:
    enum class RotateState { Forward, Back, Wait };

    void CallOff();
    void Watch();
    bool Sees(const SceneObject& target) const;
    void Sweep();
    void Begin(RotateState state);
    Routine Shoot();
    Routine Fire();
    void Aim();
    void ShowBeams(Vector3 target);
    void HideBeams();
    void Tint(float alarm); // 0: orange, 1: red
    void Hum(bool isOn);
    void Post(Util::ObjectAudioType sound, bool isPlay = true);

    Ref<Transform> lightTrans;        // the head, which looks down its own y axis
    float fromAngle = 0, toAngle = 0; // degrees
    float speed = 10;                 // degrees a second
    float waitTime = 1;               // s at either end
    float weaponRange = 5, weaponAngle = 60;
    Ref<Animator> animator;
    Ref<SceneObject> lightObject; // has the light; the sprites below it take its colour
    LayerMask detectMask, obstacleMask;
    bool isAutoStart = true, needRotate = true;
    Ref<LineRenderer> line1, line2;
    Ref<SceneObject> shootPos1, shootPos2;
    Ref<SceneObject> hitEffect;

    bool _isActive = false;
    bool _isInShooting = false; // from the first sight on; after a kill until he is back
    bool _isTo = false;         // the last sweep ended at toAngle
    RotateState _rotateState = RotateState::Forward;
    float _rotateTime = 0; // s in that state
    bool _rotateSoundPlayed = false;
    RoutineHandle m_Shot;
};

} // namespace game
