#pragma once

#include <vector>

#include "engine/resource/Template.h"
#include "game/characters/input/ChangeKeyBtn.h"

namespace game {

// The rows of a window in which keys are chosen. The window calls Open and Close.
class KeyList {
public:
    static constexpr int kRows = 8;

    void MakeRows(const Ref<SceneObject>& row, Transform& parent); // copies of it
    // Selects the first row. The window takes no input while a key is waited for.
    void Open(Callback<void(bool)> blockWindow);
    void Close();
    void AskForReset(const Ref<Referable>& window, int textId); // and restores the default keys after a yes

private:
    void Refresh();

    InputModule::TarvikKeyLogic tarvikKey;
    std::vector<Ref<ChangeKeyBtn>> uIItems;
    Callback<void(bool)> m_BlockWindow;
};

} // namespace game
