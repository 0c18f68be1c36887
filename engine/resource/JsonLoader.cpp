/*
 * Turns a .json file into a template or a described asset, in steps that share the parsed Content
 * through an untyped pointer. Decode parses the text, Make looks only at the top keys to choose
 * the class, and Complete then fills the object that Make gave.
 */
#include "engine/resource/JsonLoader.h"

#include "engine/base/Error.h"
#include "engine/resource/AssetReader.h"
#include "engine/resource/Template.h"
#include "engine/type/Content.h"
#include "engine/type/TypeInfo.h"

namespace engine {

const JsonLoader& JsonLoader::Only() {
    static const JsonLoader loader;
    return loader;
}

std::shared_ptr<void> JsonLoader::Decode(const ResourceFile& file) const {
    return std::make_shared<Content>(Content::Parse(file.Read(), file.OnDisk()));
}

std::vector<LoadedAsset> JsonLoader::Make(const ResourceFile& file, void* data) const {
    const Content& content = *static_cast<Content*>(data);
    if (content.Has("objects")) return OneAsset(std::make_unique<Template>());
    if (!content.Has("type")) return {}; // data for somebody else, such as a TextAsset
    const std::string& name = content["type"].AsText();
    const TypeInfo* type = TypeInfo::Find(Asset::StaticType(), name);
    if (!type || type->IsAbstract()) throw Error(file.OnDisk() + ": \"" + name + "\" is no Asset");
    return OneAsset(std::unique_ptr<Asset>(static_cast<Asset*>(type->Make().release())));
}

void JsonLoader::Complete(const ResourceFile& file, void* data, Asset& first) const {
    Content& content = *static_cast<Content*>(data);
    // A template takes the content over, so nothing can read it from "data" afterwards.
    if (Template* made = dynamic_cast<Template*>(&first))
        return made->Take(std::move(content), file.OnDisk());
    static constexpr std::string_view kKnown[] = {"type"};
    // Faults of single fields gather in the reader and are thrown together at the end, so one load
    // reports them all.
    AssetReader reader(file.OnDisk());
    ContentReader::Place place(reader, first.DynamicType().Name());
    first.DynamicType().ReadFields(&static_cast<Referable&>(first), content, reader, kKnown);
    reader.ThrowErrors();
}

} // namespace engine
