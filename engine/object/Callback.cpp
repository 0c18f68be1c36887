#include "engine/object/Callback.h"

namespace engine::detail {

std::shared_ptr<CallbackCode> ShareCode(CallbackCode* made) { return std::shared_ptr<CallbackCode>(made); }

} // namespace engine::detail
