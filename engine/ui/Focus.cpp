#include "engine/ui/Focus.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

Ref<SceneObject> Focus::Selected() {
    NotBuilt("Focus::Selected");
    return {};
}
void Focus::Select(Ref<SceneObject>) { NotBuilt("Focus::Select"); }
Vector2 Focus::Direction() {
    NotBuilt("Focus::Direction");
    return {};
}
bool Focus::SubmitWentDown() {
    NotBuilt("Focus::SubmitWentDown");
    return {};
}
bool Focus::CancelWentDown() {
    NotBuilt("Focus::CancelWentDown");
    return {};
}

} // namespace engine
