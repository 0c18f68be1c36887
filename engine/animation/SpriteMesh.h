#pragma once

#include "engine/resource/Asset.h"

namespace engine {

// A picture cut into triangles that hang on bones.
class SpriteMesh final : public Asset {
    ASSET(SpriteMesh, Asset)
};

} // namespace engine
