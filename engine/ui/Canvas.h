#pragma once

#include "engine/object/Component.h"
#include "engine/object/ScreenSpace.h"

namespace engine {

class Camera;

// Shows the interface below it: over everything, or in the picture of a camera. World positions below it are
// screen pixels. A canvas below another one is only a part of that.
class Canvas final : public Component, public ScreenSpace {
    COMPONENT(Canvas, Component)
public:
    // Scaled so that all of this fits.
    static constexpr float kWidth = 1920, kHeight = 1080;

    int Order() const { return m_Order; } // higher ones cover lower ones
    void SetOrder(int order);
    Ref<Camera> GetCamera() const { return m_Camera; }
    void SetCamera(Ref<Camera> camera);                          // empty: over everything
    bool IsOverEverything() const { return !m_Camera.WasSet(); } // and above those in cameras' pictures
    bool IsShown() const;                                        // active, and so is its camera
    float Scale() const;                                         // screen pixels a canvas unit

protected:
    void OnCreated() override;
    void OnChildAdded(SceneObject& child) override;

private:
    int m_Order = 0;
    Ref<Camera> m_Camera;
};

} // namespace engine
