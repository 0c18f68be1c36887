/*
 * Ties a raw pointer to its deleter in one type-erased shared_ptr.
 */
#include "engine/base/Share.h"

namespace engine {

std::shared_ptr<void> Share(void* made, void (*destroy)(void*)) { return {made, destroy}; }

} // namespace engine
