/*
 * Outlines a target by painting its renderers again in one colour, shifted to eight sides and
 * sorted behind them, so that a rim shows. Outlined gathers these renderers anew for sorting,
 * bounds and painting, so changes below the target take effect without being announced. When it is
 * switched off or has no target, the list is empty and nothing is drawn.
 */
#include "engine/picture/scenery/SpriteHighlight.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/SortingGroup.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SpriteHighlight) {
    FIELD(m_Target, "Target");
    FIELD(m_On, "On");
    FIELD(m_Colour, "Colour");
    FIELD(m_Width, "Width");
    CALL(SwitchOn);
    CALL(SwitchOff);
}

std::vector<Ref<Renderer>> SpriteHighlight::Outlined() const {
    if (!m_On || !m_Target) return {};
    std::vector<Ref<Renderer>> all = m_Target->Object().GetAllBelow<Renderer>();
    // The choice of types also keeps out a highlight that lies below its own target; it would
    // otherwise paint and measure itself without end.
    std::erase_if(all, [](const Ref<Renderer>& one) {
        return !one->IsActive() || !(one.As<SpriteRenderer>() || one.As<MeshRenderer>());
    });
    return all;
}

// Behind the lowest of them, or behind the group that they sort in.
void SpriteHighlight::OnLateFrame() {
    const std::vector<Ref<Renderer>> all = Outlined();
    if (all.empty()) return;
    if (const Ref<SortingGroup> group = m_Target->Object().GetAbove<SortingGroup>();
        group && group->Enabled()) {
        SetSortingLayer(group->SortingLayer());
        return SetSortingOrder(group->SortingOrder() - 1);
    }
    const auto place = [](const Ref<Renderer>& one) {
        return std::pair(one->SortingLayer(), one->SortingOrder());
    };
    // Pairs compare the layer first, then the order: (1, 5) is lower than (2, -3). The list is not
    // empty here, so there is always a lowest one.
    const auto lowest = place(*std::ranges::min_element(all, {}, place));
    SetSortingLayer(lowest.first);
    SetSortingOrder(lowest.second - 1);
}

Bounds SpriteHighlight::WorldBounds() const {
    const std::vector<Ref<Renderer>> all = Outlined();
    if (all.empty()) return {GetTransform().Position(), {}};
    Bounds bounds = all.front()->WorldBounds();
    for (const Ref<Renderer>& one : all) bounds.Include(one->WorldBounds());
    // Paint moves the shapes by up to this width.
    bounds.extents += Vector3(m_Width, m_Width, 0);
    return bounds;
}

// Their shapes in one colour, moved a little to all sides.
void SpriteHighlight::Paint(Painter& painter) {
    constexpr int kSides = 8;
    OwnMaterial().SetColour("_Color", m_Colour);
    for (const Ref<Renderer>& one : Outlined())
        for (int side = 0; side < kSides; ++side) {
            // Steps of 45 degrees on a circle: with a width of 0.03, side 0 is moved by (0.03, 0)
            // and side 1 by about 0.021 on both axes.
            painter.SetDisguise(Shown(), Rotate(Vector2(m_Width, 0), 360.0f / kSides * float(side)));
            // The renderer's own Paint supplies the shape, while the disguise supplies the
            // material and the shift.
            one->Paint(painter);
        }
    // The painter keeps a disguise until told otherwise, so it must be lifted before others paint.
    painter.SetDisguise(nullptr);
}

} // namespace engine
