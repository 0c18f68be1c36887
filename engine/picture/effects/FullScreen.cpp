/*
 * Draws one triangle over a whole target or a part of the window, and keeps the numbered pictures
 * that passes draw into.
 */
#include "engine/picture/effects/FullScreen.h"

#include <map>
#include <memory>

#include "engine/picture/Material.h"
#include "engine/picture/drawing/Batches.h"
#include "engine/picture/drawing/Shader.h"

namespace engine {

static void Draw(const Material* material, gpu::TextureId source, Vector2 size, gpu::Blend blend,
                 gpu::TextureId light) {
    // The corners reach to 3, so the square from -1 to 1 lies inside the triangle, and its texture
    // coordinates there run from 0 to 1.
    static const Vertex kCorners[] = {{{-1, -1}, {0, 0}, {}}, {{3, -1}, {2, 0}, {}}, {{-1, 3}, {0, 2}, {}}};
    static const uint32_t kIndices[] = {0, 1, 2};
    gpu::SetBlend(blend);
    UseProgram(Shader::ProgramOf(material ? material->ShaderName() : "Copy"), material, source,
               {light ? light : Textures::White().id, false}, {{}, size});
    gpu::Upload(kCorners, kIndices);
    gpu::Draw(0, 3);
    // Leaves Over set, whatever blend this draw used.
    gpu::SetBlend(gpu::Blend::Over);
}

void DrawFullScreen(const Material* material, gpu::TextureId source, gpu::Target& target, gpu::Blend blend,
                    gpu::TextureId light) {
    blend == gpu::Blend::Replace ? target.UseAnew() : target.Use();
    Draw(material, source, {float(target.Width()), float(target.Height())}, blend, light);
}

void DrawInWindow(gpu::TextureId source, int x, int y, int width, int height) {
    gpu::UseWindow(x, y, width, height);
    Draw(nullptr, source, {float(width), float(height)}, gpu::Blend::Replace, 0);
}

gpu::Target& ScratchTarget(int number, int width, int height, int samples) {
    static auto& targets = *new std::map<int, std::pair<int, std::unique_ptr<gpu::Target>>>;
    auto& [madeWith, target] = targets[number];
    // A number asked for with another size or sample count gets a new target, which destroys the
    // old one, so references from earlier calls must not be kept across such a change.
    if (!target || target->Width() != width || target->Height() != height || madeWith != samples)
        target = std::make_unique<gpu::Target>(width, height, samples);
    madeWith = samples;
    return *target;
}

} // namespace engine
