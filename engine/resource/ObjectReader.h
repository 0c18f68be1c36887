#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/resource/AssetReader.h"

namespace engine {

// Objects that a file describes, made but not yet in the world: they are switched off, no hook has run.
// What nobody takes goes again, without any hook.
class MadeObjects {
public:
    MadeObjects();
    MadeObjects(MadeObjects&&) = default;
    ~MadeObjects();

    SceneObject& Holder() const { return *m_Holder; }
    std::vector<SceneObject*> All() const;
    // Below the parent, or as roots of a scene. Hooks run inside the call, or with the Batch around it.
    void MoveTo(SceneObject* parent, int scene = 0);

private:
    Ref<SceneObject> m_Holder;
};

// Reads { "objects": [...] }:
//
//     { "name": "Lift", "tag": "", "layer": "Walks", "active": true, "position": [3, 1], "rotation": 15,
//       "scale": [1, 1], "components": [ { "type": "Elevator", "enabled": true, "MoveSpeed": 3 } ],
//       "children": [ { "name": "Lamp", "template": "Blueprints/Lamp", "active": false } ] }
//
// Keys beside "template" replace the template's. A component of a type that it has, and a child of a name
// that it has, changes that one; the second of them the second one. All others are added.
class ObjectReader final : public AssetReader {
public:
    // Throws Error with all errors of the file; nothing is left of it then.
    static MadeObjects Read(const Content& file, const std::string& name);

private:
    struct Fields { // of one component, read when all objects are there
        Component* component;
        const Content* content;
        std::string place;
    };

    explicit ObjectReader(const std::string& file) : AssetReader(file), m_File(file) {}
    SceneObject* FindObject(const std::string& path) override;

    void MakeAll(const Content& list, SceneObject& parent);
    void WarnOfSlip(const std::string& name, const std::vector<Transform*>& present);
    SceneObject& Make(const Content& entry, SceneObject& parent);
    SceneObject& MakeFromTemplate(const Content& entry, SceneObject& parent);
    void Fill(SceneObject& object, const Content& entry);
    void AddComponents(SceneObject& object, const Content& list);
    void ReadFields();

    Ref<SceneObject> m_Holder;
    const std::string m_File;     // for warnings
    SceneObject* m_Own = nullptr; // whose fields are being read
    std::vector<Fields> m_Fields;
};

} // namespace engine
