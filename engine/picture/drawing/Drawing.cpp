#include "engine/picture/drawing/Drawing.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Screen.h"
#include "engine/picture/drawing/DebugDraw.h"
#include "engine/picture/drawing/DrawOrder.h"
#include "engine/picture/drawing/Window.h"
#include "engine/picture/effects/FullScreen.h"
#include "engine/picture/effects/ScreenEffects.h"
#include "engine/picture/lights/LightMaps.h"
#include "engine/run/Run.h"

namespace engine {

static std::function<void(const Camera*, Painter&)> paintCanvases;

void picture::SetCanvasPainter(std::function<void(const Camera* camera, Painter& painter)> paint) {
    paintCanvases = std::move(paint);
    AtRunEnd([] { paintCanvases = nullptr; });
}

static Vector2 SizeOf(const gpu::Target& target) { return {float(target.Width()), float(target.Height())}; }

namespace {

// What lies between the four sides of a picture. Asked for each renderer in each frame: so all four sides are
// worked out at once.
class Sight {
public:
    explicit Sight(const Matrix4& projection) {
        constexpr float kBeyond = 0.5f; // units by which letters and lightning leave their bounds
        for (int side = 0; side < 4; ++side) {
            const float sign = side % 2 ? -1 : 1;
            const auto part = [&](int column) {
                return projection.At(3, column) + sign * projection.At(side / 2, column);
            };
            m_X[side] = part(0);
            m_Y[side] = part(1);
            m_Z[side] = part(2);
            m_Offset[side] = part(3) + (std::abs(m_X[side]) + std::abs(m_Y[side])) * kBeyond;
        }
    }

    // Something without a finite place counts as seen, so that its error comes.
    bool MayShow(const Bounds& bounds) const {
        const Vector3 middle = bounds.centre, reach = bounds.extents;
        float inside[4];
        for (int i = 0; i < 4; ++i)
            inside[i] = m_X[i] * middle.x + m_Y[i] * middle.y + m_Z[i] * middle.z + m_Offset[i] +
                        std::abs(m_X[i]) * reach.x + std::abs(m_Y[i]) * reach.y + std::abs(m_Z[i]) * reach.z;
        return !((inside[0] < 0) | (inside[1] < 0) | (inside[2] < 0) | (inside[3] < 0));
    }

private:
    float m_X[4], m_Y[4], m_Z[4], m_Offset[4]; // of each side; they look inwards
};

} // namespace

void Drawing::Paint(const Camera& camera, float aspect, Batches& batches) {
    const Sight sight(camera.Projection(aspect) * camera.View());
    const Transform& place = camera.GetTransform();
    Painter painter(batches, Matrix4::Trs(place.Position(), place.Rotation(), Vector3::One));
    int litLayer = -1;
    DrawOrder::Current().Walk(camera, [&](Renderer& renderer) {
        try {
            if (!sight.MayShow(renderer.WorldBounds())) return;
            const int layer = renderer.SortingLayer();
            if (layer != litLayer) batches.SetLight(LightMaps::Of(litLayer = layer));
            renderer.Paint(painter);
        } catch (const std::exception& error) {
            Log::Error(renderer.Object(), renderer.DynamicType().Name() + ": " + error.what());
            painter.SetDisguise(nullptr); // an outline that broke off must not colour the rest
        }
    });
}

static bool IsOpaque(const Camera& camera) { return camera.Background().a >= 1; }

void Drawing::Draw(const Camera& camera, gpu::Target& target) {
    static Batches& batches = *new Batches; // keeps its room from frame to frame
    const Vector2 size = SizeOf(target);
    const Matrix4 projection = camera.Projection(size.x / size.y) * camera.View();
    LightMaps::Begin(projection, target.Width(), target.Height());
    batches.Clear();
    Paint(camera, size.x / size.y, batches);

    // A picture of its own costs a copy of each pixel, which is felt without a graphics card.
    const bool hasEffects = camera.HasEffects() && ScreenEffects::AnyVolume();
    const bool isStraight = !hasEffects && picture::Samples() == 1 && IsOpaque(camera);
    gpu::Target& picture =
        isStraight ? target : ScratchTarget(0, target.Width(), target.Height(), picture::Samples());
    picture.Clear(camera.Background());
    batches.Draw({projection, size});
    DrawCanvases(&camera, picture);
    if (isStraight) return;
    if (hasEffects) return ScreenEffects::Apply(camera, picture, target);
    DrawFullScreen(nullptr, picture.Texture(), target,
                   IsOpaque(camera) ? gpu::Blend::Replace : gpu::Blend::Over);
}

void Drawing::DrawScreen() {
    gpu::Target& screen = picture::ScreenTarget();
    const std::vector<Ref<Camera>> cameras = Camera::AllActive();
    auto first = cameras.end(); // one with an opaque background covers those before it
    while (first != cameras.begin() && (first == cameras.end() || !IsOpaque(**first))) --first;
    if (first == cameras.end() || !IsOpaque(**first)) screen.Clear(Colour::Black);
    for (; first != cameras.end(); ++first) Draw(**first, screen);
    DrawCanvases(nullptr, screen);
    gpu::LogErrors();
}

// Scaled with the picture's height, in the middle of its width.
static View CanvasView(const gpu::Target& target) {
    const Vector2 size = SizeOf(target), screen = Screen::Size();
    const float scale = size.y / screen.y, left = (size.x - screen.x * scale) / 2;
    const Matrix4 place =
        Matrix4::Trs({left * 2 / size.x - 1, -1}, {}, {2 * scale / size.x, 2 * scale / size.y, 0});
    return {place, size, scale, {left, 0}};
}

void Drawing::DrawCanvases(const Camera* camera, gpu::Target& target) {
    static Batches& batches = *new Batches;
    batches.Clear();
    Painter painter(batches, {});
    try {
        if (paintCanvases) paintCanvases(camera, painter);
    } catch (const std::exception& error) {
        Log::Once(LogKind::Error, std::string("a canvas is not drawn whole: ") + error.what());
    }
    if (!camera) DebugDraw::Paint(painter);
    target.Use();
    batches.Draw(CanvasView(target));
}

} // namespace engine
