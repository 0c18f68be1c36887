#pragma once

#include "engine/base/Curve.h"
#include "engine/message/Listeners.h"
#include "game/foundation/time/PendingCall.h"
#include "game/frame/areas/SimpleTriggerBase.h"

namespace game {

class CharacterController;
class MovePlatformSpeedMotor;
class Windmill;
class WindVfx;
class ZephEnvEffect;

// The first argument of "MSG_WIND_AREA", which tells flyers of the wind on a carrier. The second one is the
// wind's velocity.
enum WindPhase : int { kWindStarts = 1, kWindBlows = 2, kWindStops = 3 };

// Blows one gust when a character or a carrier comes in, and ends it soon after he has left.
class WindArea : public SimpleTriggerBase {
    COMPONENT(WindArea, SimpleTriggerBase)
public:
    int windDir = -1;                 // 1 to the right
    Listeners<float> WindSpeedAction; // in each step of a gust, without direction

    float GetCurWindSpeed() const { return _windStarted ? _curWindSpeed * float(windDir) : 0; }
    virtual void DirectStop();
    void ResetState() override;

protected:
    virtual void WindStart();
    virtual void TryStartWind();
    virtual void DoStart();
    virtual void StopAction() { WindStop(); } // the gust's time is up
    void WindStop();
    void StartGust();
    void Blow();

    void GetSpecialComp() override;
    void OnStep() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisabled() override;

    float windSpeed = 10, airWindSpeed = 10; // on the ground and in the air, where the curves are 1
    float duration = 30;                     // s
    bool isLoop = false;                     // for WindTrigger
    Vector3 _centerPos;                      // of the visual

private:
    void Hold(const Ref<CharacterController>& character);
    void LetGo();
    void ReleaseWhoGotOff();
    void CalmDown() const;
    void ReleaseMotor();
    void ShowVisual();
    void PlayGale(bool isPlay);

    Curve windCurve, airWindCurve; // over the gust, from 0 to 1
    bool isLong = false;           // its sound
    Ref<WindVfx> wind;             // unset: made at the first gust
    std::vector<Ref<Windmill>> windmills;

    bool _windStarted = false, _windStopped = false;
    float _windTime = 0, _curWindSpeed = 0;
    Ref<CharacterController> _character;
    Ref<Collider> m_Unseen;      // in here while the screen is black
    bool m_IsHeldAboard = false; // on the carrier, before he is in the zone himself
    Ref<ZephEnvEffect> _zephEnvEffect;
    Ref<MovePlatformSpeedMotor> _speedMotor;
    PendingCall m_Start, m_Stop;
    Ref<SceneObject> m_Hearer; // of the last gale
};

struct RandomRange {
    RECORD(RandomRange)
    bool useRandom = false;
    float min = 0, max = 0, defaultValue = 0;

    float Draw() const;
};

// Its gusts vary, go on when he has left, and with isLoop come again from the other side.
class WindTrigger final : public WindArea {
    COMPONENT(WindTrigger, WindArea)
public:
    void DirectStop() override;
    void ResetState() override;

protected:
    void WindStart() override;
    void TryStartWind() override;
    void DoStart() override;
    void StopAction() override;
    void NextRound();

    void GetSpecialComp() override;
    void OnTriggerExit(Collider&) override {}

private:
    Ref<Transform> CenterPoint;
    RandomRange speedRange, durationRange, waitRange;
    float airSpeedMultiplier = 1;
    bool specialReset = false; // after a reset it grows, to find the robot wherever he is

    int initWindDir = -1;
    PendingCall waitTP, srTP;
};

} // namespace game
