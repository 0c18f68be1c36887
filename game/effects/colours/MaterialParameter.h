#pragma once

#include <string>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/picture/images/Texture.h"
#include "game/foundation/Names.h"

namespace game {

// Describes one parameter of a material, for tools that offer it.
struct MaterialParameter {
    enum class MaterialParamType { number, color, texture, vector };

    MaterialParameter() = default;
    MaterialParameter(const MaterialParameter& other); // names and ranges; labels and values begin anew
    MaterialParameter& operator=(const MaterialParameter&) = delete;

    int texID() const; // which of the textures the value picks; 0 without any

    std::string parameterName = "_Parameter", displayName = "Parameter Value";
    int repeat = 1;
    MaterialParamType type = MaterialParamType::number;
    float min = 0, max = 1;
    std::string label_x = "X", label_y = "Y", label_z = "Z", label_w = "W";
    Vector4 min4{0, 0, 0, 0}, max4{1, 1, 1, 1};
    std::vector<Ref<Texture>> textures;
    float value = 0;
    Colour valueC = Colour::Clear;
    Vector4 value4{0, 0, 0, 0};
};

} // namespace game
