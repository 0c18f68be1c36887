#pragma once

#include "game/characters/ModelClueInfo.h"

namespace engine {
class Animator;
}

namespace game {

// Fits the robot's clips to how he really moves, so that his feet neither slide nor float. It tells the
// animator "GroundSpeed" (units a second, negative backwards) and "Rise", sets the bones down on slopes, and
// shows that he turns round or touches down.
class Gait final : public ModelClueInfo {
    COMPONENT(Gait, ModelClueInfo)
public:
    void GetModule() override;
    void Updata(float dt) override;

protected:
    void OnLateFrame() override;

private:
    struct Footing {     // in the model's own space
        float slope = 0; // degrees
        float gap = 0;   // between the model's origin and the ground
    };

    void PlayAccents();
    float GroundSpeed(float dt) const;
    Footing FindFooting() const;

    Ref<Transform> m_Bones, m_Feet;
    Ref<Animator> m_Accents; // plays "Turn" and "Touchdown" on top of any clip
    float m_Lying = 0;       // set by clips: at 1 all of him follows the slope, at 0 only his feet

    Vector3 m_LastPosition;
    bool m_FacesRight = true;
    Footing m_Found, m_Shown;
};

} // namespace game
