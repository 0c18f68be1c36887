#include "engine/input/Cursor.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

void Cursor::SetPicture(Ref<Texture>) { NotBuilt("Cursor::SetPicture"); }
void Cursor::SetLocked(bool) { NotBuilt("Cursor::SetLocked"); }
bool Cursor::IsLocked() {
    NotBuilt("Cursor::IsLocked");
    return {};
}

} // namespace engine
