#pragma once

#include "engine/ui/Button.h"
#include "game/foundation/Names.h"

namespace game {

namespace Util {
enum class DpadScale { One, Two, Three }; // sizes of the on-screen pad
}

// The player's choice of touch controls, which three windows offer.
struct TouchLayout {
    static bool Choose(bool isDpadOn); // with a click, saved; false when it was chosen already
    static Util::DpadScale Scale();
    static void SetScale(Util::DpadScale scale); // with a click, saved
    static float Factor(Util::DpadScale scale);  // by the kind of device
};

// An option with two looks: its children "bg_un", "un" and "bg_se", "se".
class CtrlNode {
public:
    CtrlNode() = default;
    explicit CtrlNode(const Ref<Transform>& node); // empty: does nothing
    void Select(bool isSelect);

    Ref<Button> Btn;
    bool IsSelect = false;

private:
    Ref<Transform> m_Node;
};

} // namespace game
