#include "engine/script/TreeTask.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

DESCRIBED_FIELDS(TreeTask) {}
DESCRIBED_FIELDS(Condition) {}

SceneObject& TreeTask::Object() const {
    NotBuilt("TreeTask::Object");
    throw Error("a task without a tree has no object");
}

} // namespace engine
