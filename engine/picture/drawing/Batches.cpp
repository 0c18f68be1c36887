/*
 * Collects triangles in drawing order and sends them to the graphics side in few calls. Use,
 * SetLight and SetClip set the state for what follows; Add copies vertices and indices, and Begin
 * opens a call when that state no longer fits the last one. Draw first leaves out what is hidden,
 * then runs through the calls. Clear has to come before the next picture, or its triangles would
 * be added to the old ones.
 */
#include "engine/picture/drawing/Batches.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/picture/Material.h"
#include "engine/picture/drawing/Shader.h"
#include "engine/picture/lights/LightMaps.h"
#include "engine/run/Clock.h"

namespace engine {

void Batches::Clear() {
    m_VertexCount = m_IndexCount = 0;
    m_Calls.clear();
    m_Pictures.clear();
    m_Clips.clear();
    // Without a program the next Use chooses everything again, even for the same material. The
    // disguise and the light are kept.
    m_Program = nullptr;
    m_Clip = -1;
}

// Shaders that show each place of a texture as it is, times colours. So it may lie on a page with others.
static bool IsPlain(const std::string& shader) {
    return shader == "Sprite" || shader == "SpriteLit" || shader == "Glow";
}

void Batches::SetDisguise(const Material* material, Vector3 offset) {
    m_Disguise = material;
    m_Offset = offset;
}

void Batches::Use(const Material* material, const Texture* texture) {
    if (m_Disguise) material = m_Disguise;
    // The shader is looked up when the material changes; a new texture alone needs just the
    // picture below.
    if (!m_Program || material != m_Material) {
        static const std::string kPlain = "Sprite";
        const std::string& shader = material ? material->ShaderName() : kPlain;
        m_Program = &Shader::ProgramOf(shader);
        m_IsPlain = IsPlain(shader);
        m_IsLight = shader == "Glow";
        m_EvenlyLit = shader == "SpriteLit" ? &Shader::ProgramOf(kPlain) : nullptr;
        m_Material = material;
        ChooseProgram();
    } else if (texture == m_Texture) {
        return;
    }
    m_Texture = texture;
    // A given texture goes before the material's own, and white stands in when there is neither.
    const Ref<Texture> own = texture || !material ? Ref<Texture>() : material->GetTexture();
    const Texture* shown = own ? own.Get() : texture;
    m_Picture = !shown ? Textures::White() : m_IsPlain ? Textures::Shared(*shown) : Textures::Own(*shown);
}

void Batches::SetLight(const LayerLight& light) {
    m_Light = light;
    if (m_Program) ChooseProgram();
}

void Batches::ChooseProgram() {
    const bool isEven = m_EvenlyLit && m_Light.isEven;
    m_CallProgram = isEven ? m_EvenlyLit : m_Program;
    // The light stays empty for a program that takes none, so that another light map does not
    // split its calls.
    m_CallLight = {};
    if (isEven) m_CallLight = m_Light;
    if (m_CallProgram->UsesLight()) m_CallLight.map = m_Light.map ? m_Light.map : LightMaps::None();
}

// The rectangle is copied, so the caller's need not live on. Calls compare its index, so setting
// an equal one again still starts a new call.
void Batches::SetClip(const Rect* pixels) {
    m_Clip = pixels ? int(m_Clips.size()) : -1;
    if (pixels) m_Clips.push_back(*pixels);
}

void Batches::Begin() {
    // Nothing was asked for since Clear: plain white, unless there is a disguise.
    if (!m_Program) Use(nullptr, nullptr);
    if (!m_Calls.empty()) {
        const Call& last = m_Calls.back();
        if (last.program == m_CallProgram && last.material == m_Material && last.texture == m_Picture.id &&
            last.light.map == m_CallLight.map && last.clip == m_Clip)
            return;
    }
    m_Calls.push_back({m_CallProgram, m_Material, m_Picture.id, m_CallLight, m_Clip, m_IsPlain, m_IsLight,
                       uint32_t(m_IndexCount)});
}

// Makes room without raising the counts, which is left to the caller. The pointer holds until the
// buffer grows again.
Vertex* Batches::Room(size_t vertices, size_t indices) {
    Begin();
    if (m_Pictures.empty() || m_Pictures.back().opacity != m_Picture.opacity ||
        m_Pictures.back().place != m_Picture.place) // the same picture may lie on a page and by itself
        m_Pictures.push_back({m_Picture.opacity, m_Picture.place, uint32_t(m_IndexCount)});
    Grow(m_Vertices, m_VertexCount + vertices);
    Grow(m_Indices, m_IndexCount + indices);
    return &m_Vertices[m_VertexCount];
}

void Batches::Add(std::span<const Vertex> vertices, std::span<const uint32_t> indices) {
    if (vertices.empty() || indices.empty()) return;
    Vertex* to = Room(vertices.size(), indices.size());
    const Rect& part = m_Picture.place;
    Vector3 sum; // no number when any of them is none
    for (const Vertex& vertex : vertices) {
        *to = vertex;
        to->position += m_Offset;
        // Places count within the picture's part of its page: 1 in a part from 0.25 with size 0.5
        // becomes 0.75.
        to++->place = part.min + part.size * vertex.place;
        sum += vertex.position;
    }
    // One sum checks all vertices, since NaN and infinity survive adding. The counts are not
    // raised yet, so a failed Add leaves no triangles behind, at most an empty call that Draw
    // skips.
    if (!std::isfinite(sum.x + sum.y + sum.z)) throw Error("cannot be drawn: a place or size is not finite");
    // Indices count from the first vertex of this Add: with 4 vertices present, index 2 becomes 6.
    for (const uint32_t index : indices) m_Indices[m_IndexCount++] = uint32_t(m_VertexCount) + index;
    m_VertexCount += vertices.size();
}

void Batches::AddQuad(const Vertex (&corners)[4]) {
    // Two triangles that share the diagonal from corner 0 to 2, so the corners have to go around
    // the quad.
    static constexpr uint32_t kHalves[] = {0, 1, 2, 0, 2, 3};
    Add(corners, kHalves);
}

// Drawing

static Vector4 Numbers(const Material::Property* property, const std::string& name) {
    if (property) return Material::Numbers(*property);
    // A missing "_Color" is white, as zeros would make everything multiplied with it vanish.
    return name == "_Color" ? Vector4{1, 1, 1, 1} : Vector4();
}

static gpu::TextureId TextureOf(const Material::Property* property) {
    const auto* texture = property ? std::get_if<Ref<Texture>>(property) : nullptr;
    // The whole texture is needed here, because no part of a page is handed to the program with
    // it.
    return (texture && *texture ? Textures::Own(**texture) : Textures::White()).id;
}

void UseProgram(const gpu::Program& program, const Material* material, gpu::TextureId texture,
                const LayerLight& light, const View& view) {
    program.Use();
    for (const gpu::Program::Property& property : program.Properties()) {
        const std::string& name = property.name;
        if (name == "_ViewProjection")
            program.Set(property, view.projection);
        else if (name == "_TargetSize")
            program.Set(property, Vector4{view.targetSize.x, view.targetSize.y, 0, 0});
        else if (name == "_Time")
            program.Set(property, Vector4{float(Clock::GameTime()), 0, 0, 0});
        else if (name == "_MainTex" || name == "_LightTex")
            program.Set(property, name == "_MainTex" ? texture : light.map);
        else if (name == "_EvenLight")
            program.Set(property, light.even);
        else {
            // Names not served above come from the material, or from the global values when there
            // is no material.
            const auto* value = material ? material->Find(name) : Material::FindGlobal(name);
            if (property.kind == gpu::Program::Kind::Texture)
                program.Set(property, TextureOf(value));
            else
                program.Set(property, Numbers(value, name));
        }
    }
}

void Batches::Draw(const View& view) {
    // Has to come before the upload, as it decides which indices are left.
    LeaveOutHidden(view);
    if (m_IndexCount == 0) return;
    gpu::Upload({m_Vertices.data(), m_VertexCount}, {m_Indices.data(), m_IndexCount});
    for (size_t i = 0; i < m_Calls.size(); ++i) {
        const Call& call = m_Calls[i];
        // A call stores no length: it ends where the next one begins, the last at the index count.
        const size_t end = i + 1 < m_Calls.size() ? m_Calls[i + 1].firstIndex : m_IndexCount;
        if (end == call.firstIndex) continue;
        UseProgram(*call.program, call.material, call.texture, call.light, view);
        if (call.clip < 0) {
            gpu::SetClip(nullptr);
        } else {
            const Rect& clip = m_Clips[call.clip];
            // Only the corner is moved: with scale 2 and offset 5, a clip from 10 with size 30
            // becomes one from 25 with size 60.
            const Rect pixels{clip.min * view.clipScale + view.clipOffset, clip.size * view.clipScale};
            gpu::SetClip(&pixels);
        }
        gpu::Draw(call.firstIndex, uint32_t(end - call.firstIndex));
    }
    // Clipping outlasts a draw call, so it is switched off for whatever is drawn next.
    gpu::SetClip(nullptr);
}

} // namespace engine
