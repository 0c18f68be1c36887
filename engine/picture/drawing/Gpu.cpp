/*
 * Turns the drawing code's wishes into OpenGL ES 3 calls: textures, framebuffers to draw into,
 * shader programs, and triangles from one shared pair of buffers. Nearly all of it works through
 * the state that GL keeps between calls. Start must run first, as it leaves bound the vertex array
 * and buffers that Upload fills and Draw reads. To draw, a target or the window is chosen, a
 * program is used and given its properties, and then Draw takes parts of what was last uploaded.
 * Clip and blend stay as they were last set, except that clearing, resolving samples and choosing
 * the window switch the clip off.
 */
#include "engine/picture/drawing/Gpu.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <cstddef>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace engine::gpu {

Limits Start() {
    Limits limits;
    if (const GLubyte* name = glGetString(GL_RENDERER)) limits.name = reinterpret_cast<const char*>(name);
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &limits.texture);
    glGetIntegerv(GL_MAX_SAMPLES, &limits.samples);
    // GL_SAMPLES speaks of the framebuffer that is bound now, so this has to be asked while that
    // is still the window's, before a Target is made. 0 and 1 both mean one sample for each pixel.
    GLint windowSamples = 0;
    glGetIntegerv(GL_SAMPLES, &windowSamples);
    limits.hasPlainWindow = windowSamples <= 1;

    // One set of buffers serves all triangles.
    GLuint array, buffers[2];
    // These stay bound for good: Upload names no buffer and writes to whatever is bound. The
    // vertex array remembers the layout of the attributes and the index buffer.
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    // With a buffer bound, GL takes the last argument as a distance in bytes from its start, not
    // as an address.
    const auto attribute = [](int place, int count, GLenum type, bool fraction, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, fraction, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, false, offsetof(Vertex, position));
    attribute(1, 2, GL_FLOAT, false, offsetof(Vertex, place));
    // Bytes reach the shader as fractions: 255 as 1, 51 as 0.2.
    attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, colour));
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    SetBlend(Blend::Over);
    return limits;
}

void LogErrors() {
    constexpr int kKinds = 5; // a device that is lost names its error for ever
    for (int i = 0; i < kKinds; ++i) {
        // Each call hands out one noted error and clears it, so the loop goes on until none is
        // left.
        const GLenum error = glGetError();
        if (error == GL_NO_ERROR) return;
        Log::Once(LogKind::Error, "The graphics device refuses something: " +
                                      std::string(error == GL_INVALID_ENUM        ? "a wrong name"
                                                  : error == GL_INVALID_VALUE     ? "a wrong number"
                                                  : error == GL_INVALID_OPERATION ? "a call out of place"
                                                  : error == GL_OUT_OF_MEMORY     ? "no memory is left"
                                                                                  : std::to_string(error)));
    }
}

// Textures

// On a unit that no shader uses, as textures are also made while a draw call is put together.
static void BindToEdit(TextureId texture) {
    // Unit 15 remains the active one afterwards; Program::Set therefore picks its own unit before
    // it binds.
    glActiveTexture(GL_TEXTURE15);
    glBindTexture(GL_TEXTURE_2D, texture);
}

TextureId MakeTexture(int width, int height, const void* rgba, bool smooth) {
    GLuint texture;
    glGenTextures(1, &texture);
    BindToEdit(texture);
    // Size and format are fixed from here on, with a single level; only the pixels can change
    // later.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    // Without pixels the contents are undefined until something is written or, as with a Target,
    // drawn.
    if (rgba) WriteTexture(texture, 0, 0, width, height, rgba);
    const GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    // GL repeats by default, which would let a smooth texture blend in colours from its opposite
    // edge.
    SetRepeat(texture, false, false);
    return texture;
}

void SetRepeat(TextureId texture, bool sideways, bool upwards) {
    BindToEdit(texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, sideways ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, upwards ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}

void WriteTexture(TextureId texture, int x, int y, int width, int height, const void* rgba) {
    BindToEdit(texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgba);
}

void FreeTexture(TextureId texture) { glDeleteTextures(1, &texture); }

std::vector<uint8_t> ReadTexture(TextureId texture, int x, int y, int width, int height) {
    // Widened before multiplying, so that the product is not worked out in int. 100 x 50 pixels
    // need 20000 bytes.
    std::vector<uint8_t> bytes(size_t(width) * height * 4);
    GLint before;
    // ES cannot read a texture directly, so it is hung into a framebuffer for a moment. The one
    // bound for drawing is remembered and put back, for reading as well as drawing.
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    GLuint frame;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, bytes.data());
    glBindFramebuffer(GL_FRAMEBUFFER, before);
    glDeleteFramebuffers(1, &frame);
    return bytes;
}

// Targets

Target::Target(int width, int height, int samples) : m_Width(width), m_Height(height) {
    m_Texture = MakeTexture(width, height, nullptr, true);
    glGenFramebuffers(1, &m_Frame);
    glBindFramebuffer(GL_FRAMEBUFFER, m_Frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_Texture, 0);
    // A shader cannot read a renderbuffer. With several samples, drawing goes there and Texture()
    // brings the result into m_Texture.
    if (samples > 1) {
        glGenRenderbuffers(1, &m_SampledBuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, m_SampledBuffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, width, height);
        glGenFramebuffers(1, &m_SampledFrame);
        glBindFramebuffer(GL_FRAMEBUFFER, m_SampledFrame);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, m_SampledBuffer);
    }
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw Error("the graphics device gives no picture of " + std::to_string(width) + " x " +
                    std::to_string(height));
}

Target::~Target() {
    glDeleteFramebuffers(1, &m_Frame);
    glDeleteTextures(1, &m_Texture);
    // 0 marks a target with single samples, which has no second pair to free.
    if (!m_SampledFrame) return;
    glDeleteFramebuffers(1, &m_SampledFrame);
    glDeleteRenderbuffers(1, &m_SampledBuffer);
}

void Target::Use() {
    glBindFramebuffer(GL_FRAMEBUFFER, m_SampledFrame ? m_SampledFrame : m_Frame);
    // GL has one viewport for all framebuffers, so it must change along with the target.
    glViewport(0, 0, m_Width, m_Height);
}

void Target::UseAnew() {
    constexpr GLenum kAll = GL_COLOR_ATTACHMENT0;
    Use();
    // Must follow Use, as it acts on the bound framebuffer. The old pixels are undefined from
    // here, so any that are not drawn over show garbage.
    glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &kAll);
}

void Target::Clear(Colour with) {
    Use();
    // glClear keeps to the clip, though not to the viewport; a clip left from earlier drawing
    // would spare the rest.
    SetClip(nullptr);
    // Multiplied with alpha, as targets hold their colours: red 1 with alpha 0.5 is stored as 0.5,
    // 0, 0, 0.5.
    glClearColor(with.r * with.a, with.g * with.a, with.b * with.a, with.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

TextureId Target::Texture() {
    // The samples are merged anew at each call, so a texture fetched earlier lacks what was drawn
    // since. Afterwards reading and drawing are bound to different framebuffers: call Use before
    // drawing here again.
    if (m_SampledFrame) {
        SetClip(nullptr);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, m_SampledFrame);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_Frame);
        glBlitFramebuffer(0, 0, m_Width, m_Height, 0, 0, m_Width, m_Height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    return m_Texture;
}

void UseWindow(int x, int y, int width, int height) {
    SetClip(nullptr);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(x, y, width, height);
    // Otherwise the whole window turns black, as the viewport does not bound glClear; with x = 240
    // this gives the bars at the sides.
    if (x <= 0 && y <= 0) return; // nothing beside it shows
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Target::CopyToWindow(int x, int y, int width, int height) {
    // The order matters: this merges the samples into m_Frame, UseWindow then binds the window for
    // both reading and drawing, and only after that is m_Frame set as the source.
    Texture();
    UseWindow(x, y, width, height);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_Frame);
    const bool isScaled = width != m_Width || height != m_Height;
    glBlitFramebuffer(0, 0, m_Width, m_Height, x, y, x + width, y + height, GL_COLOR_BUFFER_BIT,
                      isScaled ? GL_LINEAR : GL_NEAREST); // the latter is a plain copy
}

// Programs

static GLuint Compile(GLenum kind, const std::string& code, const std::string& file) {
    const GLuint shader = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint done;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (done) return shader;
    char message[2000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    glDeleteShader(shader);
    throw Error(file + " does not compile: " + message);
}

Program::Program(const std::string& vertexCode, const std::string& fragmentCode, const std::string& file) {
    const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexCode, file);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, fragmentCode, file);
    m_Program = glCreateProgram();
    glAttachShader(m_Program, vertex);
    glAttachShader(m_Program, fragment);
    glLinkProgram(m_Program);
    // Only marked for deletion: GL keeps attached shaders until the program itself goes.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint done;
    glGetProgramiv(m_Program, GL_LINK_STATUS, &done);
    if (!done) {
        char message[2000] = "";
        glGetProgramInfoLog(m_Program, sizeof message, nullptr, message);
        // A constructor that throws gets no destructor call, so the program is freed here, after
        // its message was read.
        glDeleteProgram(m_Program);
        throw Error(file + " does not link: " + message);
    }
    ListProperties();
}

Program::~Program() { glDeleteProgram(m_Program); }

static Program::Kind KindOf(GLenum type) {
    using Kind = Program::Kind;
    switch (type) {
        case GL_FLOAT:
            return Kind::Float;
        case GL_INT:
        case GL_BOOL:
            return Kind::Int;
        case GL_FLOAT_VEC2:
            return Kind::Vector2;
        case GL_FLOAT_VEC3:
            return Kind::Vector3;
        case GL_FLOAT_VEC4:
            return Kind::Vector4;
        case GL_FLOAT_MAT4:
            return Kind::Matrix;
        case GL_SAMPLER_2D:
            return Kind::Texture;
        // Such a property is still listed, but every Set passes over it.
        default:
            return Kind::Other;
    }
}

void Program::ListProperties() {
    GLint count = 0;
    glGetProgramiv(m_Program, GL_ACTIVE_UNIFORMS, &count);
    int units = 0;
    for (GLint i = 0; i < count; ++i) {
        char name[200];
        GLint size;
        GLenum type;
        glGetActiveUniform(m_Program, i, sizeof name, nullptr, &size, &type, name);
        const Kind kind = KindOf(type);
        m_UsesLight |= std::string_view(name) == "_LightTex";
        // Only textures use up a unit: a texture, a vector and another texture get 0, 0 and 1.
        // Units must stay below 15, which BindToEdit takes.
        m_Properties.push_back(
            {name, glGetUniformLocation(m_Program, name), kind, kind == Kind::Texture ? units++ : 0});
    }
}

void Program::Use() const { glUseProgram(m_Program); }

void Program::Set(const Property& property, Vector4 v) const {
    // One Vector4 serves all number kinds, and surplus parts are dropped. For Int the fraction is
    // cut off, so 2.9 becomes 2. Matrices and textures have their own overloads and are ignored
    // here.
    switch (property.kind) {
        case Kind::Float:
            return glUniform1f(property.place, v.x);
        case Kind::Int:
            return glUniform1i(property.place, int(v.x));
        case Kind::Vector2:
            return glUniform2f(property.place, v.x, v.y);
        case Kind::Vector3:
            return glUniform3f(property.place, v.x, v.y, v.z);
        case Kind::Vector4:
            return glUniform4f(property.place, v.x, v.y, v.z, v.w);
        default:
            return;
    }
}

void Program::Set(const Property& property, const Matrix4& value) const {
    if (property.kind == Kind::Matrix) glUniformMatrix4fv(property.place, 1, false, value.m);
}

void Program::Set(const Property& property, TextureId texture) const {
    if (property.kind != Kind::Texture) return;
    // The shader's sampler holds the number of a unit, not of a texture; the texture is then bound
    // to that unit.
    glUniform1i(property.place, property.unit);
    glActiveTexture(GL_TEXTURE0 + property.unit);
    glBindTexture(GL_TEXTURE_2D, texture);
}

// Drawing

void Upload(std::span<const Vertex> vertices, std::span<const uint32_t> indices) {
    // Replaces all that was uploaded before, so every Draw that needs the old triangles must come
    // first.
    glBufferData(GL_ARRAY_BUFFER, vertices.size_bytes(), vertices.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size_bytes(), indices.data(), GL_STREAM_DRAW);
}

void Draw(uint32_t firstIndex, uint32_t indexCount) {
    // The start is given in bytes: index 6 lies at byte 24.
    glDrawElements(GL_TRIANGLES, GLsizei(indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(size_t(firstIndex) * sizeof(uint32_t)));
}

void SetClip(const Rect* pixels) {
    if (!pixels) return glDisable(GL_SCISSOR_TEST);
    // The pixels whose middle is inside, as with triangles.
    const int left = int(std::lround(pixels->min.x)), bottom = int(std::lround(pixels->min.y));
    // Edges are rounded, not the size, so neighbouring clips meet without gap or overlap. From
    // 10.4 to 20.6 gives 10 to 21: eleven pixels, with middles from 10.5 to 20.5.
    const int right = int(std::lround(pixels->Max().x)), top = int(std::lround(pixels->Max().y));
    glEnable(GL_SCISSOR_TEST);
    // GL refuses a negative size and would keep the former clip; 0 lets nothing through.
    glScissor(left, bottom, std::max(right - left, 0), std::max(top - bottom, 0));
}

void SetBlend(Blend blend) {
    if (blend == Blend::Replace) return glDisable(GL_BLEND);
    glEnable(GL_BLEND);
    // The source counts in full because its alpha is already multiplied in. Over: half-clear red
    // (0.5, 0, 0, 0.5) on white gives 1, 0.5, 0.5. Add keeps all of what lies below.
    glBlendFunc(GL_ONE, blend == Blend::Over ? GL_ONE_MINUS_SRC_ALPHA : GL_ONE);
}

} // namespace engine::gpu
