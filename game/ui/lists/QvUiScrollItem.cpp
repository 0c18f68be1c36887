/*
 * Reads the item's place in world space, but sets its scale, equal on all three axes, relative to
 * the parent.
 */
#include "game/ui/lists/QvUiScrollItem.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace game::QvTool {

COMPONENT_FIELDS(QvUiScrollItem) {}

Vector3 QvUiScrollItem::worldPos() const { return GetTransform().Position(); }
void QvUiScrollItem::SetScale(float size) { GetTransform().SetLocalScale({size, size, size}); }

} // namespace game::QvTool
