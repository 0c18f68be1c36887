#pragma once

#include <string>
#include <vector>

#include "engine/object/Transform.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/Names.h"

// Small things that the timeline or the script of a scene works.
namespace game {

// Sends "ResetSm" to a script on its object at a reset.
class FsmResetComp final : public Component, public IResetable {
    COMPONENT(FsmResetComp, Component)
public:
    void ResetState() override;

private:
    std::string FsmName = "FSM";
};

// An arm that goes with a moving part for a while.
class ScenarioArmController final : public Component {
    COMPONENT(ScenarioArmController, Component)
public:
    void Show();
    void Hide(); // it stays where it is

private:
    Vector3 initPos; // below what it follows
    Ref<Transform> transToFollow;
};

// Changes the arm of a robot's model for the magnetic one.
class ScenarioPostModelSkinCtr final : public Component {
    COMPONENT(ScenarioPostModelSkinCtr, Component)
public:
    void HideLeftOriginalArm();
    void ShowMagArm();

private:
    std::vector<Ref<SceneObject>> leftOriginalArm, magArm;
};

// At "MSG_ACTIVATE" a model that faces the player takes the robot's place, until a script shows him again.
class ModelTurnPoint final : public Component {
    COMPONENT(ModelTurnPoint, Component)
public:
    void DoActive(bool) { Turn(); }
    void Turn();

protected:
    void OnStart() override;

private:
    void EndTurn();

    Ref<SceneObject> turnAmin, frontModel, gameLight;
    float turnAroundTime = 0.1f; // s
};

// Shows the wreck in place of the train at "MSG_BREAK_TRAIN".
class TrainDisplayContrller final : public Component {
    COMPONENT(TrainDisplayContrller, Component)
public:
    void BreakTrain();

protected:
    void OnCreated() override;

private:
    Ref<SceneObject> train, brokenTrain;
};

} // namespace game
