#pragma once

#include "engine/base/Quaternion.h"
#include "engine/resource/Asset.h"
#include "engine/type/Content.h"

namespace engine {

class SceneObject;

// An object with all below it, as a file describes it: { "objects": [ one ] }.
class Template final : public Asset {
    ASSET(Template, Asset)
public:
    const Content& Root() const { return m_Root; }

private:
    friend class ResourceStore;
    void OnLoaded() override;
    Content m_Root;
};

// The name gets "(Clone)". Hooks run inside the call.
SceneObject& Instantiate(const Template& original, SceneObject* parent = nullptr);
// Position and rotation are in the world, also below a parent.
SceneObject& Instantiate(const Template& original, Vector3 position, Quaternion rotation = {},
                         SceneObject* parent = nullptr);

} // namespace engine
