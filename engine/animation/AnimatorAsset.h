#pragma once

#include "engine/resource/Asset.h"

namespace engine {

// The states of an animator, their clips and the parameters that choose between them.
class AnimatorAsset final : public Asset {
    ASSET(AnimatorAsset, Asset)
};

} // namespace engine
