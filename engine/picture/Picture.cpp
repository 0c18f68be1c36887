#include "engine/picture/Picture.h"

namespace engine::picture {

void Draw() {}

} // namespace engine::picture
