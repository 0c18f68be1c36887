#pragma once

#include <algorithm>
#include <vector>

#include "engine/picture/drawing/Gpu.h"
#include "engine/picture/drawing/SeenCells.h"
#include "engine/picture/images/Textures.h"
#include "engine/picture/lights/LightMaps.h"

namespace engine {

class Material;

// How triangles come into a picture.
struct View {
    Matrix4 projection;  // from their positions to -1..1
    Vector2 targetSize;  // pixels
    float clipScale = 1; // clip rectangles are scaled, then moved
    Vector2 clipOffset{};
};

// Makes the program ready to draw with these values. The light is "_LightTex" and "_EvenLight".
void UseProgram(const gpu::Program& program, const Material* material, gpu::TextureId texture,
                const LayerLight& light, const View& view);

// The triangles of one picture, put together into as few draw calls as their order allows.
class Batches {
public:
    void Clear();
    void Use(const Material* material, const Texture* texture);
    void SetClip(const Rect* pixels);
    void SetDisguise(const Material* material, Vector3 offset);
    void SetLight(const LayerLight& light); // what falls on the things that follow

    void Add(std::span<const Vertex> vertices, std::span<const uint32_t> indices);
    void AddQuad(const Vertex (&corners)[4]);

    void Draw(const View& view); // what can be seen of them; the rest is left out
    int CallCount() const { return int(m_Calls.size()); }

private:
    struct Call {
        const gpu::Program* program;
        const Material* material;
        gpu::TextureId texture;
        LayerLight light;
        int clip;     // -1: none
        bool isPlain; // shows the texture times colours
        bool isLight; // adds to what lies behind, so that it hides nothing
        uint32_t firstIndex;
    };
    struct Picture { // what the triangles from here on show
        const Opacity* opacity;
        Rect place; // of its page
        uint32_t firstIndex;
    };
    void ChooseProgram();
    void Begin(); // a new call when anything differs from the last
    Vertex* Room(size_t vertices, size_t indices);

    template <class T>
    static void Grow(std::vector<T>& buffer, size_t count) {
        if (count > buffer.size()) buffer.resize(std::max(count, buffer.size() * 2 + 4096));
    }

    // In Seen.cpp
    struct Corner;
    void LeaveOutHidden(const View& view);
    static bool CanHide(const Call& call, float alpha);
    bool IsSeen(const auto& corners) const;
    void Keep(size_t firstIndex, size_t count);
    void KeepSeenTriangle(size_t firstIndex, const Call& call, const Picture& picture, float alpha,
                          const View& view);
    void KeepSeenQuad(size_t firstIndex, const Call& call, const Picture& picture, float alpha,
                      const View& view);

    // Grown in large steps; only the first ones count.
    std::vector<Vertex> m_Vertices;
    std::vector<uint32_t> m_Indices;
    size_t m_VertexCount = 0, m_IndexCount = 0;
    std::vector<Call> m_Calls;
    std::vector<Picture> m_Pictures;
    std::vector<Rect> m_Clips;
    SeenCells m_Cells;
    std::vector<uint32_t> m_Seen; // indices of what is left, the last first

    const Material* m_Disguise = nullptr; // used instead of what is asked for
    Vector3 m_Offset;

    // What was asked for last
    const gpu::Program* m_Program = nullptr;
    const Material* m_Material = nullptr;
    const Texture* m_Texture = nullptr;
    bool m_IsPlain = false, m_IsLight = false;
    const gpu::Program* m_EvenlyLit = nullptr; // does the same where the light is even, and faster
    Textures::Uploaded m_Picture;
    LayerLight m_Light;
    // What that comes to
    const gpu::Program* m_CallProgram = nullptr;
    LayerLight m_CallLight;
    int m_Clip = -1;
};

} // namespace engine
