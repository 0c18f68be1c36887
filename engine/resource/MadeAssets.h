#pragma once

#include <memory>

#include "engine/type/Asset.h"

namespace engine {

// Assets made in code: textures, sprites, meshes, materials, profiles. One lives until it is destroyed, or
// until a frame ends in which no Ref points to it.
class MadeAssets {
public:
    template <class T>
    static T& Keep(std::unique_ptr<T> asset) {
        T& kept = *asset;
        Add(std::move(asset));
        return kept;
    }
    static void EndFrame(); // frees what nobody refers to

private:
    static void Add(std::unique_ptr<Asset> asset);
};

// Ends an asset that was made in code, at once; references to it are then empty. Loaded ones stay: they
// belong to Resources.
void Destroy(Asset& asset);

} // namespace engine
