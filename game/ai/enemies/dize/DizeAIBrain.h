#pragma once

#include "game/ai/ZephAIBrain.h"
#include "game/ai/enemies/dize/PilotSlide.h"

namespace engine {
class Animator;
class Light2D;
class LightBeam;
class SpriteMeshInstance;
class SpriteRenderer;
} // namespace engine

namespace game {

class ExpressionController;

// The brain of the walking hunter. While it examines a robot in its cone its lights go from white to red;
// then it has spotted him, and looks no more until it is told to.
class DizeAIBrain final : public ZephAIBrain {
    COMPONENT(DizeAIBrain, ZephAIBrain)
public:
    void CallOff() override;

    void DetectEnemy(bool isStart) override; // false does not end an exam
    bool DoScan(const Ref<SceneObject>& target) const;

    void SetLightColor(Colour colour) override;
    void EnableLight(bool isOn) override; // not the pilot's
    void EnablePolitLight(bool isOn);
    void SetScanLightColor(Colour colour) override;
    void EnableScanLight(bool isEnable);

    void SetPolitExpresstion(ExpressionId id) override;
    void SetPolitAnimatorState(int stateId);
    void HidePolit();
    void ShowPolit(float showTime, Callback<void()> callback); // s

    // For scenes
    void CatchZephrinModel(); // puts a limp robot into its grip
    void DropPlayer();        // the scene has to unlock his input

protected:
    void OnFrame() override;
    void OnDisabled() override;

private:
    bool SeesPlayer() const;
    Routine Examine(float examTime);
    void ShowSuspicion(float share); // 0 to 1
    void EndExam();
    Ref<Transform> HoldPos() const;
    void EmptyGrip();

    std::vector<Ref<Light2D>> lights;
    std::vector<Ref<SpriteMeshInstance>> spriteMeshLights;
    std::vector<Ref<SpriteRenderer>> spriteLights; // the pilot's
    Ref<LightBeam> beam;                           // may be unset
    Ref<Light2D> scanLight;                        // its eye, which looks along its up axis
    Ref<ExpressionController> zephExpression;
    Ref<SceneObject> politModel;
    Ref<Animator> politAnimator;

    bool _isStarted = false; // it looks out for him
    RoutineHandle m_Exam;
    PilotSlide m_PolitSlide;
};

} // namespace game
