#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

class SettingNode;

// Sets the brightness in ten steps, over a test picture. Each step acts at once and is saved.
class BrightnessUI final : public UIBase {
    COMPONENT(BrightnessUI, UIBase)
public:
    void OnGetComp() override;
    void Init() override;
    void Uninit() override;

    void AlterValue(bool add);
    void ApplyBrightness(bool apply);      // closes; false goes back to the value that it was opened with
    void IsFirstGame(Callback<void()> cb); // which comes after the value was applied

protected:
    void OnDestroyed() override;

private:
    void ShowTestPicture();
    void SetValue(float value);
    void ShowValue();
    int ShownStep() const; // 0 to 10

    float MinValue = 0, MaxValue = 2;
    Ref<SettingNode> m_Row;
    void RaiseCamera(bool isAbove) const;
    void ShowFilters(bool show) const;

    Ref<SceneObject> m_panel; // the test picture: a camera shows it, as it does the game
    float m_ValueBefore = 1;
    bool m_firstGame = false;
    Callback<void()> m_firstGameAct;
};

} // namespace game
