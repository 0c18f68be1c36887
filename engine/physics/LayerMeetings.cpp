/*
 * Loads pairs of layer names and throws at the first name without a layer number, so a misspelt
 * one does not go unnoticed.
 */
#include "engine/physics/LayerMeetings.h"

#include "engine/base/Error.h"
#include "engine/base/Layers.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(LayerMeetings) { FIELD(m_NeverMeet, "NeverMeet"); }

void LayerMeetings::OnLoaded() {
    for (const auto& [a, b] : m_NeverMeet)
        for (const std::string& name : {a, b})
            if (Layers::Number(name) < 0) throw Error("there is no layer \"" + name + "\"");
}

} // namespace engine
