#include "engine/input/Input.h"

namespace engine::input {

void Read() {}

} // namespace engine::input
