#include "engine/ui/Canvas.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Canvas) { PROPERTY(Order); }

void Canvas::SetOrder(int) { NotBuilt("Canvas::SetOrder"); }
void Canvas::SetCamera(Ref<Camera>) { NotBuilt("Canvas::SetCamera"); }
float Canvas::Scale() const {
    NotBuilt("Canvas::Scale");
    return {};
}
void Canvas::OnCreated() { NotBuilt("Canvas::OnCreated"); }

} // namespace engine
