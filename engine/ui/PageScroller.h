#pragma once

#include "engine/message/Listeners.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class UiRect;

// Pages side by side, of which one shows. Drags snap to a page. Real time.
class PageScroller final : public Component {
    COMPONENT(PageScroller, Component)
public:
    void SetContent(Ref<UiRect> content) {
        m_Content = std::move(content);
    }                            // holds the pages; as large as this
    void Add(SceneObject& page); // at the back
    void GoTo(int index);        // bounded to the pages there are
    int Current() const { return m_Current; }
    int Target() const { return m_Target; } // where it is going; Current when it rests
    int Count() const;

    // It rests on the target, while Current is still the old page.
    Listeners<>& Settled() { return m_Settled; }

protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    float Width() const;
    void Place(float offset);

    Ref<UiRect> m_Content;
    int m_Current = 0, m_Target = 0;
    float m_Offset = 0, m_Speed = 0; // in pages; 1 shows the second one
    float m_DragStart = 0;
    bool m_IsDragging = false, m_IsMoving = false;
    Listeners<> m_Settled;
};

} // namespace engine
