/*
 * Keeps a parsed file and makes a fresh set of objects from it at each request. Take tries the
 * file out once, so Make and Instantiate can count on one object and on loaded assets.
 */
#include "engine/resource/Template.h"

#include "engine/base/Error.h"
#include "engine/object/World.h"
#include "engine/resource/ObjectReader.h"
#include "engine/resource/ResourceStore.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Template) {}

void Template::Take(Content content, std::string file) {
    m_Content = std::move(content);
    m_File = std::move(file);
    const size_t count = m_Content["objects"].Items().size();
    if (count != 1) throw Error(m_File + ": a template has one object, not " + std::to_string(count));
    ObjectReader::Read(m_Content, m_File); // shows the errors now, and loads what it refers to
    m_Complete = true;
}

MadeObjects Template::Make() const {
    // Take has had these assets noted already; a copy must not note them again for whoever is
    // being read.
    ResourceStore::Asking nobody(nullptr);
    return ObjectReader::Read(m_Content, m_File);
}

SceneObject& Instantiate(const Template& original, SceneObject* parent) {
    World::Batch batch;
    MadeObjects made = original.Make();
    SceneObject& object = *made.All().front();
    // Named before MoveTo, so it enters the world with its final name.
    object.SetName(object.Name() + "(Clone)");
    made.MoveTo(parent);
    return object;
}

SceneObject& Instantiate(const Template& original, Vector3 position, Quaternion rotation,
                         SceneObject* parent) {
    return MakeAt(position, rotation, [&]() -> SceneObject& { return Instantiate(original, parent); });
}

} // namespace engine
