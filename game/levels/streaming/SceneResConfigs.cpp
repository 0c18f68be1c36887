/*
 * Builds the list of templates for a room from up to three JSON-like text assets, the plain one
 * first, then "_V" and "_C".
 */
#include "game/levels/streaming/SceneResConfigs.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/resource/Resources.h"
#include "engine/resource/TextAsset.h"
#include "engine/type/Content.h"
#include "game/foundation/Names.h"

namespace game {

static std::vector<SceneResData> ReadEntries(const std::string& path) {
    const Ref<TextAsset> file = Resources::Load<TextAsset>(path);
    // A missing asset is normal and gives an empty list without a log entry.
    if (!file) return {};
    std::vector<SceneResData> entries;
    try {
        const Content content = Content::Parse(file->Text(), path);
        if (!content.Has("dataList")) throw Error(path + " has no \"dataList\"");
        for (const Content& entry : content["dataList"].Items())
            entries.push_back({entry["objectName"].AsText(), entry["resPath"].AsText()});
    } catch (const Error& error) {
        Log::Error(error.what());
    }
    // After an error this still returns the entries that were read before the damaged place.
    return entries;
}

SceneResConfigs SceneResConfigs::Read(const std::string& assetName) {
    const std::string path = "SceneConfigs/" + assetName;
    std::vector<SceneResData> list;
    // Ground goes to the front, so that it comes before what stands on it: A, Walk, B becomes
    // Walk, A, B. Entries from the two other assets are only appended.
    for (const SceneResData& entry : ReadEntries(path))
        list.insert(entry.IsGround() ? list.begin() : list.end(), entry);
    for (const char* ending : {"_V", "_C"})
        for (const SceneResData& entry : ReadEntries(path + ending)) list.push_back(entry);
    return {std::move(list)};
}

} // namespace game
