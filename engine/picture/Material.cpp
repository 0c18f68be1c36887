#include "engine/picture/Material.h"

#include "engine/base/Log.h"
#include "engine/resource/MadeAssets.h"
#include "engine/type/Fields.h"

namespace engine {

// The kind follows what content says: a number, a colour, [x, y, z, w] or a texture's path.
template <>
struct FieldKind<Material::Property> : ClosedKind<Material::Property> {
    static std::string Name() { return "a number, a colour, [x, y, z, w] or the path of a texture"; }
    static void Read(Material::Property& field, const Content& content, ContentReader& reader) {
        const auto read = [&](auto value) {
            FieldKind<decltype(value)>::Read(value, content, reader);
            field = value;
        };
        if (content.GetKind() == Content::Kind::Int) return read(int());
        if (content.GetKind() == Content::Kind::Float) return read(float());
        if (content.GetKind() == Content::Kind::List) return read(Vector4());
        if (content.AsText().starts_with('#')) return read(Colour());
        if (content.GetKind() == Content::Kind::Text) return read(Ref<Texture>());
        detail::WrongKind(Name(), content, reader);
    }
};

ASSET_FIELDS(Material) {
    FIELD(m_Shader, "Shader");
    FIELD(m_Properties, "Properties");
}

Material& Material::Make(std::string_view shaderName) {
    Material& material = MadeAssets::Keep(std::make_unique<Material>());
    material.m_Shader = shaderName;
    return material;
}

Material& Material::Copy(const Material& original) {
    Material& material = Make(original.m_Shader);
    material.m_Properties = original.m_Properties;
    return material;
}

Ref<Shader> Material::GetShader() const { return Shader::Find(m_Shader); }
void Material::SetShader(std::string_view name) { m_Shader = name; }

// Numbers, colours and vectors read as each other, as shaders take them.
static Vector4 Numbers(const Material::Property& property) {
    const auto numbers = [](const auto& value) -> Vector4 {
        using T = std::remove_cvref_t<decltype(value)>;
        if constexpr (std::is_arithmetic_v<T>) return {float(value), 0, 0, 0};
        if constexpr (std::is_same_v<T, Colour>) return {value.r, value.g, value.b, value.a};
        if constexpr (std::is_same_v<T, Vector4>) return value;
        return {};
    };
    return std::visit(numbers, property);
}

Vector4 Material::GetVector(std::string_view name) const {
    const auto found = m_Properties.find(name);
    return found == m_Properties.end() ? Vector4() : Numbers(found->second);
}
float Material::GetFloat(std::string_view name) const { return GetVector(name).x; }
int Material::GetInt(std::string_view name) const { return int(GetVector(name).x); }
Colour Material::GetColour(std::string_view name) const {
    const Vector4 v = GetVector(name);
    return {v.x, v.y, v.z, v.w};
}
Ref<Texture> Material::GetTexture(std::string_view name) const {
    const auto found = m_Properties.find(name);
    const auto* texture = found == m_Properties.end() ? nullptr : std::get_if<Ref<Texture>>(&found->second);
    return texture ? *texture : Ref<Texture>();
}

void Material::SetFloat(std::string_view name, float value) { SetProperty(name, value); }
void Material::SetInt(std::string_view name, int value) { SetProperty(name, value); }
void Material::SetColour(std::string_view name, Colour value) { SetProperty(name, value); }
void Material::SetVector(std::string_view name, Vector4 value) { SetProperty(name, value); }
void Material::SetTexture(std::string_view name, Ref<Texture> value) { SetProperty(name, std::move(value)); }

void Material::SetProperty(std::string_view name, Property value) {
    const auto found = m_Properties.find(name);
    if (found == m_Properties.end())
        m_Properties.emplace(name, std::move(value));
    else
        found->second = std::move(value);
}

Value Material::Get(std::string_view name) const {
    const auto found = m_Properties.find(name);
    if (found == m_Properties.end()) return {};
    return std::visit([](const auto& value) { return Value(value); }, found->second);
}

void Material::Set(std::string_view name, const Value& value) {
    if (const auto number = value.As<float>()) return SetFloat(name, *number);
    if (const auto colour = value.As<Colour>()) return SetColour(name, *colour);
    if (const auto vector = value.As<Vector4>()) return SetVector(name, *vector);
    if (const auto texture = value.As<Ref<Texture>>()) return SetTexture(name, *texture);
    Log::Once(LogKind::Error, "A material cannot have " + value.ToText() + " as " + std::string(name));
}

void Material::SetGlobal(std::string_view, Vector4) { NotBuilt("Material::SetGlobal"); }
void Material::SetGlobal(std::string_view, Ref<Texture>) { NotBuilt("Material::SetGlobal"); }

} // namespace engine
