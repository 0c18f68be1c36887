#pragma once

#include <vector>

#include "engine/picture/drawing/Gpu.h"
#include "engine/picture/images/Textures.h"

namespace engine {

class Material;

// How triangles come into a picture.
struct View {
    Matrix4 projection;  // from their positions to -1..1
    Vector2 targetSize;  // pixels
    float clipScale = 1; // clip rectangles are scaled, then moved
    Vector2 clipOffset{};
};

// Makes the program ready to draw with these values.
void UseProgram(const gpu::Program& program, const Material* material, gpu::TextureId texture,
                gpu::TextureId light, const View& view);

// The triangles of one picture, put together into as few draw calls as their order allows.
class Batches {
public:
    void Clear();
    void Use(const Material* material, const Texture* texture);
    void SetClip(const Rect* pixels);
    void SetDisguise(const Material* material, Vector3 offset);
    void SetLight(gpu::TextureId light) { m_Light = light; } // what falls on the things that follow

    void Add(std::span<const Vertex> vertices, std::span<const uint32_t> indices);
    void AddQuad(const Vertex (&corners)[4]);

    void Draw(const View& view) const;
    int CallCount() const { return int(m_Calls.size()); }

private:
    struct Call {
        const gpu::Program* program;
        const Material* material;
        gpu::TextureId texture, light;
        int clip; // -1: none
        uint32_t firstIndex;
    };
    void Begin(); // a new call when anything differs from the last
    Vertex* Room(size_t vertices, size_t indices);

    // Grown in large steps; only the first ones count.
    std::vector<Vertex> m_Vertices;
    std::vector<uint32_t> m_Indices;
    size_t m_VertexCount = 0, m_IndexCount = 0;
    std::vector<Call> m_Calls;
    std::vector<Rect> m_Clips;

    const Material* m_Disguise = nullptr; // used instead of what is asked for
    Vector3 m_Offset;

    // What was asked for last
    const gpu::Program* m_Program = nullptr;
    const Material* m_Material = nullptr;
    const Texture* m_Texture = nullptr;
    bool m_MayShare = false; // the texture's page with others
    Textures::Uploaded m_Picture;
    gpu::TextureId m_Light = 0;
    int m_Clip = -1;
};

} // namespace engine
