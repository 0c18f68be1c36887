#pragma once

#include "engine/base/Quaternion.h"
#include "engine/type/Asset.h"
#include "engine/type/Content.h"

namespace engine {

class MadeObjects;
class SceneObject;

// An object with all below it, as a file describes it: { "objects": [ one ] }.
class Template final : public Asset {
    ASSET(Template, Asset)
public:
    MadeObjects Make() const; // for the loader; everybody else calls Instantiate
    bool IsComplete() const { return m_Complete; }

private:
    friend class JsonLoader;
    void Take(Content content, std::string file); // throws Error with all errors of the file

    Content m_Content;
    std::string m_File;
    bool m_Complete = false;
};

// The name gets "(Clone)". Hooks run inside the call.
SceneObject& Instantiate(const Template& original, SceneObject* parent = nullptr);
// Position and rotation are in the world, also below a parent.
SceneObject& Instantiate(const Template& original, Vector3 position, Quaternion rotation = {},
                         SceneObject* parent = nullptr);

} // namespace engine
