#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Colour.h"
#include "engine/picture/drawing/Shader.h"
#include "engine/picture/images/Texture.h"
#include "engine/type/Value.h"

namespace engine {

// A shader with values for its properties. Writes to a shared one show on all its users. Setting what the
// shader lacks is harmless; reading gives what was set, else the material file's value, else 0.
//     { "type": "Material", "Shader": "Sprite", "Properties": { "_Color": "#ff8800", "_MainTex":
//     "Pictures/Fog" } }
class Material final : public Asset {
    ASSET(Material, Asset)
public:
    using Property = std::variant<float, int, Colour, Vector4, Ref<Texture>>;

    Material();
    ~Material() override;

    static Material& Make(std::string_view shaderName);
    static Material& Copy(const Material& original);

    const std::string& ShaderName() const { return m_Shader; }
    void SetShader(std::string_view name);

    float GetFloat(std::string_view name) const;
    int GetInt(std::string_view name) const;
    Colour GetColour(std::string_view name = "_Color") const;
    Vector4 GetVector(std::string_view name) const;
    Ref<Texture> GetTexture(std::string_view name = "_MainTex") const;
    void SetFloat(std::string_view name, float value);
    void SetInt(std::string_view name, int value);
    void SetColour(std::string_view name, Colour value);
    void SetVector(std::string_view name, Vector4 value);
    void SetTexture(std::string_view name, Ref<Texture> value);

    // For clips and scripts: the kind follows the value.
    Value Get(std::string_view name) const;
    void Set(std::string_view name, const Value& value);

    // Reaches every shader that has the property and whose material does not set it.
    static void SetGlobal(std::string_view name, Vector4 value);
    static void SetGlobal(std::string_view name, Ref<Texture> value);

    // For the drawing code; null when nobody set it. Globals stand in for what the material lacks.
    const Property* Find(std::string_view name) const;
    static const Property* FindGlobal(std::string_view name);
    static Vector4 Numbers(const Property& property); // numbers, colours and vectors read as each other

private:
    using PropertyMap = std::map<std::string, Property, std::less<>>;
    static PropertyMap& Globals();

    std::string m_Shader = "Sprite";
    PropertyMap m_Properties;
};

} // namespace engine
