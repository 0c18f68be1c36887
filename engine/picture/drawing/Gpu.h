#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/base/Matrix4.h"
#include "engine/picture/drawing/Painter.h"

// The graphics card, for the drawing code alone. Nothing here may be called while drawing is off. Colours in
// textures and targets are multiplied with their alpha.
namespace engine::gpu {

using TextureId = unsigned; // 0: none

struct Limits {
    std::string name;
    int texture = 0, samples = 1;
    bool hasPlainWindow = true; // false: the driver gives its pixels several samples, unasked
};
Limits Start();   // with the context current
void LogErrors(); // that the device has noted since the last call; each kind once

TextureId MakeTexture(int width, int height, const void* rgba, bool smooth); // clamped
void SetRepeat(TextureId texture, bool sideways, bool upwards);
void WriteTexture(TextureId texture, int x, int y, int width, int height, const void* rgba);
void FreeTexture(TextureId texture);
std::vector<uint8_t> ReadTexture(TextureId texture, int x, int y, int width, int height); // RGBA

// A picture to draw into.
class Target {
public:
    Target(int width, int height, int samples = 1);
    ~Target();
    Target(const Target&) = delete;

    int Width() const { return m_Width; }
    int Height() const { return m_Height; }
    void Use();              // what follows is drawn here
    void Clear(Colour with); // the whole of it
    void UseAnew();          // as Use, when all of it will be drawn over: so nothing is fetched
    TextureId Texture();     // what was drawn; smooth, clamped
    void CopyToWindow(int x, int y, int width, int height); // only to a plain one

private:
    int m_Width, m_Height;
    unsigned m_Frame = 0, m_Texture = 0;              // what can be read
    unsigned m_SampledFrame = 0, m_SampledBuffer = 0; // what is drawn into, with several samples
};

// What follows is drawn into this part of the window. The rest of it is black.
void UseWindow(int x, int y, int width, int height);

// A compiled shader. Throws Error with file and line.
class Program {
public:
    enum class Kind { Float, Int, Vector2, Vector3, Vector4, Matrix, Texture, Other };
    struct Property {
        std::string name;
        int place;
        Kind kind;
        int unit; // of a texture
    };

    Program(const std::string& vertexCode, const std::string& fragmentCode, const std::string& file);
    ~Program();
    Program(const Program&) = delete;

    const std::vector<Property>& Properties() const { return m_Properties; }
    bool UsesLight() const { return m_UsesLight; } // has "_LightTex"
    void Use() const;
    // While it is used:
    void Set(const Property& property, Vector4 value) const;
    void Set(const Property& property, const Matrix4& value) const;
    void Set(const Property& property, TextureId texture) const;

private:
    void ListProperties();
    unsigned m_Program;
    std::vector<Property> m_Properties;
    bool m_UsesLight = false;
};

// Triangles: uploaded together, drawn in parts.
void Upload(std::span<const Vertex> vertices, std::span<const uint32_t> indices);
void Draw(uint32_t firstIndex, uint32_t indexCount);
void SetClip(const Rect* pixels); // of the target; null: none
enum class Blend { Over, Add, Replace };
void SetBlend(Blend blend);

} // namespace engine::gpu
