/*
 * Clears preferences by prefix, but refuses an empty one, with which every key begins.
 */
#include "engine/store/Preferences.h"

#include "engine/base/Error.h"

namespace engine {

void Preferences::Clear(std::string_view prefix) {
    if (prefix.empty()) throw Error("nothing clears all preferences");
    Saves::DeletePrefix(kFile, prefix);
}

} // namespace engine
