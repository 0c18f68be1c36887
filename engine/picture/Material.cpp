/*
 * Stores a shader's name with values for its properties, and converts between the kinds that a
 * value can have. Setters go through Put, and the typed getters read just the material's own
 * values, while Find, for drawing, falls back on a map of globals that all materials share.
 * Content picks the kind of a value by its form. The globals last until the run ends.
 */
#include "engine/picture/Material.h"

#include "engine/base/Log.h"
#include "engine/resource/MadeAssets.h"
#include "engine/run/Run.h"
#include "engine/type/Fields.h"

namespace engine {

// The kind follows what content says: a number, a colour, [x, y, z, w] or a texture's path.
template <>
struct FieldKind<Material::Property> : ClosedKind<Material::Property> {
    static std::string Name() { return "a number, a colour, [x, y, z, w] or the path of a texture"; }
    static void Read(Material::Property& field, const Content& content, ContentReader& reader) {
        // The argument, such as int(), chooses by its type which FieldKind reads the content, and
        // so which alternative the property then holds.
        const auto read = [&](auto value) {
            FieldKind<decltype(value)>::Read(value, content, reader);
            field = value;
        };
        if (content.GetKind() == Content::Kind::Int) return read(int());
        if (content.GetKind() == Content::Kind::Float) return read(float());
        if (content.GetKind() == Content::Kind::List) return read(Vector4());
        // A colour is text as well, so this test has to come before the one for text, which would
        // take "#ff8800" for a texture's path.
        if (content.AsText().starts_with('#')) return read(Colour());
        if (content.GetKind() == Content::Kind::Text) return read(Ref<Texture>());
        detail::WrongKind(Name(), content, reader);
    }
};

ASSET_FIELDS(Material) {
    FIELD(m_Shader, "Shader");
    FIELD(m_Properties, "Properties");
}

// The material itself holds this white, so a global _Color does not reach a newly made one.
Material::Material() : m_Properties{{"_Color", Colour::White}} {}
Material::~Material() = default;

Material& Material::Make(std::string_view shaderName) {
    // MadeAssets takes the ownership; callers get a reference and must not delete it.
    Material& material = MadeAssets::Keep(std::make_unique<Material>());
    material.m_Shader = shaderName;
    return material;
}

Material& Material::Copy(const Material& original) {
    Material& material = Make(original.m_Shader);
    // The whole map is replaced, the white from the constructor included. Later writes to one
    // material do not show on the other, though both refer to the same textures.
    material.m_Properties = original.m_Properties;
    return material;
}

void Material::SetShader(std::string_view name) { m_Shader = name; }

Vector4 Material::Numbers(const Property& property) {
    const auto numbers = [](const auto& value) -> Vector4 {
        using T = std::remove_cvref_t<decltype(value)>;
        // A single number fills x: 3 becomes (3, 0, 0, 0). A texture matches none of these kinds
        // and gives zeros.
        if constexpr (std::is_arithmetic_v<T>) return {float(value), 0, 0, 0};
        if constexpr (std::is_same_v<T, Colour>) return {value.r, value.g, value.b, value.a};
        if constexpr (std::is_same_v<T, Vector4>) return value;
        return {};
    };
    return std::visit(numbers, property);
}

static const Material::Property* FindIn(const auto& properties, std::string_view name) {
    // The maps compare with std::less<>, so a string_view is looked up without making a
    // std::string. The pointer that is returned holds until the entry is erased.
    const auto found = properties.find(name);
    return found == properties.end() ? nullptr : &found->second;
}

const Material::Property* Material::Find(std::string_view name) const {
    const Property* own = FindIn(m_Properties, name);
    return own ? own : FindGlobal(name);
}

// Never deleted, so it can still be read while other statics are destroyed at exit.
static auto& globals = *new std::map<std::string, Material::Property, std::less<>>;

Material::PropertyMap& Material::Globals() {
    // Setters come through here just before they add an entry. The map is empty for the first of
    // them in a run, which asks for the clearing once; later ones find entries and do not ask
    // again. FindGlobal reads the map directly, so a mere look does not ask for it.
    if (globals.empty()) AtRunEnd([] { globals.clear(); });
    return globals;
}

const Material::Property* Material::FindGlobal(std::string_view name) { return FindIn(globals, name); }

Vector4 Material::GetVector(std::string_view name) const {
    const Property* own = FindIn(m_Properties, name);
    return own ? Numbers(*own) : Vector4();
}
float Material::GetFloat(std::string_view name) const { return GetVector(name).x; }
// Goes through a float and cuts towards zero: 2.9 reads as 2.
int Material::GetInt(std::string_view name) const { return int(GetVector(name).x); }
Colour Material::GetColour(std::string_view name) const {
    const Vector4 v = GetVector(name);
    return {v.x, v.y, v.z, v.w};
}
Ref<Texture> Material::GetTexture(std::string_view name) const {
    const Property* own = FindIn(m_Properties, name);
    // A property of another kind, such as a number, reads as no texture.
    const auto* texture = own ? std::get_if<Ref<Texture>>(own) : nullptr;
    return texture ? *texture : Ref<Texture>();
}

static void Put(auto& properties, std::string_view name, Material::Property value) {
    // A std::string key is made just for a new name. An existing entry takes the new value with
    // its kind, so a number can become a texture.
    const auto found = properties.find(name);
    if (found == properties.end())
        properties.emplace(name, std::move(value));
    else
        found->second = std::move(value);
}

void Material::SetFloat(std::string_view name, float value) { Put(m_Properties, name, value); }
void Material::SetInt(std::string_view name, int value) { Put(m_Properties, name, value); }
void Material::SetColour(std::string_view name, Colour value) { Put(m_Properties, name, value); }
void Material::SetVector(std::string_view name, Vector4 value) { Put(m_Properties, name, value); }
void Material::SetTexture(std::string_view name, Ref<Texture> value) {
    Put(m_Properties, name, std::move(value));
}

void Material::SetGlobal(std::string_view name, Vector4 value) { Put(Globals(), name, value); }
void Material::SetGlobal(std::string_view name, Ref<Texture> value) {
    Put(Globals(), name, std::move(value));
}

Value Material::Get(std::string_view name) const {
    const Property* own = FindIn(m_Properties, name);
    // The Value has the kind that is stored; a name that the material does not set gives an empty
    // one, even if a global has it.
    return own ? std::visit([](const auto& value) { return Value(value); }, *own) : Value();
}

void Material::Set(std::string_view name, const Value& value) {
    // The first kind that fits wins, so the order matters for a value that reads as several.
    // Whatever reads as a float is stored as one, not as an int.
    if (const auto number = value.As<float>()) return SetFloat(name, *number);
    if (const auto colour = value.As<Colour>()) return SetColour(name, *colour);
    if (const auto vector = value.As<Vector4>()) return SetVector(name, *vector);
    if (const auto texture = value.As<Ref<Texture>>()) return SetTexture(name, *texture);
    // Nothing fitted: the property keeps its former value.
    Log::Once(LogKind::Error, "A material cannot have " + value.ToText() + " as " + std::string(name));
}

} // namespace engine
