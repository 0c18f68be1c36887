#include "game/levels/documents/DocumentMgr.h"

#include "engine/base/Log.h"

namespace game {

void DocumentMgr::Init() { NotBuilt("DocumentMgr::Init"); }

} // namespace game
