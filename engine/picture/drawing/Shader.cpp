/*
 * Finds the shader files, puts the common code before each and compiles them when they are first
 * drawn with. The first request for any shader makes ShaderFiles search the folders and register
 * every file under the name in its first line. ProgramOf then looks a name up, has the shader
 * compile itself once and keep the program, and falls back to the magenta program if either fails.
 * Where the processor draws, the code is rewritten by PassUniformsOn before it is compiled.
 */
#include "engine/picture/drawing/Shader.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/picture/Screen.h"
#include "engine/picture/drawing/Gpu.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Shader) {}

namespace {

// Only the view and projection are applied, so positions must already be in the world. The tint
// leaves here with its colour multiplied by its alpha, while colour is passed on as it came.
constexpr const char* kVertexCode = R"(#version 300 es
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexPlace;
layout(location = 2) in vec4 vertexColour;
uniform mat4 _ViewProjection;
uniform vec4 _Color;
uniform vec4 _EvenLight;
out vec3 position;
out vec2 uv;
out vec4 colour;
out vec4 tint;
void main() {
    position = vertexPosition;
    uv = vertexPlace;
    colour = vertexColour;
    tint = vertexColour * _Color;
    tint.rgb *= tint.a * _EvenLight.rgb;
    gl_Position = _ViewProjection * vec4(vertexPosition, 1.0);
}
)";

// The #line at the end makes the compiler count from the shader's own first line, so that its
// messages fit the file. Light() gives 1 for a texel of 128/255 and nearly 2 for a full one.
constexpr const char* kFragmentStart = R"(#version 300 es
precision highp float;
precision highp int;
precision highp sampler2D;
in vec3 position;
in vec2 uv;
in vec4 colour;
in vec4 tint;
uniform sampler2D _MainTex;
uniform sampler2D _LightTex;
uniform vec2 _TargetSize;
uniform float _Time;
out vec4 result;
vec4 Tinted(vec4 texel, vec4 tint) { return texel * vec4(tint.rgb * tint.a, tint.a); }
float Luma(vec3 rgb) { return dot(rgb, vec3(0.299, 0.587, 0.114)); }
float Scatter(vec2 seed) {
    uvec2 n = uvec2(ivec2(floor(seed * 256.0)));
    uint bits = (n.x * 0x9E3779B1u) ^ (n.y * 0x85EBCA77u);
    bits = (bits ^ (bits >> 15)) * 0xC2B2AE3Du;
    bits = (bits ^ (bits >> 13)) * 0x27D4EB2Fu;
    return float(bits >> 8) / 16777216.0;
}
vec3 Light() { return texture(_LightTex, gl_FragCoord.xy / _TargetSize).rgb * (255.0 / 128.0); }
#line 1
)";

constexpr const char* kMagenta = "void main() { result = vec4(1.0, 0.0, 1.0, 1.0); }";

// A processor that draws looks a uniform's numbers up anew for each pixel, which took it a sixth of a frame.
// What the corners pass on is at hand. So the vertex code reads the uniforms and hands them over.
void PassUniformsOn(std::string& vertexCode, std::string& fragmentCode) {
    // Only float and vector uniforms at the start of a line are moved; samplers stay in the
    // fragment code.
    static const std::regex kUniforms("\nuniform (float|vec[234]) ([^;]+);"), kName("\\w+");
    std::string declared, passed, renamed;
    for (std::sregex_iterator line(fragmentCode.begin(), fragmentCode.end(), kUniforms), end; line != end;
         ++line) {
        const std::string type = line->str(1) + " ", names = line->str(2);
        for (std::sregex_iterator one(names.begin(), names.end(), kName); one != end; ++one) {
            const std::string name = one->str(), handed = "handed" + name;
            // Such as _Color, which the vertex code declares itself: a second declaration would
            // not compile.
            const bool isKnown = vertexCode.find("uniform " + type + name + ";") != std::string::npos;
            declared +=
                (isKnown ? "" : "uniform " + type + name + ";\n") + "flat out " + type + handed + ";\n";
            passed += handed + " = " + name + ";\n";
            // The vertex code needs the old name for the uniform itself, so the value handed over
            // gets a new one. For _Time the vertex code sets handed_Time, and this define lets the
            // shader's text go on saying _Time.
            renamed += "#define " + name + " " + handed + "\n";
        }
    }
    // Not before the loop has ended, as its iterators point into this string.
    fragmentCode = std::regex_replace(fragmentCode, kUniforms, "\nflat in $1 $2;");
    // Behind the #version line, which must stay the first, and ahead of #line, so that line
    // numbers in messages do not shift.
    fragmentCode.insert(fragmentCode.find('\n') + 1, renamed);
    vertexCode.insert(vertexCode.find("void main"), declared);
    // The last brace closes main, so the values are set at its end.
    vertexCode.insert(vertexCode.rfind('}'), passed);
}

// A file that cannot be opened gives an empty string, which Add then refuses for want of a name.
std::string ReadFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

} // namespace

// Both stand here because the header only declares gpu::Program, and unique_ptr needs the whole
// type to delete it.
Shader::Shader() = default;
Shader::~Shader() = default;

// All shader files, found at the first question. They live as long as the program.
class ShaderFiles {
public:
    // Never deleted, so no program is released during the exit of the process, when the context
    // may be gone. Files added after the first call are not found.
    static ShaderFiles& Current() {
        static ShaderFiles& files = *new ShaderFiles;
        return files;
    }

    Shader* Find(std::string_view name) {
        const auto found = m_Shaders.find(name);
        return found == m_Shaders.end() ? nullptr : found->second.get();
    }

    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const auto& [name, shader] : m_Shaders) names.push_back(name);
        return names;
    }

    const gpu::Program& Magenta() {
        if (!m_Magenta)
            m_Magenta = std::make_unique<gpu::Program>(kVertexCode, std::string(kFragmentStart) + kMagenta,
                                                       "magenta");
        return *m_Magenta;
    }

private:
    ShaderFiles() {
        std::vector<std::filesystem::path> files;
        for (const char* folder : {"engine", "game"}) {
            const std::string root = Application::RootFolder() + folder;
            if (!std::filesystem::is_directory(root)) continue;
            for (const auto& entry : std::filesystem::recursive_directory_iterator(root))
                if (entry.path().extension() == ".glsl") files.push_back(entry.path());
        }
        // The order in which folders are listed is not fixed. Sorted, it is always the same file
        // that wins when two have the same name.
        std::ranges::sort(files);
        for (const auto& file : files) Add(file);
    }

    void Add(const std::filesystem::path& path) {
        // Cut at either line end, so that a file with \r\n does not get a \r into its name.
        const std::string code = ReadFile(path), line = code.substr(0, code.find_first_of("\r\n"));
        if (!line.starts_with("// ") || line.size() < 4)
            return Log::Error(path.string() + ":1: a shader begins with its name: // Name");
        auto shader = std::make_unique<Shader>();
        shader->m_ShaderName = line.substr(3);
        shader->m_File = path.string();
        auto& place = m_Shaders[shader->m_ShaderName];
        // The first file keeps the name; the later one is logged and dropped.
        if (place) return Log::Error(path.string() + ":1: " + place->m_File + " has this name too");
        place = std::move(shader);
    }

    std::map<std::string, std::unique_ptr<Shader>, std::less<>> m_Shaders;
    std::unique_ptr<gpu::Program> m_Magenta;
};

std::unique_ptr<gpu::Program> Shader::Compile(bool forGraphicsCard) const {
    // The file is read again at each call, so this compiles what is on the disk now. Its name line
    // does no harm, being a comment in GLSL too.
    std::string vertexCode = kVertexCode, fragmentCode = kFragmentStart + ReadFile(m_File);
    if (!forGraphicsCard) PassUniformsOn(vertexCode, fragmentCode);
    return std::make_unique<gpu::Program>(vertexCode, fragmentCode, m_File);
}

const gpu::Program* Shader::Compiled() {
    // A failure is remembered as well, or a broken shader would be compiled and logged anew each
    // time it is used.
    if (m_Program || m_Broken) return m_Program.get();
    try {
        m_Program = Compile(Screen::HasGraphicsCard());
    } catch (const Error& error) {
        m_Broken = true;
        Log::Error(error.what());
    }
    return m_Program.get();
}

Ref<Shader> Shader::Find(std::string_view name) { return ShaderFiles::Current().Find(name); }
std::vector<std::string> Shader::Names() { return ShaderFiles::Current().Names(); }

const gpu::Program& Shader::ProgramOf(const std::string& name) {
    ShaderFiles& files = ShaderFiles::Current();
    Shader* shader = files.Find(name);
    if (!shader) Log::Once(LogKind::Error, "There is no shader \"" + name + "\"");
    // Unknown and broken shaders end alike in the magenta program, so the caller always has
    // something to draw with.
    const gpu::Program* program = shader ? shader->Compiled() : nullptr;
    return program ? *program : files.Magenta();
}

} // namespace engine
