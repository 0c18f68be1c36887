/*
 * Keeps two marked choices, stick or arrows and the pad's size, in step with the shared touch
 * settings. A press goes through TouchLayout first, and the marks are then drawn again from what
 * is stored there. No copy of the choice is held here, which is why UpdateBehavior can simply
 * redraw both.
 */
#include "game/ui/controls/ControlPanel.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"

namespace game {

COMPONENT_FIELDS(ControlPanel) {}

void ControlPanel::OnGetComp() {
    UIPanel::OnGetComp();
    Jnode = CtrlNode(GetTransform().FindChild("Jnode"));
    Tnode = CtrlNode(GetTransform().FindChild("Tnode"));
    const Ref<Transform> scale = GetTransform().FindChild("Jnode/se/ScaleBtn");
    // Pages without this button leave ScaleBtn and ScalePanel null; the code below checks for that
    // before using them.
    if (!scale) return;
    ScaleBtn = scale->Get<Button>();
    ScalePanel = scale->FindChild("ScalePanel");
}

void ControlPanel::Init() {
    if (!Inited) {
        ShowDpadScale();
        SelectNodes();
    }
    UIPanel::Init();
}

void ControlPanel::RegisterAllMessages() {
    if (Jnode.Btn) Jnode.Btn->Clicked().Add({Ref<Referable>(*this), [this] { SwitchVj(true); }});
    if (Tnode.Btn) Tnode.Btn->Clicked().Add({Ref<Referable>(*this), [this] { SwitchVj(false); }});
    if (ScaleBtn) ScaleBtn->Clicked().Add(Bind<&ControlPanel::SwitchDpadScale>(*this));
}

void ControlPanel::UnregisterAllMessages() {
    for (const Ref<Button>& button : {Jnode.Btn, Tnode.Btn, ScaleBtn})
        if (button) button->Clicked().RemoveAll();
}

void ControlPanel::UpdateBehavior() {
    ShowDpadScale();
    SelectNodes();
}

void ControlPanel::SelectNodes() {
    Jnode.Select(Util::GlobalData().IsDpadOn);
    Tnode.Select(!Util::GlobalData().IsDpadOn);
}

void ControlPanel::SwitchVj(bool isOn) {
    // Marks are redrawn only if Choose reports true.
    if (TouchLayout::Choose(isOn)) SelectNodes();
}

void ControlPanel::SwitchDpadScale() {
    // Goes round the three sizes: 0 to 1, 1 to 2, and 2 to (2 + 1) % 3 = 0.
    TouchLayout::SetScale(Util::DpadScale((int(TouchLayout::Scale()) + 1) % 3));
    ShowDpadScale();
}

// The button's children are the pictures of the sizes.
void ControlPanel::ShowDpadScale() {
    if (!ScaleBtn) return;
    const Util::DpadScale scale = TouchLayout::Scale();
    if (ScalePanel) ScalePanel->SetLocalScale(Vector3(1, 1, 1) * TouchLayout::Factor(scale));
    // Bounded by the child count too, as a button may have fewer than three pictures.
    for (int i = 0; i < 3 && i < ScaleBtn->GetTransform().ChildCount(); ++i)
        ScaleBtn->GetTransform().Child(i).Object().SetActive(i == int(scale));
}

} // namespace game
