#pragma once

#include <vector>

#include "game/characters/ModelClueInfo.h"

namespace engine {
class Renderer;
}

namespace game {

// Moves all pictures below its object back or forth in the drawing order; among themselves they keep theirs.
class LayerModel final : public ModelClueInfo {
    COMPONENT(LayerModel, ModelClueInfo)
public:
    // What is added to the sorting orders.
    // clang-format off
    enum class ExtentLayer {
        DL10 = -2000, DL9 = -1800, DL8 = -1600, DL7 = -1400, DL6 = -1200,
        DL5 = -1000, DL4 = -800, DL3 = -600, DL2 = -400, DL1 = -200, L0 = 0,
        UL1 = 200, UL2 = 400, UL3 = 600, UL4 = 800, UL5 = 1000,
        UL6 = 1200, UL7 = 1400, UL8 = 1600, UL9 = 1800, UL10 = 2000,
    };
    // clang-format on

    void InitModule(CharacterController& character) override;

    void UpdataLayer() { SetLayer(-1, int(extentLayer)); }
    void UpdataBaseLayer() { SetLayer(-1, 0); }
    void SetLayer(int sortingLayer, int layer); // a negative sorting layer leaves that as it is

    ExtentLayer extentLayer = ExtentLayer::L0;

private:
    struct ImageInfo {
        Ref<Renderer> image;
        int baseLayer; // its own sorting order
    };

    void Collect();

    bool m_Collected = false;
    std::vector<ImageInfo> imageInfos;
};

} // namespace game
