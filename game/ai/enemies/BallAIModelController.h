#pragma once

#include <optional>

#include "game/ai/AIUtil.h"
#include "game/characters/model/ModelController.h"

namespace engine {
class Sprite;
class SpriteRenderer;
} // namespace engine

namespace game {

// All that is seen of the ball. It comes and goes by a dissolve, which takes a second.
class BallAIModelController final : public ModelController {
    COMPONENT(BallAIModelController, ModelController)
public:
    Ref<SceneObject> eye;  // looks along its right axis
    Ref<SceneObject> hook; // carries whom it has caught
    Ref<Light2D> scanLight;
    Ref<SceneObject> brokenAppearance;

    void SetLightColor(AIUtil::AiLight lightState);
    void SetLightsEnable(bool isEnable);

    // A dissolve takes the place of one under way, which then never reports.
    void Disappear(Callback<void()> callback);
    void Appear(Callback<void()> callback);
    void ImmediatelyDisappear();
    void ImmediatelyAppear();

    void ShowBrokenAppreance();
    void SetPreWarningEffectFade(float f);
    void ShowPreWaringObj(bool isShow) { prewarningEffect->SetActive(isShow); }
    void ShowExplodeEffect(bool isShow) { explodeEffect->SetActive(isShow); }
    void HideArms() { ShowArms(false); }
    void HideBody();
    void Mend(); // whole and there, whatever it was doing

protected:
    void OnDestroyed() override;

private:
    Routine Dissolve(bool appears, Callback<void()> callback);
    Routine SettleWreck();
    void SetDissolveHeight(float y) const;
    void ShowWhole(bool show) const;
    void ShowArms(bool show) const;

    std::vector<Ref<SpriteRenderer>> spriteLights;
    Ref<SceneObject> body, outLine, insideLine;
    Ref<Sprite> whiteSprite, redSprite; // of the dissolve
    Ref<SceneObject> disappearEffect, beHitedEffect, brokenEffect, prewarningEffect, explodeEffect;

    RoutineHandle m_Dissolve, m_Settling;
    std::optional<std::pair<int, int>> m_WreckSorting; // layer and order, before it went to the back
};

// Takes its object out of the ball, so that who hangs from it neither turns with the ball nor goes with it.
class BallAiHook final : public Component {
    COMPONENT(BallAiHook, Component)
protected:
    void OnStart() override;
};

} // namespace game
