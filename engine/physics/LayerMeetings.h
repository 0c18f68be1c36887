#pragma once

#include <string>
#include <vector>

#include "engine/type/Asset.h"

namespace engine {

// content/Configs/LayerMeetings.json: which layers make neither contacts nor triggers with each other.
// Queries do not ask it.
class LayerMeetings final : public Asset {
    ASSET(LayerMeetings, Asset)
public:
    using Pair = std::pair<std::string, std::string>;
    const std::vector<Pair>& NeverMeet() const { return m_NeverMeet; }

private:
    void OnLoaded() override; // throws for a layer that does not exist

    std::vector<Pair> m_NeverMeet;
};

} // namespace engine
