/*
 * Keeps a list that pairs types of effect settings with the Make registered for them.
 */
#include "engine/picture/EffectRenderer.h"

#include <vector>

namespace engine {

static std::vector<std::pair<const TypeInfo*, EffectRenderer::Make>>& Registered() {
    // Made at the first call, so Register works even while the statics of other files are being
    // set up.
    static std::vector<std::pair<const TypeInfo*, EffectRenderer::Make>> registered;
    return registered;
}

bool EffectRenderer::Register(const TypeInfo& settings, Make make) {
    Registered().emplace_back(&settings, make);
    return true;
}

} // namespace engine
