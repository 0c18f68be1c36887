#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/type/Asset.h"

namespace engine {

namespace gpu {
class Program;
}

// A text file "*.glsl" in a shaders/ folder anywhere below engine/ or game/. Its name stands in the first
// line:
// "// Hidden/Custom/FX_Drunk"; the rest is the fragment shader in GLSL ES 3.00, from "uniform" lines to
// main(). Before it stand these, and need no declaration:
//     in vec3 position;            in the world
//     in vec2 uv;                  in the texture, 0..1 from its lower left corner
//     in vec4 colour;              of the vertex
//     in vec4 tint;                the same times the material's _Color, multiplied with its alpha
//     uniform sampler2D _MainTex;  colours are multiplied with their alpha, as the result must be
//     uniform vec2 _TargetSize;    of the picture, in pixels
//     uniform float _Time;         game time in seconds
//     out vec4 result;
//     vec4 Tinted(vec4 texel, vec4 tint);  texel × a plain colour
//     float Luma(vec3 rgb);        how bright a colour looks
//     float Scatter(vec2 seed);    0 to 1, by no visible rule
//     vec3 Light();                what the lights give at this place to this sorting layer
// One that does not compile is logged, and its users are drawn magenta.
class Shader final : public Asset {
    ASSET(Shader, Asset)
public:
    static Ref<Shader> Find(std::string_view name); // empty when there is none
    static std::vector<std::string> Names();

    Shader();
    ~Shader() override;
    const std::string& ShaderName() const { return m_ShaderName; }

    // Throws Error. The code differs a little where the processor draws.
    std::unique_ptr<gpu::Program> Compile(bool forGraphicsCard) const;

    // For the drawing code. An unknown name is logged once and gives the magenta one.
    static const gpu::Program& ProgramOf(const std::string& name);

private:
    friend class ShaderFiles;
    const gpu::Program* Compiled();

    std::string m_ShaderName, m_File;
    std::unique_ptr<gpu::Program> m_Program;
    bool m_Broken = false;
};

} // namespace engine
