#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "game/foundation/Names.h"

namespace game {

class LocalizationText;

// A row that shows a value between the children "MinusBtn" and "AddBtn". While it is selected, left and right
// do what these do, and the child "highlight" shows.
class SettingNode final : public Control {
    COMPONENT(SettingNode, Control)
public:
    void SetStepAction(Callback<void(bool add)> action);
    void Step(bool add); // nothing at the limit
    bool Use(Vector2 direction) override;

    void ShowLimits(bool canLower, bool canRaise);
    void ShowRecommended(bool isRecommended); // the child "rec"
    void ShowProgress(float part);            // on the child "Slider"
    LocalizationText& ShowText() const;       // the child "ShowTxt"

protected:
    void OnEnabled() override;
    void OnSelected() override;
    void OnDeselected() override;

private:
    Button& StepButton(bool add) const;
    void ShowChild(const char* path, bool show); // nothing when there is none

    Callback<void(bool)> m_StepAction;
};

} // namespace game
