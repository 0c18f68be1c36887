#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

// While the robot is near, and not far below, an alert bot's resting light gives way to one that follows him.
class AlertBotTraceLightCtr final : public Component {
    COMPONENT(AlertBotTraceLightCtr, Component)
protected:
    void OnStart() override { _originalLightLocalPos = lightTrans->LocalPosition(); }
    void OnFrame() override;

private:
    void Check();
    void Show(bool isTracing, float shift);

    float traceRange = 5;
    Ref<SceneObject> orignalLight;
    Ref<Transform> lightTrans, beam; // these follow him; nothing above them may turn with the bot

    float _takedTime = 0; // s since the last check
    Vector3 _originalLightLocalPos;
    Vector3 _localRotate{0, 180, 0}; // of the beam: at the viewer
};

} // namespace game
