#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "engine/base/Layers.h"
#include "engine/base/Matrix4.h"
#include "engine/base/Ray.h"
#include "engine/object/Component.h"
#include "engine/object/Listed.h"

namespace engine {

class Image;

// Looks along its forward axis (z). Its picture covers those of cameras with a lower order.
class Camera final : public Component {
    COMPONENT(Camera, Component)
public:
    enum class Lens { Perspective, Orthographic };

    static Ref<Camera> Main();                   // the active one that is marked main, or empty
    static std::vector<Ref<Camera>> AllActive(); // in drawing order

    Lens GetLens() const { return m_Lens; }
    void SetLens(Lens lens) { m_Lens = lens; }
    float FieldOfView() const { return m_FieldOfView; } // vertical, in degrees
    void SetFieldOfView(float degrees);                 // above 0, below 180; else an error
    float HalfHeight() const { return m_HalfHeight; }   // of an orthographic picture, in units
    void SetHalfHeight(float units);                    // above 0; else an error
    float Aspect() const;                               // width ÷ height, of the screen unless set
    float Near() const { return m_Near; }
    float Far() const { return m_Far; }
    void SetRange(float near, float far);
    int Order() const { return m_Order; }
    void SetOrder(int order) { m_Order = order; }
    Colour Background() const { return m_Background; } // clear: what lower cameras drew stays
    void SetBackground(Colour colour) { m_Background = colour; }
    LayerMask GetLayers() const { return m_Layers; } // of the objects that it draws
    void SetLayers(LayerMask layers) { m_Layers = layers; }
    bool HasEffects() const { return m_Effects; } // screen effects
    void SetMain(bool main) { m_Main = main; }

    // z is the distance in front of the camera, negative behind it.
    Vector3 WorldToScreen(Vector3 point) const; // pixels
    Vector3 ScreenToWorld(Vector3 pixel) const;
    Vector3 WorldToViewport(Vector3 point) const; // 0..1
    Vector3 ViewportToWorld(Vector3 place) const;
    Ray ScreenRay(Vector2 pixel) const;

    // The picture now, at any size, with effects and canvases. The screen does not notice.
    Image Capture(int width, int height);

    Matrix4 View() const;                                       // from the world
    Matrix4 Projection() const { return Projection(Aspect()); } // to -1..1, as OpenGL has it

private:
    friend class Drawing;
    Vector2 HalfSize(float distance) const;
    Matrix4 Projection(float aspect) const; // of a picture with this aspect, unless the camera has its own

    Lens m_Lens = Lens::Perspective;
    float m_FieldOfView = 60, m_HalfHeight = 5, m_Aspect = 0, m_Near = 0.1f, m_Far = 1000;
    int m_Order = 0;
    Colour m_Background = Colour::Black;
    LayerMask m_Layers = Layers::kAll;
    bool m_Effects = true, m_Main = false;

    Listed<Camera> m_Listed{*this};
};

} // namespace engine
