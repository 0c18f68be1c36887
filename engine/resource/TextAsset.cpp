/*
 * Registers the file endings that are read as plain text: the reading step drops a leading byte
 * order mark, and the second step wraps the string in one asset.
 */
#include "engine/resource/TextAsset.h"

#include "engine/resource/ResourceLoader.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(TextAsset) {}

static std::string ReadText(const ResourceFile& file) {
    static constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    std::string text = file.Read();
    // Three bytes go; without the mark the text stays as read.
    return text.starts_with(kByteOrderMark) ? text.substr(kByteOrderMark.size()) : text;
}

static const FileKind<std::string> texts({".txt", ".csv", ".json", ".xml"}, {&TextAsset::StaticType()},
                                         ReadText, [](const ResourceFile&, std::string text) {
                                             return OneAsset(std::make_unique<TextAsset>(std::move(text)));
                                         });

} // namespace engine
