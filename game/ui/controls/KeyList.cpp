/*
 * Fills a fixed set of rows from the key bindings that tarvikKey holds. MakeRows has to run before
 * Open; from then on tarvikKey calls Refresh through OnUpdate, and each row gets its binding
 * together with the callback that blocks the window.
 */
#include "game/ui/controls/KeyList.h"

#include "engine/object/Transform.h"
#include "engine/ui/Focus.h"
#include "game/foundation/debugging/debug.h"
#include "game/ui/windows/ConfirmPop.h"

namespace game {

void KeyList::MakeRows(const Ref<SceneObject>& row, Transform& parent) {
    for (int i = 0; i < kRows && row; ++i) {
        SceneObject& made = Instantiate(*row, &parent.Object());
        made.SetActive(true);
        const Ref<ChangeKeyBtn> button = made.Get<ChangeKeyBtn>();
        // Done before the row joins the list, since Refresh calls InitData on the rows there.
        button->GetComp();
        uIItems.push_back(button);
    }
}

void KeyList::Open(Callback<void(bool)> blockWindow) {
    m_BlockWindow = std::move(blockWindow);
    // Set before Initialize, so that an update raised in there already reaches the rows.
    tarvikKey.OnUpdate = [this] { Refresh(); };
    tarvikKey.Initialize();
    if (!uIItems.empty()) Focus::Select(uIItems.front()->Object());
}

void KeyList::Close() { tarvikKey.Disable(); }

void KeyList::Refresh() {
    for (size_t i = 0; i < uIItems.size(); ++i) {
        // With 6 bindings, rows 0 to 5 are filled and rows 6 and 7 hidden. A binding beyond the
        // last row is not shown.
        const bool isUsed = i < tarvikKey.Mkdic.size();
        uIItems[i]->Object().SetActive(isUsed);
        if (!isUsed) continue;
        const InputModule::KeyContext& context = tarvikKey.Mkdic[i];
        uIItems[i]->InitData(tarvikKey, context, tarvikKey.GetBunLabel(context), m_BlockWindow);
    }
}

void KeyList::AskForReset(const Ref<Referable>& window, int textId) {
    const auto answer = [this](bool yes) {
        if (!yes) return;
        debug::log("重置所有按键至默认状态！");
        tarvikKey.ResetData();
    };
    ShowConfirmUI(textId, {window, answer});
}

} // namespace game
