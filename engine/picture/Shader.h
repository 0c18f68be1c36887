#pragma once

#include <string>
#include <string_view>

#include "engine/resource/Asset.h"

namespace engine {

// A text file in a shaders/ folder anywhere below engine/ or game/. Its name stands in the first line:
// "// Hidden/Custom/FX_Drunk". One that does not compile is logged, and its users are drawn magenta.
class Shader final : public Asset {
    ASSET(Shader, Asset)
public:
    static Ref<Shader> Find(std::string_view name); // empty when there is none

    const std::string& ShaderName() const { return m_ShaderName; }

private:
    friend class ShaderFiles;
    std::string m_ShaderName;
    std::string m_File;
};

} // namespace engine
