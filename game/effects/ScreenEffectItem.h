#pragma once

#include <vector>

#include "engine/picture/Renderer.h"
#include "game/foundation/Names.h"

namespace game {

// Stands on each object that lies over the whole picture.
class ScreenEffectItem : public Component {
    COMPONENT(ScreenEffectItem, Component)
public:
    struct MaR {
        RECORD(MaR)
        Ref<Material> SourceMat;
        std::vector<Ref<Renderer>> Rens;
    };

    std::vector<Ref<Material>> CurMats; // its own copies, for fading

    void DoInit(); // makes them

private:
    std::vector<MaR> Mars;
};

} // namespace game
