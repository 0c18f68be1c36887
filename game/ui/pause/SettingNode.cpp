/*
 * Brings clicks on the two buttons and sideways directions together in Step, which selects the row
 * and calls the step action. The owner sets that action before the row is used, and reports
 * through ShowLimits which steps are possible; Step goes by the state this gives the buttons.
 */
#include "game/ui/pause/SettingNode.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/frame/texts/LocalizationText.h"

namespace game {

COMPONENT_FIELDS(SettingNode) {}

Button& SettingNode::StepButton(bool add) const {
    return *GetTransform().FindChild(add ? "AddBtn" : "MinusBtn")->Get<Button>();
}

void SettingNode::SetStepAction(Callback<void(bool)> action) {
    m_StepAction = std::move(action);
    for (const bool add : {false, true}) {
        // Without this, a second SetStepAction would make one click step twice.
        StepButton(add).Clicked().RemoveAll();
        StepButton(add).Clicked().Add({*this, [this, add] { Step(add); }});
    }
}

void SettingNode::Step(bool add) {
    Focus::Select(Object());
    // Directions and SettingPanel get here without pressing the button, so its state has to be
    // checked again.
    if (StepButton(add).IsUsable()) m_StepAction(add);
}

bool SettingNode::Use(Vector2 direction) {
    // For up and down, false tells the caller that the row has not used the direction.
    if (direction.x == 0) return false;
    Step(direction.x > 0);
    return true;
}

void SettingNode::ShowChild(const char* path, bool show) {
    if (const Ref<Transform> child = GetTransform().FindChild(path)) child->Object().SetActive(show);
}

void SettingNode::OnEnabled() {
    Control::OnEnabled();
    // The selection may have moved while the row was disabled, so the highlight is set afresh.
    ShowChild("highlight", Focus::Selected() == &Object());
}

void SettingNode::OnSelected() {
    Control::OnSelected();
    ShowChild("highlight", true);
}

void SettingNode::OnDeselected() {
    Control::OnDeselected();
    ShowChild("highlight", false);
}

void SettingNode::ShowLimits(bool canLower, bool canRaise) {
    StepButton(false).SetInteractable(canLower);
    StepButton(true).SetInteractable(canRaise);
    ShowChild("highlight/l", canLower);
    ShowChild("highlight/r", canRaise);
}

void SettingNode::ShowRecommended(bool isRecommended) { ShowChild("rec", isRecommended); }
void SettingNode::ShowProgress(float part) {
    GetTransform().FindChild("Slider")->Get<Slider>()->SetValue(part);
}

LocalizationText& SettingNode::ShowText() const {
    return *GetTransform().FindChild("ShowTxt")->Get<LocalizationText>();
}

} // namespace game
