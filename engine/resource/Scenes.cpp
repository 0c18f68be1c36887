/*
 * Gives the scene calls empty answers: a handle is not loaded and has no name or roots, the lists
 * hold nothing, and the four actions pass only their own name to NotBuilt.
 */
#include "engine/resource/Scenes.h"

#include "engine/base/Log.h"

namespace engine {

bool SceneHandle::IsLoaded() const { return false; }
std::string SceneHandle::Name() const { return {}; }
std::vector<Ref<SceneObject>> SceneHandle::Roots() const { return {}; }

void Scenes::Load(std::string_view) { NotBuilt("Scenes::Load"); }
void Scenes::LoadAdditive(std::string_view, Done) { NotBuilt("Scenes::LoadAdditive"); }
void Scenes::Unload(SceneHandle, Done) { NotBuilt("Scenes::Unload"); }
void Scenes::Unload(std::string_view, Done) { NotBuilt("Scenes::Unload"); }
std::vector<SceneHandle> Scenes::Loaded() { return {}; }
std::vector<std::string> Scenes::Names() { return {}; }

} // namespace engine
