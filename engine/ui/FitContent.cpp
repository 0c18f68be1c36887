/*
 * Works out the size a rectangle should take from its content, and reports a content change when
 * enabled.
 */
#include "engine/ui/FitContent.h"

#include "engine/object/Transform.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/type/Fields.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/UiImage.h"

namespace engine {

COMPONENT_FIELDS(FitContent) {
    FIELD(m_Width, "Width");
    FIELD(m_Height, "Height");
}

void FitContent::OnEnabled() {
    if (Placement* placement = GetTransform().GetPlacement()) placement->ContentChanged();
}

Vector2 FitContent::Wanted(Vector2 size) const {
    Vector2 content = size;
    // The first one found decides; with none the size stays. A text whose width is fitted is laid
    // out with 0, so the result does not depend on the present width.
    if (const Ref<GridLayout> grid = Get<GridLayout>())
        content = grid->ContentSize();
    else if (const Ref<TextMesh> text = Get<TextMesh>())
        content = text->Layout(m_Width ? 0 : size.x).Size();
    else if (const Ref<UiImage> image = Get<UiImage>())
        content = image->NativeSize();
    return {m_Width ? content.x : size.x, m_Height ? content.y : size.y};
}

} // namespace engine
