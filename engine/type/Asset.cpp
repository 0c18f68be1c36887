/*
 * Takes an asset's name from its path: what follows the last slash or #, or all of it.
 */
#include "engine/type/Asset.h"

#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Asset) {}

std::string Asset::Name() const { return m_Path.substr(m_Path.find_last_of("/#") + 1); }

} // namespace engine
