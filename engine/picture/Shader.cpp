/*
 * Gives the shader asset an empty field list: neither its name nor its file is in it.
 */
#include "engine/picture/Shader.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Shader) {}

Ref<Shader> Shader::Find(std::string_view) {
    NotBuilt("Shader::Find");
    return {};
}

} // namespace engine
