#pragma once

#include "engine/object/Component.h"

namespace engine {

// Holds for everything below it; groups combine. With alpha 0 the pointer goes through.
class UiGroup final : public Component {
    COMPONENT(UiGroup, Component)
public:
    float Alpha() const { return m_Alpha; }
    void SetAlpha(float alpha);
    bool Interactable() const { return m_Interactable; }
    void SetInteractable(bool interactable);
    bool CatchesPointer() const { return m_CatchesPointer; }
    void SetCatchesPointer(bool catches) { m_CatchesPointer = catches; }

private:
    float m_Alpha = 1;
    bool m_Interactable = true, m_CatchesPointer = true;
};

} // namespace engine
