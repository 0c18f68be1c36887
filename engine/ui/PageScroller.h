#pragma once

#include <vector>

#include "engine/message/Listeners.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class UiRect;

// Pages side by side, of which one shows. Drags snap to a page. Real time.
class PageScroller final : public Component {
    COMPONENT(PageScroller, Component)
public:
    void Add(SceneObject& page); // at the back
    void GoTo(int index);        // bounded to the pages there are
    int Current() const { return m_Current; }
    int Target() const { return m_Target; } // where it is going; Current when it rests
    int Count() const;

    // It rests on the target, while Current is still the old page.
    Listeners<>& Settled() { return m_Settled; }

protected:
    void OnLateFrame() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    Ref<UiRect> m_Content;
    int m_Current = 0, m_Target = 0;
    Listeners<> m_Settled;
};

} // namespace engine
