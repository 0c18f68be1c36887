#include "engine/resource/MadeAssets.h"

#include <algorithm>
#include <vector>

#include "engine/base/Error.h"

namespace engine {

static std::vector<std::unique_ptr<Asset>>& Kept() {
    static auto& kept = *new std::vector<std::unique_ptr<Asset>>; // outlives all statics that hold references
    return kept;
}

void MadeAssets::Add(std::unique_ptr<Asset> asset) { Kept().push_back(std::move(asset)); }

void MadeAssets::EndFrame() {
    // What is freed may hold the last reference to another: that one goes with the next frame.
    const auto isForgotten = [](const auto& asset) { return detail::LifeOf(asset.get())->references == 1; };
    std::erase_if(Kept(), isForgotten); // one reference is its own
}

void Destroy(Asset& asset) {
    if (!asset.Path().empty()) throw Error(asset.Path() + ": was loaded; use Resources::Unload");
    std::erase_if(Kept(), [&](const auto& kept) { return kept.get() == &asset; });
}

} // namespace engine
