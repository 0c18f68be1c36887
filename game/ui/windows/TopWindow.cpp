/*
 * Finds the foremost covering window each frame, confines the focus to it and chooses what is
 * selected there. Follow does this after the windows have changed, while NoteSelection stores the
 * selection in the window that still counts as the top one.
 */
#include "game/ui/windows/TopWindow.h"

#include <ranges>

#include "engine/object/Transform.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "game/ui/windows/UIManager.h"

namespace game {

// In the order of drawing, from the front.
static Ref<UIBase> ForemostWindow() {
    // Layers and children are drawn from back to front, so both are walked backwards.
    for (const Ref<Transform>& layer : std::views::reverse(UIManager::Layers))
        for (int i = layer ? layer->ChildCount() : 0; i-- > 0;) {
            const Ref<UIBase> window = layer->Child(i).Get<UIBase>();
            if (window && window->Object().IsActive() && !window->beClose() && window->Covers())
                return window;
        }
    return {};
}

static Ref<SceneObject> FirstControl(const UIBase& window) {
    for (const Ref<Control>& control : window.GetAllBelow<Control>())
        if (control->IsUsable()) return control->Object();
    return {};
}

void TopWindow::Follow() {
    const Ref<UIBase> window = ForemostWindow();
    const bool isNew = std::exchange(m_Window, window) != window;
    // Confined first, because NoteSelection asks Focus whether the selection can be reached.
    Focus::Confine(window ? &window->Object() : nullptr);
    if (!window || NoteSelection() || !isNew) return;
    const Ref<SceneObject>& last = window->m_LastSelected;
    // What was selected last may be hidden by now; then the first usable control takes its place.
    Focus::Select(last && last->IsActive() ? last : FirstControl(*window));
}

bool TopWindow::NoteSelection() {
    const Ref<SceneObject> selected = Focus::Selected();
    if (!m_Window || !selected || !Focus::Reaches(*selected)) return false;
    m_Window->m_LastSelected = selected;
    return true;
}

} // namespace game
