#pragma once

#include "engine/object/SceneObject.h"
#include "game/frame/audio/AudioNames.h"
#include "game/frame/tables/DataTables.h"

namespace game {

// An area that the robot, or the car, passes through. The last one is where a death leads back to, and where
// a saved game goes on.
class CheckPoint final : public Component {
    COMPONENT(CheckPoint, Component)
public:
    int Id = 10001;  // of DRCheckPoint: that of its room and one more digit
    int SceneId = 0; // known from its creation on, as is the row
    std::shared_ptr<const CSV::DRCheckPoint::line> Data;
    bool isFaceToLeft = false; // of the robot that starts here

    void CheckImp(); // it is reached
    void DoEnable(); // for one that starts closed

    void EnterGameDataInit(); // a level starts here: filter, light, ambience, vehicles, skills
    void UpdataPlayerSkill(); // the arms that the robot has this far into the game

    // After a death: some objects are reset before the revival, most after it.
    void ResetPreObjectsState();
    void ResetObjectsState(); // ends with "MSG_CHECK_POINT_RESET" and the id
    void AddObjectIntoPreManage(SceneObject& obj);
    void AddObjectIntoManage(SceneObject& obj);
    void RemoveObjectFromManage(SceneObject& obj);

protected:
    void OnCreated() override;
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;

private:
    Vector3 VehiclePlace() const;
    void StopScenarioMusic();

    std::vector<Ref<SceneObject>> managedObjects, managedPreObjects;
    Ref<Transform> CarPoint; // without one, vehicles stand at the checkpoint itself
    bool initClose = false;
    std::string audioEvent; // these two play at a revival
    Util::MusicType music = Util::MusicType::Null;
    bool isCar = false;        // a revival puts the car back although the row doesn't say so
    float PlaneMoveSpeeds = 1; // of the planet in the background
    bool _hasUploadEvent = false;
};

} // namespace game
