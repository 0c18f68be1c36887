#pragma once

#include "engine/picture/drawing/Batches.h"

namespace engine {

class Camera;

// Puts a camera's picture together.
class Drawing {
public:
    static void DrawScreen(); // all cameras, and the canvases over them
    // Into the whole of the target.
    static void Draw(const Camera& camera, gpu::Target& target);
    // What the camera sees, as triangles; drawn by nobody yet.
    static void Paint(const Camera& camera, float aspect, Batches& batches);
    // Canvases in the camera's picture; null: those over everything.
    static void DrawCanvases(const Camera* camera, gpu::Target& target);
};

} // namespace engine
