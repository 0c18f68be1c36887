#pragma once

#include <memory>
#include <vector>

#include "engine/object/Component.h"
#include "game/frame/tables/DataTables.h"

namespace engine {
class UiGroup;
}

namespace game {

// Lets its children "Pic1", "Pic2", ... drift, grow and fade into each other.
class FlashbackItem final : public Component {
    COMPONENT(FlashbackItem, Component)
public:
    void InitData(const std::vector<int>& ids); // rows of DRFlashback
    float DoShow();                             // s that it will take

private:
    struct PicItem {
        Ref<UiGroup> Canvas;
        std::shared_ptr<const CSV::DRFlashback::line> Data;
    };
    Routine ShowPictures();

    std::vector<PicItem> items;
};

} // namespace game
