#pragma once

#include <string>
#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class TextMesh;
class UiImage;
} // namespace engine

namespace game {

// A cell of the chapter window. The current one restarts at its checkpoint.
class ChapterItem final : public Component {
    COMPONENT(ChapterItem, Component)
public:
    // Both indexes count from 1: the cells before the first checkpoint and after the last are empty.
    void RefreshData(int index, int curIndex, const std::vector<int>& ckps);
    void CloseCur();

private:
    void SetPicState();
    void SetCurStatus();
    std::string CkpIdToName() const;
    void EnterLevel();

    std::vector<Ref<SceneObject>> NotCur;
    Ref<SceneObject> Cur;
    Ref<UiImage> Pic;
    Ref<TextMesh> txt;
    bool m_isCurCkp = false;
    int m_ckpId = 0;
};

} // namespace game
