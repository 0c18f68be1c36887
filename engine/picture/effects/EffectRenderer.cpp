/*
 * Keeps the registered effect renderers in one list, in order of registration.
 */
#include "engine/picture/effects/EffectRenderer.h"

namespace engine {

static std::vector<std::pair<const TypeInfo*, EffectRenderer::Make>>& List() {
    // Made at the first call, since registrations run as statics of several files, in no fixed
    // order between them.
    static std::vector<std::pair<const TypeInfo*, EffectRenderer::Make>> registered;
    return registered;
}

bool EffectRenderer::Register(const TypeInfo& settings, Make make) {
    List().emplace_back(&settings, make);
    return true;
}

const std::vector<std::pair<const TypeInfo*, EffectRenderer::Make>>& EffectRenderer::Registered() {
    return List();
}

} // namespace engine
