#include "engine/resource/Resources.h"

#include "engine/base/Log.h"

namespace engine {

struct Loading::State {};

bool Loading::IsDone() const { return true; }
float Loading::Progress() const { return 1; }
void Loading::Release() { NotBuilt("Loading::Release"); }
Ref<Asset> Loading::Loaded() const { return {}; }

std::vector<Ref<Asset>> Resources::Find(std::string_view, const TypeInfo&) {
    NotBuilt("Resources::Load");
    return {};
}
std::shared_ptr<Loading::State> Resources::Start(std::string_view, const TypeInfo&,
                                                 std::function<void(const Ref<Asset>&)>) {
    NotBuilt("Resources::LoadAsync");
    return {};
}
void Resources::Unload(std::string_view) { NotBuilt("Resources::Unload"); }
void Resources::AddRoot(std::string) { NotBuilt("Resources::AddRoot"); }
void Resources::SetExactLoads(bool) { NotBuilt("Resources::SetExactLoads"); }

} // namespace engine
